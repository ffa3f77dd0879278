/*
 * Opens the store page or the support page, and marks in the preferences that the player went to
 * the store. Closing and going back both hide the popup and then call
 * ShowProcessRouletteChallengeWidget::TryShow().
 */
#include "game/ui/screens/settings/EvaluateWidget.h"

#include "engine/platform/device/Window.h"
#include "engine/platform/files/Preferences.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/ui/screens/wheels/RouletteChallengeWidget.h"

#include <fmt/format.h>

static const engine::Declares<EvaluateWidget, PopupBaseType1> declaredEvaluateWidget("EvaluateWidget", [](auto& type) {
  type.Operation("OnClickEvaluate", &EvaluateWidget::OnClickEvaluate);
  type.Operation("OnClickService", &EvaluateWidget::OnClickService);
  type.Operation("OnClickClose", &EvaluateWidget::OnClickClose);
  type.Operation("OnNavigateBack", &EvaluateWidget::OnNavigateBack);
});

void EvaluateWidget::Start() { SetupViewTransform(object->Find("Child")); }

void EvaluateWidget::OnClickEvaluate() {
  // The key ends in the avatar's id, such as "Evaluate42" for avatar 42, so each avatar has its
  // own mark. It is set at the click and doesn't tell whether a rating was given.
  engine::Preferences::Instance().SetString(fmt::format("Evaluate{}", DataManager::Instance().MyAvatarID), "true");
  using Platform = decltype(GameConfig::Build::Target);
  bool isIPhone = GameConfig::Build::Target == Platform::IOS;
  // Every build target other than IOS gets the Google Play page.
  engine::Window::OpenPage(isIPhone ? GameManager::EntryMeta->AppstoreUrl : GameManager::EntryMeta->GoogleplayUrl);
}

void EvaluateWidget::OnClickService() { engine::Window::OpenPage(GameManager::EntryMeta->CustomServiceUrl); }

void EvaluateWidget::OnClickClose() {
  Hide();
  ShowProcessRouletteChallengeWidget::TryShow();
}
