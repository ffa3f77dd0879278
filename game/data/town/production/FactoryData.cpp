/*
 * Handles a factory's construction, its product queue and the skin and skills that apply to it.
 * The queue is not a member: it is found in the DataManager by FactoryID, so Set() must run before
 * any product method. Readers use FindQueue() and accept that there may be none, while the methods
 * that store products create it. Skins and skills are matched through the id of FactoryRef, and
 * FindActiveSkill() has to fill ActiveSkills before the GetActiveSkill functions can find
 * anything.
 */
#include "game/data/town/production/FactoryData.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/production/FactoryProductData.h"
#include "game/data/town/production/FactorySkillData.h"
#include "game/data/town/production/FactorySkinData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/SaturatedSum.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/VectorExtensions.h"
#include "game/foundation/containers/FindBy.h"
#include "schema/design/Factory.h"
#include "schema/wire/Factory.h"
#include "schema/wire/FactoryProduct.h"

#include <algorithm>

void FactoryData::Set(std::int64_t factoryID, std::int32_t factoryRefID, std::int32_t townRefID) {
  FactoryID = factoryID;
  FactoryRef = Designs().Factory->Item(factoryRefID);
  TownRefID = townRefID;
}

void FactoryData::SetPos(const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction) {
  GridPos = ToGridPos(pos);
  Direction = direction;
}

// The state and the time are set together because both construction checks read them as a pair.
void FactoryData::SetState(Kivra::FactoryState state, engine::DateTime buildAt) {
  FactoryState = state;
  BuildAt = buildAt;
}

bool FactoryData::IsWaitForBuild() const {
  return FactoryState == Kivra::FactoryState::WaitForBuild && BuildAt > ServerNow();
}

bool FactoryData::IsWaitForBuildComplete() const {
  return FactoryState == Kivra::FactoryState::WaitForBuild && BuildAt <= ServerNow();
}

std::shared_ptr<FactoryProductData> FactoryData::FindQueue() const {
  return DataManager::Instance().FactoryProducts.Find(FactoryID);
}

// Can be const although it may create a queue, because the new queue goes into the DataManager and
// no member changes.
FactoryProductData& FactoryData::GetOrAddQueue() const {
  auto queue = FindQueue();
  if (!queue) {
    queue = std::make_shared<FactoryProductData>();
    DataManager::Instance().FactoryProducts.Add(FactoryID, queue);
  }
  return *queue;
}

// Replaces the products only. The Locks of an existing queue stay, so products that are being
// collected remain hidden after a new list arrives.
void FactoryData::SetProductList(Products products) { GetOrAddQueue().Products = std::move(products); }

void FactoryData::AddProductItem(std::int64_t productId, std::int32_t productRef, engine::DateTime finishAt,
                                 Kivra::FactoryProductState state) {
  auto product = std::make_shared<Kivra::FactoryProduct>();
  product->SetProductNo(productId);
  product->SetItemRef(productRef);
  product->SetFinishAt(finishAt);
  product->SetState(state);
  // The product goes to the end of the queue. ProductsChangedAt is not touched here.
  GetOrAddQueue().Add(product);
}

void FactoryData::ProductFinishNow(std::int64_t productId, engine::TimeSpan deltaTime) {
  auto queue = FindQueue();
  if (!queue) return;
  // The time is read once, so that all products are judged against the same moment.
  auto now = ServerNow();
  for (const auto& product : queue->Products) {
    // Products that have already finished keep their finish times, even the one with the given
    // number.
    if (product->FinishAt() < now) continue;
    // The sum is saturated and then clamped, so an extreme deltaTime cannot overflow or leave the
    // range of DateTime. With a deltaTime of -20 minutes, a product due at 10:30 becomes due at
    // 10:10.
    std::int64_t ticks = SaturatedSum(product->FinishAt().Ticks, deltaTime.Ticks);
    engine::DateTime shifted(std::clamp<std::int64_t>(ticks, 0, engine::DateTime::kMaxTicks));
    // The chosen product gets the default time instead of the shifted one. That time has long
    // passed, so the product counts as finished whatever deltaTime is.
    product->SetFinishAt(product->ProductNo() == productId ? engine::DateTime() : shifted);
  }
}

bool FactoryData::IsProcessing() const {
  auto queue = FindQueue();
  auto now = ServerNow();
  return queue && std::ranges::any_of(queue->Products, [now](const auto& product) {
           // A product on hold does not count, even if its finish time lies ahead.
           return product->State() == Kivra::FactoryProductState::WaitOrComplete && product->FinishAt() > now;
         });
}

// Uses the full list, so that both functions follow the same rules about locks, holds and finish
// times.
bool FactoryData::HasCompleteProduct() const { return !GetCompleteProductList().empty(); }

FactoryData::Products FactoryData::GetCompleteProductList() const {
  auto queue = FindQueue();
  // GetReady() has already removed products that are on hold or locked. It accepts a finish time
  // equal to the present, which is why the step below is needed.
  auto ready = queue ? queue->GetReady() : Products();
  // Leaves out products that finish at this very moment, because the factory has yet to show that they are done.
  std::erase_if(ready, [now = ServerNow()](const auto& product) { return product->FinishAt() >= now; });
  return ready;
}

void FactoryData::FindActiveSkin() {
  // The result can be nullptr: when the factory has no design, or when the player has neither an
  // applied nor a default skin for it.
  ActiveSkinRef = FactoryRef ? FactorySkinData::FindInUse(FactoryRef->ID()) : nullptr;
}

// Only adds to ActiveSkills and never clears it, so it can be called again when the player gains a
// skill. Without an avatar or a design the list stays as it is.
void FactoryData::FindActiveSkill() {
  const auto& avatar = DataManager::Instance().MyAvatar;
  if (!avatar || !FactoryRef) return;
  auto now = ServerNow();
  for (const auto& skill : avatar->FactorySkills) {
    const auto& design = skill->FactorySkillRef;
    // Skips skills for other kinds of factory and those whose time is over. A skill that ends at
    // this very moment counts as ended.
    if (!design || design->Factory() != FactoryRef->ID() || skill->EndAt.Value() <= now) continue;
    bool isKnown = std::ranges::any_of(
        ActiveSkills, [&](const auto& active) { return active->FactorySkillRefID == skill->FactorySkillRefID; });
    // The list shares the object with the avatar, so a later SetSkillTime() on it is seen here
    // too.
    if (!isKnown) ActiveSkills.push_back(skill);
  }
}

// Ended skills stay in the list, so the end time is checked at each search. A skill with the right
// id or type that has run out is passed over in favour of one that still runs.
template <class Condition>
static std::shared_ptr<FactorySkillData> FindRunning(const std::vector<std::shared_ptr<FactorySkillData>>& skills,
                                                     Condition holds) {
  auto now = ServerNow();
  return FirstWhere(skills, [&](const auto& skill) { return skill.EndAt.Value() > now && holds(skill); });
}

std::shared_ptr<FactorySkillData> FactoryData::GetActiveSkill(std::int32_t skillRefID) const {
  return FindRunning(ActiveSkills, [&](const auto& skill) { return skill.FactorySkillRefID == skillRefID; });
}

std::shared_ptr<FactorySkillData> FactoryData::GetActiveSkillByType(Kivra::Blueprint::FactorySkillType type) const {
  // A skill without a design has no type and cannot match, though GetActiveSkill() could still
  // find it by its id.
  return FindRunning(ActiveSkills,
                     [&](const auto& skill) { return skill.FactorySkillRef && skill.FactorySkillRef->Type() == type; });
}
