#pragma once

#include "schema/wire/Forward.h"

#include <memory>

class MovingPropData;
class PondFishingPaperData;
class RoadShopAdvertVisitData;

// Data that is kept while the player is signed in, and belongs neither to an avatar nor to a town.
class GameSessionData {
 public:
  GameSessionData();
  ~GameSessionData();

  std::shared_ptr<Kivra::Maintenance> Maintenance;
  std::shared_ptr<Kivra::RealTimeNotice> RealTimeNotice;
  std::shared_ptr<PondFishingPaperData> FishingPaper;
  std::shared_ptr<RoadShopAdvertVisitData> RoadShopAdvertVisit;
  std::shared_ptr<MovingPropData> MovingProps;
};
