/*
 * Fills one row of the list of applicants and passes the player's clicks on. UpdateData keeps the
 * row's data in CellData, and the click handlers read it from there, so they act on the applicant
 * stored last. A verdict goes through Decide to ApplyAssociationWidget; the row itself sends
 * nothing.
 */
#include "game/ui/screens/guild/joining/ApplySlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "game/ui/screens/guild/joining/ApplyAssociationWidget.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "schema/wire/AssociationMember.h"

static const engine::Declares<ApplySlot> declaredApplySlot("ApplySlot", [](auto& type) {
  type.Field("Name", &ApplySlot::Name);
  type.Field("Lv", &ApplySlot::Lv);
  type.Field("BoomPoint", &ApplySlot::BoomPoint);
  type.Field("headPic", &ApplySlot::headPic);
  type.Operation("OnClickYes", &ApplySlot::OnClickYes);
  type.Operation("OnClickNo", &ApplySlot::OnClickNo);
  type.Operation("OnCLickHead", &ApplySlot::OnCLickHead);
});

// Data that is null or of another type leaves CellData null. The old texts then stay, but the
// click handlers do nothing.
void ApplySlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  CellData = std::dynamic_pointer_cast<ApplySlotData>(cellData);
  if (!CellData) return;
  // Set on each update, because a reused row keeps the buttons as they were for its previous
  // applicant.
  bool decides = Guild().IsChaitmenOrCoChairman();
  object->At("Child/BtnYes")->SetActive(decides);
  object->At("Child/BtnNo")->SetActive(decides);
  Name->text = CellData->Name;
  Lv->text = std::to_string(CellData->Lv);
  BoomPoint->text = GuildScreens::Named("Ranking_CategoryTownPoint", CellData->BoomPoint);
  ShowProfilePicture(headPic.Get(), CellData->AvatarId);
}

void ApplySlot::OnClickYes() { Decide(Kivra::AuditStatus::Pass); }
void ApplySlot::OnClickNo() { Decide(Kivra::AuditStatus::Refuse); }

void ApplySlot::Decide(Kivra::AuditStatus verdict) {
  auto* screen = WidgetManager::Instance().Get<ApplyAssociationWidget>();
  // Without the screen or the data, the click has no effect.
  if (screen && CellData) screen->Decide(*CellData, verdict);
}

void ApplySlot::OnCLickHead() {
  if (CellData) WidgetManager::Instance().ShowAvatarInfo(CellData->AvatarId, false, true);
}
