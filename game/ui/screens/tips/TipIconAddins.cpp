/*
 * Adds check marks, town marks and a countdown to the icons of three kinds of tips.
 * TipIcon::SetTip puts these components on the icon's own object, which is why GetComponent finds
 * the TipIcon. For the lemur game, each change of the game's state runs SetupView, which restarts
 * or ends CountDown, and ShowTime then switches between the time and the check mark.
 */
#include "game/ui/screens/tips/TipIconAddins.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/ServerTime.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/tips/TipIcon.h"

#include <cmath>

void TipIconAddinForGuildRace::Awake() {
  object->At("BG/Check")->SetActive(true);
  object->At<engine::Label>("BG/Number")->text = "";
}

void TipIconAddinForLadderGame::Awake() {
  object->At("BG/Label")->SetActive(false);
  object->At("BG/Check")->SetActive(true);
}

void TipIconAddinForLadderGame::OnEnable() {
  const auto& town = DataManager::Instance().Town;
  GetComponent<TipIcon>()->ShowTownMark(town && town->TownRefID != BlueprintStorage::Const.TownRefID_LadderGame);
}

// The subscription ends when the icon is disabled and is made anew when it is enabled, so repeated
// showing does not pile them up. The check of the town and its game also protects SetupView, which
// reads both without one.
void TipIconAddinForLemurGame::OnEnable() {
  const auto& town = DataManager::Instance().Town;
  if (town && town->LemurGame) town->LemurGame->State.Subscribe([this] { SetupView(); }).EndWhenDisabled(this);
}

void TipIconAddinForLemurGame::SetupView() {
  const TownData& town = *DataManager::Instance().Town;
  GetComponent<TipIcon>()->ShowTownMark(town.TownRefID != GameConfig::Contents::TownRefID_LemurGame);
  // An old countdown has to stop first, or it would write its time over the new view. In a state
  // other than Joinable the check mark stays.
  StopAllRoutines();
  ShowTime("");
  if (town.LemurGame->State.Value() == LemurGameState::Joinable)
    StartRoutine(CountDown(town.LemurGame->JoinEndAt.Value()));
}

engine::Routine TipIconAddinForLemurGame::CountDown(engine::DateTime joinEndAt) {
  // Rounds up, so 0.4 seconds left still show as 1 second and a zero is not shown.
  for (double left; (left = (joinEndAt - ServerNow()).TotalSeconds()) > 0;) {
    ShowTime(StringUtil::GetShortTimeSpanString(engine::TimeSpan::FromSeconds(std::ceil(left))));
    co_yield engine::WaitForSeconds(0.5);
  }
  ShowTime("");
}

void TipIconAddinForLemurGame::ShowTime(std::string time) {
  object->At("BG/Check")->SetActive(time.empty());
  object->At<engine::Label>("BG/Label")->text = std::move(time);
}
