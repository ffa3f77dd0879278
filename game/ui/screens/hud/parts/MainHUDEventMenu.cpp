/*
 * Polls the state of the fishing contest on each update and shows it on one button of the top
 * menu. GetCurrentPondFishingState derives the state from the town and player data, and
 * UpdatePondFishingView applies it. Faces and rank are redrawn when the state changes, and the
 * time when its whole second changes. News about the player's record takes the same path, then
 * refreshes the rank as well.
 */
#include "game/ui/screens/hud/parts/MainHUDEventMenu.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDTopMenu.h"
#include "game/ui/screens/shared/Crowns.h"
#include "schema/design/Level.h"

static const engine::Declares<MainHUDEventMenu> declaredMainHUDEventMenu("MainHUDEventMenu", [](auto& type) {
  type.Field("mainHUDTopMenu", &MainHUDEventMenu::mainHUDTopMenu);
});

namespace {

// Names the child object of the button for each visible state. None has no entry, so in that state
// every face is switched off.
constexpr std::pair<PondFishingViewState, std::string_view> kContestFaces[] = {
    {PondFishingViewState::Waiting, "Idle"},      {PondFishingViewState::Open, "Open"},
    {PondFishingViewState::Playing, "Joined"},    {PondFishingViewState::Ranked, "Ranked"},
    {PondFishingViewState::Rewardable, "Reward"},
};

std::shared_ptr<PondFishingContestData> CurrentContest() {
  auto& town = DataManager::Instance().Town;
  return town && town->PondFishing ? town->PondFishing->Contest.Value() : nullptr;
}

}  // namespace

void MainHUDEventMenu::Awake() {
  const BlueprintStorage& design = BlueprintStorage::Instance();
  if (design.IsLoaded())
    pondFishingLevel = design.GetActionPermitLevel(Kivra::Blueprint::PermitActionType::PondFishing);
  PondFishingData::MyRecord
      .Subscribe([this](const auto& news) { PlayPondFishingRecordEffect(news.hasNewRank, news.hasNewRecord); })
      .EndWith(this);
}

engine::SceneObject* MainHUDEventMenu::Button() const { return mainHUDTopMenu->GetPondFishingTarget(); }

// The order of the checks decides which state wins. A waiting reward comes before all contest
// states and shows even in an NPC town, while Open needs the player's own town. HasData must come
// first, because Town is used below without a null check.
PondFishingViewState MainHUDEventMenu::GetCurrentPondFishingState() const {
  using enum PondFishingViewState;
  DataManager& data = DataManager::Instance();
  if (!HUDSupport::HasData() || !data.IsOutdoor() || Me().Level < pondFishingLevel) return None;
  const auto& pond = data.Town->PondFishing;
  if (!pond) return None;
  if (pond->JoinState.Value() == PondFishingContestJoinState::HasReward) return Rewardable;
  if (data.IsInMyTown() && pond->CanStart()) return Open;
  if (HUDSupport::IsInNpcTown()) return None;
  if (!pond->IsStarted()) return Waiting;
  return pond->HasMyRecord() ? Ranked : Playing;
}

void MainHUDEventMenu::UpdatePondFishingView(PondFishingViewState state) {
  using enum PondFishingViewState;
  // Set even if the state is the same, because each redraw of the HUD shows the button at home and hides it elsewhere.
  Button()->SetActive(state != None);
  // lastPondFishingState starts as Init, which GetCurrentPondFishingState does not return, so the
  // first update counts as a change. The new state is stored before the icons are marked dirty,
  // because UpdateNewIcons reads it.
  if (std::exchange(lastPondFishingState, state) != state) {
    MainHUDWidget::SetDirtyNewIcon();
    for (auto& [shownIn, face] : kContestFaces) Button()->At(face)->SetActive(shownIn == state);
    if (state == Ranked) UpdatePondFishingMyRecord();
    // Playing and Ranked write to different time labels. Without the reset, a switch within the
    // same second would leave the new label with its old text.
    shownSeconds_.reset();
  }
  if (state == Playing || state == Ranked) UpdatePondFishingTime(state == Ranked);
}

void MainHUDEventMenu::UpdatePondFishingTime(bool hasRecord) {
  auto contest = CurrentContest();
  if (!contest) return;
  engine::TimeSpan remaining = contest->WillCloseAt - ServerNow();
  auto seconds = static_cast<std::int64_t>(remaining.TotalSeconds());
  // Compares whole seconds, so 90.7 and 90.2 both count as 90 and the text is built once.
  if (std::exchange(shownSeconds_, seconds) == seconds) return;
  Button()->At<engine::Label>(hasRecord ? "Ranked/Time" : "Joined/Time")->text =
      StringUtil::GetShortTimeSpanString(remaining, false, false);
}

void MainHUDEventMenu::UpdatePondFishingMyRecord() {
  auto contest = CurrentContest();
  auto record = contest ? contest->MyRecord : nullptr;
  // A total weight below 1 counts as no catch: the label gets "-" and the crown gets rank 0.
  bool hasCatch = record && record->CalcTotalWeight() >= 1;
  int rank = hasCatch ? record->Rank.Value() : 0;
  Button()->At<engine::Label>("Ranked/Rank")->text =
      StringUtil::GetUIString("PondFishing_Rank", hasCatch ? ToNumberString(rank) : "-");
  ShowCrown(*Button()->At<engine::Sprite>("Ranked/Icon"), rank);
}

void MainHUDEventMenu::PlayPondFishingRecordEffect(bool, bool) {
  UpdatePondFishingView(GetCurrentPondFishingState());
  // Needed even after the view update, which writes the rank only on entering Ranked and not when
  // the state stays the same.
  UpdatePondFishingMyRecord();
}

void MainHUDEventMenu::UpdateNewIcons() {
  HUDSupport::Mark(Button(), lastPondFishingState == PondFishingViewState::Rewardable);
}
