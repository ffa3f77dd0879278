/*
 * Keeps the parts of a character's mark that do not depend on whose character it is: the contest
 * result, the dirty flags and the point to follow. Changes in the town's data only set flags, and
 * Update() does the work once per frame, however many changes came in. The standing is refreshed
 * before the view, because a different game also makes the view dirty. Subclasses choose the view
 * and say who is fishing or playing with the lemurs.
 */
#include "game/ui/framework/locators/CharacterLocator.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/characters/CharacterBase.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "schema/design/Ranking.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::Label;
using engine::SceneObject;
using engine::Sprite;
using engine::Vector2;
using engine::Vector3;

constexpr int kPondTown = 1, kLemurTown = 2;

void CharacterLocator::Start() {
  SetView(object->Find("DRT"));
  if (attachTo) character = attachTo->GetComponent<CharacterBase>();
  auto town = DataManager::Instance().Town;
  if (!town) return;
  if (town->PondFishing) {
    town->PondFishing->JoinState.Subscribe([this] { SetDirtyStanding(); }).EndWith(this);
    town->PondFishing->Contest
        .Subscribe([this](const std::shared_ptr<PondFishingContestData>& contest) {
          // The subscription belongs to one contest. It ends before the next contest is watched,
          // and if there is no next one, none remains.
          fishingGameDisposable.End();
          if (contest) fishingGameDisposable = contest->UpdatedAt.Subscribe([this] { SetDirtyStanding(); });
        })
        .EndWith(this);
  }
  if (town->LemurGame) WatchLemurGame(*town);
}

void CharacterLocator::Update() {
  WidgetBase::Update();
  // Each flag is cleared before its work starts, so a request made during that work is not lost.
  // UpdateStanding() relies on this order: the view it marks as dirty is refreshed on the next
  // line, in the same frame.
  if (std::exchange(dirtyStanding_, false)) UpdateStanding();
  if (std::exchange(dirtyView_, false)) UpdateView();
}

void CharacterLocator::OnClick() {
  UIManager& ui = UIManager::Instance();
  if (!ui.IsTutorialMode() && !ui.IsCinematicMode()) LookThere();
}

bool CharacterLocator::UpdateVisibility(bool visible) {
  if (visible && !IsVisible()) object->At("DRT")->SetLocalScale({});
  return Locator::UpdateVisibility(visible);
}

bool CharacterLocator::SetInScreen(bool isInScreen) {
  if (std::exchange(isInScreen_, isInScreen) == isInScreen) return true;
  SetDirtyView();
  return false;
}

Vector2 CharacterLocator::FindHead() {
  // The point is one unit above the neck if the camera looks almost along the ground, and two if it looks down.
  float pitch = GameManager::Scene->TownCamera ? GameManager::Scene->TownCamera->Angles().x : 0;
  // At a pitch of 15 degrees t is 0 and the height 1; at 30 degrees t is 0.5 and the height 1.25;
  // from 45 degrees on, t stays 1 and the height 2. Without a camera the pitch counts as 0, which
  // also gives 1.25.
  float t = std::min(std::abs(pitch - 15) / 30, 1.0f);
  return FindAboveNeck(1 + t * t);
}

Vector2 CharacterLocator::FindNeck() { return FindAboveNeck(0.5f); }

// Ignores movements below half a point, because a standing character breathes and the mark would move all the time.
// When the character walks, the mark follows in each frame.
Vector2 CharacterLocator::FindAboveNeck(float height) {
  constexpr float kString = 0.5f;
  Vector2 point = GUIUtil::TownWorldToUIScreenPoint(character->GetNeckTransform()->Position() + Vector3::Up() * height);
  float apart = (point - followed_).Length();
  // Pulls the followed point along as if on a string, until exactly half a point is left. With a
  // distance of 2 the factor is 0.75, so the point moves by 1.5 and stays 0.5 behind.
  if (apart > kString) followed_ += (point - followed_) * (1 - kString / apart);
  return followed_;
}

SceneObject* CharacterLocator::Part(const char* path) const { return object->At("DRT")->Find(path); }

void CharacterLocator::Write(const char* path, const std::string& text) const {
  Part(path)->GetComponent<Label>()->text = text;
}

void CharacterLocator::UpdateFame(std::int32_t fameRefID) const {
  // If there is no design for this id, the sign is hidden and its sprite stays as it was.
  auto fame = Designs().Fame->Item(fameRefID);
  SceneObject* sign = Part("nick/fame");
  sign->SetActive(fame != nullptr);
  if (fame) sign->GetComponent<Sprite>()->spriteName = fame->FameIcon() + "_30";
}

// ---- The character's result in a contest

void CharacterLocator::UpdateStanding() {
  auto town = DataManager::Instance().Town;
  Standing now;
  if (town) now = FindFishingStanding(*town);
  bool hasLemurs = town && town->TownRefID == kLemurTown && town->LemurGame;
  // The fishing contest comes first: the lemur game is asked only if fishing gave no result.
  if (now.game == GameType::None && hasLemurs) {
    LemurGameState state = town->LemurGame->State.Value();
    // Relies on the order of the values in LemurGameState: each state from Joinable to Playing
    // counts as a running game.
    bool isOn = state >= LemurGameState::Joinable && state <= LemurGameState::Playing;
    if (isOn) now = FindLemurStanding(*town);
  }
  // Only a different game needs another view. A new score or rank in the same game is written by
  // ShowStanding() alone.
  if (now.game != standing_.game) SetDirtyView();
  standing_ = now;
  ShowStanding();
}

CharacterLocator::Standing CharacterLocator::FindFishingStanding(const TownData& town) const {
  if (town.TownRefID != kPondTown || !town.PondFishing || !IsFishing(town)) return {};
  auto contest = town.PondFishing->Contest.Value();
  if (!contest) return {};
  auto& players = contest->PlayerList;
  auto found = std::ranges::find_if(players, [this](auto& player) { return player->PlayerID.Value() == visitorID; });
  // A player without at least one gram of fish has no standing yet, so the mark does not switch to
  // the game's view for them.
  if (found == players.end() || (*found)->CalcTotalWeight() < 1) return {};
  // The rank is the place in PlayerList counted from 1, so the first entry gets rank 1. It depends
  // on the order of that list.
  return {GameType::Pondfishing, false, (*found)->CalcTotalWeight(), static_cast<int>(found - players.begin()) + 1};
}

bool CharacterLocator::IsGuest() const {
  const auto& resident = DataManager::Instance().Resident;
  // As long as there is no resident data, each player counts as a guest.
  return !resident || resident->ID != visitorID;
}

void CharacterLocator::ShowStanding() const {
  bool isWeight = standing_.game == GameType::Pondfishing;
  // The weight is passed on in kilograms: a score of 2500 grams becomes 2.5.
  Write("game/score", isWeight ? StringUtil::GetWeight(static_cast<float>(standing_.score) * 0.001f)
                               : ToNumberString(standing_.score));
  Part("game/score")->SetActive(standing_.score > 0);
  // Ranks 1 to 3 have a sprite, such as "CrownNo2S" for rank 2. Rank 0 means no rank and must not
  // get a crown. The sign for having joined appears only where there is no crown.
  bool hasCrown = standing_.rank >= 1 && standing_.rank <= 3;
  SceneObject* crown = Part("game/crown");
  crown->SetActive(hasCrown);
  if (hasCrown) crown->GetComponent<Sprite>()->spriteName = "CrownNo" + std::to_string(standing_.rank) + "S";
  Part("game/joined")->SetActive(!hasCrown && standing_.isJoined);
}
