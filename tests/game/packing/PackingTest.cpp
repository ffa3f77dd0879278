/*
 * Plays the packing stall, where goods become tokens and tokens become goods again. A test arrives
 * in the village, signs in with a wallet if it has to pack or unpack, opens the stall from the
 * menu bar, and then compares buttons, texts, stock and the requests counted by the servers. The
 * secret store and the wallet repository outlive a test, so the fixture clears both around each
 * one. Packing and unpacking take game time after their answer, which the tests skip.
 */
#include "engine/platform/crypto/SecretStore.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "game/core/config/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/TownData.h"
#include "game/net/requests/AccountRequests.h"
#include "game/net/signin/LoginManager.h"
#include "game/services/PackingManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TPressGuard.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/packing/PackingWidget.h"
#include "game/wallet/signin/UserWallet.h"
#include "sandbox/Mischief.h"
#include "schema/wire/Nft.h"
#include "tests/game/lands/PlayedLands.h"
#include "tests/support/game/WalletPage.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <set>

namespace {

constexpr const char* kWalletKey = "0x4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318";

class PackingStall : public PlayedLands {
 protected:
  static constexpr std::int32_t kGoldenSeed = 50102, kDeed = 50300;

  // Cleared on both sides: before, in case an earlier run stopped halfway, and after, so that the
  // next test finds neither a wallet nor a burned token.
  PackingStall() { Forget(); }
  ~PackingStall() override { Forget(); }

