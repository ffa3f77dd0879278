#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"

#include <string>
#include <string_view>

// One of the languages among which the player chooses.
class FlagSlot final : public engine::Component {
 public:
  // The prefix says in which language its name is written.
  void UpdateView(std::string newFlagName, std::string_view prefix, bool selected,
                  Core::Action<std::string> newOnClickFlag);
  void UpdateView(bool selected);
  void OnClickFlag();

 private:
  std::string flagName;  // "en"
  Core::Action<std::string> onClickFlag;
};
