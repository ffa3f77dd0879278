/*
 * Opens the post screens in the Village. Writing and advert screens start from their own Open
 * calls, while the reading screens get mail and gifts made up by Letter and Gift, so nothing has
 * to arrive in the mailbox first.
 */
#include "game/jobs/people/PostJobs.h"
#include "game/ui/screens/post/DailyGiftWidget.h"
#include "game/ui/screens/post/LetterAdvertWidget.h"
#include "game/ui/screens/post/LetterGuideWidget.h"
#include "game/ui/screens/post/LetterWidget.h"
#include "game/ui/screens/post/MailBoxMessageWidget.h"
#include "game/ui/screens/post/MailBoxMultiWidget.h"
#include "game/ui/screens/post/MailBoxWidget.h"
#include "game/ui/screens/post/MailSlotData.h"
#include "game/ui/screens/post/PackageWidget.h"
#include "schema/wire/Common.h"
#include "schema/wire/FriendGift.h"
#include "schema/wire/Mail.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

// Returns a letter with these goods in it.
std::shared_ptr<MailSlotData> Letter(std::vector<std::int32_t> goods) {
  // Each letter has the same message and three of each item. An empty list of goods gives a letter
  // with a message alone.
  auto mail = std::make_shared<Kivra::Mail>();
  mail->SetMessage("The ferry leaves at sunrise, too.");
  std::vector<std::shared_ptr<Kivra::RewardItem>> stuff;
  for (std::int32_t ref : goods) {
    stuff.push_back(std::make_shared<Kivra::RewardItem>());
    // The item just added is the last one, so back() fills in the right one.
    stuff.back()->SetItemRef(ref);
    stuff.back()->SetCount(3);
  }
  mail->SetStuff(stuff);
  return std::make_shared<MailSlotData>(mail);
}

// Stands in for a friend's present of 50 coins, which the daily gift screen reads together with
// its number.
std::shared_ptr<Kivra::FriendGiftDetail> Gift() {
  auto gift = std::make_shared<Kivra::FriendGiftDetail>();
  gift->SetNickname("Marlow");
  gift->SetCoin(50);
  return gift;
}

// The message screen gets a letter with one item and the multi screen one with three, so each has
// the sort of letter its name speaks of.
const ScreenOpener kPost[] = {
    {"Letter Widget", [](auto) { LetterWidget::OpenToWrite(); }},
    {"Package Widget", [](auto) { PackageWidget::OpenToWrite(); }},
    {"Daily Gift Widget", [](auto) { Jobs::ReadPost(DailyGiftWidget::kID, {.number = 1, .gift = Gift()}); }},
    {"Letter Guide Widget", [](auto) { LetterGuideWidget::Open(UILetterType::Letter); }},
    {"Letter Advert Widget", [](auto) { LetterAdvertWidget::Open(); }},
    {"MailBox Widget", [](auto) { MailBoxWidget::Open(); }},
    {"MailBox Message Widget", [](auto) { MailBoxMessageWidget::Open(Letter({52001})); }},
    {"MailBox Multi Widget", [](auto) { MailBoxMultiWidget::Open(Letter({52001, 50001, 55001})); }},
};
const ScreenOpeners kPostScreens(OpenedIn::Village, kPost);

}  // namespace
