#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstddef>
#include <string>
#include <string_view>

namespace engine {
class InputField;
}

// Lets the owner give the town another name.
class TownNameWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "TownName Widget";
  static constexpr std::size_t lineBreakLimit = 15;

  static void Open();

  // The name as the town's sign has it: without colours, in up to three lines.
  static std::string SetBrakLine(std::string_view name);
  // The same for a name that may have a line break of its own.
  static std::string ApplyLineBreak(std::string_view name, int characterLimit);

  void OnInputChange();
  void OnClickOK();
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::InputField> uiInput;

 private:
  void ShowInOneLine(std::string name);
};
