/*
 * Turns one set of rewards into fly-in effects and into changes of the player's data. Both jobs
 * build a short-lived Acquisition and run it at once; the field version first projects a town
 * position onto the screen. The kinds of reward are taken in a fixed order and share a column and
 * a running delay, so that their effects start one after the other. A basket that has already been
 * shown influences only the effects, while the full lists are still applied.
 */
#include "game/core/jobs/JobHelper.h"
#include "game/data/player/AssetBasketData.h"
#include "game/data/player/AssetChanges.h"
#include "game/data/player/StorageTicketData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/SaturatedSum.h"
#include "game/jobs/AssetJobs.h"
#include "game/jobs/Lists.h"
#include "game/jobs/PetJobs.h"
#include "game/jobs/player/FlyInJobs.h"
#include "game/jobs/player/SkillJobs.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/flyins/FlyIns.h"
#include "game/ui/framework/GUIUtil.h"
#include "schema/design/Clothing.h"
#include "schema/wire/Artifact.h"
#include "schema/wire/Barn.h"
#include "schema/wire/ClothBag.h"
#include "schema/wire/Equipment.h"
#include "schema/wire/Furniture.h"
#include "schema/wire/Silo.h"
#include "schema/wire/Specialty.h"
#include "schema/wire/Ticket.h"

#include <algorithm>
#include <utility>

namespace Jobs {
namespace {

// Applies the rewards of one answer and lets them fly in one after the other, in up to three columns.
class Acquisition {
 public:
  Acquisition(engine::Vector2 target, const AssetArgs& assets, bool isRare);
  void Run();

 private:
  static constexpr float kColumnWidth = 100, kAbove = 50, kAmountGap = 0.7f, kGoodsGap = 1;

  // The first two columns stand side by side and later ones use the middle. For a target at x =
  // 500 with three columns, they are at 450, 550 and 500.
  float ColumnX() const { return column_ < 2 ? firstX_ + static_cast<float>(column_) * kColumnWidth : middleX_; }
  // Returns the delay of the next fly-in. The one after it starts `gap` seconds later.
  float Next(float gap = kGoodsGap) { return std::exchange(delay_, delay_ + gap); }
  std::int64_t FlyAmount(std::string_view templateName, std::int32_t amount, Landing landing);
  // Starts a fly-in for each change that is a gain.
  template <class Change, class Part>
  void FlyGains(const Changes<Change>& changes, const std::shared_ptr<Part>& (Change::*part)() const,
                std::int32_t (Part::*refID)() const, decltype(SpawnArtifactFX) spawn);
  std::int64_t FlyStuff(std::int32_t refID, std::int64_t delta);

  void TakeLevel();
  void TakeMoney();
  void TakeSkills();
  void TakeFame();
  void TakeEquipment();
  void TakeStuff();
  void TakeBelongings();
  void TakeSpecialties();
  void TakeTickets();