  // Deletes the wallet and the burned tokens, which the device remembers when the game ends.
  static void Forget() {
    engine::SecretStore::Instance().Remove("burned_tokens");
    NetworkHelper::ForgetWallet();
    GameWallet::DefaultUserWalletRepository().RemoveUserWallet();
  }
  static void SignInWithWallet() {
    // The page has to be installed before the login is set up, and Finish then completes the
    // sign-in with the key.
    WalletPage::Install();
    LoginManager::Instance().SetupLoginTop(nullptr);
    WalletPage::Finish(kWalletKey);
  }
  void OpenStall(Line line = Line::current()) {
    Touch("MenuBar", line);
    Pass(0.6);
    Touch("000-Packing/BG", line);
    WaitForAnswer("GetNFTsReq", 1, line);
    Pass(1);
  }
  void ArriveWithWallet(const std::string& patch = R"({"Operators": {"Visitors": 0}})") {
    ArriveInVillage(patch);
    SignInWithWallet();
    OpenStall();
  }
  void Choose(std::string_view goods) {
    WaitFor("PackingSelectTip");
    Pass(0.6);
    Touch(std::string("PackingSelectTip/Rows/") + std::string(goods));
    Pass(0.3);
  }
  // Returns once the request for the goods is answered, refused or cut, and not when the goods are
  // there. The caller still has to skip the time that they take.
  void Unpack() {
    Touch("UnpackingBtn");
    WaitFor("PackingUnPackingTip");
    Pass(0.6);
    Picture("packing-unpack");
    EXPECT_EQ(TextOf("GetTxt"), "Golden seed X 5");
    Touch("PackingUnPackingTip/UnPacking");
    WaitForAnswer("ItemUnPackReq");
    Pass(0.5);
  }
  static std::int64_t Wood() { return PackingManager::GetPackTicketCount(); }
  static bool IsShown(const std::string& button) { return Find("Buttons/" + button) != nullptr; }
};

TEST_F(PackingStall, AGuestLinksAWalletAndMakesATokenOfSeeds) {
  ArriveInVillage();
  OpenStall();
  Touch("openPackingBtn");
  Pass(0.8);
  Picture("packing-no-wallet");
  // The page must be in place before Yes is touched, because that touch opens it.
  WalletPage::Install();
  Touch("Message Widget/Yes");
  Pass(0.3);
  ASSERT_TRUE(WalletPage::IsOpen());
  WalletPage::Finish(kWalletKey);
  WaitUntil([] { return IsWritten("Your wallet is linked"); });
  Pass(0.6);
  Touch("Message Widget/Yes");
  // Linking ends the guest's session and leads to the title, so the page is installed and finished
  // a second time to enter with the wallet.
  WaitUntil([] { return engine::Scenes::Active().Name() == "FrontendMenu"; });
  Pass(0.5);
  WalletPage::Install();
  Touch("Wallet");
  WaitUntil(WalletPage::IsOpen);
  WalletPage::Finish(kWalletKey);
  // The guest's arrival gave the first answer.
  WaitForAnswer("TownLoadFinishedReq", 2);
  Pass(1);

  Touch("MenuBar");
  Pass(0.6);
  Touch("000-Packing/BG");
  Pass(1.5);
  // The stall shortens the address to its first five and last four characters.
  EXPECT_EQ(TextOf("Wallet/Address"), "0x2c7...5c23");
  std::int64_t seeds = Me().Seed->FindItemByRefID(kGoldenSeed), wood = Wood();
  Touch("openPackingBtn");
  Choose("SellbyNpcSlot: 0x0");
  Picture("packing-select");
  // This size takes ten seeds and two pieces of wood, as the question repeats before anything is
  // sent.
  Touch("Grid/2");
  Pass(0.2);
  EXPECT_EQ(TextOf("Ok/Icon/count"), "2");
  Touch("Child/Ok");
  WaitFor("PackingTip");
  Pass(0.6);
  Picture("packing-question");
  EXPECT_TRUE(IsWritten("Pack 10 x Golden seed into a token? That takes 2 x Crate wood."));
  Touch("PackingTip/Ok");
  WaitForAnswer("ItemPackReq");
  Pass(1);
  // Seeds and wood go as soon as the servers accept, while the token is still being made.
  EXPECT_EQ(Me().Seed->FindItemByRefID(kGoldenSeed), seeds - 10);
  EXPECT_EQ(Wood(), wood - 2);
  EXPECT_FALSE(Find("PackingSelectTip"));
  EXPECT_TRUE(IsWritten("Being packed"));
  Picture("packing-waits");
  Skip(9);
  Pass(1);
  EXPECT_FALSE(IsWritten("Being packed"));
  // The village starts with two tokens of this kind, and the new one makes three.
  EXPECT_EQ(PackingManager::Instance().GetDataListByType(Kivra::ItemType::Silo).size(), 3u);
}

TEST_F(PackingStall, WhoGoesOnWhileATokenIsMadeIsNotDisturbed) {
  ArriveWithWallet();
  auto ask = [this] {
    Touch("Child/Ok");
    WaitFor("PackingTip");
    Pass(0.6);
  };
  // The delay lets the player choose another token and start on the next one before the first
  // answer arrives.
  servers->Misbehave("ItemPackReq", {.Delay = 4});
  Touch("openPackingBtn");
  Choose("SellbyNpcSlot: 0x0");
  ask();
  Touch("PackingTip/Ok");
  Pass(0.6);
  PressBack();
  Pass(0.6);
  // The second token is chosen here so that the end can show that the choice has not jumped to the
  // new token.
  Tap(Find("List/View/Rows")->Children()[1]);
  Touch("openPackingBtn");
  Choose("SellbyNpcSlot: 0x0");
  WaitForAnswer("ItemPackReq");
  Pass(4);
  // The button can still be touched, so the late answer has not closed the choice of goods. The
  // question opened now must also outlast the moment when the first token is finished.
  ask();
  Skip(9);
  Pass(1);
  EXPECT_TRUE(Find("PackingTip")) << "it is about the next one";
  EXPECT_EQ(TextOf("StateTxt"), "On the market") << "it is still the chosen one";
}

TEST_F(PackingStall, ABurnedTokenBringsItsGoodsBack) {
  ArriveWithWallet();
  std::int64_t seeds = Me().Seed->FindItemByRefID(kGoldenSeed);
  Unpack();
  EXPECT_TRUE(IsWritten("Being unpacked"));
  // Until the goods are back the button is hidden, so the token cannot be burned twice.
  EXPECT_FALSE(IsShown("UnpackingBtn"));
  Picture("packing-comes-back");
  Skip(8);
  Picture("packing-flies-in");
  Pass(3);
  EXPECT_EQ(Me().Seed->FindItemByRefID(kGoldenSeed), seeds + 5);
  EXPECT_EQ(TextOf("StateTxt"), "On the market") << "the other one is left";
}

// The token has been burned on the chain. Then the town server refuses the request for its goods, or the connection
// breaks before the answer.
TEST_F(PackingStall, ABurnedTokenBringsItsGoodsBackOnceWhateverBreaks) {
  for (sandbox::Mischief trouble : {sandbox::Mischief{.Result = 3}, sandbox::Mischief{.IsCut = true}}) {
    SCOPED_TRACE(trouble.IsCut ? "cut" : "refused");
    ArriveWithWallet();
    // Stores the wallet on the device, so that signing in again has it without going through the
    // page.
    GameWallet::DefaultUserWalletRepository().WriteUserWallet(
        {kWalletKey, "135790", GameWallet::LoginProvider::Google, ""});
    std::int64_t seeds = Me().Seed->FindItemByRefID(kGoldenSeed);
    servers->Misbehave("ItemUnPackReq", trouble);
    Unpack();
    // In both cases the token is gone from the chain and the goods have not come yet.
    EXPECT_EQ(Me().Seed->FindItemByRefID(kGoldenSeed), seeds);

    DataManager::Instance().SetContractInfo(nullptr);  // the end of the game does this, too
    SignInAgain();
    // Nobody touches anything here: the client remembers the burned token and asks for its goods
    // again by itself.
    WaitForAnswer("ItemUnPackReq", 2);
    Skip(9);
    OpenStall();  // by now the servers know what has happened on the chain
    Pass(3);
    // The goods come once, so the gain is 5 and not 10, and one of the two tokens is left.
    EXPECT_EQ(Me().Seed->FindItemByRefID(kGoldenSeed), seeds + 5);
    EXPECT_EQ(PackingManager::Instance().GetDataListByType(Kivra::ItemType::Silo).size(), 1u);
    SignInAgain();
    Pass(1);
    // Over three sign-ins there is one transaction on the chain and two requests for the goods.
    // The last sign-in adds none, because the successful answer has cleared the memory of the
    // token.
    EXPECT_EQ(servers->CountOf("eth_sendRawTransaction"), 1);
    EXPECT_EQ(servers->CountOf("ItemUnPackReq"), 2) << "it is forgotten by now";
    // The second round must not start with anything remembered from the first.
    Forget();
    TakeComplaints();
  }
}

TEST_F(PackingStall, ATokenThatTheChainDoesNotTakeCanBeUnpackedAgain) {
  ArriveWithWallet();
  // The chain fails at its first question, before a transaction is sent, so the token still
  // exists.
  servers->Misbehave("eth_chainId", {.Status = 500});
  Touch("UnpackingBtn");
  WaitFor("PackingUnPackingTip");
  Pass(0.6);
  Touch("PackingUnPackingTip/UnPacking");
  // Checked right after the touch, without a wait, because the state has to change before the
  // chain answers.
  EXPECT_TRUE(IsWritten("Being unpacked")) << "nobody is to burn it twice meanwhile";
  EXPECT_FALSE(IsShown("UnpackingBtn"));
  // After the failure the list is asked for anew, and that gives the token its button back.
  WaitForAnswer("GetNFTsReq", 2);
  Pass(0.5);
  EXPECT_FALSE(IsWritten("Being unpacked"));
  EXPECT_TRUE(IsShown("UnpackingBtn"));
  TakeComplaints();
}

TEST_F(PackingStall, AFullBarnRefusesBeforeTheTokenIsBurned) {
  ArriveWithWallet(R"({"Operators": {"Visitors": 0}, "Player": {"Barn": {"BarnCapacity": 48}}})");
  Touch("Tabs/1");
  WaitForAnswer("GetNFTsReq", 2);
  Pass(0.5);
  // The barn must not be overfull to begin with. Otherwise the refusal would say nothing about the
  // goods in the token.
  ASSERT_LE(Me().Stuff->TotalCount(), 48);
  Touch("UnpackingBtn");
  WaitFor("PackingUnPackingTip");
  Pass(0.6);
  Touch("PackingUnPackingTip/UnPacking");
  WaitFor("Storage Full Widget");
  Pass(1);
  Picture("packing-full");
  // A burned token cannot be called back from the chain, so the room has to be checked before the
  // transaction.
  EXPECT_EQ(servers->CountOf("eth_sendRawTransaction"), 0);
}

TEST_F(PackingStall, EveryKindOfTokenOffersWhatCanBeDoneWithIt) {
  ArriveInVillage();
  OpenStall();
  // The set names the buttons that must be shown. The loop below goes through all five, so a
  // button that is not in the set must be hidden; for the last case that means all of them.
  struct {
    const char *tab, *name;
    std::set<std::string> buttons;
    const char *details, *text;
  } cases[] = {
      {"0", "Sack of seeds", {"UnpackingBtn", "ProduceBtn"}, "PackingCropDetailsTip", "5 in the box"},
      {"2", "Marigold", {"ProduceBtn"}, "MasterDetailWidget", "Marigold"},
      {"3", "Ember", {"ProduceBtn"}, "PetDetailWidget", "Ember"},
      {"4", "Willow Meadow", {"ProduceBtn"}, "PackingLandTip", "Green Queen"},
      {"5", "Box of stars", {"StarFramSellBtn"}, "PackingCropDetailsTip", "5 in the box"},
      {"6", "Friend of the lake", {}, "FAQ Widget", "What does packing do?"},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.name);
    Touch(fmt::format("Tabs/{}", c.tab));
    Pass(1);
    Picture(fmt::format("packing-tab-{}", c.tab));
    EXPECT_EQ(TextOf("Info/Item/Name"), c.name);
    for (const char* button : {"UnpackingBtn", "ProduceBtn", "StarFramSellBtn", "UnsellBtn", "StopWorkingBtn"}) {
      EXPECT_EQ(IsShown(button), c.buttons.contains(button)) << button;
    }
    Touch("Item/More");
    WaitFor(c.details);
    Pass(1);
    EXPECT_TRUE(IsWritten(c.text));
    Picture(fmt::format("packing-details-{}", c.tab));
    // Only the tip about a land has this button, so the other cases skip the block.
    if (Find("PackingLandTip/Update")) {
      Touch("PackingLandTip/Update");
      WaitForAnswer("RefreshLandReq");
      Picture("packing-refresh-land");
      Pass(6);
      EXPECT_FALSE(Find("SyncNFTDataMessageWidget"));
      TakeComplaints();
    }
    // An open tip would lie over the tabs that the next case touches.
    Touch(fmt::format("{}/Close", c.details));
    Pass(1);
  }
}

