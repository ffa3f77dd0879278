/*
 * Shows who sent a piece of post and lets the player look at the sender's profile or travel to
 * their town. ShowSender has to come before the clicks are of use, because it stores the ID that
 * they read. An ID of 0 turns both off.
 */
#include "game/ui/screens/post/PostWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "schema/design/Level.h"

static const engine::Declares<PostWidget, PopupBaseType1> declaredPostWidget("PostWidget", [](auto& type) {
  type.Operation("OnClickInfo", &PostWidget::OnClickInfo);
  type.Operation("OnClickVisit", &PostWidget::OnClickVisit);
  type.Operation("OnClickClose", &PostWidget::OnClickClose);
  type.Operation("OnNavigateBack", &PostWidget::OnClickClose);
});

void PostWidget::Start() { SetupViewTransform(object->At("Child")); }

// Writes into viewTransform, so Start has to run before this.
void PostWidget::ShowSender(std::int64_t avatarID, const std::string& nickname) {
  senderID_ = avatarID;
  viewTransform->At<engine::Label>("From/Who")->text = StringUtil::GetUIString("From", nickname);
  viewTransform->At("Profile/Visit")->SetActive(CanVisitSender());
  ShowProfilePicture(viewTransform->At<engine::TextureWidget>("Profile"), avatarID);
}

bool PostWidget::CanVisitSender() const {
  // Rules out post without a sender, the player's own post and times when town trips are not
  // permitted.
  return senderID_ != 0 && senderID_ != DataManager::Instance().MyAvatarID &&
         HUDSupport::IsPermitted(Kivra::Blueprint::PermitActionType::TownTrip);
}

void PostWidget::OnClickInfo() {
  if (senderID_ != 0) WidgetManager::Instance().ShowAvatarInfo(senderID_, false, true);
}

void PostWidget::OnClickVisit() {
  // Asks again, because the permission may have changed since ShowSender decided whether to show
  // the button.
  if (!IsExpanded() || !CanVisitSender()) return;
  // Copied first, because changing the state may destroy this screen and senderID_ with it.
  std::int64_t town = senderID_;
  UIManager::Instance().ChangeToBasicState();
  SceneHelper::LeaveTown(town, false);
}

void PostWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }
