/*
 * Fills the popup of players who watered and handles presses on their rows. SetPlayerInfo turns
 * the guild's WaterAvatars into row data and gives it to the grid; each PlayerWaterInfo cell then
 * draws its data and keeps it, so that a press on the picture can open that player's information.
 */
#include "game/ui/screens/guild/fields/GuildOtherWaterInfoWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "game/ui/screens/shared/ElementLabel.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "schema/wire/Avatar.h"

static const engine::Declares<GuildOtherWaterInfoWidget, PopupBaseType1> declaredGuildOtherWaterInfoWidget(
    "GuildOtherWaterInfoWidget", [](auto& type) {
      type.Field("playerSlots", &GuildOtherWaterInfoWidget::playerSlots);
      type.Operation("OnClickElementExplainButton", &GuildOtherWaterInfoWidget::OnClickElementExplainButton);
      type.Operation("CloseBtnClick", &GuildOtherWaterInfoWidget::CloseBtnClick);
      type.Operation("OnNavigateBack", &GuildOtherWaterInfoWidget::CloseBtnClick);
    });
static const engine::Declares<PlayerWaterInfo, UIReuseScrollViewCell> declaredPlayerWaterInfo(
    "PlayerWaterInfo", [](auto& type) {
      type.Field("headPic", &PlayerWaterInfo::headPic);
      type.Operation("OnCLickHead", &PlayerWaterInfo::OnCLickHead);
    });

void GuildOtherWaterInfoWidget::Start() { SetupViewTransform(object->At("Child")); }

void GuildOtherWaterInfoWidget::SetPlayerInfo() {
  std::vector<std::shared_ptr<PlayerWaterInfoData>> rows;
  for (const auto& member : Guild().WaterAvatars) {
    // The reference points to the row's data on the heap and not into the vector, so growing the
    // vector does not disturb it.
    auto& row = *rows.emplace_back(std::make_shared<PlayerWaterInfoData>());
    row.Name = member->NickName();
    row.Lv = member->LevelPoint();
    row.AvatarId = member->AvatarId();
  }
  // The rows are built anew from the whole list, so players who are no longer in WaterAvatars
  // disappear.
  playerSlots->Fill(rows);
}

void GuildOtherWaterInfoWidget::OnClickElementExplainButton() {
  constexpr std::int32_t kAboutTheGuildsFields = 5181;
  ElementLabel::Explain(kAboutTheGuildsFields);
}

void PlayerWaterInfo::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Stored before the check on purpose: data of another type clears the cell's data, and a press
  // then does not open the player shown before.
  CellData = std::dynamic_pointer_cast<PlayerWaterInfoData>(cellData);
  if (!CellData) return;
  GuildScreens::Write(object, "Child/Name", CellData->Name);
  GuildScreens::Write(object, "Child/Lv", std::to_string(CellData->Lv));
  ShowProfilePicture(headPic.Get(), CellData->AvatarId);
}

void PlayerWaterInfo::OnCLickHead() {
  // A cell that has not been filled yet has no data and ignores the press.
  if (CellData) WidgetManager::Instance().ShowAvatarInfo(CellData->AvatarId, false, true);
}
