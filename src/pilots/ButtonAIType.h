// How a unit of a team fights when nobody commands it: a button that names it, and the five choices that it
// opens. A pilot learns the later ones with his level.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"

#include <array>
#include <string>

struct PilotDSData;
struct TeamSlot;

class ButtonAIType : public Component {
 public:
  Ref<engine::Button> buttonAIType, buttonAI1, buttonAI2, buttonAI3, buttonAI4, buttonAI5, buttonClose;
  Ref<Object> AIPart;       // the choices
  Ptr<TeamSlot> m_TS;       // takes the choice
  Event<int32_t> onChoice;  // from 1

  void init(const Ptr<TeamSlot>& TS);  // null, or without a pilot: there is nothing to choose
  void onOpenClick();
  void onAIClick(int32_t choice);
  void onCloseClick() { AIPart->setActive(false); }

  // A place that a saved team has filled has no choice yet, which counts as the first.
  static std::string nameOf(const PilotDSData& pilot, int32_t choice);

  void onFirstActive() override;

 private:
  std::array<Ref<engine::Button>, 5> choices() const;
  void showChoice() const;
};
