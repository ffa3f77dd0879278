/*
 * Offers crystals for an advert and handles the player's answer. Playing and removing both take
 * the letter out of the town and return to the basic state. They differ in what follows: one plays
 * the advert or reports that none was ready, the other reports that it was abandoned. If there is
 * no advert design, the view shows 0 crystals and sends no such report.
 */
#include "game/ui/screens/post/LetterAdvertWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/core/jobs/JobHelper.h"
#include "game/design/Contents.h"
#include "game/net/requests/AdvertRequests.h"
#include "game/services/adverts/RewardAds.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/finds/LetterAdvertController.h"
#include "game/world/finds/LetterManager.h"
#include "schema/design/Advert.h"

static const engine::Declares<LetterAdvertWidget, PopupBaseType1> declaredLetterAdvertWidget(
    "LetterAdvertWidget", [](auto& type) {
      type.Operation("OnClickPlayAd", &LetterAdvertWidget::OnClickPlayAd);
      type.Operation("OnClickRemove", &LetterAdvertWidget::OnClickRemove);
      type.Operation("OnClickClose", &LetterAdvertWidget::OnClickClose);
      type.Operation("OnNavigateBack", &LetterAdvertWidget::OnClickClose);
    });

// Returns the advert that these letters offer, or nullptr if the game has no adverts.
static RewardAds::Design Offered() { return RewardAds::Find() ? RewardAds::Find()->letterAdvertRef : nullptr; }

void LetterAdvertWidget::Open() { UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::Default); }

void LetterAdvertWidget::Start() { SetupViewTransform(object->At("Child")); }

void LetterAdvertWidget::OnUpdateView() {
  auto advert = Offered();
  viewTransform->At<engine::Label>("Reward/Crystal/Value")->text = ToNumberString(advert ? advert->Crystal() : 0);
}

// Finds the letter by one fixed ID. It may already be gone from the town or have no scene object,
// and then nothing happens.
void LetterAdvertWidget::RemoveLetter() {
  auto letter =
      LetterManager::Instance().AdCtrls.Find({IdentifierType::LetterAdvert, GameConfig::Contents::LetterAdvertRefID});
  if (letter && letter->Object) letter->Object->DisappearAndDestroy();
}

void LetterAdvertWidget::OnClickPlayAd() {
  if (!IsExpanded()) return;
  RemoveLetter();
  UIManager::Instance().ChangeToBasicState();
  // Captures nothing, because the view has been told to close by the time the job runs. The
  // adverts are looked up afresh for the same reason.
  JobHelper::Push([] {
    RewardAds* ads = RewardAds::Find();
    if (ads && ads->IsReadyLetterAd()) return ads->PlayLetterAd();
    WidgetManager::Instance().Alert(AlertMessageType::Info, "Alert_OutOfAdvert");
    // The letter has already been removed here, so this request is sent in place of a played
    // advert.
    if (auto advert = Offered()) NetworkHelper::SendAdvertFailRewardCollect(advert->ID());
  });
}

void LetterAdvertWidget::OnClickRemove() {
  if (!IsExpanded()) return;
  RemoveLetter();
  if (auto advert = Offered()) NetworkHelper::SendAdvertAbandon(advert->ID());
  UIManager::Instance().ChangeToBasicState();
}
