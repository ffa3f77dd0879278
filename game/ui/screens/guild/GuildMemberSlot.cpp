/*
 * Fills the row of a guild member and decides whether the player gets the button that manages this
 * member. UpdateData() stores the member and UpdateSlot() draws it, also when the row is enabled
 * again. Clicks are passed on: the manage button to the open GuildInfoWidget, the portrait to the
 * avatar's info.
 */
#include "game/ui/screens/guild/GuildMemberSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/text/DateFormat.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/guild/GuildInfoWidget.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "schema/wire/Association.h"
#include "schema/wire/Avatar.h"

static const engine::Declares<GuildMemberSlot> declaredGuildMemberSlot("GuildMemberSlot", [](auto& type) {
  type.Operation("OnClickSet", &GuildMemberSlot::OnClickSet);
  type.Operation("OnCLickHead", &GuildMemberSlot::OnCLickHead);
});

// Sets the three colour channels alike and keeps the widget's own alpha, so transparency is not
// lost.
static void ShadeWidget(engine::Widget* widget, float light) {
  widget->color = engine::Color{light, light, light, widget->color->a};
}

void GuildMemberSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  CellData = std::dynamic_pointer_cast<GuildMemberCellData>(cellData);
  // Data of another type clears both fields. UpdateSlot() then returns early and the clicks do
  // nothing.
  Data = CellData ? CellData->data : nullptr;
  UpdateSlot();
}

void GuildMemberSlot::UpdateSlot() {
  // OnEnable() can call this before the row has been given a member.
  if (!Data) return;
  using namespace GuildScreens;
  Write(object, "Child/IconBg/LV", std::to_string(Data->LevelPoint()));
  Write(object, "Child/Title", Data->NickName());
  Write(object, "Child/Job", StringUtil::GetUIString(AssoicationData::GetJobTextKey(Data->Grade())));
  Write(object, "Child/Prosperity", Named("Ranking_CategoryTownPoint", Data->BoomPoint()));
  Write(object, "Child/Time", Named("Alliance_Join_04", FormatDate(Data->CreateAt(), "yyyy-MM-dd")));
  auto* picture = object->At<engine::TextureWidget>("Child/IconBg/Icon");
  ShowProfilePicture(picture, Data->AvatarId());

  bool isMe = Data->AvatarId() == DataManager::Instance().MyAvatarID;
  // The player's own row stays fully lit whatever IsOnline() says.
  float light = isMe || Data->IsOnline() ? 1 : 0;
  ShadeWidget(picture, light);
  ShadeWidget(object->At<engine::Widget>("Child/IconBg"), light);
  object->At("Child/IconBg/ZZZ")->SetActive(!Data->IsOnline());
  object->At("Child/Btn")->SetActive(!isMe && CanBeManaged());
}

bool GuildMemberSlot::CanBeManaged() const {
  using Kivra::AssociationGrade;
  const AssoicationData& guild = Guild();
  // The chairman's row has no button for anyone, so the rules below concern the other members.
  if (guild.MyAssociationInfo && guild.MyAssociationInfo->ChairmanId() == Data->AvatarId()) return false;
  if (guild.AssociationGrade() == AssociationGrade::Chairman) return true;
  // A co-chairman also needs the ChangeGrade permission. The grade check still protects the
  // chairman while MyAssociationInfo is null and the test above is skipped.
  return guild.AssociationGrade() == AssociationGrade::CoChairman && Data->Grade() != AssociationGrade::Chairman &&
         guild.ISHaveRoot(Kivra::AssociationPermission::ChangeGrade);
}

void GuildMemberSlot::OnClickSet() {
  auto* screen = WidgetManager::Instance().Get<GuildInfoWidget>();
  if (screen && CellData) screen->OnShowSet(*CellData);
}

void GuildMemberSlot::OnCLickHead() {
  if (Data) WidgetManager::Instance().ShowAvatarInfo(Data->AvatarId(), false, true);
}
