/*
 * Creates three of the holders at once, so they start out non-null, while Maintenance and
 * RealTimeNotice start as nullptr.
 */
#include "game/data/avatar/GameSessionData.h"

#include "game/data/events/PondFishingData.h"
#include "game/data/social/RoadShopAdvertVisitData.h"
#include "game/data/town/MovingPropData.h"

GameSessionData::GameSessionData()
    : FishingPaper(std::make_shared<PondFishingPaperData>()),
      RoadShopAdvertVisit(std::make_shared<RoadShopAdvertVisitData>()),
      MovingProps(std::make_shared<MovingPropData>()) {}

GameSessionData::~GameSessionData() = default;
