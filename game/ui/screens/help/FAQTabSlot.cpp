/*
 * Shows one tab of the help and passes a tap on it, with the index of its cell, to the FAQWidget
 * above it in the scene.
 */
#include "game/ui/screens/help/FAQTabSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/ui/screens/help/FAQWidget.h"

static const engine::Declares<FAQTabSlot, UIReuseScrollViewCell> declaredFAQTabSlot("FAQTabSlot", [](auto& type) {
  type.Operation("OnClickOffTab", &FAQTabSlot::OnClickOffTab);
});

void FAQTabSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  auto tab = std::dynamic_pointer_cast<FAQTabCellData>(cellData);
  if (!tab) return;
  // Both versions of the tab get the name, but only the one that matches Activated is visible.
  for (const char* side : {"On", "Off"}) {
    object->At(side)->SetActive(tab->Activated == (side == std::string_view("On")));
    object->At(side)->At<engine::Label>("Label")->text = tab->Name;
  }
}

void FAQTabSlot::OnClickOffTab() {
  if (auto* help = GetComponentInParent<FAQWidget>()) help->OnClickTab(CellDataIndex);
}
