/*
 * Lets the player choose one of `options`. OnClickSelectState builds the rows and opens the list;
 * a touch on a row closes it and passes the row's index to SetValue, which stores it, updates the
 * display and raises onValueChanged. Rows are built only on opening, so SetOptions does not alter
 * a list that is already open.
 */
#include "game/ui/framework/components/buttons/MDropDown.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/ui/framework/GUIUtil.h"

#include <utility>

using engine::SceneObject;

static const engine::DeclaresRecord<MDropDown::Option> declaredOption("MDropDownOption", [](auto& type) {
  type.Field("background", &MDropDown::Option::background);
  type.Field("text", &MDropDown::Option::text);
  type.Field("icon", &MDropDown::Option::icon);
});

static const engine::Declares<MDropDown> declaredMDropDown("MDropDown", [](auto& type) {
  type.Field("dropdownRoot", &MDropDown::dropdownRoot);
  type.Field("dropdownMask", &MDropDown::dropdownMask);
  type.Field("dropdownCur", &MDropDown::dropdownCur);
  type.Field("options", &MDropDown::options);
  type.Field("value", &MDropDown::value);
  type.Field("onValueChanged", &MDropDown::onValueChanged);
  type.Operation("OnClickSelectState", &MDropDown::OnClickSelectState);
  type.Operation("OnClickDropdownMask", &MDropDown::OnClickDropdownMask);
});

void MDropDown::SetOptions(const std::vector<std::string>& texts) {
  std::vector<Option> listed;
  for (const std::string& text : texts) listed.push_back({"", text, ""});
  SetOptions(std::move(listed));
}

void MDropDown::SetOptions(std::vector<Option> newOptions) {
  options = std::move(newOptions);
  // Applies the present index to the new options, which refreshes the display and raises
  // onValueChanged even though the index is the same.
  SetValue(value);
}

void MDropDown::SetValue(int index) {
  // With three options, 0 to 2 are accepted. Any other index changes nothing and raises no event.
  if (index < 0 || index >= static_cast<int>(options.size())) return;
  value = index;
  if (dropdownCur) UpdateItem(dropdownCur.Get(), options[static_cast<std::size_t>(index)]);
  // Raised last, so a listener that reads `value` gets the new one.
  onValueChanged.Raise(index);
}

void MDropDown::UpdateItem(SceneObject* row, const Option& option) {
  if (auto* background = row->Find("Background")) {
    background->GetComponent<engine::Sprite>()->spriteName = option.background;
  }
  // A row contains two arrangements, one with an icon and one without.
  bool hasIcon = !option.icon.empty();
  SceneObject *plain = row->Find("TextTemplate"), *withIcon = row->Find("TextIconTemplate");
  if (plain) plain->SetActive(!hasIcon);
  if (withIcon) withIcon->SetActive(hasIcon);
  SceneObject* shown = hasIcon ? withIcon : plain;
  // A row may lack the arrangement that this option needs; its text and icon are then left alone.
  if (!shown) return;
  shown->At<engine::Label>("Text")->text = option.text;
  if (hasIcon) shown->At<engine::Sprite>("Icon")->spriteName = option.icon;
}

void MDropDown::UpdateRows() {
  auto rows = GUIUtil::CreateItem(dropdownRoot.Get(), static_cast<int>(options.size()), true);
  for (int index = 0; index < static_cast<int>(rows.size()); index++) {
    SceneObject* row = rows[static_cast<std::size_t>(index)];
    auto* button = GOHelper::GetOrAddComponent<engine::Button>(row);
    // A row kept from an earlier opening would still hold its old listener, and one touch would
    // then call SetValue twice.
    button->onClick.Clear();
    button->onClick.Add([this, index] {
      // Closes the list first, so the listeners of onValueChanged find it closed and may open
      // another.
      OnClickDropdownMask();
      SetValue(index);
    });
    if (auto* mark = row->Find("Selected")) mark->SetActive(index == value);
    UpdateItem(row, options[static_cast<std::size_t>(index)]);
  }
  // Done after the loop, when each row has its final content.
  if (auto* grid = dropdownRoot->GetComponent<engine::Grid>()) grid->Reposition();
}

void MDropDown::OnClickSelectState() {
  UpdateRows();
  dropdownRoot->SetActive(true);
  if (dropdownMask) dropdownMask->SetActive(true);
}

void MDropDown::OnClickDropdownMask() {
  dropdownRoot->SetActive(false);
  if (dropdownMask) dropdownMask->SetActive(false);
}
