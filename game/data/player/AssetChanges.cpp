/*
 * Adds up the change records of an answer, takes out of them what the player has already seen, and
 * lists what was gained. Coins, crystals and hearts share one set of templates, told apart by a
 * Currency value. The Get functions only read. The Adjust functions write the reduced amounts back
 * into the records, which works through the shared pointers although the list is const. So a Get
 * call after an Adjust call sees only the rest, and a second Adjust call reduces the same records
 * again. A null part means that the change is about something else and is skipped, but the list
 * entries themselves must not be null.
 */
#include "game/data/player/AssetChanges.h"

#include "game/foundation/SaturatedSum.h"
#include "schema/design/Artifact.h"
#include "schema/design/Clothing.h"
#include "schema/design/Crop.h"
#include "schema/design/Furniture.h"
#include "schema/design/Specialty.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Artifact.h"
#include "schema/wire/Barn.h"
#include "schema/wire/ClothBag.h"
#include "schema/wire/Fame.h"
#include "schema/wire/Furniture.h"
#include "schema/wire/Level.h"
#include "schema/wire/Money.h"
#include "schema/wire/Silo.h"
#include "schema/wire/Skill.h"
#include "schema/wire/Specialty.h"
#include "schema/wire/Ticket.h"

#include <algorithm>
#include <limits>