TEST_F(PackingStall, TheHelpAboutAWorkerLeadsBackIntoTheTown) {
  ArriveInVillage();
  OpenStall();
  Touch("Tabs/2");
  Pass(1);
  Touch("Item/More");
  WaitFor("MasterDetailWidget");
  Pass(1);
  Touch("MasterDetailWidget/BtnHelp");
  WaitFor("FAQ Widget");
  Pass(1);
  Touch("FAQ Widget/Close");
  Pass(1);
  // Closing the help must not bring back the details from which it was opened.
  EXPECT_FALSE(Find("MasterDetailWidget"));
}

TEST_F(PackingStall, SeventyTokensScrollInEachOnce) {
  std::string more;
  // Adds 68 tokens to the two of the village, which makes 70. The doubled braces are how fmt
  // writes a single one, and the comma goes before all but the first entry.
  for (int i = 0; i < 68; i++) {
    more += fmt::format(R"({}{{"TokenId": "{}", "ContractAddress": "0xb0c5", "Name": "Box {}", "Status": "Normal",
                        "ItemId": "50102", "ItemAmount": 1, "ItemType": "Silo"}})",
                        i ? "," : "", 1000 + i, i);
  }
  ArriveInVillage(R"({"Operators": {"Visitors": 0}, "Player": {"BoxParseList": {"+": [)" + more + "]}}}");
  OpenStall();
  auto* stall = WidgetManager::Instance().Get<PackingWidget>();
  EXPECT_EQ(stall->itemGrid->Items().size(), 30u);
  // Drags at the column of the first row, which is looked up anew because the rows move and are
  // reused.
  auto scroll = [&] {
    engine::Vector2 from = PointOf(Find("List/View/Rows")->Children().front());
    Drag(engine::Vector2{from.x, 150}, engine::Vector2{from.x, 500}, 0.1);
    Pass(0.5);
  };
  // The limit of 30 drags makes a list that stops growing fail the next check instead of hanging
  // the test.
  for (int i = 0; i < 30 && stall->itemGrid->Items().size() < 70; i++) scroll();
  EXPECT_EQ(stall->itemGrid->Items().size(), 70u);
  // Pages hold 30 tokens, so the list grows from 30 to 60 to 70 with three requests.
  EXPECT_EQ(servers->CountOf("GetNFTsReq"), 3);
  // The set drops duplicates, so a page that was added twice would give fewer than 70 here even if
  // the count of items were right.
  std::set<std::string> tokens;
  for (auto& token : PackingManager::Instance().GetDataListByType(Kivra::ItemType::Silo)) tokens.insert(token->tokenID);
  EXPECT_EQ(tokens.size(), 70u);
  Picture("packing-seventy");
  Touch("refreshBtn");
  WaitForAnswer("GetNFTsReq", 4);
  Touch("Wallet/icon/Open");
  WaitForAnswer("GetNFTTypeNumReq");
  Pass(0.5);
  // The refresh has brought back only the first page, so this number has to come from the servers'
  // own count and not from the list.
  EXPECT_EQ(TextOf("Kinds/0/Count"), "70") << "though only one page is here";
}

