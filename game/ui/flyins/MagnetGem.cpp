/*
 * Flies a gem to the place that the score panel gives for its gemRefID, and on arrival fires the
 * stream of that kind in the town's data; without the panel, Aim() returns false and the effect
 * ends at once.
 */
#include "game/ui/flyins/MagnetGem.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/town/TownData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/lemur/LemurGameMyScoreWidget.h"

static const engine::Declares<MagnetGem, Magnet> declaredMagnetGem("MagnetGem");

bool MagnetGem::Aim() {
  auto* panel = WidgetManager::Instance().Get<LemurGameMyScoreWidget>();
  if (panel) FollowPanel(panel->object);
  return panel != nullptr;
}

engine::Vector3 MagnetGem::Destination() const {
  return targetTransform->GetComponent<LemurGameMyScoreWidget>()->GetEffectTargetPosition(gemRefID);
}

void MagnetGem::OnArrived() {
  constexpr engine::Stream<> LemurGameData::* kCounters[] = {&LemurGameData::MyGem1FxFire, &LemurGameData::MyGem2FxFire,
                                                             &LemurGameData::MyGem3FxFire,
                                                             &LemurGameData::MyGem4FxFire};
  const auto& town = DataManager::Instance().Town;
  // Ids start at 1, so id 2 sends MyGem2FxFire from index 1. An id outside 1 to 4 or a missing
  // town sends nothing.
  if (town && gemRefID >= 1 && gemRefID <= std::ssize(kCounters)) (*town->LemurGame.*kCounters[gemRefID - 1]).Send();
}
