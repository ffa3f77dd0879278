/*
 * Runs the title screen and decides how the player gets into the game. Awake() restores the
 * device's settings and hides the sign-in buttons, and the first OnEnable() fills in the texts and
 * lets ChooseRoad() pick between automatic sign-in and showing the buttons. The sign-in handlers
 * record the choice in the static login flags and call BeginSignIn(), which waits for the title if
 * it is not there yet. The chains of steps are subscribed under GameFlow's disposable, so
 * disposing of GameFlow ends them together. Update() keeps the status text and the repair button
 * in step with GameManager's start state.
 */
#include "game/scenes/FrontendSceneMain.h"

#include "engine/platform/device/Window.h"
#include "engine/platform/files/ArchiveCache.h"
#include "engine/platform/files/Preferences.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/services/PushService.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/InterfaceSound.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/characters/input/InputManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/ScreenInfo.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/EntryMetaDownload.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/core/config/GameSetting.h"
#include "game/core/events/EventArgs.h"
#include "game/core/events/WorldEventManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/jobs/TSScheduler.h"
#include "game/core/start/GameFlow.h"
#include "game/core/start/GameObserver.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/social/VisitListData.h"
#include "game/design/AppBlueprintStorage.h"
#include "game/design/ParseNumber.h"
#include "game/foundation/LockStorage.h"
#include "game/net/requests/AccountRequests.h"
#include "game/services/SoundManager.h"
#include "game/text/Locale.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/download/DownloadScreen.h"
#include "game/ui/screens/download/FixaffriemWidget.h"
#include "game/wallet/signin/SocialConnector.h"

#include <fmt/format.h>

using engine::Preferences;
using GameManager::LoginTipType;
using Key = PlayerLocalData::Key;

namespace {

const engine::Declares<FrontendSceneMain> declaredFrontendSceneMain("FrontendSceneMain", [](auto& type) {
  using Main = FrontendSceneMain;
  type.Field("background", &Main::background);
  type.Field("title", &Main::title);
  type.Field("progressView", &Main::progressView);
  type.Field("startUpLabel", &Main::startUpLabel);
  type.Field("version", &Main::version);
  type.Field("csButton", &Main::csButton);
  type.Field("loginButtonObj", &Main::loginButtonObj);
  type.Field("guestLoginLabel", &Main::guestLoginLabel);
  type.Field("walletLoginLabel", &Main::walletLoginLabel);
  type.Field("ResAppPar", &Main::ResAppPar);
  type.Field("FixCon", &Main::FixCon);
  type.Field("goUserID", &Main::goUserID);
  type.Field("inputUserID", &Main::inputUserID);
  type.Field("btnWallet", &Main::btnWallet);
  type.Field("btnAddress", &Main::btnAddress);
  type.Field("server", &Main::server);
  type.Field("inputServer", &Main::inputServer);
  type.Field("serverList", &Main::serverList);
  type.Field("Addr", &Main::Addr);
  type.Field("addrInput", &Main::addrInput);
  type.Field("downloadScreen", &Main::downloadScreen);
  type.Operation("OnClickGuestLogin", &Main::OnClickGuestLogin);
  type.Operation("OnclickWalletLogin", &Main::OnclickWalletLogin);
  type.Operation("OnclickAddressLogin", &Main::OnclickAddressLogin);
  type.Operation("OnClickCSInquire", &Main::OnClickCSInquire);
  type.Operation("OnClickFix", &Main::OnClickFix);
  type.Operation("OnClickSelectServer", &Main::OnClickSelectServer);
  type.Operation("OnInputServerEnd", &Main::OnInputServerEnd);
  type.Operation("OnInputAddrChange", &Main::OnInputAddrChange);
  type.Operation("SetLanguage", &Main::SetLanguage);
  type.Operation("SetEntryMetaUrl", &Main::SetEntryMetaUrl);
});

// Returns whether a developer is playing, who can choose the server and whom to sign in as.
bool IsForDevelopers() { return GameSetting::Instance().GuestLogin; }

// The path is relative to the holder and may lead through children, as in "FixBtn/lab". A path
// that is not found is ignored, but an object that is found must have a Label.
void SetText(const engine::SceneObject& holder, std::string_view path, std::string text) {
  if (auto* place = holder.Find(path)) place->GetComponent<engine::Label>()->text = std::move(text);
}

void Hide(const engine::SceneObject& holder, std::string_view path) {
  if (auto* place = holder.Find(path)) place->SetActive(false);
}

// Starts to listen for the operators' push messages, and sends this device's token to the servers.
engine::Task<> SetFireBase() {
  int status = co_await engine::PushService::CheckAndFixDependencies();
  if (status != 0) {
    engine::LogError("The push service cannot be used: {}", status);
    co_return;
  }
  // The handlers are registered before the token is requested, so they are already in place while
  // this task waits for it.
  engine::PushService::Listen(DataManager::OnTokenReceived, DataManager::OnMessageReceived);
  // RestoreSettings() starts this task without awaiting it, so no caller could handle the
  // exception. A failure here costs the player just the push messages, not the start of the game.
  try {
    DataManager::Instance().FrieBaseToken = co_await engine::PushService::GetToken();
    NetworkHelper::SendFireBaseToken();
  } catch (const std::exception& e) {
    engine::LogError("No push token: {}", e.what());
  }
}

// Reads a setting that the player has made on this device. Without one, `setting` keeps its value.
template <class T>
void Restore(Key key, T& setting) {
  // The present value is passed as the default, so with nothing stored the assignment writes the
  // same value back.
  setting = DataManager::Instance().Local->Get(key, setting);
}

}  // namespace

