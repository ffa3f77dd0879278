/*
 * Keeps the bookkeeping for work on several plots: finding and locking them, listing those still
 * due, and deciding whether a request goes out. The selection itself lives in multiTargets, and
 * plots are looked up from it each time. A derived state calls BeginSending() before it sends, and
 * the isSent_ flag set there stops further selection and tells Leave() whether the shown counts
 * may stay.
 */
#include "game/interaction/work/FieldWorkState.h"

#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/services/SoundManager.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"

void FieldWorkState::Leave() {
  // Without a scene, the plots and the work-specific cleanup are skipped and only the basic state
  // is left.
  if (!GameManager::Scene) return UIStateBase::Leave();
  for (const auto& plot : SelectedPlots()) plot->Unlock();
  // Resets the shown counts of seeds and crops if no request was sent, or if they are the guild's and not the player's.
  bool isOwn = isSent_ && !DataManager::Instance().IsInAllianceTown();
  if (!isOwn && !GetAssetBasket()->siloItems.empty()) AssetChangesetManager::Instance().Flush();
  WorkStateBase::Leave();
}

std::shared_ptr<FarmController> FieldWorkState::FindFreePlot(const engine::SceneObject* target) const {
  auto plot = isSelectLock || isSent_ ? nullptr : FarmManager::Instance().FindShownBy(target);
  return plot && !plot->IsLocked() ? plot : nullptr;
}

std::shared_ptr<FarmController> FieldWorkState::TakePlot(const Selection& selection, std::string_view sound,
                                                         float volume) {
  // Once the first plot is taken, IsItsTurn() accepts other targets too.
  if (firstTarget == selection->gameObject) firstTarget = nullptr;
  auto plot = FarmManager::Instance().FindShownBy(selection->gameObject.Get());
  if (plot) plot->TryLock();
  SoundManager::Instance().PlayGameObject(-1, sound, volume, false, selection->gameObject.Get());
  return plot;
}

// Targets whose plot is no longer shown are left out, so the result can be shorter than
// multiTargets.
std::vector<std::shared_ptr<FarmController>> FieldWorkState::SelectedPlots() const {
  std::vector<std::shared_ptr<FarmController>> plots;
  for (const Selection& selection : multiTargets) {
    if (auto plot = FarmManager::Instance().FindShownBy(selection->gameObject.Get())) plots.push_back(plot);
  }
  return plots;
}

std::vector<std::int32_t> FieldWorkState::SelectedFarmNumbers() const {
  std::vector<std::int32_t> numbers;
  for (const auto& plot : SelectedPlots()) {
    if (IsStillDue(*plot)) numbers.push_back(static_cast<std::int32_t>(plot->ID().No()));
  }
  return numbers;
}

bool FieldWorkState::BeginSending() {
  if (isSelectLock || isSent_) return false;
  // With 5 plots selected and 2 already done, due is 3: the counts are reset and the request goes
  // out for 3. With none due, the state ends unsent.
  std::size_t due = SelectedFarmNumbers().size();
  // If some plots no longer need the work, resets the counts that the HUD shows.
  if (due < SelectedPlots().size()) AssetChangesetManager::Instance().Flush();
  if (due > 0) return isSent_ = true;
  UIManager::Instance().ChangeToBasicState();
  return false;
}

std::int32_t FieldWorkState::GuildID() {
  const auto& guild = DataManager::Instance().AssoicationData;
  return guild ? guild->AssociationId() : 0;
}