namespace DataHelper {

namespace {

using MoneyChanges = Changes<Kivra::AvatarMoneyChangeBase>;

// Accesses the part of a change that is about one currency, and its amount.
template <class Part>
struct Currency {
  // Pointers to member functions, so that one template can serve three unrelated part classes. The
  // accessor returns a null pointer if the change is not about this currency, so its result has to
  // be checked before the other two are used.
  const std::shared_ptr<Part>& (Kivra::AvatarMoneyChangeBase::*part)() const;
  std::int32_t (Part::*delta)() const;
  void (Part::*setDelta)(std::int32_t);
};
constexpr Currency<Kivra::AvatarMoneyChangeCoin> kCoin = {&Kivra::AvatarMoneyChangeBase::AvatarMoneyChangeCoin,
                                                          &Kivra::AvatarMoneyChangeCoin::DeltaCoin,
                                                          &Kivra::AvatarMoneyChangeCoin::SetDeltaCoin};
constexpr Currency<Kivra::AvatarMoneyChangeCrystal> kCrystal = {&Kivra::AvatarMoneyChangeBase::AvatarMoneyChangeCrystal,
                                                                &Kivra::AvatarMoneyChangeCrystal::DeltaCrystal,
                                                                &Kivra::AvatarMoneyChangeCrystal::SetDeltaCrystal};
constexpr Currency<Kivra::AvatarMoneyChangeHeart> kHeart = {&Kivra::AvatarMoneyChangeBase::AvatarMoneyChangeHeart,
                                                            &Kivra::AvatarMoneyChangeHeart::DeltaHeart,
                                                            &Kivra::AvatarMoneyChangeHeart::SetDeltaHeart};

// Splits the amounts by sign. Deltas of 5, -3 and 2 set deltaEarn to 7 and deltaConsume to -3. A
// delta of 0 goes to the losses, where it changes nothing.
template <class Part>
void EarnAndSpend(const MoneyChanges& changes, Currency<Part> currency, std::int32_t& deltaEarn,
                  std::int32_t& deltaConsume) {
  // Both results are reset first, so an empty list gives 0 for both. Gain relies on this, because
  // it passes variables that have no value yet.
  deltaEarn = deltaConsume = 0;
  for (const auto& change : changes) {
    const auto& part = ((*change).*currency.part)();
    if (!part) continue;
    std::int32_t delta = ((*part).*currency.delta)();
    std::int32_t& sum = delta > 0 ? deltaEarn : deltaConsume;
    sum = SaturatedSum(sum, delta);
  }
}

template <class Part>
std::int32_t Gain(const MoneyChanges& changes, Currency<Part> currency) {
  std::int32_t gain, loss;
  EarnAndSpend(changes, currency, gain, loss);
  return gain;
}

// Reduces the gains by `reserve` if that is positive, the losses if it is negative. Returns the sum of the rest.
template <class Part>
std::int32_t Adjust(const MoneyChanges& changes, Currency<Part> currency, std::int32_t reserve) {
  // The reserve is used up from the front of the list. With a reserve of 10 and deltas of 4, 8 and
  // -3, the first change becomes 0, the second becomes 2 and the loss stays -3, so the result is
  // -1. A reserve that is left over at the end is dropped, because the parameter is a copy.
  std::int32_t sum = 0;
  for (const auto& change : changes) {
    const auto& part = ((*change).*currency.part)();
    if (!part) continue;
    std::int32_t delta = ((*part).*currency.delta)(), taken = 0;
    // The amount taken has the sign of the reserve and is never larger than the reserve or the
    // delta. So the reserve moves towards 0 without crossing it, and the delta cannot change its
    // sign.
    if (reserve > 0 && delta > 0) taken = std::min(delta, reserve);
    if (reserve < 0 && delta < 0) taken = std::max(delta, reserve);
    reserve -= taken;
    ((*part).*currency.setDelta)(delta - taken);
    sum = SaturatedSum(sum, delta - taken);
  }
  return sum;
}

// Reduces an experience change by `reserve` and returns the rest.
template <class Part, class Exp>
Exp TakeExp(Part& part, Exp& reserve) {
  // With a reserve of 10, an experience change of 4 becomes 0 and leaves a reserve of 6 for the
  // next call. A negative change is taken whole and raises the reserve instead: -5 becomes 0 and
  // the reserve becomes 15. Once the reserve is 0 or less, changes stay as they are.
  Exp taken = reserve > 0 ? std::min<Exp>(part.DeltaExp(), reserve) : 0;
  constexpr Exp kMost = std::numeric_limits<Exp>::max();
  // The lowest value of a signed type has no positive counterpart, so negating it would overflow.
  // In that case the highest value is used.
  reserve = SaturatedSum<Exp>(reserve, taken < -kMost ? kMost : -taken);
  part.SetDeltaExp(part.DeltaExp() - taken);
  return part.DeltaExp();
}

}  // namespace

std::int32_t GetCoinDelta(const MoneyChanges& changes) { return Gain(changes, kCoin); }
std::int32_t GetCrystalDelta(const MoneyChanges& changes) { return Gain(changes, kCrystal); }
std::int32_t GetHeartDelta(const MoneyChanges& changes) { return Gain(changes, kHeart); }

void GetCoinDelta(const MoneyChanges& changes, std::int32_t& deltaEarn, std::int32_t& deltaConsume) {
  EarnAndSpend(changes, kCoin, deltaEarn, deltaConsume);
}
void GetCrystalDelta(const MoneyChanges& changes, std::int32_t& deltaEarn, std::int32_t& deltaConsume) {
  EarnAndSpend(changes, kCrystal, deltaEarn, deltaConsume);
}
void GetHeartDelta(const MoneyChanges& changes, std::int32_t& deltaEarn, std::int32_t& deltaConsume) {
  EarnAndSpend(changes, kHeart, deltaEarn, deltaConsume);
}

std::int32_t AdjustCoin(const MoneyChanges& changes, std::int32_t reservedCoinDelta) {
  return Adjust(changes, kCoin, reservedCoinDelta);
}
std::int32_t AdjustCrystal(const MoneyChanges& changes, std::int32_t reservedCrystalDelta) {
  return Adjust(changes, kCrystal, reservedCrystalDelta);
}
std::int32_t AdjustHeart(const MoneyChanges& changes, std::int32_t reservedHeartDelta) {
  return Adjust(changes, kHeart, reservedHeartDelta);
}

// Experience can come in a plain experience part or together with a new level. The two checks are
// independent, so a change that has both parts counts with both.
std::int32_t GetExpDelta(const Changes<Kivra::AvatarLevelChangeBase>& changes) {
  std::int32_t sum = 0;
  for (const auto& change : changes) {
    if (const auto& exp = change->AvatarLevelChangeExp()) sum = SaturatedSum(sum, exp->DeltaExp());
    if (const auto& level = change->AvatarLevelChangeLevel()) sum = SaturatedSum(sum, level->DeltaExp());
  }
  return sum;
}

// The same reserve runs through both kinds of parts and through all changes, because TakeExp
// lowers it by reference. Within one change the plain experience part is served first.
std::int32_t AdjustExp(const Changes<Kivra::AvatarLevelChangeBase>& changes, std::int32_t reservedExps) {
  std::int32_t sum = 0;
  for (const auto& change : changes) {
    if (const auto& exp = change->AvatarLevelChangeExp()) sum = SaturatedSum(sum, TakeExp(*exp, reservedExps));
    if (const auto& level = change->AvatarLevelChangeLevel()) sum = SaturatedSum(sum, TakeExp(*level, reservedExps));
  }
  return sum;
}

// Works like AdjustExp but with 64-bit sums, and looks only at the experience part of a skill
// change.
std::int64_t AdjustSkillExp(const Changes<Kivra::SkillChangeBase>& changes, std::int64_t reservedExps) {
  std::int64_t sum = 0;
  for (const auto& change : changes) {
    if (const auto& exp = change->SkillChangeExp()) sum = SaturatedSum(sum, TakeExp(*exp, reservedExps));
  }
  return sum;
}

// The result is overwritten and not summed. A new title with 120 points followed by a point change
// of 10 up to 130 gives 10, while the reverse order gives 120. A part whose new total is not
// positive is passed over and leaves the earlier result. If one change has both parts, the points
// win because they are checked last.
std::int32_t GetFameDelta(const Changes<Kivra::FameChangeBase>& changes) {
  std::int32_t result = 0;
  for (const auto& change : changes) {
    const auto& fame = change->FameChangeFame();
    const auto& point = change->FameChangePoint();
    if (fame && fame->NewFamePoint() > 0) result = fame->NewFamePoint();
    if (point && point->NewFamePoint() > 0) result = point->DeltaFamePoint();
  }
  return result;
}

// -- What was gained, item by item

namespace {

// Returns an entry for each change that is a gain.
template <class Record, class Change, class Part>
Acquisitions Gains(const Changes<Change>& changes, const std::shared_ptr<Part>& (Change::*part)() const,
                   std::int32_t (Part::*refID)() const, std::int32_t (Part::*delta)() const) {
  // Gains of the same item are not joined here: two changes for one artifact give two entries.
  // Only GetAcquiredItems joins them, by means of Merge. The storage count is not filled in
  // either.
  Acquisitions acquired;
  for (const auto& change : changes) {
    const auto& item = ((*change).*part)();
    if (item && ((*item).*delta)() > 0) {
      acquired.push_back({&Record::kRecordType, ((*item).*refID)(), ((*item).*delta)()});
    }
  }
  return acquired;
}

// Adds a gain to an earlier one of the same item, or to the end of the list.
void Merge(Acquisitions& acquired, const MyAvatarData::AssetAcquisition& gain) {
  // The record type belongs to the key, so a silo item and a barn item with the same number stay
  // apart.
  auto same = std::find_if(acquired.begin(), acquired.end(), [&](const auto& earlier) {
    return earlier.blueprintType == gain.blueprintType && earlier.refID == gain.refID;
  });
  if (same == acquired.end()) {
    acquired.push_back(gain);
  } else {
    // The storage count also grows by the gain, and the new gain's own storage count is ignored. A
    // gain of 3 with a storage count of 40, followed by a gain of 2, becomes a count of 5 with a
    // storage count of 42.
    same->count = SaturatedSum(same->count, gain.count);
    same->storageCount = SaturatedSum(same->storageCount, gain.count);
  }
}

}  // namespace

Acquisitions GetAcquiredArtifacts(const Changes<Kivra::ArtifactChangeBase>& changes) {
  using Item = Kivra::ArtifactItemChangeCount;
  return Gains<Kivra::Blueprint::Artifact>(changes, &Kivra::ArtifactChangeBase::ArtifactItemChangeCount,
                                           &Item::ArtifactRef, &Item::DeltaItemCount);
}

Acquisitions GetAcquiredSpecialties(const Changes<Kivra::SpecialtyChangeBase>& changes) {
  using Item = Kivra::SpecialtyItemChangeCount;
  return Gains<Kivra::Blueprint::Specialty>(changes, &Kivra::SpecialtyChangeBase::SpecialtyItemChangeCount,
                                            &Item::SpecialtyRef, &Item::DeltaItemCount);
}

// The entries do not tell which cloth bag the equipment went into, so gains from different bags
// look alike.
Acquisitions GetAcquiredEquipments(const Changes<Kivra::ClothBagChangeBase>& changes) {
  using Item = Kivra::ClothBagChangeItemCount;
  return Gains<Kivra::Blueprint::Equipment>(changes, &Kivra::ClothBagChangeBase::ClothBagChangeItemCount,
                                            &Item::EquipmentRef, &Item::DeltaItemCount);
}

Acquisitions GetAcquiredFurnitures(const Changes<Kivra::FurnitureChangeBase>& changes) {
  using Item = Kivra::FurnitureItemChangeCount;
  return Gains<Kivra::Blueprint::Furniture>(changes, &Kivra::FurnitureChangeBase::FurnitureItemChangeCount,
                                            &Item::FurnitureRef, &Item::DeltaItemCount);
}

Acquisitions GetAcquiredTickets(const Changes<Kivra::TicketChangeBase>& changes) {
  using Item = Kivra::TicketItemChangeCount;
  return Gains<Kivra::Blueprint::Ticket>(changes, &Kivra::TicketChangeBase::TicketItemChangeCount, &Item::TicketRef,
                                         &Item::DeltaCount);
}

Acquisitions GetAcquiredItems(const Changes<Kivra::SiloChangeBase>& siloChanges,
                              const Changes<Kivra::BarnChangeBase>& barnChanges,
                              const Changes<Kivra::FurnitureChangeBase>& furnitureChanges) {
  Acquisitions acquired;
  for (const auto& change : siloChanges) {
    const auto& item = change->SiloItemChangeCount();
    // Losses and zero changes are left out before merging, so a loss does not lower an earlier
    // gain of the same item.
    if (!item || item->DeltaItemCount() < 1) continue;
    Merge(acquired,
          {&Kivra::Blueprint::Crop::kRecordType, item->SiloItemRef(), item->DeltaItemCount(), item->NewTypeCount()});
  }
  for (const auto& change : barnChanges) {
    const auto& item = change->BarnItemChangeCount();
    if (!item || item->DeltaItemCount() < 1) continue;
    Merge(acquired,
          {&Kivra::Blueprint::Stuff::kRecordType, item->BarnItemRef(), item->DeltaItemCount(), item->NewTypeCount()});
  }
  // Furniture is appended without Merge, so repeated gains of one piece stay separate entries.
  for (const auto& furniture : GetAcquiredFurnitures(furnitureChanges)) acquired.push_back(furniture);
  return acquired;
}

}  // namespace DataHelper
