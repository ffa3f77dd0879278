/*
 * Leads the player through three pages, "Rating", "Reward" and "Sorry", of which ShowPage() keeps
 * one visible. OpenURL() goes from the rating straight to the reward, while OnClickLater() takes
 * the way round by "Sorry". Both ways end in OnGetReward(), which closes the screen and asks the
 * servers for the reward.
 */
#include "game/ui/screens/settings/RatingWidget.h"

#include "engine/platform/device/Window.h"
#include "engine/scene/Declare.h"
#include "game/core/config/GameConfig.h"
#include "game/net/requests/LevelRequests.h"
#include "game/ui/framework/UIManager.h"

static const engine::Declares<RatingWidget, PopupBaseType1> declaredRatingWidget("RatingWidget", [](auto& type) {
  type.Operation("OpenURL", &RatingWidget::OpenURL);
  type.Operation("OnClickLater", &RatingWidget::OnClickLater);
  type.Operation("OnClickSorry", &RatingWidget::OnClickSorry);
  type.Operation("OnCancelClick", &RatingWidget::OnCancelClick);
  type.Operation("OnOkClick", &RatingWidget::OnOkClick);
  type.Operation("OnGetReward", &RatingWidget::OnGetReward);
});

void RatingWidget::Start() { SetupViewTransform(object->At("Child")); }

void RatingWidget::OnUpdateView() {
  ShowPage("Rating");
  currentMarket = GameConfig::Build::MarketType;
  viewTransform->At("Rating/Item")->SetActive(false);
  viewTransform->At("Reward/Item")->SetActive(false);
  viewTransform->At("Rating/Msg/Label")->SetLocalPosition({});
}

void RatingWidget::ShowPage(std::string_view name) {
  // Switches the other pages off in the same pass. A name that is not in the list would hide all
  // three.
  for (std::string_view page : {"Rating", "Reward", "Sorry"}) viewTransform->At(page)->SetActive(page == name);
}

void RatingWidget::OpenURL(std::string url) {
  waitUrl = false;
  engine::Window::OpenPage(url);
  ShowPage("Reward");
}

void RatingWidget::OnClickLater() {
  if (TakesClicks()) ShowPage("Sorry");
}

void RatingWidget::OnClickSorry() {
  if (TakesClicks()) ShowPage("Reward");
}

void RatingWidget::OnCancelClick() {
  if (TakesClicks()) UIManager::Instance().ChangeToBasicState();
}

void RatingWidget::OnGetReward() {
  if (!IsExpanded()) return;
  // Copied before the state changes, so that the request does not depend on this screen after it
  // has been told to close.
  Kivra::MarketType market = currentMarket;
  UIManager::Instance().ChangeToBasicState();
  NetworkHelper::SendMarketReviewRewardCollect(market);
}
