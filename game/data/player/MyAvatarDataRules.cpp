/*
 * Works out answers for screens and game logic from records that the servers have sent, with the
 * servers' clock as the current time. The Update functions write to their records: they pass a set
 * of accessors to a shared refill step, which moves the count and its timestamp together. The
 * period item queries build a short-lived view that joins the event, the player's progress and one
 * reading of the clock. The collection checks go from single items up to whole design tables.
 * Apart from the Update functions and ResetFX, the member functions are const lookups.
 */
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/avatar/AvatarStatData.h"
#include "game/data/events/AnnouncementData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "schema/design/Clothing.h"
#include "schema/design/Event.h"
#include "schema/design/Fish.h"
#include "schema/design/Furniture.h"
#include "schema/design/Shop.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/ClothBag.h"
#include "schema/wire/Collection.h"
#include "schema/wire/FarmCrop.h"
#include "schema/wire/Fish.h"
#include "schema/wire/Furniture.h"
#include "schema/wire/ItemEvent.h"
#include "schema/wire/Letter.h"
#include "schema/wire/Money.h"
#include "schema/wire/Notice.h"
#include "schema/wire/PondFishing.h"
#include "schema/wire/SeasonShop.h"

#include <algorithm>
#include <cmath>

// The functions of MyAvatarData that calculate something from the player's data.

static engine::DateTime Now() { return ServerNow(); }

// A linear search. The collection checks run it once for an item slot, so their cost grows with
// the length of the player's record.
static bool Holds(const std::vector<std::int32_t>& list, std::int32_t id) {
  return std::find(list.begin(), list.end(), id) != list.end();
}

// -- Counters that refill with time

namespace {

// Accesses a record's count and the time at which its last unit was added.
template <class Record>
struct Counter {
  // Member function pointers let one refill routine serve record types whose accessors have
  // different names. Counts are 16 bits wide, so the limit given to Refill must not exceed 32767.
  std::int16_t (Record::*count)() const;
  void (Record::*setCount)(std::int16_t);
  engine::DateTime (Record::*lastAt)() const;
  void (Record::*setLastAt)(engine::DateTime);
};

// Adds one unit if it is due and the counter is not full. Returns whether it did.
template <class Record>
bool Refill(Record& record, const Counter<Record>& counter, engine::TimeSpan coolTime, std::int32_t most) {
  // The new timestamp is the due time and not the current time, so waiting time beyond one unit is
  // kept. With a cool time of 10 minutes, a last update at 12:00 and the clock at 12:25, two calls
  // add units and leave 12:10 and then 12:20; a third finds 12:30 in the future and adds nothing.
  auto due = (record.*counter.lastAt)() + coolTime;
  auto count = (record.*counter.count)();
  // A unit due exactly now is granted. A full counter keeps its old timestamp, because neither
  // setter runs.
  if (due > Now() || count >= most) return false;
  (record.*counter.setCount)(static_cast<std::int16_t>(count + 1));
  (record.*counter.setLastAt)(due);
  return true;
}

}  // namespace

std::int32_t MyAvatarData::UpdateToken(Kivra::Blueprint::TokenType tokenType) {
  using Token = Kivra::AvatarToken;
  constexpr Counter<Token> kCounter = {&Token::TokenCount, &Token::SetTokenCount, &Token::TokenLastUpdateAt,
                                       &Token::SetTokenLastUpdateAt};
  // The lookup yields a pointer to the map's entry, hence the double dereference below. A token
  // type without a record or without a design gives 0.
  auto token = TokenList.Find(tokenType);
  auto tokenRef = BlueprintStorage::Instance().GetTokenByType(tokenType);
  if (!token || !tokenRef) return 0;
  // The design gives the cool time as a number of minutes, so it is converted here. The result of
  // Refill is not needed, because the count is read again afterwards.
  Refill(**token, kCounter, engine::TimeSpan::FromMinutes(tokenRef->CoolTime()), tokenRef->MaxQty());
  return (*token)->TokenCount();
}

std::shared_ptr<Kivra::FarmWaterBucketInfo> MyAvatarData::UpdateWaterBucket() {
  using Bucket = Kivra::FarmWaterBucketInfo;
  constexpr Counter<Bucket> kCounter = {&Bucket::FarmWaterBucketCount, &Bucket::SetFarmWaterBucketCount,
                                        &Bucket::FarmWaterBucketLastUpdateAt, &Bucket::SetFarmWaterBucketLastUpdateAt};
  const auto& limits = BlueprintStorage::Const;
  // Without a record nothing is refilled and the caller gets nullptr. Otherwise the shared record
  // itself is changed, so other holders of it see the new count too.
  if (WaterBucket) Refill(*WaterBucket, kCounter, limits.WaterCoolTimeMin, limits.MaxWaterCount);
  return WaterBucket;
}

