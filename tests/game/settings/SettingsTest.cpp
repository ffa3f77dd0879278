/*
 * Plays the settings screen in a running town, from its switches and languages to the linking of
 * wallets, logging out, surveys and the rating. The switches are changed by touch, and the tests
 * then check which requests reached the sandbox server and what remains after a new login. Sound
 * is kept on the device, notifications are sent when they are touched, and the preferences and the
 * choice of day or night are sent together when the screen is left. In the wallet tests the
 * device's wallet store, the account and the waiting state must agree at the end, whether the link
 * succeeded, was refused or got no answer.
 */
#include "engine/platform/device/Native.h"
#include "engine/platform/device/Window.h"
#include "engine/platform/log/Census.h"
#include "engine/platform/services/WebView.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/controls/Toggle.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/core/config/GameSetting.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/net/requests/AccountRequests.h"
#include "game/net/signin/LoginManager.h"
#include "game/text/Locale.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/settings/LanguageWidget.h"
#include "schema/design/Avatar.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Push.h"
#include "schema/wire/TownBag.h"
#include "tests/support/Browser.h"
#include "tests/support/game/PlayedTown.h"
#include "tests/support/game/WalletPage.h"

#include <gmock/gmock.h>

namespace {

using Kivra::Blueprint::AvatarPreferenceType;

constexpr const char* kWalletKey = "0x4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318";

class Settings : public PlayedTown {
 protected:
  Settings() { NetworkHelper::ForgetWallet(); }  // the account outlives the game of the last test
  // These values belong to the process and would carry over into the next test. The stored
  // language is deleted before Detect runs, so that the language is determined without it.
  ~Settings() override {
    GameConfig::CurrentSetting::BackgroundMusic = true;
    GameConfig::Build::Locale = Language::System;
    PlayerLocalData().Delete(PlayerLocalData::Key::Setting_Locale);
    Locale::Detect();
  }

