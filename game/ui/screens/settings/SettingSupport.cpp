/*
 * Gives the settings screens a way to set boxes, ask yes-or-no questions, store a new language and
 * go back to the title.
 */
#include "game/ui/screens/settings/SettingSupport.h"

#include "engine/widgets/controls/Toggle.h"
#include "game/core/SceneTransitions.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/NetworkManager.h"
#include "game/npc/dialog/DialogStorage.h"
#include "game/text/Locale.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/dialogs/AskPlayer.h"

namespace SettingSupport {

void Tick(engine::Toggle& box, bool value) {
  box.startsActive = value;
  box.Set(value, false);
}

void Ask(std::string title, std::string question, Core::Action<bool> onAnswer) {
  // The returned lambdas may run after Ask() has ended, so each holds its own copy of onAnswer.
  // The reference is used only while this call builds them.
  auto answer = [&onAnswer](bool isYes) { return [onAnswer, isYes] { onAnswer(isYes); }; };
  AskPlayer::YesOrNo(std::move(question), answer(true), answer(false), std::move(title));
}

void AskToChangeLanguage(std::string_view lang, Core::Action<bool> onAnswer) {
  std::string name = StringUtil::GetUIString("Language_" + std::string(lang));
  Ask("", StringUtil::GetUIString("Language_Change") + "\n\n" + name, std::move(onAnswer));
}

void StoreLanguage(std::string_view lang) {
  BlueprintStorage::Instance().Reset();
  DialogStorage::Instance().Reset();
  PlayerLocalData& local = *DataManager::Instance().Local;
  local.Set(PlayerLocalData::Key::Setting_Locale, lang);
  local.Save();
  // Detect() is passed no language, so the new one has to be stored before it runs.
  Locale::Detect();
}

void ReturnToTitle() {
  // After this, nothing more can be sent to the town's server, so callers send pending changes
  // first.
  NetworkManager::Instance().CloseTownServer();
  JobHelper::Push([] { SceneHelper::BackToFrontendMenu(); });
}

}  // namespace SettingSupport
