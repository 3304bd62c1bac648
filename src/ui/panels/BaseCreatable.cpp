/*
 * Runs the steps shared by all that comes from a template: instantiate and reset the transform,
 * attach the relay, then call the init hook. If init throws, the object is destroyed and the
 * exception goes on to the caller of `Create`.
 */
#include "ui/panels/BaseCreatable.h"

#include "core/Debug.h"
#include "engine/core/Engine.h"
#include "ui/panels/BaseUI_Kiln_Event_Trigger.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/screens.h"

Creatable::~Creatable() {
  // The relay keeps a bare pointer to this component, so it must drop it here or its `onDestroyed`
  // would call into freed memory.
  if (relay) relay->forget();
}

void Creatable::init() {
  OninitDo();
  ScreenManager::instance()->HideLoading(0);
}

void Creatable::start() {
  relay = GetOrAddComponent<BaseUI_Kiln_Event_Trigger>(*this);
  relay->setBase(*this);
  try {
    init();
  } catch (...) {  // neither half a screen stays, nor what covers the way to it
    ScreenManager::instance()->HideLoading(0);
    object().destroy();
    throw;
  }
}

Object& Creatable::instantiate(const char* prefabPath, Object& parent) {
  Object& made = *engine::Engine::get().templates.instantiate(prefabPath, &parent);
  made.setLocalScale({1, 1, 1});
  made.setLocalPosition({0, 0, 0});
  return made;
}

Object* Creatable::homeParent() {
  Object* parent = screens::home();
  if (!parent) engine::logError("outside the home scene a screen needs a parent");
  return parent;
}