  // The settings button has no point to touch while the menu is folded, and only then is the menu
  // bar opened. Touching the bar every time would fold an open menu. The pauses let each screen
  // settle before the next touch.
  void Open(const std::string& tab = "1") {
    if (engine::Finger::PointOf(*WaitFor("A-Setting")) == std::nullopt) Touch("MenuBar");
    Pass(0.6);
    Touch("A-Setting/BG");
    Pass(0.6);
    Touch("Tabs/" + tab);
    Pass(0.5);
  }
  // Waits until the widget has really gone, since its requests are sent on the way out.
  void Close() {
    Touch("Setting Widget/Close");
    WaitUntil([] { return !Find("Setting Widget"); });
  }
  bool IsTicked(const std::string& box) { return WaitFor(box)->GetComponent<engine::Toggle>()->Value(); }
  // The button can be found before the dialog takes touches, hence the pause between finding and
  // touching it. A path such as B2/Yes reaches a button inside a group.
  void Answer(const std::string& button) {
    WaitFor("Message Widget/" + button);
    Pass(0.6);
    Touch("Message Widget/" + button);
    Pass(0.5);
  }
  void WaitForScene(const char* name) {
    WaitUntil([name] { return engine::Scenes::Active().Name() == name; });
  }
  // The page is installed before the touches that open it. On return the page is open and waits
  // for WalletPage::Finish.
  void BeginToLink() {
    WalletPage::Install();
    Touch("Account/Link");
    Answer("Yes");
    ASSERT_TRUE(WalletPage::IsOpen());
  }
  // Signs in directly from the town, without the title menu. It does not wait for anything to
  // load.
  static void LogInWithWallet() {
    WalletPage::Install();
    LoginManager::Instance().SetupLoginTop(nullptr);
    WalletPage::Finish(kWalletKey);
  }
  // Requests are counted from the start of the servers, and the guest's arrival was the first, so
  // the second is awaited here. A test that has loaded the town more often cannot use this helper.
  void ComeInWithWallet() {
    WaitForScene("FrontendMenu");
    Pass(0.5);
    WalletPage::Install();  // the stand-in page was unloaded with the town
    Touch("Wallet");
    WaitUntil(WalletPage::IsOpen);
    WalletPage::Finish(kWalletKey);
    WaitForAnswer("TownLoadFinishedReq", 2);
  }
  // The waiting cover is up as long as an ID is noted for it, so this shows whether the player is
  // locked out of the screen.
  static bool IsWaiting() { return !WidgetManager::Instance().uiWaitWidgetID.empty(); }
};

TEST_F(Settings, MusicNightAndNotificationsOutliveANewLogin) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  Open();
  Picture("settings-1");
  Touch("UserInfo/Copy");
  EXPECT_EQ(engine::Native::LastText(), std::to_string(GameManager::Account->UserID()));
  Touch("Tabs/2");
  Touch("1_Sound/1/Box");
  // Sound and night are touched but not yet sent; the day and night request is awaited only after
  // the screen is closed.
  Touch("4_DayAndNight/2/Box");
  Pass(0.3);
  Picture("settings-2");
  Touch("Tabs/3");
  Touch("ScrollPanel/01/Box");
  Touch("ScrollPanel/50/Box");
  // The second touch restores the first value. The list sent at the end must therefore hold one
  // entry, for row 50, and none for row 51.
  for (int twice = 0; twice < 2; twice++) Touch("ScrollPanel/51/Box");
  Pass(0.3);
  Picture("settings-3");
  Touch("Tabs/5");
  Pass(0.5);
  EXPECT_EQ(servers->CountOf("PushFireBaseSetReq"), 0) << "filling the rows saves nothing";
  // Unlike the preferences, this switch sends its request at once, while the screen is still open.
  Touch("Cowshed/Box");
  WaitForAnswer("PushFireBaseSetReq");
  Picture("settings-5");
  Close();
  WaitForAnswer("TownDayNightStateChangeReq");
  // The request is read only after the other one has been answered, and its size is asserted
  // before the first entry is used.
  auto sent = servers->Last<Kivra::AvatarPreferenceUpdateReq>()->AvatarPreferenceList();
  ASSERT_EQ(sent.size(), 1u) << "what was changed back is not sent";
  EXPECT_EQ(sent[0]->Type(), AvatarPreferenceType::LetterAdd);

  GameConfig::CurrentSetting::BackgroundMusic = true;  // the value that a new process begins with
  SignInAgain();
  WaitForAnswer("TownLoadFinishedReq", 2);
  EXPECT_FALSE(GameConfig::CurrentSetting::BackgroundMusic);
  // These values come back from the server with the new login, while the music setting was read
  // from the device.
  EXPECT_EQ(Town().TownDayNightState, Kivra::TownDayNightState::NightAlways);
  EXPECT_THAT(Me().PushItems, testing::Contains(Kivra::PushItemNotice::Cowshed));
  Open("2");
  EXPECT_FALSE(IsTicked("1_Sound/1/Box"));
  EXPECT_TRUE(IsTicked("4_DayAndNight/2/Box"));
  Touch("Tabs/3");
  EXPECT_FALSE(IsTicked("ScrollPanel/01/Box"));
  EXPECT_FALSE(IsTicked("ScrollPanel/50/Box"));
  // Row 51 was touched twice, so it shows the value it had before the first visit.
  EXPECT_TRUE(IsTicked("ScrollPanel/51/Box"));
  Close();
  Pass(0.2);
  // One request of each kind stems from the first visit. Opening and closing the screen again
  // without a change must not add a third.
  EXPECT_EQ(servers->CountOf("AvatarPreferenceUpdateReq") + servers->CountOf("TownDayNightStateChangeReq"), 2);
}

TEST_F(Settings, EveryWayOutTakesTheChoicesAlong) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  Open("2");
  Touch("4_DayAndNight/2/Box");
  Touch("3_Other/2/Box");
  Touch("Tabs/1");
  // Here the screen is left through the form for a new look and not by its close button. Both
  // choices have to be sent on this way as well.
  Touch("Account/NewLook");
  WaitFor("Account Widget/Submit");
  Pass(0.6);
  Touch("Account Widget/Submit");
  WaitForAnswer("TownDayNightStateChangeReq");
  WaitForAnswer("AvatarPreferenceUpdateReq");
  EXPECT_EQ(servers->Last<Kivra::AvatarPreferenceUpdateReq>()->AvatarPreferenceList().at(0)->Type(),
            AvatarPreferenceType::OneToOneChatPropose);
}