  AssetChangesetManager& changeset_ = AssetChangesetManager::Instance();
  // Only a reference, so the arguments must outlive this object. The jobs below hold them by value
  // while Run works.
  const AssetArgs& assets_;
  // Must be declared before shown_, which may refer to it. Members are initialized in order of
  // declaration, and changeset_ has to come earlier for the same reason.
  const AssetBasketData nothingShown_{};
  const AssetBasketData& shown_;
  const bool isRare_;
  const float middleX_, y_;
  float firstX_ = 0;
  // Moved on by level, money and fame only. The goods after them all share the column reached by
  // then.
  int column_ = 0;
  float delay_ = 0;
};

// Each call of `any` yields one column if at least one of its lists has an entry, so level and
// skills share one. Level, money and tickets together give 3. Pet items do not count, since they
// start no fly-in here.
int CountColumns(const AssetArgs& a) {
  auto any = [](const auto&... lists) { return (!lists.empty() || ...) ? 1 : 0; };
  return any(a.Level, a.Skills) + any(a.Fame) + any(a.Money) +
         any(a.Silos, a.Barns, a.Furnitures, a.Tickets, a.Artifacts, a.ClothBags, a.ClothCabinets, a.Specialties,
             a.EquipChangeItems, a.EquipFragmentChangeItems);
}

Acquisition::Acquisition(engine::Vector2 target, const AssetArgs& assets, bool isRare)
    : assets_(assets),
      shown_(assets.AssetBasket && changeset_.IsShown(*assets.AssetBasket) ? *assets.AssetBasket : nothingShown_),
      isRare_(isRare),
      middleX_(target.x),
      y_(target.y + kAbove) {
  // Centres the columns on the target: one column gives middleX_ + 50 * 0, and two or more give
  // middleX_ - 50, which puts the second at middleX_ + 50.
  firstX_ = middleX_ + kColumnWidth / 2 * static_cast<float>(1 - std::min(CountColumns(assets), 2));
}

// The order decides both the columns and the delays, so moving a call changes where and when later
// effects appear.
void Acquisition::Run() {
  TakeLevel();
  TakeMoney();
  TakeSkills();
  TakeFame();
  TakeEquipment();
  TakeStuff();
  TakeBelongings();
  TakeSpecialties();
  TakeTickets();
  if (!assets_.PetItems.empty()) JobHelper::Run(ApplyPetItemChange(assets_.PetItems));
}

// Returns 0 if there is nothing to show. Next is not evaluated then, so a missing amount leaves no
// pause.
std::int64_t Acquisition::FlyAmount(std::string_view templateName, std::int32_t amount, Landing landing) {
  return amount < 1 ? 0 : SpawnAmountFX(templateName, {ColumnX(), y_, 0}, Next(kAmountGap), amount, landing);
}

void Acquisition::TakeLevel() {
  if (assets_.Level.empty()) return;
  // The caller has supplied an effect already, so none is started and no column is used.
  if (assets_.ExpFxID != 0) return ApplyAvatarLevelChange(assets_.Level, assets_.ExpFxID);
  std::int32_t exp = DataHelper::AdjustExp(assets_.Level, shown_.GetExp());
  ApplyAvatarLevelChange(assets_.Level, FlyAmount("Magnet Exp", exp, Landing::Exp));
  ++column_;
}

void Acquisition::TakeMoney() {
  const auto& money = assets_.Money;
  if (money.empty()) return;
  // Keeps an effect that the caller has already started and otherwise creates one. If coin,
  // crystal and heart all start here, they share a column and follow each other at 0.7 seconds.
  auto fly = [this](std::int64_t started, std::string_view templateName, std::int32_t amount, Landing landing) {
    return started != 0 ? started : FlyAmount(templateName, amount, landing);
  };
  std::int64_t coin =
      fly(assets_.CoinFxID, "Magnet Coin", DataHelper::AdjustCoin(money, shown_.GetCoinDelta()), Landing::Coin);
  std::int64_t crystal = fly(assets_.CrystalFxID, "Magnet Crystal",
                             DataHelper::AdjustCrystal(money, shown_.GetCrystalDelta()), Landing::Crystal);
  std::int64_t heart =
      fly(assets_.HeartFxID, "Magnet Heart", DataHelper::AdjustHeart(money, shown_.GetHeartDelta()), Landing::Heart);
  // The effect IDs go along with the change, with 0 for a currency that has no effect.
  ApplyAvatarMoneyChange(money, coin, crystal, heart);
  ++column_;
}

void Acquisition::TakeSkills() {
  std::int64_t exp = DataHelper::AdjustSkillExp(assets_.Skills, shown_.GetSkillExp());
  // Null both without a gain and if no effect could be made. The delay advances only when there is
  // an effect to use it.
  if (auto* effect = exp > 0 ? FlyIns::Amount("Magnet Skill Exp", exp) : nullptr) {
    effect->object->SetLocalPosition({middleX_, y_, 0});
    effect->startDelayInSec = Next(kAmountGap);
  }
  ApplySkillChange(assets_.Skills);
}

void Acquisition::TakeFame() {
  // Only a gain gets an effect and a column, but a loss is still applied below.
  if (std::int32_t delta = DataHelper::GetFameDelta(assets_.Fame); delta > 0) {
    SpawnFameFX(ColumnX(), y_, 0, Next(), delta);
    ++column_;
  }
  ApplyFameChange(assets_.Fame);
}

// Only shows the new pieces. Other jobs put them into the storage.
void Acquisition::TakeEquipment() {
  for (const auto& change : assets_.EquipChangeItems) {
    auto item = change->EquipAdd() ? change->EquipAdd()->EquipItem() : nullptr;
    if (item) changeset_.EnqueueEquiptFX(item, SpawnEquipmentLongFX(ColumnX(), y_, 0, Next(), item->Ref(), 1, false));
  }
  for (const auto& change : assets_.EquipFragmentChangeItems) {
    auto item = change->EquipFragmentChange() ? change->EquipFragmentChange()->EquipFragmentItem() : nullptr;
    // A fragment is shown as the piece of equipment it belongs to. Fragments without a design are
    // passed over.
    auto design = item ? Designs().EquipmentFragment->Item(item->Ref()) : nullptr;
    if (design) SpawnEquipmentLongFX(ColumnX(), y_, 0, Next(), design->EquipID(), 1, false);
  }
}

// Returns 0 for a loss or no change, without using up any delay.
std::int64_t Acquisition::FlyStuff(std::int32_t refID, std::int64_t delta) {
  return delta > 0 ? SpawnStorageFX(ColumnX(), y_, 0, Next(), refID, delta, isRare_) : 0;
}

void Acquisition::TakeStuff() {
  // Effects are started only for what remains after the shown basket is taken out. Each count
  // change is enqueued, with effect 0 if it is not a gain.
  for (const auto& change : shown_.EliminateSiloItemsFrom(assets_.Silos)) {
    const auto& count = change->SiloItemChangeCount();
    if (count) changeset_.EnqueueSiloFX(*change, FlyStuff(count->SiloItemRef(), count->DeltaItemCount()));
  }
  // Takes the complete list, not the reduced one, because the storage needs what was already shown
  // as well.
  changeset_.ApplySilo(assets_.Silos);
  for (const auto& change : shown_.EliminateBarnItemsFrom(assets_.Barns)) {
    const auto& count = change->BarnItemChangeCount();
    if (count) changeset_.EnqueueBarnFX(*change, FlyStuff(count->BarnItemRef(), count->DeltaItemCount()));
  }
  changeset_.ApplyBarn(assets_.Barns);
}

// `part` selects the variant of the change and `refID` the getter for its item. `spawn` decays to
// a function pointer, so the functions passed in must all have the signature of SpawnArtifactFX.
template <class Change, class Part>
void Acquisition::FlyGains(const Changes<Change>& changes, const std::shared_ptr<Part>& (Change::*part)() const,
                           std::int32_t (Part::*refID)() const, decltype(SpawnArtifactFX) spawn) {
  for (const auto& change : changes) {
    const auto& count = (*change.*part)();
    if (!count || count->DeltaItemCount() < 1) continue;
    spawn(ColumnX(), y_, 0, Next(), (*count.*refID)(), count->DeltaItemCount(), isRare_);
  }
}

// Starts the effects of each list before applying it. These lists are not reduced by the shown
// basket.
void Acquisition::TakeBelongings() {
  FlyGains(assets_.ClothBags, &Kivra::ClothBagChangeBase::ClothBagChangeItemCount,
           &Kivra::ClothBagChangeItemCount::EquipmentRef, SpawnEquipmentFX);
  changeset_.ApplyClothBag(assets_.ClothBags);
  FlyGains(assets_.ClothCabinets, &Kivra::ClothCabinetChangeBase::ClothCabinetChangeItemCount,
           &Kivra::ClothCabinetChangeItemCount::EquipmentRef, SpawnCabinetFX);
  changeset_.ApplyClosetCabinet(assets_.ClothCabinets);
  FlyGains(assets_.Furnitures, &Kivra::FurnitureChangeBase::FurnitureItemChangeCount,
           &Kivra::FurnitureItemChangeCount::FurnitureRef, SpawnFurnitureFX);
  changeset_.ApplyFurniture(assets_.Furnitures);
  FlyGains(assets_.Artifacts, &Kivra::ArtifactChangeBase::ArtifactItemChangeCount,
           &Kivra::ArtifactItemChangeCount::ArtifactRef, SpawnArtifactFX);
  changeset_.ApplyArtifact(assets_.Artifacts);
}

void Acquisition::TakeSpecialties() {
  for (const auto& change : assets_.Specialties) {
    const auto& count = change->SpecialtyItemChangeCount();
    if (!count) continue;
    std::int32_t delta = count->DeltaItemCount();
    // Losses are enqueued too, with 0 in place of an effect.
    changeset_.EnqueueSpecialtyFX(
        *change, delta > 0 ? SpawnSpecialtyFX(ColumnX(), y_, 0, Next(), count->SpecialtyRef(), delta, isRare_) : 0);
  }
  changeset_.ApplySpecialty(assets_.Specialties);
}

// Starts one fly-in for each kind of ticket that the player gains. Paid and free roulette coins are shown as one kind.
void Acquisition::TakeTickets() {
  using Count = Kivra::TicketItemChangeCount;
  std::vector<std::shared_ptr<Count>> kinds;
  for (const auto& change : assets_.Tickets) {
    const auto& count = change->TicketItemChangeCount();
    if (!count) continue;
    bool isFree = count->TicketRef() == StorageTicketData::FREE_TICKET_ID;
    // Free coins are filed under the paid ID, so paid +2 and free +3 become one kind with 5.
    auto kind = FindOrAdd(kinds, &Count::TicketRef, &Count::SetTicketRef,
                          isFree ? StorageTicketData::PAID_TICKET_ID : count->TicketRef());
    kind->SetDeltaCount(SaturatedSum(kind->DeltaCount(), count->DeltaCount()));
  }
  for (const auto& kind : kinds) {
    // EnqueueTicketFX takes a whole change, so the merged count is wrapped in a temporary one.
    Kivra::TicketChangeBase change;
    change.SetTicketItemChangeCount(kind);
    std::int32_t delta = kind->DeltaCount();
    changeset_.EnqueueTicketFX(change,
                               delta > 0 ? SpawnTicketFX(ColumnX(), y_, 0, Next(), kind->TicketRef(), delta) : 0);
  }
  // The original list is applied, so the merging affects only the display and the two kinds of
  // coin stay separate.
  changeset_.ApplyTicket(assets_.Tickets);
}

}  // namespace

// Takes the arguments by value because a coroutine then keeps its own copy, which Acquisition
// refers to.
engine::Routine AcquireAssets(engine::Vector2 targetPosition, AssetArgs assetArgs, bool isRareEffect) {
  Acquisition(targetPosition, assetArgs, isRareEffect).Run();
  co_return;
}

engine::Routine AcquireAssetsInField(engine::Vector3 targetPosition, float targetHeight, AssetArgs assetArgs,
                                     bool isRareEffect) {
  // The height is added in town space, before the projection, so its size on the screen depends on
  // the view.
  targetPosition.y += targetHeight;
  Acquisition(GUIUtil::TownWorldToUIScreenPoint(targetPosition), assetArgs, isRareEffect).Run();
  co_return;
}

}  // namespace Jobs
