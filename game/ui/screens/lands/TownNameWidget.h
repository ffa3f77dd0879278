#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstddef>
#include <string>
#include <string_view>

namespace engine {
class InputField;
}

// Lets the owner rename the town.
class TownNameWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "TownName Widget";
  static constexpr std::size_t lineBreakLimit = 15;

  static void Open();

  // Returns the name as the town's sign shows it: without colours, in up to three lines.
  static std::string SetBrakLine(std::string_view name);
  // Breaks a name into lines of `lineBreakLimit` characters. Keeps a line break that the name already has.
  static std::string ApplyLineBreak(std::string_view name, int characterLimit);

  void OnInputChange();
  void OnClickOK();
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::InputField> uiInput;

 private:
  void ShowInOneLine(std::string name);
};