TEST_F(Settings, WhoeverEndsTheGameBesideThemKeepsTheirChoices) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  Open("2");
  Touch("4_DayAndNight/2/Box");
  Touch("3_Other/2/Box");
  // A paused game may never come back, so the choices are sent at this moment and not kept until
  // the screen closes.
  engine::Window::TellPaused(true);
  WaitForAnswer("TownDayNightStateChangeReq");
  WaitForAnswer("AvatarPreferenceUpdateReq");
  Close();
  Pass(0.2);
  // Closing must recognise that the pause has already sent both choices; otherwise the sum would
  // be 3 or 4.
  EXPECT_EQ(servers->CountOf("AvatarPreferenceUpdateReq") + servers->CountOf("TownDayNightStateChangeReq"), 2);
}

TEST_F(Settings, AChoiceIsAlsoTakenBackBeforeItsAnswer) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  // The answer is held back for three seconds, so the second touch happens while the first request
  // is still open.
  servers->Misbehave("AvatarPreferenceUpdateReq", {.Delay = 3});
  Open("2");
  Touch("3_Other/2/Box");
  engine::Window::TellPaused(true);
  // This returns to the value the server had at first. A comparison with the last confirmed state
  // would find no change and send nothing, leaving the first choice in force. A second request
  // must go out.
  Touch("3_Other/2/Box");
  Close();
  WaitForAnswer("AvatarPreferenceUpdateReq", 2);
}

TEST_F(Settings, ANeighboursNightIsTheirs) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  WaitForAnswer("TownLoadFinishedReq", 2);
  // The widget is opened directly, because the way through the menu is not what is tested here.
  UIManager::Instance().ChangeToGUIView("Setting Widget", GUIViewOption::Default);
  Pass(1);
  Touch("Tabs/2");
  // The sound row proves that the tab has been filled, so the missing night row is not just a
  // matter of time.
  EXPECT_TRUE(Find("1_Sound"));
  EXPECT_FALSE(Find("4_DayAndNight"));
}

