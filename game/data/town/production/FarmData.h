#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// A plot, and the crop that grows on it. The crop is ripe as soon as its time has come, without a message from the
// servers.
class FarmData {
 public:
  void Set(std::int64_t farmID, std::int32_t farmRefID, std::int32_t townRef, std::int32_t adCount);
  void SetPos(const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction);
  // Empties the plot if no crop has the number `cropRefID`.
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
  // Whether the crop is ripe. Only meaningful if the plot has a crop.
  bool CanHarvest() const;
  bool IsZorvinStarCrop() const;
  bool IsGoldenSeed() const;
  bool IsPowdered() const { return LuckyPowderCount > 0 || SpecialLuckyPowderCount > 0 || BlueStarPowderCount > 0; }

  // Whether this stardust may be used on the plot. Unless the design tables allow it, CheckDuplicateUsage() returns
  // false if the plot already has the same kind, and CheckUsedOtherStardust() if it has another kind.
  bool CheckDuplicateUsage(std::int32_t stardustTicketID) const;
  bool CheckUsedOtherStardust(std::int32_t stardustTicketID) const;
  // Whether the plot has no stardust other than the normal, the special and the blue kind respectively.
  bool CheckUsedOtherStardustByNormal() const { return SpecialLuckyPowderCount == 0 && BlueStarPowderCount == 0; }
  bool CheckUsedOthesStardustByGuaranteed() const { return LuckyPowderCount == 0 && BlueStarPowderCount == 0; }
  bool CheckUsedOthersStardustByBlueStar() const { return LuckyPowderCount == 0 && SpecialLuckyPowderCount == 0; }

  std::int64_t FarmID = 0;
  std::shared_ptr<Kivra::Blueprint::Farm> FarmRef;
  std::int32_t TownRefID = 0;
  ::GridPos GridPos;
  Kivra::Blueprint::Direction Direction{};
  std::int64_t HelperId = 0;  // the avatar who has watered the crop, 0 if none
  bool otherWater = false;    // whether another player has watered the crop
  std::shared_ptr<Kivra::Blueprint::Crop> CropRef;
  engine::DateTime GrowAt;
  std::int32_t Element = 0;
  std::int32_t LuckyPowder = 0;
  std::int32_t LuckyPowderCount = 0;
  std::int32_t SpecialLuckyPowderCount = 0;
  std::int32_t BlueStarPowderCount = 0;
  bool PlayUseEffect = false;  // whether to show that stardust has just been used
  std::int32_t StarDropStuffID = 0;
  std::int32_t StarDropCount = 0;
  std::int32_t PowderEffectLevel = 0;
  std::int32_t AdCount = 0;  // adverts watched for this plot
};