std::shared_ptr<Kivra::AquariumFishFeedInfo> MyAvatarData::UpdateAquariumFeed() {
  using Feed = Kivra::AquariumFishFeedInfo;
  constexpr Counter<Feed> kCounter = {&Feed::AquariumFishFeedCount, &Feed::SetAquariumFishFeedCount,
                                      &Feed::AquariumFishFeedLastUpdateAt, &Feed::SetAquariumFishFeedLastUpdateAt};
  const auto& limits = BlueprintStorage::Const;
  if (AquariumFeed) Refill(*AquariumFeed, kCounter, limits.FeedCoolTime, limits.MaxFeedCount);
  return AquariumFeed;
}

std::shared_ptr<Kivra::LetterPaperInfo> MyAvatarData::UpdateLetterPaper() {
  using Paper = Kivra::LetterPaperInfo;
  constexpr Counter<Paper> kCounter = {&Paper::LetterPaperCount, &Paper::SetLetterPaperCount,
                                       &Paper::LetterPaperLastUpdateAt, &Paper::SetLetterPaperLastUpdateAt};
  // The loop catches up on all units that have become due, for example after a long absence. It
  // ends because a successful step raises the count towards the limit and moves the timestamp one
  // cool time closer to now.
  const auto& limits = BlueprintStorage::Const;
  while (LetterPaper && Refill(*LetterPaper, kCounter, limits.LetterCoolTime, limits.MaxLetterCount)) continue;
  return LetterPaper;
}

std::shared_ptr<Kivra::AvatarPondFishing> MyAvatarData::UpdatePondFishingToken() {
  using Fishing = Kivra::AvatarPondFishing;
  constexpr Counter<Fishing> kCounter = {&Fishing::TokenCount, &Fishing::SetTokenCount, &Fishing::TokenLastUpdateAt,
                                         &Fishing::SetTokenLastUpdateAt};
  const auto& limits = BlueprintStorage::Const;
  while (PondFishing &&
         Refill(*PondFishing, kCounter, limits.PondFishingTokenCoolTime, limits.MaxPondFishingTokenCount)) {
    continue;
  }
  return PondFishing;
}

// -- Fishing

std::int32_t MyAvatarData::GetFishingGrade() const { return FishingGrade ? FishingGrade->Grade() : 1; }

// Walks the grades from the one where collecting stopped up to the present one and adds up the
// tickets still open in them. Suppose the player collected up to size 25 in grade 2 and is now at
// size 34 in grade 3, with a goal of 50 and 10 points a ticket in both. Grade 2 gives 5 - 2 = 3,
// grade 3 gives 3 - 0 = 3, so the result is 6.
std::int32_t MyAvatarData::GetUncollectedFishingGradeRewardTicketCount() const {
  if (!FishingGrade) return 0;
  std::int32_t tickets = 0;
  for (const auto& [grade, gradeRef] : Designs().FishingGrade->Records()) {
    // The player gets a ticket for every `points` points within a grade.
    auto points = gradeRef->RewardValue();
    // Besides grades outside the range, this skips designs with less than one point a ticket,
    // which also keeps the divisions below from dividing by zero.
    if (grade < FishingGrade->RewardGrade() || grade > FishingGrade->Grade() || points < 1) continue;
    auto reached = gradeRef->GoalValue();
    // Grades already passed count up to their goal; the present one counts just as far as the
    // player has got.
    if (grade == FishingGrade->Grade()) reached = std::min(reached, FishingGrade->Size());
    auto collected = grade == FishingGrade->RewardGrade() ? FishingGrade->RewardSize() : 0;
    // Both sides are rounded down before the subtraction, because a ticket belongs to a full
    // multiple of the points. From 25 to 34 with 10 points a ticket gives 3 - 2 = 1, although the
    // difference is just 9.
    tickets += std::max(0, reached / points - collected / points);
  }
  return tickets;
}

// -- Period items

namespace {

// A period item event that is running now, and the player's progress in it.
struct PeriodItem {
  // The clock is read once, so the comparisons within one query agree. An event outside its
  // running time is dropped here, with both end points still counting as running, and the methods
  // below need not check that again.
  PeriodItem(const MyAvatarData& avatar, std::int32_t saleItemId)
      : event(FindBy(avatar.PeriodItemEventList, &Kivra::PeriodItemEvent::PeriodItemEventRef, saleItemId)),
        progress(FindBy(avatar.AvatarPeriodItemEventList, &Kivra::AvatarPeriodItemEvent::SaleItemRef, saleItemId)),
        now(Now()) {
    if (event && (event->StartAt() > now || event->EndAt() < now)) event = nullptr;
  }