TEST_F(Settings, SwitchAllNotificationsAndLiftBlocks) {
  // The patch adds one avatar to the block list, which makes two in all, and switches one
  // preference on. That preference is the only one expected to be on at the end.
  Enter(R"({"Town": {"BlockAvatarIdList": {"+": [1000000000056780000]}},
            "Player": {"AvatarPreferenceList": {"Type=OneToOneChatPropose": {"Active": true}}}})");
  WaitForAnswer("TownLoadFinishedReq");
  Open("3");
  // Switching notifications off as a whole also removes the rows for the single ones.
  Touch("PushAllow/Box");
  Pass(0.3);
  Picture("settings-3-off");
  EXPECT_FALSE(Find("ScrollPanel/50/Box"));

  Touch("Tabs/5");
  Touch("5/Switch");
  WaitForAnswer("PushFireBaseSetReq");
  EXPECT_TRUE(Me().PushItems.empty());
  // The row is still visible here, but a touch must not change it while everything is off.
  Touch("Pigsty/Box");
  EXPECT_FALSE(IsTicked("Pigsty/Box")) << "not while all are off";
  Touch("5/Switch");
  WaitForAnswer("PushFireBaseSetReq", 2);
  EXPECT_EQ(Me().PushItems.size(), 20u);
  // The tabs change without any pause, and the touch on the row must still count: 20 items become
  // 19.
  for (const char* inAHurry : {"Tabs/1", "Tabs/5", "Pigsty/Box"}) Touch(inAHurry);
  WaitForAnswer("PushFireBaseSetReq", 3);
  EXPECT_EQ(Me().PushItems.size(), 19u);

  Touch("Tabs/4");
  WaitForAnswer("BlockAvatarListReq");
  Picture("settings-4");
  EXPECT_TRUE(IsWritten("(2/50)"));
  // The first removal is unanswered for a second, and the second touch falls into that time. It
  // must not send another request, which could remove the next avatar in the list.
  servers->Misbehave("BlockAvatarRemoveReq", {.Delay = 1});
  for (int touch = 0; touch < 2; touch++) Touch("Banned Slot/Remove");
  WaitUntil([] { return IsWritten("Burr is not blocked any more."); });
  EXPECT_EQ(servers->CountOf("BlockAvatarRemoveReq"), 1);
  EXPECT_TRUE(IsWritten("(1/50)"));
  EXPECT_EQ(TextOf("Banned Slot"), "Marlow");
  // Going back to the tab must show the list already fetched. The count of 1 further down confirms
  // that it was not requested again.
  Touch("Tabs/1");
  Touch("Tabs/4");
  // The back key is one more way to leave the screen, and it has to send the preferences too.
  PressBack();
  WaitForAnswer("AvatarPreferenceUpdateReq");
  EXPECT_EQ(servers->CountOf("BlockAvatarListReq"), 1);
  for (auto& [type, isOn] : Me().AvatarPreferences) EXPECT_EQ(isOn, type == AvatarPreferenceType::OneToOneChatPropose);

  // The closed screen leaves no objects behind. The town also creates some now and then, but only a leak would grow in
  // each of eight rounds.
  std::string growth;
  int rounds = 0;
  // Each round takes a fresh count of objects and compares it after the screen has been opened and
  // closed. The loop ends at the first round without growth, so one quiet round out of at most
  // eight is enough to pass.
  do {
    auto before = engine::Census::Take();
    Open("4");
    Close();
    Pass(1);
    growth = engine::Census::GrowthSince(before);
  } while (!growth.empty() && ++rounds < 8);
  EXPECT_EQ(growth, "");
}

TEST_F(Settings, ANewLanguageBeginsTheGameAnew) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  WidgetManager::Instance().Show("Language Widget");
  Pass(0.8);
  // Another language is ticked and then the present one again. Submitting must neither ask a
  // question nor restart the game.
  Touch("Language Widget/ja/Check");
  Picture("settings-languages");
  Touch("Language Widget/en/Check");
  Touch("Submit");
  Pass(0.6);
  EXPECT_FALSE(Find("Language Widget") || Find("Message Widget/Yes")) << "the player went back to their own";

  Open("2");
  Touch("2_Locale/th");
  // Refusing must put the tick back to the language in use, or the screen would show a language
  // the game does not have.
  Answer("No");
  EXPECT_TRUE(Find("2_Locale/en/Check"));
  EXPECT_FALSE(Find("2_Locale/th/Check"));
  // A choice is left pending on purpose: the restart for the new language must send it first.
  Touch("4_DayAndNight/2/Box");
  Touch("2_Locale/ja");
  Answer("Yes");
  WaitForAnswer("TownLoadFinishedReq", 2);
  EXPECT_EQ(Town().TownDayNightState, Kivra::TownDayNightState::NightAlways) << "went with the screen";
  EXPECT_EQ(Locale::Current().Lang(), "ja");

  // The separate language widget is the second way to change the language and has to restart the
  // game just as the row in the settings does. The third load of the town shows that it did.
  WidgetManager::Instance().Show("Language Widget");
  Pass(0.8);
  Touch("Language Widget/en/Check");
  Touch("Submit");
  Answer("Yes");
  WaitForAnswer("TownLoadFinishedReq", 3);
  EXPECT_EQ(Locale::Current().Lang(), "en");
}

TEST_F(Settings, WhoChoosesThaiKeepsThePresentsOfTheFirstDays) {
  Enter(R"({"Player": {"AvatarAttendanceStarter":
      {"AttendanceStarterRef": 1, "ExpireAt": "now+5.00:00:00", "LastAttendDayNo": 0, "CanAttendDayNo": 1}}})");
  WaitForAnswer("TownLoadFinishedReq");
  // Without this the last check would prove little, because the record has to exist before the
  // language changes.
  ASSERT_TRUE(Me().AvatarAttendanceStarter);
  Open("2");
  Touch("2_Locale/th");
  Answer("Yes");
  WaitForAnswer("TownLoadFinishedReq", 2);
  EXPECT_EQ(Locale::Current().Lang(), "th");
  EXPECT_TRUE(Me().AvatarAttendanceStarter);
}

