#include "game/ui/screens/guild/leading/GuildManagerWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "game/ui/screens/guild/joining/ApplyAssociationWidget.h"
#include "game/ui/screens/guild/leading/GuildAnthMangeWidget.h"
#include "game/ui/screens/guild/leading/GuildOtherWidget.h"
#include "game/ui/screens/guild/leading/LRBuffWidget.h"
#include "schema/wire/Association.h"

static const engine::Declares<GuildManagerWidget, PopupBaseType1> declaredGuildManagerWidget(
    "GuildManagerWidget", [](auto& type) {
      type.Operation("OnClickPower", &GuildManagerWidget::OnClickPower);
      type.Operation("OnClickApply", &GuildManagerWidget::OnClickApply);
      type.Operation("OnClickRest", &GuildManagerWidget::OnClickRest);
      type.Operation("OnClickLR", &GuildManagerWidget::OnClickLR);
      type.Operation("OnClickDissolve", &GuildManagerWidget::OnClickDissolve);
      type.Operation("OnClickQuit", &GuildManagerWidget::OnClickQuit);
      type.Operation("OnClickClose", &GuildManagerWidget::OnClickClose);
      type.Operation("OnNavigateBack", &GuildManagerWidget::OnClickClose);
    });

void GuildManagerWidget::Open() { WidgetManager::Instance().Show<GuildManagerWidget>(); }

void GuildManagerWidget::Start() {
  SetupViewTransform(object->At("Child"));
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
}

void GuildManagerWidget::OnUpdateView() {
  GuildScreens::HideWithMembership(*this);
  bool isChairman = GuildScreens::Guild().AssociationGrade() == Kivra::AssociationGrade::Chairman;
  viewTransform->At("Grid/BtnQuit")->SetActive(!isChairman);
  viewTransform->At("Grid/BtnDissolve")->SetActive(isChairman);
  viewTransform->At<engine::Grid>("Grid")->Reposition();
}

void GuildManagerWidget::OnClickPower() {
  if (!IsExpanded()) return;
  UIManager::Instance().ChangeToBasicState();
  GuildAnthMangeWidget::Open();
  Hide();
}

void GuildManagerWidget::OnClickApply() {
  if (!IsExpanded()) return;
  Hide();
  ApplyAssociationWidget::Open();
}

void GuildManagerWidget::OnClickRest() {
  if (!IsExpanded()) return;
  UIManager::Instance().ChangeToBasicState();
  GuildOtherWidget::Open();
  Hide();
}

void GuildManagerWidget::OnClickLR() {
  if (!IsExpanded()) return;
  UIManager::Instance().ChangeToBasicState();
  LRBuffWidget::Open();
  Hide();
}

void GuildManagerWidget::OnClickDissolve() {
  if (!IsExpanded()) return;
  AskPlayer::YesOrNo(StringUtil::GetUIString("Alliance_Ranking_14"),
                     [id = GuildScreens::Guild().AssociationId()] { NetworkHelper::SendAssociationDissolveReq(id); });
  Hide();
}

void GuildManagerWidget::OnClickQuit() {
  if (!IsExpanded()) return;
  AskPlayer::YesOrNo(StringUtil::GetUIString("Alliance_Desc_42"), [id = GuildScreens::Guild().AssociationId()] {
    NetworkHelper::SendAssociationQuitReq(id, DataManager::Instance().MyAvatarID);
  });
  Hide();
}

void GuildManagerWidget::OnClickClose() {
  if (IsExpanded()) Hide();
}