TEST_F(PackingStall, TheListIsAskedForAnewEveryFiveSeconds) {
  ArriveInVillage();
  OpenStall();
  Tap(Find("List/View/Rows")->Children()[1]);
  EXPECT_EQ(TextOf("StateTxt"), "On the market");
  EXPECT_TRUE(IsShown("UnsellBtn"));
  Touch("refreshBtn");
  WaitForAnswer("GetNFTsReq", 2);
  EXPECT_EQ(TextOf("StateTxt"), "On the market") << "it is still the chosen one";
  // The button is disabled by a refresh and enabled again after five seconds; 5.2 leaves a little
  // room.
  auto canRefresh = [] { return Find("refreshBtn")->GetComponent<TButtonEnabler>()->enableButton; };
  EXPECT_FALSE(canRefresh());
  Pass(5.2);
  EXPECT_TRUE(canRefresh());

  // The wait panel closes even if the connection breaks.
  servers->Misbehave("GetNFTsReq", {.IsCut = true});
  Touch("refreshBtn");
  WaitForAnswer("GetNFTsReq", 3);
  EXPECT_FALSE(Find("IAPWaitPanel")->GetComponent<TWaitPanel>()->IsPlaying());
  TakeComplaints();
}

TEST_F(PackingStall, TheListBelongsToItsTab) {
  ArriveInVillage();
  OpenStall();
  auto isOpen = [](const char* tab) { return Find(fmt::format("Tabs/{}/On", tab)) != nullptr; };
  // A notice about other packed goods comes just before the answer.
  auto notice = std::make_shared<Kivra::ItemPackNoti>();
  notice->SetItemPackInfo(std::make_shared<Kivra::ItemPackInfo>());
  // Before sends the notice ahead of the answer, while the client is still waiting for the list of
  // tab 3.
  servers->Misbehave("GetNFTsReq", {.Before = notice});
  Touch("Tabs/3");
  // One answer belongs to the opening and one to the tab. The third shows that the notice makes
  // the client ask again, and it must ask for the chosen tab.
  WaitForAnswer("GetNFTsReq", 3);
  Pass(0.5);
  EXPECT_TRUE(isOpen("3"));
  EXPECT_EQ(TextOf("Info/Item/Name"), "Ember");

  servers->Misbehave("GetNFTsReq", {.IsCut = true});
  Touch("Tabs/5");
  WaitForAnswer("GetNFTsReq", 4);
  Pass(0.5);
  // The tab changes only when its list arrives, so a broken connection leaves the old tab with its
  // old list.
  EXPECT_TRUE(isOpen("3")) << "nothing else has come";
  TakeComplaints();
}