TEST_F(Settings, AWalletIsLinkedOnceItsOwnerHasSignedANewNonce) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  Open();
  GameSetting::Instance().GuestLogin = true;
  BeginToLink();
  EXPECT_TRUE(IsWaiting());
  // The page is closed without a signature. The waiting cover must go away, since no answer will
  // ever come to remove it.
  WalletPage::Finish("", false);
  GameSetting::Instance().GuestLogin = false;
  EXPECT_FALSE(IsWaiting()) << "the player has given up";

  Pass(0.2);
  // A refusal must not block a second attempt in the same visit.
  BeginToLink();
  WalletPage::Finish(kWalletKey);
  WaitForAnswer("WalletAddressLinkReq");
  WaitUntil([] { return IsWritten("Your wallet is linked"); });
  EXPECT_FALSE(IsWaiting());
  EXPECT_FALSE(DataManager::Instance().Local->Contains(PlayerLocalData::Key::Temp_UserID)) << "a guest no more";
  Answer("Yes");
  // The game starts over and the player returns with the wallet alone. The same nickname shows
  // that the guest's town is now found through it.
  ComeInWithWallet();
  EXPECT_EQ(Me().Nickname.Value(), "Wren");
}

// Uses the pages of the wallet service itself, and no stand-in.
TEST_F(Settings, AGuestWhoTurnsBackFromTheWalletMayLinkItLater) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  Open();
  Touch("Account/Link");
  Answer("Yes");
  EXPECT_TRUE(IsWaiting());
  // Turning back on the first page has to end the waiting, so that the link can be started again
  // below.
  Touch("Connect/Back");
  Pass(0.2);
  EXPECT_FALSE(IsWaiting());

  Touch("Account/Link");
  Answer("Yes");
  Browser browser;
  // The sign-in continues in a browser outside the game, which is given the address that the game
  // has put into its web view.
  browser.Open(WaitFor("WebViewObject")->GetComponent<engine::WebView>()->address);
  browser.Follow("Google");
  browser.Follow("Somebody new");
  Touch("Sign Up/Next");
  // The passcode is entered twice, and both views must get the same digits before the last step
  // accepts them.
  for (const char* view : {"Register Passcode/Passcode", "Confirm Passcode/Passcode"}) {
    Touch(view);
    Type("135790");
    Pass(0.6);
  }
  Picture("wallet-in-town");
  Touch("Confirm Passcode/Next");
  Touch("Play");
  WaitForAnswer("WalletAddressLinkReq");
  WaitUntil([] { return IsWritten("Your wallet is linked"); });
  // The device remembers the wallet, so the player is signed in without being asked.
  Answer("Yes");
  WaitForAnswer("TownLoadFinishedReq", 2);
  EXPECT_EQ(Me().Nickname.Value(), "Wren");
  // The store on the device outlives this test, and a wallet left in it would sign the next player
  // in.
  GameWallet::DefaultUserWalletRepository().RemoveUserWallet();
}

TEST_F(Settings, AWalletThatHasATownLeadsThere) {
  // The neighbour's account is given the address that belongs to the test key, so the wallet
  // already leads to a town before the guest links it.
  Enter(R"({"Operators": {"NeighbourAccount": {"WalletAddress": "0x2c7536e3605d9c16a7a3d7b1898e529396a65c23"}}})");
  WaitForAnswer("TownLoadFinishedReq");
  Open();
  BeginToLink();
  WalletPage::Finish(kWalletKey);
  WaitUntil([] { return IsWritten("Your wallet is linked"); });
  Answer("Yes");
  ComeInWithWallet();
  // The wallet keeps its own town, so the player arrives as the neighbour and not as the guest who
  // started the link.
  EXPECT_EQ(Me().Nickname.Value(), "Marlow");
}

