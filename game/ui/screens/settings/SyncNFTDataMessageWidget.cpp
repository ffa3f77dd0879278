/*
 * Counts down in a message, closes itself and then repeats the entry into the town that suits the
 * current scene. Start() launches CountDown(), which hands over to EnterTownAnew() at zero. That
 * function looks for known components in the active scene to learn how the player was entering, so
 * it keeps no record of the earlier attempt.
 */
#include "game/ui/screens/settings/SyncNFTDataMessageWidget.h"

#include "engine/platform/log/Log.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/start/GameFlow.h"
#include "game/design/AppBlueprintStorage.h"
#include "game/net/NetworkManager.h"
#include "game/net/signin/AuthCtxRecoverToMyTown.h"
#include "game/net/signin/AuthCtxStart.h"
#include "game/scenes/DownloadSceneMain.h"
#include "game/scenes/FrontendSceneMain.h"
#include "game/ui/screens/avatar/AvatarMaker.h"
#include "game/world/helpers/SceneHelper.h"

#include <fmt/format.h>

static const engine::Declares<SyncNFTDataMessageWidget, PopupBaseType1> declaredSyncNFTDataMessageWidget(
    "SyncNFTDataMessageWidget", [](auto& type) {
      type.Field("messageText", &SyncNFTDataMessageWidget::messageText);
      type.Field("countdown", &SyncNFTDataMessageWidget::countdown);
    });

// Searches the roots in their order and returns the first match, or null if no root has one.
template <class T>
static T* FindInActiveScene() {
  for (engine::SceneObject* root : engine::Scenes::Active().Roots()) {
    if (T* found = root->GetComponentInChildren<T>()) return found;
  }
  return nullptr;
}

static void EnterTownAnew() {
  // The first match decides, so the order of these checks matters if a scene holds more than one
  // of these components.
  if (FindInActiveScene<AvatarMaker>()) {
    NetworkManager::Instance().ReleaseAuthSessions();
    GameFlow::VisitTownAfterRegister(std::make_shared<AuthCtxStart>());
  } else if (auto* title = FindInActiveScene<FrontendSceneMain>()) {
    // Repeats the kind of login that the static flag addressLogin names.
    FrontendSceneMain::addressLogin ? title->OnclickAddressLogin() : title->OnclickWalletLogin();
  } else if (auto* download = FindInActiveScene<DownloadSceneMain>()) {
    download->FinishDownloadWallet();
  } else if (SceneHelper::FindSceneTransition()) {  // on the way home from a visit
    NetworkManager::Instance().EndAuthSessions();
    GameFlow::VisitAnotherTown(std::make_shared<AuthCtxRecoverToMyTown>());
  } else if (!GameManager::IsTownActive()) {  // in a town there is no entry to repeat
    engine::LogError("no find scene?");
  }
}

void SyncNFTDataMessageWidget::Start() {
  SetupViewTransform(object->At("Child"));
  StartRoutine(CountDown());
}

engine::Routine SyncNFTDataMessageWidget::CountDown() {
  // With countdown at 5 the text runs from 5s to 1s, one second each. Zero or less skips the wait
  // and tries at once.
  for (int count = countdown; count > 0; count--) {
    messageText->text = fmt::format("{0}({1}s)", AppBlueprintStorage::Instance().GetSystemString("SyncNFTData"), count);
    co_yield engine::WaitForRealSeconds(1);
  }
  // Closes the widget at once, so that a new one can open if the servers are still not done.
  ForceHide();
  // Uses no member of the widget, which is already hidden by now.
  EnterTownAnew();
}
