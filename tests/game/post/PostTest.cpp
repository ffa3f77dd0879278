/*
 * Plays through the post between the player's town and the neighbour's: letters, parcels, daily
 * gifts and the letters that carry an advert. The tests leave something in the other town or find
 * something in their own, and compare the requests that reached the server with what the screens
 * show. Requests are counted from the start of a test, so the numbers given to WaitForAnswer
 * depend on what was sent before. Several tests let the player do something else while a walk or
 * an answer is still under way, and the late screen must then not push itself forward.
 */
#include "engine/widgets/Panel.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/TownData.h"
#include "game/jobs/people/PostJobs.h"
#include "game/npc/NPC.h"
#include "game/npc/NPCManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/post/LetterAdvertWidget.h"
#include "game/ui/screens/post/LetterWidget.h"
#include "game/world/finds/LetterManager.h"
#include "game/world/grid/GridSystem.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Letter.h"
#include "schema/wire/Login.h"
#include "tests/game/lands/PlayedLands.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <stdexcept>

namespace {

class Post : public PlayedLands {
 protected:
  static constexpr std::int32_t kEgg = 52001;

  static std::int32_t Stamps() { return Me().Ticket->FindItemByRefType(Kivra::Blueprint::TicketType::PackageStamp); }

  // Expects to be the first journey of a test. Arriving has already sent one TownLoadFinishedReq,
  // so this one is the second.
  void VisitMarlow() {
    SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
    WaitForAnswer("TownLoadFinishedReq", 2);
    WaitUntil([] { return IsFree(); });
  }
  int DepthOf(const std::string& screen) { return WaitFor(screen)->GetComponent<engine::Panel>()->depth; }
  // Touches a button in the HUD's drawer, such as the one for letters. Opens the drawer if necessary.
  void ChooseFromDrawer(const std::string& slot) {
    Pass(0.5);
    if (!Find(slot)) Touch("Social/Button");
    Pass(0.5);
    Touch(slot);
  }

  // Moves the player to the first cell from this column on where something can be laid down, or if `isFree` is false,
  // where nothing can.
  void StandOn(bool isFree, int column = -8) {
    // Searches column by column, from the given one up to 11 and in each from row -8 to 7. A later
    // start column leads to another part of the town.
    for (int x = column; x < 12; x++) {
      for (int y = -8; y < 8; y++) {
        const Grid* cell = GridSystem::Instance().GetGrid(true, x, y);
        if (!cell || !cell->IsWalkable()) continue;
        // A cell is free if it is droppable and has no occupant. With `isFree` false, a walkable
        // cell that fails either condition is taken.
        if ((cell->TestGridAttribute(GridAttributes::Droppable) && !cell->HasOccupant()) != isFree) continue;
        Player().WarpTo(engine::Vector2(static_cast<float>(x), static_cast<float>(y)));
        return Pass(0.5);
      }
    }
    // Going on from wherever the player happens to stand would make the rest of the test
    // meaningless.
    throw std::logic_error("There is no such cell");
  }