void FrontendSceneMain::Awake() {
  engine::Scheduler::SetDefault(std::make_shared<TSScheduler>());
  LockStorage::Reset();
  // The settings are in place before GameManager::Awake() runs.
  RestoreSettings();
  GameManager::SetCurrentTownScenePhase(TownScenePhase::None);
  GameManager::Awake(this);
  csButton->SetActive(false);
  loginButtonObj->SetActive(false);
  // Hides the repair button if the app is too old, because repairing the downloads would not help.
  GameObservable::OnAppVersionLowError.Subscribe([this] { Hide(*FixCon, "FixBtn"); }).EndWith(this);
}

// The names assigned here are the global ones of GameConfig::CurrentSetting, not members of this
// class, so the restored values hold beyond this scene.
void FrontendSceneMain::RestoreSettings() {
  using namespace GameConfig::CurrentSetting;
  Restore(Key::Setting_Music, BackgroundMusic);
  Restore(Key::Setting_FXSound, FXSound);
  engine::InterfaceSound::SetVolume(FXSound ? 1 : 0);
  Restore(Key::Setting_DiaDoubleTouch, DiaDoubleTouch);
  Restore(Key::Setting_ScreenResolutionMode, ScreenResMode);
  // Does not go through Restore(), because a device without a stored width should use its actual
  // screen width rather than the setting's present value.
  ScreenWidth = DataManager::Instance().Local->Get(Key::Setting_ScreenWidth, ScreenInfo::Width());
  Restore(Key::Setting_AsyncLoading, AsyncLoading);
  Restore(Key::Setting_ShowPosyRain, ShowPosyRain);
  Restore(Key::Setting_ShowPosyLineNoti, ShowPosyLineNoti);
  Restore(Key::Setting_HideWeatherEffect, HideWeatherEffect);
  GameManager::Screen->SetScreenResolution(ScreenResMode, ScreenWidth);
  GameManager::Screen->PrintInfo();
  // Not awaited, so a slow or failing push service does not hold up the title screen.
  SetFireBase().Forget();
}

void FrontendSceneMain::OnEnable() {
  // The scene object can be enabled more than once, but the start-up below must run a single time.
  // A second pass would subscribe another chain and sign the player in twice.
  if (!_isOne) return;
  _isOne = false;
  InputManager::Instance().EnableAllInput();
  progressView->object->SetActive(false);
  GameManager::Start();
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::SCENE_CHANGED,
                                          {std::make_shared<SceneChangedEventArgs>(SceneType::FrontendMenu)});
  JobHelper::Resume();
  SoundManager::Instance().PlayBgmAndAmbienceSound();
  // Comes before ShowTexts(), which asks for the interface strings.
  if (!AppBlueprintStorage::Instance().IsLoaded()) AppBlueprintStorage::Instance().Load();
  ShowTexts();
  ChooseRoad();
}