  // Must be true before EndOfTurn() or Turn() is called, since both read the event and the
  // progress without a check.
  explicit operator bool() const { return event && progress; }
  // Needs no progress, so it also works for a player who has not bought the item. The end of the
  // sale is separate from the end of the event: rewards can still be collected after it while the
  // event runs.
  bool IsOnSale() const { return event && now <= event->SaleEndAt(); }
  engine::DateTime EndOfTurn(std::int32_t turn) const {
    return progress->TurnStartAt().AddMinutes(static_cast<double>(event->CoolTime()) * turn);
  }
  // Turns count from 1. With a cool time of 1440 minutes, 1500 minutes after the start give 1500 /
  // 1440 + 1, cut to turn 2, which ends at 2880 minutes. A cool time below 1 is treated as 1 to
  // avoid a division by zero. The number is not limited to TurnQty; CanCollect() does that itself.
  std::int32_t Turn() const {
    auto minutes = (now - progress->TurnStartAt()).TotalMinutes();
    return static_cast<std::int32_t>(minutes / std::max(event->CoolTime(), 1) + 1);
  }

  std::shared_ptr<Kivra::PeriodItemEvent> event;
  std::shared_ptr<Kivra::AvatarPeriodItemEvent> progress;
  engine::DateTime now;
};

}  // namespace

bool MyAvatarData::IsSalePeriodItem(std::int32_t saleItemId) const { return PeriodItem(*this, saleItemId).IsOnSale(); }

bool MyAvatarData::CanBuyPeriodItem(std::int32_t saleItemId) const {
  PeriodItem item(*this, saleItemId);
  if (!item.IsOnSale()) return false;
  // A new purchase is possible without an earlier one, after the last reward has been collected,
  // or once the time of all turns is over, even if rewards were left. The missing progress has to
  // be tested first, because the other conditions read it.
  return !item.progress || item.progress->LastRewardTurn() == item.event->TurnQty() ||
         item.EndOfTurn(item.event->TurnQty()) <= item.now;
}

engine::DateTime MyAvatarData::GetNextItemGetAt(std::int32_t saleItemId) const {
  PeriodItem item(*this, saleItemId);
  // MinValue stands for "no running event or no purchase", so callers must tell it apart from a
  // real time.
  return item ? item.EndOfTurn(item.Turn()) : engine::DateTime::MinValue();
}

std::int32_t MyAvatarData::GetPeriodItemRemainDays(std::int32_t saleItemId) const {
  PeriodItem item(*this, saleItemId);
  // Counts the turns after the present one: 7 turns in turn 3 leave 4. They are days just when the
  // cool time is 1440 minutes.
  return item ? item.event->TurnQty() - item.Turn() : 0;
}

bool MyAvatarData::CanCollect(std::int32_t saleItemId) const {
  PeriodItem item(*this, saleItemId);
  // The limit stops the passing of time from offering more rewards than were bought. With 7 turns
  // and the clock in turn 9, a player who last collected turn 5 can collect, but one who collected
  // turn 7 cannot.
  return item && item.progress->LastRewardTurn() < std::min<std::int32_t>(item.Turn(), item.event->TurnQty());
}

// -- Collections

bool MyAvatarData::CheckExistClothItem(std::int32_t clothID) const {
  return ClothRecord && Holds(ClothRecord->ClothList(), clothID);
}

bool MyAvatarData::CheckExistFurnitureItem(std::int32_t furnitureID) const {
  return FurnitureRecord && Holds(FurnitureRecord->FurnitureList(), furnitureID);
}

// Whether `test` is true for all items of the collection.
template <class Collection, class Test>
static bool HasAll(const Collection& c, Test test) {
  const std::int32_t items[] = {c.Item1(), c.Item2(), c.Item3(), c.Item4(),  c.Item5(),  c.Item6(),
                                c.Item7(), c.Item8(), c.Item9(), c.Item10(), c.Item11(), c.Item12()};
  // A 0 marks an unused slot and is passed over, so collections may have fewer than twelve items.
  // One with no items at all would count as complete.
  return std::all_of(std::begin(items), std::end(items), [&](std::int32_t item) { return item == 0 || test(item); });
}

bool MyAvatarData::CheckExistClothCollectionItem(const Kivra::Blueprint::ClothCollection& collection) const {
  return HasAll(collection, [this](std::int32_t item) { return CheckExistClothItem(item); });
}

bool MyAvatarData::CheckExistFurnitureCollectionItem(const Kivra::Blueprint::FurnitureCollection& collection) const {
  return HasAll(collection, [this](std::int32_t item) { return CheckExistFurnitureItem(item); });
}