  // Needs at least one active NPC in the town, because the search result is used as it is.
  static void StandSomebodyOn(const engine::SceneObject* thing) {
    auto folk = NPCManager::Instance().GetNPCList();
    auto somebody = std::ranges::find_if(folk, [](auto& npc) { return npc->object->IsActive(); });
    (*somebody)->object->SetPosition(thing->Position());
  }
  // The player is put beside the thing first, so that the tap does not start a long walk.
  void PickUp(const InstanceID& thing, const std::string& screen) {
    StandBy(Find(thing));
    Tap(thing);
    WaitFor(screen);
    Pass(1);
  }
};

TEST_F(Post, WhatIsLeftInATownIsFoundByItsOwner) {
  Arrive();
  VisitMarlow();
  // On a cell where nothing can lie, the button leads to the guide and not straight to the letter.
  StandOn(false);
  ChooseFromDrawer("4-Letter");
  Pass(0.5);
  Picture("letter-tip");
  Touch("Hudtip Letter/WriteButton");
  WaitFor("Letter Guide Widget/Go");
  Pass(1);
  Picture("guide");
  // The player opens another screen on the way. The letter must not replace it.
  Touch("Letter Guide Widget/Go");
  Touch("Friend");
  // Long enough for the walk to end, which is when the letter would open.
  Pass(8);
  EXPECT_TRUE(Find("Friend Widget") && !Find("Letter Widget"));
  Touch("Friend Widget/Close");
  WaitUntil([] { return IsFree(); });

  StandOn(false);
  ChooseFromDrawer("4-Letter");
  Touch("Hudtip Letter/WriteButton");
  Touch("Letter Guide Widget/Go");
  WaitFor("Letter Widget/Message");
  Pass(1);
  Picture("letter-empty");
  Touch("Letter Widget/OK");
  EXPECT_EQ(servers->CountOf("LetterAddReq"), 0) << "without a word";
  Type("Sorry about the hens.\nThey like your beans.");
  Pass(0.2);
  // Both sentences have 21 characters, and the line break between them is not counted.
  EXPECT_EQ(TextOf("Message/Count"), "42/100") << "in one line";
  Picture("letter-written");
  StandOn(false);  // the player has walked on while writing
  Touch("Letter Widget/OK");
  Touch("Letter Guide Widget/Go");
  WaitFor("Letter Widget/Message");
  Pass(1);
  // Nothing is typed again, so the letter must have kept its text over the second walk.
  Touch("Letter Widget/OK");
  WaitForAnswer("LetterAddReq");
  EXPECT_TRUE(Find(InstanceID{IdentifierType::Letter, 1}));
  EXPECT_EQ(Me().LetterPaper->LetterPaperCount(), 4);

  // On a free cell the parcel opens at once, without the guide.
  StandOn(true, 0);
  // Stamps and eggs are counted before packing, so that the checks after sending show what the
  // parcel has cost.
  std::int32_t stamps = Stamps();
  std::int64_t eggs = Me().GetStuffCount(kEgg);
  ChooseFromDrawer("5-Package");
  Touch("Hudtip Package/WriteButton");
  WaitFor("Package Widget/Message");
  Pass(1);
  Picture("parcel-empty");
  Touch("Package Widget/OK");
  EXPECT_TRUE(IsWritten("There is nothing in the parcel yet."));
  Touch("SelectButton");
  Touch("PackageTabs/1");
  Pass(0.5);
  EXPECT_FALSE(Find("Storage Widget/Help")) << "whoever reads it would lose the parcel";
  // Taps one cell after the other until the label names the egg, and so does not depend on the
  // order of the goods.
  for (int index = 0; FindCell(index); index++) {
    Tap(Cell(index));
    if (TextOf("Package/ItemBG/Label") == "Egg") break;
  }
  while (TextOf("Package/Count") != "2") Touch("Button-Minus");
  Picture("parcel-choice");
  Touch("Button-Select");
  WaitFor("Package Widget/SelectButton");
  Pass(0.5);
  // The player opens the choice of goods again, and closes it without confirming. The choice stays as it was.
  Touch("SelectButton");
  Pass(0.5);
  Touch("Button-Minus");
  Touch("Storage Widget/ClosePopUp2");
  WaitFor("Package Widget/SelectButton");
  Touch("Package Widget/Message");
  Type("Fresh today");
  Pass(0.5);
  Picture("parcel-packed");
  // The second visit had lowered the number once more, but it was left without confirming, so the
  // two from the first visit still count.
  EXPECT_EQ(TextOf("SelectButton/Count"), "2");
  Touch("Package Widget/OK");
  WaitForAnswer("PackageAddReq");
  EXPECT_EQ(Me().GetStuffCount(kEgg), eggs - 2);
  EXPECT_EQ(Stamps(), stamps - 1);

  StandOn(true, 6);
  ChooseFromDrawer("9-DailyGift");
  Touch("Hudtip Daily Gift/Button");
  WaitForAnswer("FriendGiftAddReq");

  // From here on the same device shows the other side: the neighbour finds what was left before.
  SignInAsNeighbour();
  WaitUntil([] { return IsFree(); });
  Pass(1);
  PickUp({IdentifierType::Letter, 1}, "Letter Widget/Text");
  Picture("letter-found");
  // The line break has gone from the shown text, so the two sentences touch each other here.
  EXPECT_TRUE(IsWritten("Sorry about the hens.They like your beans.") && IsWritten("From Wren"));
  std::string writtenAt = TextOf("Time/WroteAt");
  // The letter stays open for two minutes, and its age must move on without being opened again.
  Skip(120);
  EXPECT_NE(TextOf("Time/WroteAt"), writtenAt);
  // The point is remembered because the second tap must hit the same spot while the letter is
  // closing.
  engine::Vector2 remove = PointOf(Find("Letter Widget/Delete"));
  finger.Tap(remove);
  WaitForAnswer("LetterRemoveReq");
  finger.Tap(remove);  // must do nothing, as the letter closes already
  WaitUntil([] { return !Find(InstanceID{IdentifierType::Letter, 1}) && IsFree(); });
  EXPECT_EQ(servers->CountOf("LetterRemoveReq"), 1);

  // Counted anew, since the goods now belong to the neighbour.
  eggs = Me().GetStuffCount(kEgg);
  const InstanceID parcel{IdentifierType::Package, 1};
  StandBy(Find(parcel));
  // Somebody stands exactly where the parcel lies, and the tap must still reach the parcel.
  StandSomebodyOn(Find(parcel));
  Picture("parcel-at-somebodys-feet");
  Tap(parcel);
  WaitFor("Package Widget/Text");
  Pass(1);
  Picture("parcel-found");
  // Throwing away a parcel that still has goods in it asks first, and No keeps it. Once it is
  // emptied, the same button removes it without a question.
  Touch("Package Widget/Delete");
  Pass(1);
  Touch("Message Widget/No");
  Pass(0.5);
  Touch("ReceiveButton");
  WaitFor("Magnet Item");
  WaitForAnswer("PackageItemCollectReq");
  EXPECT_EQ(Me().GetStuffCount(kEgg), eggs + 2);
  Pass(0.5);
  Picture("parcel-emptied");
  EXPECT_GT(DepthOf("Storage Info Widget"), DepthOf("Package Widget")) << "how full the barn is";
  Touch("Package Widget/Delete");
  WaitForAnswer("PackageRemoveReq");
  WaitUntil([] { return IsFree(); });

  std::int64_t coins = Me().Money->Coin();
  PickUp({IdentifierType::DailyGift, 1}, "Daily Gift Widget");
  Picture("gift-found");
  engine::Vector2 take = PointOf(Find("Daily Gift Widget/OK"));
  // Three quick taps on the same spot must send one request and pay the 50 coins once.
  for (int touch = 0; touch < 3; touch++) {
    finger.Tap(take);
    Pass(0.1);
  }
  WaitForAnswer("FriendGiftCollectReq");
  EXPECT_EQ(servers->CountOf("FriendGiftCollectReq"), 1);
  EXPECT_EQ(Me().Money->Coin(), coins + 50);
  WaitUntil([] { return IsFree(); });
}

TEST_F(Post, TheNeighbourLeavesSomethingEachDay) {
  // The town starts without any post, so whatever has number 1 below was left by the neighbour.
  Arrive(R"({"Town": {"LetterList": [], "PackageList": [], "FriendGiftList": []}})");
  // The order is the order in which the things come, one kind each day. The button is the one that
  // takes or removes the thing, and the request is what it sends.
  const struct {
    IdentifierType type;
    const char *screen, *button, *request;
  } days[] = {{IdentifierType::Letter, "Letter Widget", "Delete", "LetterRemoveReq"},
              {IdentifierType::Package, "Package Widget", "ReceiveButton", "PackageItemCollectReq"},
              {IdentifierType::DailyGift, "Daily Gift Widget", "OK", "FriendGiftCollectReq"}};
  for (auto& day : days) {
    SCOPED_TRACE(day.screen);
    StandBy(Find(InstanceID{day.type, 1}));
    Picture(std::string("left: ") + day.screen);
    PickUp({day.type, 1}, day.screen);
    Picture(std::string("found: ") + day.screen);
    EXPECT_TRUE(IsWritten("From Marlow"));
    Touch(std::string(day.screen) + "/" + day.button);
    WaitForAnswer(day.request);
    Pass(3);
    // The next thing comes only on another day, and the new sign-in fetches it.
    Skip(24 * 3600);
    SignInAgain();
    WaitUntil([] { return !IsFree(); });  // the first sign-in of a day opens a screen by itself
    Pass(1);
    PressBack();
    WaitUntil([] { return IsFree(); });
    Pass(1);
  }
}

TEST_F(Post, WhoeverHasHelpedAFriendIsThanked) {
  // Both mailboxes start empty, so the thanks at the end can only come from what is done here.
  Arrive(R"({"Player": {"AvatarSocialMail": {"SocialMailList": []}, "AvatarMail": {"MailList": []}}})");
  // Must be read before the visit, because afterwards Town() is the neighbour's.
  std::int64_t home = Town().ID;
  VisitMarlow();
  for (std::int64_t plot : {1, 2}) {
    StandBy(Find(InstanceID{IdentifierType::Farm, plot}));
    Tap(InstanceID{IdentifierType::Farm, plot});
    // The plot's number doubles as the number of answers: after plot 1 there is one, after plot 2
    // there are two.
    WaitForAnswer("FarmCropWaterReq", static_cast<int>(plot));
    Pass(2);
  }
  StandOn(true, 6);
  ChooseFromDrawer("9-DailyGift");
  Touch("Hudtip Daily Gift/Button");
  WaitForAnswer("FriendGiftAddReq");
  SceneHelper::LeaveTown(home, false);
  // The third loading of a town, after the arrival and the visit.
  WaitForAnswer("TownLoadFinishedReq", 3);
  WaitUntil([] { return IsFree(); });

  Touch("MenuBar");
  Pass(0.5);
  Picture("mail-has-come");
  Touch("4-MailBox/BG");
  WaitFor("MailBox Widget/Tab");
  Pass(1);
  Picture("thanks");
  // Two watered plots bring a single letter of thanks. The gift was left last and is listed first.
  EXPECT_THAT(TextsOfCells("Child/Text"), testing::ElementsAre("Thank you for the gift", "Thank you for watering"));
  std::int64_t coins = Me().Money->Coin();
  Tap(Cell(1)->At("Child/View"));
  WaitForAnswer("SocialMailReadReq");
  Pass(1);
  EXPECT_EQ(Me().Money->Coin(), coins + 15);
  // The thanks for watering has been taken on its row, so only the 20 coins for the gift are left
  // to collect.
  Touch("CollectAll/BG");
  WaitForAnswer("SocialMailReadAllReq");
  Pass(1);
  EXPECT_EQ(Me().Money->Coin(), coins + 15 + 20);
  EXPECT_TRUE(IsWritten("There is no mail for you."));
}

TEST_F(Post, AGiftIsCarriedToWhereItCanLie) {
  Arrive();
  VisitMarlow();
  StandOn(false);
  ChooseFromDrawer("9-DailyGift");
  Touch("Hudtip Daily Gift/Button");
  WaitFor("Letter Guide Widget/Go");
  Pass(1);
  Touch("Letter Guide Widget/Go");
  // A gift has no text to write, so it is left at the end of the walk without another touch.
  WaitForAnswer("FriendGiftAddReq");
}

TEST_F(Post, NobodyWritesForATownThatHasNoRoomForLetters) {
  std::string letters;
  for (int no = 1; no <= 10; no++) {
    // Doubled braces stand for single ones in fmt. The ten letters get the numbers 1 to 10 and lie
    // side by side in row -2, in the columns 1 to 10.
    letters += fmt::format(R"({}{{"LetterNo": {}, "TownRef": 1, "State": "Unread", "Pos": {{"X": {}, "Y": -2}}}})",
                           no > 1 ? ", " : "", no, no);
  }
  Arrive(R"({"NeighbourTown": {"LetterList": [)" + letters + "]}}");
  VisitMarlow();
  // A full town must refuse before it matters where the player stands, so neither the letter nor
  // the guide may open.
  for (bool isFree : {true, false}) {
    StandOn(isFree);
    ChooseFromDrawer("4-Letter");
    Touch("Hudtip Letter/WriteButton");
    Pass(0.5);
    Picture("letters-full");
    EXPECT_TRUE(IsWritten("There is no room for mine.")) << isFree;
    EXPECT_FALSE(Find("Letter Widget") || Find("Letter Guide Widget")) << isFree;
    // Gives the notice time to disappear, so that the second round does not find the one from the
    // first.
    Pass(5);
  }
}

// The parcel keeps its text and goods while the player buys stamps.
TEST_F(Post, WhoeverGoesToBuyStampsComesBackToTheParcel) {
  Arrive(R"({"Player": {"TicketList": {"TicketRef=104": {"Count": 0}}}})");
  VisitMarlow();
  StandOn(true, 0);
  ChooseFromDrawer("5-Package");
  Touch("Hudtip Package/WriteButton");
  WaitFor("Package Widget/Message");
  Pass(1);
  Touch("SelectButton");
  Pass(0.5);
  Tap(Cell(0));
  Touch("Button-Select");
  WaitFor("Package Widget/SelectButton");
  Pass(0.5);
  // Remembered and not fixed, as the test takes whatever lies in the first cell.
  std::string count = TextOf("SelectButton/Count");
  Touch("Package Widget/Message");
  Type("Fresh today");
  // Without a stamp, this opens the shop and does not send the parcel.
  Touch("Package Widget/OK");
  WaitFor("NewAllShop Widget");
  Pass(1);
  Spend("List/Slots/1/Button");
  WaitForAnswer("TicketShopItemBuyReq");
  Touch("NewAllShop Widget/Close");
  WaitFor("Package Widget/Message");
  Pass(1);
  Picture("parcel-with-stamps");
  EXPECT_EQ(TextOf("SelectButton/Count"), count);
  // "Fresh today" has 11 characters.
  EXPECT_EQ(TextOf("Message/Count"), "11/100");
  Touch("Package Widget/OK");
  WaitForAnswer("PackageAddReq");
}

TEST_F(Post, ARefusedLetterIsThereWhenTheSameOneIsWrittenToAgain) {
  Arrive();
  VisitMarlow();
  // Starts the search at the same column each time and goes the whole way through the button, so
  // that a kept text has to survive the closing of the screen.
  auto write = [this] {
    StandOn(true, 0);
    ChooseFromDrawer("4-Letter");
    Touch("Hudtip Letter/WriteButton");
    WaitFor("Letter Widget/Message");
    Pass(1);
  };
  write();
  Touch("Letter Widget/Message");
  Type("Sorry about the hens");
  // Another visitor has just left the last letter for which the town has room.
  servers->Misbehave("LetterAddReq", {.Result = 7});
  Touch("Letter Widget/OK");
  WaitForAnswer("LetterAddReq");
  write();
  Picture("letter-again");
  // "Sorry about the hens" has 20 characters, so the refused text is back.
  EXPECT_EQ(TextOf("Message/Count"), "20/100");
  Touch("Letter Widget/Close");
  WaitUntil([] { return !Find("Letter Widget"); });
  write();
  EXPECT_EQ(TextOf("Message/Count"), "20/100") << "it was only closed";

  // This time the answer is an error and not a refusal, so the player has to confirm a message,
  // and the game complains once.
  servers->Misbehave("LetterAddReq", {.Instead = std::make_shared<Kivra::ErrorAck>()});
  Touch("Letter Widget/OK");
  WaitForAnswer("LetterAddReq", 2);
  Pass(1);
  Touch("System Message Widget/Yes");
  Pass(1);
  EXPECT_EQ(TakeComplaints().size(), 1u);
  write();
  EXPECT_EQ(TextOf("Message/Count"), "20/100") << "nobody knows whether it has arrived";

  Touch("Letter Widget/OK");
  WaitForAnswer("LetterAddReq", 3);
  // The text was typed only once, at the very start, and must arrive unchanged after a refusal, a
  // closing and an error.
  EXPECT_EQ(servers->Last<Kivra::LetterAddReq>()->Text(), "Sorry about the hens");
  write();
  EXPECT_EQ(TextOf("Message/Count"), "0/100") << "it is sent";
}

TEST_F(Post, AFullBarnKeepsAParcelClosedAndAGiftGoesWithItsTime) {
  std::string text(100, 'w');
  // Puts a space after every seven letters, at 7, 15 and so on up to 95. The text can then be
  // wrapped, and it keeps its 100 characters, the most that a letter takes.
  for (std::size_t i = 7; i < text.size(); i += 8) text[i] = ' ';
  Arrive(R"({"Player": {"Barn": {"BarnCapacity": 5}},
             "Town": {"FriendGiftList": {"FriendGiftNo=1": {"WillRemoveAt": "now+00:03:00"}}},
             "Society": {"Post": {"Player": {"Letter": {"1": {"Text": ")" +
         text + R"("}}}}}})");
  PickUp({IdentifierType::Letter, 1}, "Letter Widget/Text");
  // The longest text must still fit after this touch, which the picture shows, and both names must
  // be readable.
  Touch("Letter Widget/Translate");
  Pass(0.5);
  Picture("letter-long");
  EXPECT_TRUE(IsWritten("From Marlow") && IsWritten("To Wren"));
  Tap(PointOf(Find("Letter Widget/Profile")) + engine::Vector2(-20, 20));
  WaitFor("SocialInfo Widget/Name");
  Pass(1);
  Picture("letter-writer");
  Touch("SocialInfo Widget/Close");
  WaitUntil([] { return !Find("SocialInfo Widget"); });
  Pass(0.5);
  Touch("Letter Widget/Close");
  WaitUntil([] { return IsFree(); });