void FrontendSceneMain::ShowTexts() {
  version->text = GameConfig::GetVersionString();
  guestLoginLabel->text = StringUtil::GetAppUIString("Title_New_Game");
  walletLoginLabel->text = StringUtil::GetAppUIString("Title_Login_Vembrik");
  ShowBundleVersion(GameConfig::Version::AssetBundle);
  std::string userID = Preferences::Instance().GetString(PlayerLocalData::kSavedUserID);
  SetText(*FixCon, "name", userID.empty() ? "" : "User ID:" + userID);
  SetText(*FixCon, "FixBtn/lab", StringUtil::GetAppUIString("Resource_Repair_01"));
}

void FrontendSceneMain::ShowBundleVersion(std::string_view bundleVersion) {
  std::int32_t number = 0;
  TryParseNumber(bundleVersion, number);
  // The number is padded to at least four digits: 57 is shown as ResV0057, while 12345 stays as it
  // is.
  SetText(
      *ResAppPar, "VerLab",
      fmt::format("APP V{}  ResV{:04}", GameConfig::Version::GetVersion(GameConfig::Build::StoreVersion()), number));
}

// The cases are tested in order. Developers get the buttons. A store review or a stored wallet
// enters through the wallet road, and a guest with a stored ID enters as a guest. What remains is
// a device with neither, or a guest who was sent back to choose, and these get the buttons.
void FrontendSceneMain::ChooseRoad() {
  if (IsForDevelopers()) {
    loginButtonObj->SetActive(true);
    return Begin(GetFrontendFlowPhase1(), "FrontendScene.Start");
  }
  // Reviewers of an app store sign in without an account.
  bool isReview = GameManager::EntryMeta->IsApl() && GameManager::EntryMeta->IsStoreReviewGuestLogin;
  // The device stores a wallet before it is linked to the player's town. A player who ended the game in between is
  // still a guest.
  bool isGuest = !DataManager::Instance().Local->Get(Key::Temp_UserID).empty();
  // Reads the request and clears it in one go, so it counts for one title screen. A guest who
  // comes back from the avatar scene sees the buttons now, but is signed in automatically the next
  // time.
  bool isAsked = std::exchange(offersSignIn, false);
  if (isReview || (!isGuest && GameWallet::DefaultUserWalletRepository().ReadUserWallet().ExistsAddress())) {
    return EnterByItself(true);
  }
  if (isGuest && !isAsked) return EnterByItself(false);
  loginButtonObj->SetActive(true);
  Begin(GetFrontendFlowPhase1(), "FrontendScene.Start2");
}

void FrontendSceneMain::Begin(const Step& chain, std::string_view tag) {
  chain.Subscribe(GameObserver::GetGameObserver(tag)).EndWith(GameFlow::GetDisposable());
}

void FrontendSceneMain::EnterByItself(bool withWallet) {
  walletLogin = withWallet;
  // Address sign-in is cleared for a guest, because a guest is the case in which both flags are
  // false. With a wallet the flag keeps its value.
  if (!withWallet) addressLogin = false;
  // Holds a reference that can be tested instead of a bare pointer, because the scene may be gone
  // by the time the observer calls this.
  auto signIn = [scene = Scene(this), withWallet] {
    if (!scene) return;
    if (!withWallet) scene->MakeAndSetGuestId();
    scene->Begin(scene->GetFrontendFlowAuthAndLoadAssetBundle(), "FrontendScene.Start2");
  };
  GetFrontendFlowEnterGame()
      .Subscribe(GameObserver::GetGameObserver("FrontendScene.Enter", signIn))
      .EndWith(GameFlow::GetDisposable());
}

