/*
 * Shows or hides a dialog's buttons according to status bits. Init() adds the template's flags to
 * the status and collects the button objects. Update_ButtonActive() then switches each of them,
 * and does nothing until Init() has filled the list.
 */
#include "game/ui/framework/dialogs/WidgetEquipButton.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/controls/Button.h"
#include "game/foundation/Debug.h"

namespace {

// In the same order as the buttons in Init().
constexpr struct {
  WidgetButtonStatus status;
  std::string_view name;
} kStatuses[] = {{WidgetButtonStatus::Close, "Close"},
                 {WidgetButtonStatus::Yes, "Yes"},
                 {WidgetButtonStatus::No, "No"},
                 {WidgetButtonStatus::OK, "OK"},
                 {WidgetButtonStatus::Cancel, "Cancel"}};

}  // namespace

void WidgetEquipButton::Init() {
  // The flags are a sum of bits: 6 stands for Yes (2) and No (4).
  Add(static_cast<WidgetButtonStatus>(flags));
  _buttons.clear();
  for (engine::Button* button : {Close(), Yes(), No(), Ok(), Cancel()}) {
    // A missing button keeps its place as nullptr, because Update_ButtonActive() matches buttons
    // and kStatuses by index.
    _buttons.push_back(button ? button->object : nullptr);
  }
}

void WidgetEquipButton::Update_ButtonActive() {
  for (std::size_t i = 0; i < _buttons.size(); i++) {
    bool isShown = Check(kStatuses[i].status);
    DCon::Log("{}: {}", kStatuses[i].name, isShown);
    if (_buttons[i]) _buttons[i]->SetActive(isShown);
  }
}