  PickUp({IdentifierType::Package, 1}, "Package Widget/Text");
  Touch("ReceiveButton");
  WaitFor("Storage Full Widget");
  Pass(1);
  // The full barn is noticed on the device, so the server is not asked and the parcel keeps its
  // goods.
  EXPECT_EQ(servers->CountOf("PackageItemCollectReq"), 0);
  Touch("Storage Full Widget/Close");
  Pass(0.5);
  Touch("Package Widget/Close");
  WaitUntil([] { return IsFree(); });

  PickUp({IdentifierType::DailyGift, 1}, "Daily Gift Widget");
  // The gift had three minutes left at the start, so its time runs out while its screen is open.
  // The screen must close by itself.
  Skip(180);
  WaitUntil([] { return IsFree() && !Find("Daily Gift Widget"); });
}

TEST_F(Post, ALetterWithAnAdvertIsWatchedOrThrownAway) {
  Arrive();
  for (std::string choice : {"Play", "Remove"}) {
    // The letter is laid down by hand, so that the test does not have to wait for one to come.
    LetterManager::Instance().Spawn(GridPos(2, -4));
    LetterAdvertWidget::Open();
    WaitFor("Letter Advert Widget/" + choice);
    Pass(1);
    Picture("advert");
    Touch("Letter Advert Widget/" + choice);
    // Both choices must use up the letter, also when there is nothing to watch.
    WaitUntil([] { return LetterManager::Instance().AdCtrls.Count() == 0 && IsFree(); });
    Skip(2 * 3600);  // until the next advert's letter may come
  }
  EXPECT_EQ(servers->CountOf("AdvertFailRewardCollectReq"), 1) << "there is nothing to watch";
  EXPECT_EQ(servers->CountOf("AdvertAbandonReq"), 1);
}