void FrontendSceneMain::SetStartUserID(std::int64_t userID) {
  startUserID = userID;
  Preferences& preferences = Preferences::Instance();
  std::string id = std::to_string(userID);
  // The comparison has to come before the new ID is saved below, or the two would be equal and the
  // previous player's visited towns would stay. On a first sign-in the saved text is empty, so the
  // lists are reset then too.
  if (preferences.GetString(PlayerLocalData::kSavedUserID) != id) {
    // Another player than the last one, who has visited other towns.
    DataManager& data = DataManager::Instance();
    data.Visit = std::make_shared<VisitListData>();
    data.Local->Delete(Key::List_VisitTown);
  }
  preferences.SetString(PlayerLocalData::kSavedUserID, id);
}

void FrontendSceneMain::BeginSignIn() {
  // If a button is pressed before the title is shown, just the wish is kept, and ShowGameTitle()
  // calls this method again. When two buttons are pressed while waiting, the login flags of the
  // later one count and a single chain starts.
  isSignInWaiting_ = !isTitleShown_;
  if (isTitleShown_) Begin(GetFrontendFlowGuestLoginMenu(), "FrontendScene.Start");
}

void FrontendSceneMain::OnClickGuestLogin() {
  addressLogin = walletLogin = false;
  if (IsForDevelopers()) MakeAndSetGuestId();
  BeginSignIn();
}

void FrontendSceneMain::OnclickWalletLogin() {
  addressLogin = false;
  walletLogin = true;
  BeginSignIn();
}

void FrontendSceneMain::OnclickAddressLogin() {
  // Without the prefix the method ends before it changes the login flags or the saved address, so
  // an earlier choice stays valid.
  if (!addrInput->text.starts_with("0x")) {
    return WidgetManager::Instance().AlertWithString(AlertMessageType::WarnRedColor,
                                                     "Please input right wallet address!");
  }
  addressLogin = true;
  walletLogin = false;
  Preferences::Instance().SetString(PlayerLocalData::kWalletAddress, addrInput->text);
  BeginSignIn();
}

void FrontendSceneMain::OnClickCSInquire() { engine::Window::OpenPage(GameConfig::GetCustomerServiceUrl()); }
void FrontendSceneMain::SetLanguage() { Locale::Detect(); }
void FrontendSceneMain::SetEntryMetaUrl(std::string url) { GameConfig::Build::EntryMetaUrl = std::move(url); }

void FrontendSceneMain::OnClickFix() {
  engine::Log("fix");
  auto* question = WidgetManager::Instance().Show<FixaffriemWidget>();
  // A static function, so the widget holds no pointer to this scene, which the function itself is
  // about to leave.
  if (question) question->OkAction = ClearCachAndDowLoad;
}

void FrontendSceneMain::ClearCachAndDowLoad() {
  // Ends the running chains first, so that none of their steps goes on working with archives that
  // are being deleted.
  GameFlow::Dispose();
  ResourceHelper::StopObjectPooling();
  AssetBundleLoader::Instance().SetAssetBundleUrls({});
  AssetBundleLoader::Instance().ClearAll();
  try {
    engine::ArchiveCache::Instance().Clear();
    engine::LogWarning("The downloads are cleared.");
  } catch (const std::runtime_error& e) {
    engine::LogWarning("{}", e.what());  // not thrown, because the player still has to get back to the title
  }
  try {
    SceneHelper::BackToFrontendMenu();
  } catch (const std::exception& e) {
    engine::LogError("{}", e.what());
    // A second way back to the title, because the player would otherwise be left in a scene whose
    // chains and downloads have been cleared.
    GameManager::LoadLevel("FrontendMenu");
  }
}

void FrontendSceneMain::CloseFixWindow() {
  engine::Log("close");
  // Update() tests this flag, so the window is closed once and not again in each later frame.
  isHideFixWin = true;
  if (WidgetManager::Instance().IsActive(FixaffriemWidget::kID)) WidgetManager::Instance().Hide(FixaffriemWidget::kID);
  Hide(*FixCon, "FixBtn");
}