// Whether there is a complete collection whose reward has not been collected.
template <class Table, class Rewarded, class Test>
static bool IsRewardReady(const Table& table, const Rewarded& rewarded, Test isFull) {
  const auto& records = table.Records();
  return std::any_of(records.begin(), records.end(), [&](const auto& entry) {
    const auto& collection = *entry.second;
    // Without a record of rewards, no collection counts as rewarded. The reward list is searched
    // first, which spares the item checks for collections that are already settled.
    return !(rewarded && Holds(rewarded->RewardedList(), collection.ID())) && isFull(collection);
  });
}

bool MyAvatarData::EnableRewardClothCollection() const {
  return IsRewardReady(*Designs().ClothCollection, ClothCollection,
                       [this](const auto& collection) { return CheckExistClothCollectionItem(collection); });
}

bool MyAvatarData::EnableRewardFurnitureCollection() const {
  return IsRewardReady(*Designs().FurnitureCollection, FurnitureCollection,
                       [this](const auto& collection) { return CheckExistFurnitureCollectionItem(collection); });
}

// -- Clothes

std::int32_t MyAvatarData::GetEquipmentCountInClothBag(std::int32_t equipmentRefID) const {
  // The first bag that lists the item decides the result; later bags are not looked at.
  for (const auto& bag : ClothBagList) {
    auto item = FindBy(bag->ItemList(), &Kivra::ClothBagItem::EquipmentRef, equipmentRefID);
    if (item) return item->ItemCount();
  }
  return 0;
}

std::int32_t MyAvatarData::GetEquipmentCountInClothCabinet(std::int32_t equipmentRefID) const {
  auto item = FirstWhere(ClothCabinetItemList, [&](const auto& i) { return i.EquipmentRef() == equipmentRefID; });
  return item ? item->ItemCount() : 0;
}

bool MyAvatarData::IsEnableAddClothBag(std::int32_t, std::int32_t) const { return true; }

// -- Offers and notices

// The category of the offers in the advert paper.
static constexpr std::int16_t kAdvertPaper = 9;

// Selects by category and type alone. The returned event may be over or not yet started, so
// callers that need a running one must check, as IsExistSpecialItemAdPaper() does.
std::shared_ptr<Kivra::SpecialItemEvent> MyAvatarData::GetSpecialAdItem() const {
  return FirstWhere(SpecialItemEventList, [](const auto& event) {
    return event.EventCategory() == kAdvertPaper && event.EventType() == Kivra::Blueprint::SpecialItemEventType::Luxury;
  });
}

bool MyAvatarData::IsExistSpecialItemAdPaper() const {
  auto event = GetSpecialAdItem();
  auto now = Now();
  return event && event->StartAt() < now && event->EndAt() > now && !event->SlotList().empty();
}

bool MyAvatarData::IsSupportedSurvey() const {
  constexpr auto kSecond = engine::TimeSpan::FromSeconds(1);
  auto now = Now();
  // A survey counts from one full second after its start until one full second before its end, so
  // it is not offered right at either edge.
  return FirstWhere(SurveyList, [&](const auto& survey) {
           return survey.Type() == Kivra::Blueprint::SurveyType::Feedback && survey.EndAt() - now >= kSecond &&
                  now - survey.StartAt() >= kSecond;
         }) != nullptr;
}

std::shared_ptr<Kivra::SeasonShopEvent> MyAvatarData::FindOpenedSeasonEvent() const {
  auto now = Now();
  // Both bounds are exclusive, unlike those of the period items. If several events overlap, the
  // first in the list wins.
  return FirstWhere(SeasonShopEvents, [&](const auto& event) { return event.StartAt() < now && event.EndAt() > now; });
}

bool MyAvatarData::IsNewAnnouncement() const {
  return FirstWhere(AnnouncementList, [](const auto& one) { return one.IsNew() && one.IsRunning(); }) != nullptr;
}

// -- Other queries

std::int64_t MyAvatarData::GetStuffCount(std::int32_t stuffRefID) const {
  // The amounts are not added together: 3 in the barn and 5 in the silo give 3. Both stores must
  // exist, since neither pointer is checked.
  auto count = Stuff->FindItemByRefID(stuffRefID);
  return count > 0 ? count : Seed->FindItemByRefID(stuffRefID);
}

std::shared_ptr<ElfPetData> MyAvatarData::GetElfPetByFollowTarget(ElfPetFollowTarget followTarget,
                                                                  std::int64_t masterId) const {
  // The first match in the map's order is returned. Entries must not be null, because they are
  // used unchecked.
  for (const auto& [id, elf] : ElfPetDic) {
    if (elf->IsFollowTarget(followTarget, masterId)) return elf;
  }
  return nullptr;
}

// Call this once the stats, the money, the barn and the silo have been set, as none of these
// pointers is checked. The other stores are left alone.
void MyAvatarData::ResetFX() {
  FXLevel = Level;
  Stat->ResetFX();
  Money->ResetFX();
  Stuff->ResetFX();
  Seed->ResetFX();
}
