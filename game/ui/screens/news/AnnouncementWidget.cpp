/*
 * Builds a list of the running announcements and hands it to the grid on each update of the view.
 * The toggle is set from the stored preference at the same time, and a change of it is written
 * straight back. AnnouncementDetailWidget uses the same preference, so both screens agree.
 */
#include "game/ui/screens/news/AnnouncementWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Toggle.h"
#include "game/data/DataManager.h"
#include "game/data/events/AnnouncementData.h"
#include "game/data/local/AnnouncementPlayerPrefs.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/news/AnnouncementSlot.h"

static const engine::Declares<AnnouncementWidget, PopupBaseType1> declaredAnnouncementWidget(
    "AnnouncementWidget", [](auto& type) {
      type.Field("tips", &AnnouncementWidget::tips);
      type.Field("listGrid", &AnnouncementWidget::listGrid);
      type.Operation("ShowTips", &AnnouncementWidget::ShowTips);
      type.Operation("OnToggleChange", &AnnouncementWidget::OnToggleChange);
      type.Operation("OnClickClose", &AnnouncementWidget::OnClickClose);
    });

void AnnouncementWidget::Start() { SetupViewTransform(object->At("Child")); }

void AnnouncementWidget::OnUpdateView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  viewTransform->At<engine::Toggle>("NotToday")->Set(AnnouncementPlayerPrefs::IsPopupDisabled(), false);
  UpdateView();
}

// Makes new cell data on every call and keeps the order of the player's list. Announcements that
// are not running get no row, so the grid may be given an empty list.
void AnnouncementWidget::UpdateView() {
  std::vector<std::shared_ptr<AnnouncementCellData>> rows;
  for (const auto& announcement : Me().AnnouncementList) {
    if (!announcement->IsRunning()) continue;
    rows.push_back(std::make_shared<AnnouncementCellData>());
    rows.back()->data = announcement;
  }
  listGrid->Fill(rows);
}

void AnnouncementWidget::ShowTips() { tips->SetActive(true); }

void AnnouncementWidget::OnToggleChange(engine::SceneObject* toggle) {
  AnnouncementPlayerPrefs::SetPopupDisabled(toggle->GetComponent<engine::Toggle>()->Value());
}

void AnnouncementWidget::OnClickClose() { Hide(); }