void FrontendSceneMain::Update() {
  GameManager::Update();
  // The title's background is switched off while the download screen covers it with an opaque one.
  if (downloadScreen) background->SetActive(!downloadScreen->IsOpaqueBackground());
  if (GameManager::StartState != loginTipType) {
    loginTipType = GameManager::StartState;
    // The key is built from the number of the state, so a state with the value 3 looks up
    // "Login_Information_03". The lookup happens when the state changes, not in each frame.
    startUpLabel->text =
        StringUtil::GetAppUIString(fmt::format("Login_Information_0{}", static_cast<int>(loginTipType)));
  }
  if (loginTipType == LoginTipType::LoginEnd && !isHideFixWin) CloseFixWindow();
}

void FrontendSceneMain::ShowGameTitle() {
  // Choosing another server runs phase 1 again while the title is still visible. The test keeps it
  // from fading in a second time.
  if (!title->object->IsActiveSelf()) {
    title->object->SetActive(true);
    title->SetAlpha(0);
    title->FitToContent();
    engine::Tweens::Alpha(title->object, 1, 0.5f).Ease(engine::EaseType::easeOutCubic);
  }
  if (IsForDevelopers()) {
    ShowDeveloperControls(true);
    FillDeveloperControls();
  }
  isTitleShown_ = true;
  // isTitleShown_ must already be true here, or BeginSignIn() would put the waiting sign-in off
  // again.
  if (isSignInWaiting_) BeginSignIn();
}

void FrontendSceneMain::ShowDeveloperControls(bool isShown) {
  for (auto* control : {&goUserID, &btnWallet, &btnAddress, &server, &serverList, &Addr}) {
    (*control)->SetActive(isShown);
  }
}

void FrontendSceneMain::FillDeveloperControls() {
  auto& preferences = Preferences::Instance();
  inputUserID->text = DataManager::Instance().Local->Get(Key::Temp_UserID);
  std::string address = preferences.GetString(PlayerLocalData::kServerAddress);
  // An address chosen earlier on this device takes precedence over the configured one.
  inputServer->text = address.empty() ? GameConfig::GetEntryMetaUrl() : address;
  if (std::string wallet = preferences.GetString(PlayerLocalData::kWalletAddress); !wallet.empty())
    addrInput->text = wallet;

  std::string chosen = GameSetting::Instance().GetServerNameByUrl(inputServer->text);
  for (engine::SceneObject* entry : serverList->Children()) {
    auto* name = entry->Child(0)->GetComponent<engine::Label>();
    // Both colours are set, so an entry that was red for an earlier choice turns black again.
    name->color = name->text == chosen ? engine::Color{1, 0, 0, 1} : engine::Color{0, 0, 0, 1};
  }
}

void FrontendSceneMain::OnClickSelectServer(std::string name) {
  inputServer->text = GameSetting::Instance().GetServerUrlByName(name);
  // Continues as if the address had been typed in, so both ways of choosing a server share the
  // same checks and restart.
  OnInputServerEnd();
}

void FrontendSceneMain::OnInputServerEnd() {
  // Text that is not yet a web address is ignored, so the present server and the title stay as
  // they are. Otherwise the title counts as not shown until phase 1 has run again, and a sign-in
  // begun meanwhile waits for the new server's data.
  if (!inputServer->text.starts_with("http://") && !inputServer->text.starts_with("https://")) return;
  csButton->SetActive(false);
  ShowDeveloperControls(false);
  Preferences::Instance().SetString(PlayerLocalData::kServerAddress, inputServer->text);
  // The stored EntryMeta belongs to another server. It is dated back, so that it is downloaded again.
  isTitleShown_ = false;
  GameManager::EntryMetaUpdatedAt = engine::Clock::LocalNow() - engine::TimeSpan::FromHours(1);
  Begin(GetFrontendFlowPhase1(), "FrontendScene.Start");
}

void FrontendSceneMain::OnInputAddrChange() {
  // While the player types, the address goes just into GameSetting. It is saved in the preferences
  // when OnclickAddressLogin() accepts it.
  if (addrInput->text.starts_with("0x")) GameSetting::Instance().WalletAddress = addrInput->text;
}