TEST_F(Settings, WithoutANonceNoWalletIsLinked) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  Open();
  // The server refuses the nonce. Without one there is nothing to sign, so the link request must
  // not be sent either.
  servers->Misbehave("NonceReq", {.Result = 1});
  BeginToLink();
  GameWallet::DefaultUserWalletRepository device;
  // A wallet is put on the device first. Otherwise the later check that none is there would hold
  // from the beginning.
  device.WriteUserWallet({kWalletKey, "135790", GameWallet::LoginProvider::Google, ""});
  WalletPage::Finish(kWalletKey);
  WaitUntil([] { return IsWritten("That wallet does not fit"); });
  EXPECT_EQ(servers->CountOf("WalletAddressLinkReq"), 0);
  EXPECT_EQ(DataManager::Instance().Account->WalletAddress, "");
  EXPECT_FALSE(device.ReadUserWallet().ExistsAddress()) << "the guest comes back to their own town";
  EXPECT_FALSE(IsWaiting());
}

TEST_F(Settings, WhoGetsNoAnswerToALinkIsStillAGuest) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  Open();
  // The connection is cut instead of answered, so the game cannot know whether the link was made.
  // It must then treat the player as a guest.
  servers->Misbehave("WalletAddressLinkReq", {.IsCut = true});
  BeginToLink();
  GameWallet::DefaultUserWalletRepository device;
  device.WriteUserWallet({kWalletKey, "135790", GameWallet::LoginProvider::Google, ""});
  WalletPage::Finish(kWalletKey);
  // Waits for the wallet to be removed, which is the visible sign that the failure has been
  // handled.
  WaitUntil([&] { return !device.ReadUserWallet().ExistsAddress(); });
  EXPECT_EQ(DataManager::Instance().Account->WalletAddress, "");
  TakeComplaints();
}

// While the operators hide wallets, all players are offered to link one.
TEST_F(Settings, WhoHasComeInWithAWalletAndTurnsBackFromLinkingKeepsIt) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  GameWallet::DefaultUserWalletRepository device;
  // Here the stored wallet belongs to the player's own sign-in. Turning back must leave it alone,
  // whereas a guest's failed link removes it.
  device.WriteUserWallet({kWalletKey, "135790", GameWallet::LoginProvider::Google, ""});
  LogInWithWallet();
  // Without this entry the player does not count as a guest, although the operators' switch below
  // still offers the link.
  DataManager::Instance().Local->Delete(PlayerLocalData::Key::Temp_UserID);
  GameManager::EntryMeta->HideWallet = true;
  Open();
  EXPECT_EQ(TextOf("NewLook/Label"), "Free");
  GameSetting::Instance().GuestLogin = true;
  BeginToLink();
  WalletPage::Finish("", false);
  // Both switches are put back before the checks, so a failing expectation cannot leave them on.
  GameSetting::Instance().GuestLogin = GameManager::EntryMeta->HideWallet = false;
  EXPECT_TRUE(device.ReadUserWallet().ExistsAddress());
  EXPECT_TRUE(DataManager::Instance().Account->WalletAccout);
  device.RemoveUserWallet();
}

TEST_F(Settings, ALogoutForgetsTheKeyWhoeverTheProviderWas) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  LogInWithWallet();
  Open();
  Picture("settings-1-linked");
  EXPECT_EQ(TextOf("Wallet/Value"), "0x2c7...5c23");
  EXPECT_EQ(TextOf("Mail/Value"), "player@example.org");
  // Two choices are left pending so that the logout has something to send before it closes the
  // connection.
  Touch("Tabs/2");
  Touch("4_DayAndNight/2/Box");
  Touch("3_Other/2/Box");
  Touch("Tabs/1");
  Touch("Account/Logout");
  WaitFor("Message Widget/Yes");
  Pass(0.6);
  Touch("Message Widget/Yes");
  WaitForScene("FrontendMenu");
  EXPECT_EQ(servers->CountOf("TownDayNightStateChangeReq"), 1) << "went before the line was cut";
  // Signing has to fail now. This proves that the key is gone from memory, which the account's
  // flag alone would not show.
  EXPECT_THROW(LoginManager::Instance().Sign(), std::exception);
  EXPECT_FALSE(DataManager::Instance().Account->WalletAccout);
  // Exactly one complaint may remain, so any other trouble during the logout would also fail the
  // test.
  EXPECT_THAT(TakeComplaints(), testing::ElementsAre(testing::HasSubstr("LoginProvider is Unknown.")));
}

