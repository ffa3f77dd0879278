/*
 * Leads from one menu to the screens and requests for running a guild. Screens that take the place
 * of the guild's screen go through GoTo, while leaving and dissolving go through Ask, which sends
 * the request only after the player agrees. Handlers act only while the menu is expanded, so a
 * second click during its closing does nothing.
 */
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

#include <utility>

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
  // The menu makes sense only for members, so it is tied to the membership here.
  GuildScreens::HideWithMembership(*this);
  bool isChairman = Guild().AssociationGrade() == Kivra::AssociationGrade::Chairman;
  // Exactly one of the two buttons is shown: the chairman can dissolve the guild, everyone else
  // can quit it. The grid is laid out afterwards, so that the hidden button leaves no gap.
  viewTransform->At("Grid/BtnQuit")->SetActive(!isChairman);
  viewTransform->At("Grid/BtnDissolve")->SetActive(isChairman);
  viewTransform->At<engine::Grid>("Grid")->Reposition();
}

void GuildManagerWidget::GoTo(void (*open)()) {
  if (!IsExpanded()) return;
  // The reset comes before open(), so that it cannot undo the screen that open() brings up.
  UIManager::Instance().ChangeToBasicState();
  open();
  Hide();
}

void GuildManagerWidget::OnClickPower() { GoTo(GuildAnthMangeWidget::Open); }
void GuildManagerWidget::OnClickRest() { GoTo(GuildOtherWidget::Open); }
void GuildManagerWidget::OnClickLR() { GoTo(LRBuffWidget::Open); }

void GuildManagerWidget::OnClickApply() {
  if (!IsExpanded()) return;
  // Does not use GoTo, because the interface is not reset to its basic state here. Open is called
  // with its default, so closing the list of applicants leads back to the guild's screen.
  Hide();
  ApplyAssociationWidget::Open();
}

// Hides the menu as soon as the question is asked, whatever the answer will be. The action is
// moved into the dialog, which runs it on a yes.
void GuildManagerWidget::Ask(std::string_view question, Core::Action<> onYes) {
  if (!IsExpanded()) return;
  AskPlayer::YesOrNo(StringUtil::GetUIString(question), std::move(onYes));
  Hide();
}

void GuildManagerWidget::OnClickDissolve() {
  // The id is taken at the click and not at the answer, so the request concerns the guild that the
  // question was about. OnClickQuit does the same.
  Ask("Alliance_Ranking_14", [id = Guild().AssociationId()] { NetworkHelper::SendAssociationDissolveReq(id); });
}

void GuildManagerWidget::OnClickQuit() {
  Ask("Alliance_Desc_42", [id = Guild().AssociationId()] {
    NetworkHelper::SendAssociationQuitReq(id, DataManager::Instance().MyAvatarID);
  });
}

void GuildManagerWidget::OnClickClose() {
  if (IsExpanded()) Hide();
}
