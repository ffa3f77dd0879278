/*
 * Fills one language entry with its name and check mark, and passes a click on to the action it
 * was given, together with the language's code.
 */
#include "game/ui/framework/views/FlagSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Toggle.h"
#include "game/text/StringUtil.h"

#include <utility>

static const engine::Declares<FlagSlot> declaredFlagSlot("FlagSlot", [](auto& type) {
  type.Operation("OnClickFlag", &FlagSlot::OnClickFlag);
});

void FlagSlot::UpdateView(std::string newFlagName, std::string_view prefix, bool selected,
                          Core::Action<std::string> newOnClickFlag) {
  flagName = std::move(newFlagName);
  onClickFlag = std::move(newOnClickFlag);
  object->At<engine::Label>("Check/Label")->text = StringUtil::GetUIString(std::string(prefix) + flagName);
  UpdateView(selected);
}

void FlagSlot::UpdateView(bool selected) { object->At<engine::Toggle>("Check")->Set(selected); }

void FlagSlot::OnClickFlag() {
  // Calls a copy, so the action can give this slot a new one through UpdateView() while it runs.
  if (auto action = onClickFlag) action(flagName);
}
