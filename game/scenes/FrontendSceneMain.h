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

// The main object of the title scene, which also connects the player to the game's servers: it asks the operators for
// the addresses, shows the title, signs the player in, opens the archives and connects. Players who have played on this
// device before are usually signed in automatically.
//
// This is written as chains of steps (see GameObservable). A step that needs this object ends silently if the player
// has left the title scene.
class FrontendSceneMain final : public engine::Component {
 public:
  using Step = GameObservable::Step;
  using StepObserver = GameObservable::StepObserver;

  void Awake() override;
  void OnEnable() override;
  void Update() override;

  // The player who signed in last on this device. SetStartUserID() also saves the ID in the preferences, and forgets
  // the visited towns if they are another player's.
  static std::int64_t StartUserID() { return startUserID; }
  static void SetStartUserID(std::int64_t userID);

  // Called by the buttons of the title screen.
  void OnClickGuestLogin();
  void OnclickWalletLogin();
  void OnclickAddressLogin();
  void OnClickCSInquire();
  // Asks whether to delete all downloads and start again.
  void OnClickFix();
  // Called by the developers' controls.
  void OnClickSelectServer(std::string name);
  void OnInputServerEnd();
  void OnInputAddrChange();
  void SetLanguage();
  void SetEntryMetaUrl(std::string url);

  // Phase 1 ends with the title screen. Phase 2 prepares what is needed before the player signs in. EnterGame does
  // both.
  Step GetFrontendFlowPhase1();
  Step GetFrontendFlowPhase2();
  Step GetFrontendFlowEnterGame();
  // The steps after the player has touched one of the sign-in buttons.
  Step GetFrontendFlowGuestLoginMenu();
  // Signs the player in and connects to the servers, while the archives are opened and the game's data is loaded.
  Step GetFrontendFlowAuthAndLoadAssetBundle();

  // A guest has an ID that is stored on this device. The servers know the guest by a number that is computed from the
  // ID's hash.
  void MakeAndSetGuestId();
  static std::int64_t GetGuestUserID(std::uint64_t hash);
  // Shows that the sign-in has failed, and asks whether to try again or to end the game.
  static void ShowLoginErrMSg(std::string message);

  // How the player signs in: with a developer's address, with a wallet, or as a guest if both are false. The values are
  // kept when the scene changes.
  static inline bool addressLogin = false, walletLogin = false;
  // If true, the next title screen also asks guests how they want to sign in, instead of signing them in automatically.
  static inline bool offersSignIn = false;
  // The player has been told that there is a newer version, and continues with this one.
  static inline bool continueOnCheckVersion = false;

  engine::Ref<engine::SceneObject> background, loginButtonObj, csButton;
  engine::Ref<engine::Widget> title;
  engine::Ref<engine::ProgressBar> progressView;
  engine::Ref<engine::Label> startUpLabel, version, guestLoginLabel, walletLoginLabel;
  // ResAppPar shows the version of the archives. FixCon shows the player's number and the button that repairs the
  // downloads.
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
  // Signs the player in automatically.
  void EnterByItself(bool withWallet);
  void Begin(const Step& chain, std::string_view tag);
  // Starts the sign-in. If the operators have not sent the addresses yet, it starts when the title is shown.
  void BeginSignIn();
  // Shows the sign-in buttons again.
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

  // Returns a step that calls `work` and succeeds. It ends silently if the scene is gone.
  template <class Work>
  Step Do(Work work);
  // Returns a step that runs `routine` for this scene.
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
  // Asks the player to agree to the privacy policy, and then continues the sign-in. Used if they have not agreed yet.
  static engine::Routine ShowPrivacyPolicy(Scene scene, bool isWallet, StepObserver observer);

  static inline std::int64_t startUserID = 0;

  // The number of start-up steps in all chains so far, and how many of them are done.
  int totalStartUpPhase = 0, currentStartUpPhase = 0;
  float startUpProgress = 0, assetProgress = 0;
  GameManager::LoginTipType loginTipType = GameManager::LoginTipType::NONE;
  bool _isOne = true, isHideFixWin = false;
  bool isTitleShown_ = false, isSignInWaiting_ = false;
};