TEST_F(PackingStall, ADeedBecomesALand) {
  // The plus sign adds the deed to the barn's goods and keeps the rest, among them the wood that
  // is paid.
  ArriveWithWallet(R"({"Operators": {"Visitors": 0}, "Player": {"Barn": {"BarnItemList": {"+": [
      {"BarnItemRef": 50300, "BarnItemCount": 1}]}}}})");
  std::size_t lands = Town().TownLands.size();
  std::int64_t wood = Wood();
  Touch("openPackingBtn");
  WaitFor("PackingSelectTip");
  Pass(0.6);
  Touch("PackingSelectTip/Tabs/1");
  Pass(0.3);
  Choose("SellbyNpcSlot: 3x0");
  Picture("packing-deed");
  EXPECT_EQ(TextOf("Right/Child/Item/Name"), "Land deed");
  Touch("Child/Ok");
  WaitFor("PackingTip");
  Pass(0.6);
  Touch("PackingTip/Ok");
  WaitForAnswer("LandTicketMintReq");
  Pass(1);
  // The land exists as soon as the servers answer, with no time to skip, and the one deed is used
  // up.
  EXPECT_EQ(Town().TownLands.size(), lands + 1);
  EXPECT_EQ(Wood(), wood - 20);
  EXPECT_EQ(Me().Stuff->FindItemByRefID(kDeed), 0);
  Touch("Tabs/4");
  WaitForAnswer("GetNFTsReq", 2);
  Pass(0.5);
  EXPECT_EQ(PackingManager::Instance().GetDataListByType(Kivra::ItemType::Land).size(), 5u);
}

