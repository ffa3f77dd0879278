/*
 * Shows the marker while the base class wants it, the achievement screen is closed, and there is a
 * current town that is not NFT land.
 */
#include "game/ui/screens/collections/ChallengeTipsWidget.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/ui/screens/collections/AchieveWidget.h"

static const engine::Declares<ChallengeTipsWidget, TipsMarker> declaredChallengeTipsWidget("ChallengeTipsWidget");

bool ChallengeTipsWidget::IsSeen() const {
  auto town = DataManager::Instance().Town;
  return WorldMarker::IsSeen() && !IsViewOpen(AchieveWidget::kID) && town && !town->IsNftLand();
}
