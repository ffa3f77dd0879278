#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// A farm plot, and the crop that grows there. Whether the crop is ripe is a question of the time alone; the servers
// plant, grow and harvest it.
class FarmData {
 public:
  void Set(std::int64_t farmID, std::int32_t farmRefID, std::int32_t townRef, std::int32_t adCount);
  void SetPos(const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction);
  // No such crop: the plot is empty.
  void SetCrop(std::int32_t cropRefID, engine::DateTime growAt, std::int32_t productId, std::int32_t productCount);
  void SetHelper(std::int64_t helperId) { HelperId = helperId; }
  void SetElement(std::int32_t element) { Element = element; }
  void SetOtherWater(bool isWater) { otherWater = isWater; }
  void SetPlayUseEffect(bool play) { PlayUseEffect = play; }
  void SetStarDropStuffID(std::int32_t id) { StarDropStuffID = id; }
  void SetAdCount(std::int32_t count) { AdCount = count; }
  void SetLuckyPowder(std::int32_t luckyPowder, std::int32_t luckPowderCount, std::int32_t powderEffectLevel,
                      std::int32_t specialLuckyPowderCoun, std::int32_t blueStarPowderCount);

  bool HasCrop() const { return CropRef != nullptr; }
  // For a plot that has a crop.
  bool CanHarvest() const;
  bool IsZorvinStarCrop() const;
  bool IsGoldenSeed() const;
  bool IsPowdered() const { return LuckyPowderCount > 0 || SpecialLuckyPowderCount > 0 || BlueStarPowderCount > 0; }

  // Whether the stardust can be strewn here: not again, unless it is made for that; and not on another kind, unless it
  // mixes.
  bool CheckDuplicateUsage(std::int32_t stardustTicketID) const;
  bool CheckUsedOtherStardust(std::int32_t stardustTicketID) const;
  // Whether nothing but that kind has been strewn.
  bool CheckUsedOtherStardustByNormal() const { return SpecialLuckyPowderCount == 0 && BlueStarPowderCount == 0; }
  bool CheckUsedOthesStardustByGuaranteed() const { return LuckyPowderCount == 0 && BlueStarPowderCount == 0; }
  bool CheckUsedOthersStardustByBlueStar() const { return LuckyPowderCount == 0 && SpecialLuckyPowderCount == 0; }

  std::int64_t FarmID = 0;
  std::shared_ptr<Kivra::Blueprint::Farm> FarmRef;
  std::int32_t TownRefID = 0;
  ::GridPos GridPos;
  Kivra::Blueprint::Direction Direction{};
  std::int64_t HelperId = 0;  // who has watered the crop
  bool otherWater = false;    // whether that was somebody else
  std::shared_ptr<Kivra::Blueprint::Crop> CropRef;
  engine::DateTime GrowAt;
  std::int32_t Element = 0;
  std::int32_t LuckyPowder = 0;
  std::int32_t LuckyPowderCount = 0;
  std::int32_t SpecialLuckyPowderCount = 0;
  std::int32_t BlueStarPowderCount = 0;
  bool PlayUseEffect = false;  // powder has just been strewn
  std::int32_t StarDropStuffID = 0;
  std::int32_t StarDropCount = 0;
  std::int32_t PowderEffectLevel = 0;
  std::int32_t AdCount = 0;  // adverts watched for this plot
};
