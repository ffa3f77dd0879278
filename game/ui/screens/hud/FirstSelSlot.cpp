/*
 * Fills a reusable cell with the picture and title of one menu entry, and passes a click on it
 * back to the menu that holds the cell. UpdateData has to store an entry before OnClick can have
 * an effect.
 */
#include "game/ui/screens/hud/FirstSelSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/hud/FirstOrdSelecWidget.h"

static const engine::Declares<FirstSelSlot, UIReuseScrollViewCell> declaredFirstSelSlot("FirstSelSlot", [](auto& type) {
  type.Operation("OnClick", &FirstSelSlot::OnClick);
});

void FirstSelSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Cell data of another type makes the cast null: the old picture stays, and OnClick does
  // nothing.
  data = std::dynamic_pointer_cast<FirstMenuCellData>(cellData);
  if (!data) return;
  object->At<engine::Sprite>("Child/img")->spriteName = data->ImgSrc;
  object->At<engine::Label>("Child/Label")->text = StringUtil::GetUIString(data->TitleTxt);
  auto* menu = GetComponentInParent<FirstOrdSelecWidget>(true);
  object->At("Child/New")->SetActive(menu && menu->HasNews(data->Index));
}

void FirstSelSlot::OnClick() {
  auto* menu = GetComponentInParent<FirstOrdSelecWidget>(true);
  if (menu && data) menu->OnClickSlot(data->Index);
}