TEST_F(Settings, WhoseKeyStaysOnTheDeviceIsToldThatTheyAreStillLoggedIn) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  GameWallet::DefaultUserWalletRepository device;
  device.WriteUserWallet({kWalletKey, "135790", GameWallet::LoginProvider::Google, ""});
  LogInWithWallet();
  Open();
  // Confirms the question with its second group of buttons. The lambda is used twice: once when
  // the logout has to fail and once when it succeeds.
  auto logOut = [this] {
    Touch("Account/Logout");
    Answer("B2/Yes");
  };
  // A folder takes the name of the file with the secrets, so that writing the file fails.
  std::string secrets = engine::Files::DataFolder() + "/secrets";
  // The file has to go first, since a folder cannot be made while a file has that name.
  engine::Files::Remove(secrets);
  engine::Files::MakeFolder(secrets);
  logOut();
  WaitUntil([] { return IsWritten("You are still logged in"); });
  Picture("logout-failed");
  // A failed logout must change nothing: the wallet can still be read and the account still counts
  // as signed in.
  EXPECT_TRUE(device.ReadUserWallet().ExistsAddress());
  EXPECT_TRUE(DataManager::Instance().Account->WalletAccout);
  // With the folder gone the file can be written again, and the same steps now lead to the title.
  engine::Files::Remove(secrets);
  Answer("B1/Yes");
  logOut();
  WaitForScene("FrontendMenu");
  EXPECT_FALSE(device.ReadUserWallet().ExistsAddress());
  TakeComplaints();
}

TEST_F(Settings, SurveysAndTheRatingLeadOutOfTheGame) {
  // The survey opens in one hour and closes in two. The feedback entry is already open, but it
  // must not make the survey's button appear.
  Enter(R"({"Player": {"SurveyList": [
      {"Type": "Survey", "StartAt": "now+01:00:00", "EndAt": "now+02:00:00", "LinkUrl": "https://kivra.example/a"},
      {"Type": "Feedback", "StartAt": "now-01:00:00", "EndAt": "now+03:00:00", "LinkUrl": "https://kivra.example/b"}]}})");
  WaitForAnswer("TownLoadFinishedReq");
  UIManager& ui = UIManager::Instance();
  ui.ChangeToGUIView("Survey Widget", GUIViewOption::Default);
  Pass(0.6);
  EXPECT_FALSE(Find("Survey Widget/Join")) << "it has not begun";
  Touch("Survey Widget/OK");
  // 3700 seconds are a little more than one hour, so the time now lies between the start and the
  // end of the survey.
  Skip(3700);
  ui.ChangeToGUIView("Survey Widget", GUIViewOption::Default);
  Pass(0.6);
  Picture("survey");
  Touch("Survey Widget/Join");
  // Joining leads out of the game, and the widget must not be left open behind it.
  EXPECT_TRUE(ui.IsBasicState());

  int crystals = Me().Money->Crystal();
  ui.ChangeToGUIView("Rating Widget", GUIViewOption::Default);
  Pass(0.6);
  Picture("rating");
  // The three buttons belong to successive pages, so their order is fixed. The last one requests
  // the reward.
  for (const char* button : {"Rating/Later", "Sorry/Next", "Reward/Take"}) Touch(button);
  WaitForAnswer("MarketReviewRewardCollectReq");
  // The balance was noted just before the rating was opened, so the difference of 10 is due to the
  // reward alone.
  EXPECT_EQ(Me().Money->Crystal(), crystals + 10);
}

}  // namespace
