#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"

#include <string>
#include <string_view>

// A language in the list from which the player chooses.
class FlagSlot final : public engine::Component {
 public:
  // `prefix` and `newFlagName` make the key of the language's name.
  void UpdateView(std::string newFlagName, std::string_view prefix, bool selected,
                  Core::Action<std::string> newOnClickFlag);
  void UpdateView(bool selected);
  void OnClickFlag();

 private:
  std::string flagName;  // the language's code, such as "en"
  Core::Action<std::string> onClickFlag;
};