TEST_F(Post, AnAdvertsLetterPushesNothingAwayThatWasOpenedOnTheWay) {
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 12, "Exp": 0, "RewardLevel": 12}}})");
  // At this level a letter with an advert already lies in the town on arrival. Its ID is copied,
  // so it can be used after the walk.
  const InstanceID letter = LetterManager::Instance().AdCtrls[0].first;
  StandBy(Find(letter));
  Tap(letter);
  Touch("Friend");
  Pass(5);
  EXPECT_TRUE(Find("Friend Widget") && !Find("Letter Advert Widget"));
  Touch("Friend Widget/Close");
  WaitUntil([] { return IsFree(); });
  // The letter was not used up by the interrupted walk and can still be opened.
  PickUp(letter, "Letter Advert Widget/Play");
}

TEST_F(Post, WhoeverHasLeftAGiftCanBeVisited) {
  Arrive();
  PickUp({IdentifierType::DailyGift, 1}, "Daily Gift Widget");
  Touch("Daily Gift Widget/Visit");
  WaitForAnswer("TownLoadFinishedReq", 2);
  EXPECT_EQ(Town().ID, Sandbox::kNeighbour);
}

TEST_F(Post, ALateLetterLeavesAloneWhoeverHasGoneOn) {
  Arrive();
  const InstanceID letter{IdentifierType::Letter, 1};
  servers->Misbehave("LetterReadReq", {.Delay = 3});
  StandBy(Find(letter));
  Tap(letter);
  // Waits for the request and not for the answer, because the player has to go on while the answer
  // is still under way.
  WaitUntil([this] { return servers->CountOf("LetterReadReq") == 1; });
  Touch("FieldDeco");
  // The answer takes 3 seconds, so after 4 it is there, and the player must still be placing
  // things.
  Pass(4);
  EXPECT_EQ(State(), UIState::PlaceOutdoorReady);
  PressBack();
  // The letter was only held back. It opens without another tap as soon as the player is free
  // again.
  WaitFor("Letter Widget/Text");
}

// The letter may have disappeared from the town before the answer comes.
TEST_F(Post, ALetterThatHasGoneIsShownAsOver) {
  Arrive();
  auto detail = std::make_shared<Kivra::LetterDetail>();
  detail->SetText("Too late");
  // The town has no letter with this number, so the screen gets its text from the answer alone and
  // finds no time at which the letter would be removed.
  Jobs::ReadPost(LetterWidget::kID, {.number = 4711, .letter = detail});
  WaitFor("Letter Widget/Text");
  Pass(1);
  EXPECT_EQ(TextOf("Time/DeleteAt"), "");
}

}  // namespace
