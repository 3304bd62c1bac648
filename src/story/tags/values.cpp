/*
 * Carries out the tags that set, join, remove, show or print story variables, which live in the
 * shared StatusManager::variable. Most finish with nextOrder; clearVariables leaves that to
 * awaitTap, and embed to the tag story.
 */
#include "story/NovelManager.h"
#include "story/script/ExpObject.h"
#include "story/script/StatusManager.h"
#include "story/tags/operations.h"

namespace Novel::operations {

void calc(NovelManager& novel, AbstractComponent& tag) {
  const ExpObject assignment(tag["exp"]);
  StatusManager::variable.set(assignment.key(), ExpObject::calc(assignment.exp));
  novel.nextOrder();
}

// Stores the right side as it stands, without the evaluation that calc gives it.
void flag(NovelManager& novel, AbstractComponent& tag) {
  const ExpObject assignment(tag["exp"]);
  StatusManager::variable.set(assignment.key(), assignment.exp);
  novel.nextOrder();
}

void clearVariables(NovelManager& novel, AbstractComponent& tag) {
  StatusManager::variable.remove(tag["name"]);
  awaitTap(novel, tag);
}

void embed(NovelManager& novel, AbstractComponent& tag) {
  const std::string& exp = tag["exp"];
  // The dot alone decides: "f.gold" is looked up, "gold" is shown as text.
  const bool isVariable = exp.find('.') != std::string::npos;
  novel.startTag("story", {{"val", isVariable ? StatusManager::variable.get(exp) : exp}});
}

void trace(NovelManager& novel, AbstractComponent& tag) {
  StatusManager::variable.trace(tag["exp"]);
  novel.nextOrder();
}

void join(NovelManager& novel, AbstractComponent& tag) {
  StatusManager::variable.set(tag["var"], tag["arg1"] + tag["arg2"]);
  novel.nextOrder();
}

}  // namespace Novel::operations