TEST_F(PackingStall, StarsAreMeltedIntoBetterOnesForNoWood) {
  // Twenty stars are exactly what one melting takes.
  ArriveWithWallet(R"({"Operators": {"Visitors": 0}, "Player": {"Silo": {"SiloCapacity": 200, "SiloItemList": {
      "SiloItemRef=50207": {"SiloItemCount": 20}}}}})");
  Touch("openPackingBtn");
  Choose("SellbyNpcSlot: 2x0");
  EXPECT_FALSE(Find("Right/Child/Grid/1")) << "copper stars go into boxes of one size";
  Touch("Child/Ok");
  Pass(0.2);
  EXPECT_TRUE(IsWritten("You don't have enough of that to pack."));
  // After each press the button ignores touches for a random time.
  Pass(Find("Child/Ok")->GetComponent<TPressGuard>()->duration);
  Choose("SellbyNpcSlot: 1x0");
  Touch("Grid/2");
  Pass(0.2);
  Picture("packing-stars");
  // Read just before the question, since this kind of packing must leave the wood as it is.
  std::int64_t wood = Wood();
  Touch("Child/Ok");
  WaitFor("PackingTip");
  Pass(0.6);
  EXPECT_TRUE(IsWritten("Melt 20 glass stars into a sapphire star"));
  Touch("PackingTip/Ok");
  WaitForAnswer("ItemPackReq");
  Pass(1);
  EXPECT_EQ(Wood(), wood);
  Touch("Tabs/5");
  WaitForAnswer("GetNFTsReq", 3);
  Pass(0.5);
  auto stars = PackingManager::Instance().GetDataListByType(Kivra::ItemType::StarFarm);
  ASSERT_EQ(stars.size(), 2u);
  // The new token comes second, after the one that was there, and holds the better star.
  EXPECT_EQ(stars[1]->itemID, 50206);
}

TEST_F(PackingStall, AnElfIsCalledBackFromItsMasterToBeSold) {
  // The patch sends the first elf to work for master 1, so it cannot be sold at once.
  ArriveInVillage(
      R"({"Operators": {"Visitors": 0}, "Player": {"ElfList": {"0": {"FollowLead": false, "MasterId": 1}}}})");
  OpenStall();
  Touch("Tabs/3");
  WaitForAnswer("GetNFTsReq", 2);
  Pass(0.5);
  EXPECT_EQ(TextOf("StateTxt"), "At work");
  EXPECT_FALSE(IsShown("ProduceBtn"));
  Picture("packing-at-work");
  Touch("StopWorkingBtn");
  WaitForAnswer("ElfFollowReq");
  Pass(0.5);
  // The answer alone has to change the text and the buttons; the test does not ask for the list
  // again.
  EXPECT_EQ(TextOf("StateTxt"), "In the wallet");
  EXPECT_TRUE(IsShown("ProduceBtn"));
}

TEST_F(PackingStall, TheWalletCountsWhatIsInItAndLeadsThere) {
  ArriveWithWallet();
  Touch("Wallet/icon/Open");
  WaitForAnswer("GetNFTTypeNumReq");
  Pass(1);
  Picture("packing-wallet");
  // The count covers all kinds, although the stall has loaded only the list of its first tab.
  EXPECT_EQ(TextOf("Kinds/3/Count"), "3") << "which the first tab has forgotten";
  EXPECT_TRUE(IsWritten("ELF: 1250") && IsWritten("ORV: 38"));
  Touch("Path/Copy");
  EXPECT_TRUE(IsWritten("The wallet's address is copied."));
  Touch("Kinds/3");
  // Touching a kind leaves the wallet and loads the list of that kind, which is the second
  // request.
  WaitForAnswer("GetNFTsReq", 2);
  Pass(1);
  EXPECT_EQ(TextOf("Info/Item/Name"), "Ember");
}

TEST_F(PackingStall, TokensOfStrangersLeadBackToTheTitle) {
  ArriveInVillage(R"({"Operators": {"Visitors": 0}, "Player": {"ElfParseList": {"0": {"Id": 99}}}})");
  OpenStall();
  Touch("Tabs/3");
  WaitFor("Message Widget/Yes");
  Pass(0.8);
  Picture("packing-strangers");
  // Going back must not get rid of the message: Yes is still there afterwards and is the way to
  // the title.
  PressBack();
  Touch("Message Widget/Yes");
  WaitUntil([] { return engine::Scenes::Active().Name() == "FrontendMenu"; });
}

}  // namespace
