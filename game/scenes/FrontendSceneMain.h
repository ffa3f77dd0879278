#pragma once

#include "engine/scene/Component.h"
#include "game/core/GameManager.h"
#include "game/core/start/GameObservable.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {
class InputField;
class Label;
class ProgressBar;
class Widget;
}  // namespace engine

class DownloadScreen;
class SystemResult;
struct AssetProgress;

// The entry object of the title scene, and the way from there to the game's servers: it asks the operators where
// everything is, shows the title, signs the player in, opens the archives and connects. Who has played on this device
// before is signed in without a touch.
//
// The way is written as chains of steps (see GameObservable). A step that needs this object ends without a word when
// the player has left the title scene.
class FrontendSceneMain final : public engine::Component {
 public:
  using Step = GameObservable::Step;
  using StepObserver = GameObservable::StepObserver;

  void Awake() override;
  void OnEnable() override;
  void Update() override;

  // Who signed in last on this device; setting it also writes it down.
  static std::int64_t StartUserID() { return startUserID; }
  static void SetStartUserID(std::int64_t userID);

  // The buttons of the title.
  void OnClickGuestLogin();
  void OnclickWalletLogin();
  void OnclickAddressLogin();
  void OnClickCSInquire();
  // Throws away all that was downloaded and starts anew, if the player agrees.
  void OnClickFix();
  // Those of developers.
  void OnClickSelectServer(std::string name);
  void OnInputServerEnd();
  void OnInputAddrChange();
  void SetLanguage();
  void SetEntryMetaUrl(std::string url);

  // The title; then what must be there before anybody signs in.
  Step GetFrontendFlowPhase1();
  Step GetFrontendFlowPhase2();
  Step GetFrontendFlowEnterGame();
  // From the touch of a button on.
  Step GetFrontendFlowGuestLoginMenu();
  // The sign-in and the way to the servers, while the archives are opened and the game's data loaded.
  Step GetFrontendFlowAuthAndLoadAssetBundle();

  // A guest has an id of this device. Its hash gives the number that the servers know them by.
  void MakeAndSetGuestId();
  static std::int64_t GetGuestUserID(std::uint64_t hash);
  // Says that the sign-in has failed, and asks whether to go on playing at all.
  static void ShowLoginErrMSg(std::string message);

  // How the player signs in: with a developer's address, with a wallet, or else as a guest. They outlive the scene.
  static inline bool addressLogin = false, walletLogin = false;
  // The next title asks a guest, too, how they want to come in.
  static inline bool offersSignIn = false;
  // The player knows that there is a newer version, and goes on with this one.
  static inline bool continueOnCheckVersion = false;

  engine::Ref<engine::SceneObject> background, loginButtonObj, csButton;
  engine::Ref<engine::Widget> title;
  engine::Ref<engine::ProgressBar> progressView;
  engine::Ref<engine::Label> startUpLabel, version, guestLoginLabel, walletLoginLabel;
  // With the version of the archives; with the player's number and the button that repairs the downloads.
  engine::Ref<engine::SceneObject> ResAppPar, FixCon;
  // For developers.
  engine::Ref<engine::SceneObject> goUserID, btnWallet, btnAddress, server, serverList, Addr;
  engine::Ref<engine::InputField> inputUserID, inputServer, addrInput;
  engine::Ref<DownloadScreen> downloadScreen;

 private:
  using Scene = engine::Ref<FrontendSceneMain>;

  static constexpr float ProgressRatioForStartUp = 0.3f;
  static constexpr float ProgressRatioForAssets = 0.7f;

  static void RestoreSettings();
  void ShowTexts();
  void ChooseRoad();
  // Signs in without a touch.
  void EnterByItself(bool withWallet);
  void Begin(const Step& chain, std::string_view tag);
  // A touch may come before the operators have told where everything is. Then it waits for the title.
  void BeginSignIn();
  // Nothing happens until the player chooses again.
  void OfferSignInAgain();
  void ShowBundleVersion(std::string_view bundleVersion);
  void ShowGameTitle();
  void FillDeveloperControls();
  void ShowDeveloperControls(bool isShown);
  static void ClearCachAndDowLoad();
  void CloseFixWindow();

  void AdvanceStartUpProgress();
  void SetAssetProgress(float part);
  void ShowProgress();

  // Does the work of this scene and succeeds; ends silently when the scene is gone.
  template <class Work>
  Step Do(Work work);
  // With a routine of this scene.
  Step Run(engine::Routine (*routine)(Scene, StepObserver));
  Step GetObservable_SetGateVersion();
  Step GetObservable_ShowGameTitle();
  Step GetObservable_HideLoginButton();
  Step GetObservable_ShowProgressBar();
  Step GetObservable_UpdateStartUpProgress();
  Step GetObservable_CheckClientVersion();
  Step GetObservable_ConfirmDownloadingNewAssets();
  Step GetObservable_LoadAssetBundlesIfNoUpdates();
  Step GetObservable_WaitForGameDataReady();
  Step GetObservable_ConnectToGameServer();
  Step GetObservable_LoginGuest();
  Step GetObservable_LoginWallet();

  static engine::Routine ConfirmDownloadingNewAssets(Scene scene, StepObserver observer);
  static engine::Routine LoadAssetBundlesIfNoUpdates(Scene scene, StepObserver observer);
  static engine::Routine WaitForGameDataReady(Scene scene, StepObserver observer);
  static engine::Routine ConnectToGameServer(Scene scene, StepObserver observer);
  static engine::Routine LoginGuest(Scene scene, StepObserver observer);
  static engine::Routine LoginWallet(Scene scene, StepObserver observer);
  // Takes the place of a sign-in on a device whose player has not agreed yet.
  static engine::Routine ShowPrivacyPolicy(Scene scene, bool isWallet, StepObserver observer);

  static inline std::int64_t startUserID = 0;

  // The start-up is this far, in steps of those that the chains have so far.
  int totalStartUpPhase = 0, currentStartUpPhase = 0;
  float startUpProgress = 0, assetProgress = 0;
  GameManager::LoginTipType loginTipType = GameManager::LoginTipType::NONE;
  bool _isOne = true, isHideFixWin = false;
  bool isTitleShown_ = false, isSignInWaiting_ = false;
};
