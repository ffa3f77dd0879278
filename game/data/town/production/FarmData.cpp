/*
 * Stores a farm's placement, crop and powder counts, and answers what can be done with it now. The
 * setters overwrite whole groups of fields at once and do not check them. For the use of a powder
 * there are two separate questions: CheckDuplicateUsage() looks at the same kind,
 * CheckUsedOtherStardust() at the mix with other kinds. Both return true when the use is allowed,
 * and both let the powder's design overrule the counts.
 */
#include "game/data/town/production/FarmData.h"

#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/VectorExtensions.h"
#include "schema/design/Crop.h"
#include "schema/design/Lucky.h"

namespace {

// Searches by TicketID() instead of the key of the records. The result is nullptr for a ticket
// that belongs to no powder.
std::shared_ptr<Kivra::Blueprint::LuckyPowder> FindPowder(std::int32_t ticketID) {
  for (const auto& [id, powder] : Designs().LuckyPowder->Records()) {
    if (powder->TicketID() == ticketID) return powder;
  }
  return nullptr;
}

}  // namespace

void FarmData::Set(std::int64_t farmID, std::int32_t farmRefID, std::int32_t townRef, std::int32_t adCount) {
  FarmID = farmID;
  FarmRef = Designs().Farm->Item(farmRefID);
  TownRefID = townRef;
  AdCount = adCount;
}

void FarmData::SetPos(const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction) {
  GridPos = ToGridPos(pos);
  Direction = direction;
}

// If the id has no design, CropRef decides what the crop checks below say: they are false while it
// is null.
void FarmData::SetCrop(std::int32_t cropRefID, engine::DateTime growAt, std::int32_t productId,
                       std::int32_t productCount) {
  CropRef = Designs().Crop->Item(cropRefID);
  GrowAt = growAt;
  StarDropStuffID = productId;
  StarDropCount = productCount;
}

// The counts are new totals and replace the old ones; nothing is added up here.
void FarmData::SetLuckyPowder(std::int32_t luckyPowder, std::int32_t luckPowderCount, std::int32_t powderEffectLevel,
                              std::int32_t specialLuckyPowderCoun, std::int32_t blueStarPowderCount) {
  LuckyPowder = luckyPowder;
  LuckyPowderCount = luckPowderCount;
  PowderEffectLevel = powderEffectLevel;
  SpecialLuckyPowderCount = specialLuckyPowderCoun;
  BlueStarPowderCount = blueStarPowderCount;
}

// Compares the time only, and is true from GrowAt on. It does not tell whether a crop is planted.
bool FarmData::CanHarvest() const { return ServerNow() >= GrowAt; }

bool FarmData::IsZorvinStarCrop() const {
  using namespace GameConfig::Contents;
  // Two crops count as this kind, so code that compares with just one of the ids would miss the
  // other.
  return CropRef && (CropRef->ID() == ItemRefID_StarCrop || CropRef->ID() == ItemRefID_LandStarCrop);
}

bool FarmData::IsGoldenSeed() const { return CropRef && CropRef->ID() == GameConfig::Contents::ItemRefID_GoldenSeed; }

bool FarmData::CheckDuplicateUsage(std::int32_t stardustTicketID) const {
  auto powder = FindPowder(stardustTicketID);
  // A powder whose design allows repeated use is accepted whatever its count is.
  if (powder && powder->DuplicateUsage()) return true;
  using namespace GameConfig::Contents;
  // Each ticket is checked against its own counter. With a LuckyPowderCount of 1, a second
  // TicketRefID_LuckyPowder is refused, while TicketRefID_SpecialLuckyPowder is still accepted if
  // its count is 0.
  switch (stardustTicketID) {
    case TicketRefID_LuckyPowder:
      return LuckyPowderCount == 0;
    case TicketRefID_SpecialLuckyPowder:
      return SpecialLuckyPowderCount == 0;
    // This ticket is counted in BlueStarPowderCount, despite the different name.
    case TicketRefID_RoseCoin:
      return BlueStarPowderCount == 0;
    default:
      // A ticket without a counter here is accepted only through DuplicateUsage() above.
      return false;
  }
}

// Despite the name, true means that the powder may be used, not that another one has been.
bool FarmData::CheckUsedOtherStardust(std::int32_t stardustTicketID) const {
  auto powder = FindPowder(stardustTicketID);
  if (powder && powder->CombineUsage()) return true;
  // With no powder on the farm there is nothing to clash with, so even an unknown ticket passes.
  // Once the farm is powdered, an unknown ticket is refused by the default case below.
  if (!IsPowdered()) return true;
  using namespace GameConfig::Contents;
  // The rule depends on the powder that is about to be used, so each kind has its own check of
  // what is already on the farm.
  switch (stardustTicketID) {
    case TicketRefID_LuckyPowder:
      return CheckUsedOtherStardustByNormal();
    case TicketRefID_SpecialLuckyPowder:
      return CheckUsedOthesStardustByGuaranteed();
    case TicketRefID_RoseCoin:
      return CheckUsedOthersStardustByBlueStar();
    default:
      return false;
  }
}
