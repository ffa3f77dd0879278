/*
 * Feeds animals or collects their products in one drag, with a single request for the whole
 * selection. Each accepted animal is locked and kept in animals_, and its cost or yield is queued
 * in the asset basket, so later checks count what is already reserved. TryAllTargets() then sends
 * the animals that are still due, and Leave() unlocks all that were taken. The shared isSent_ flag
 * blocks further selection and decides whether Leave() resets the counts.
 */
#include "game/interaction/work/LivestockWorkStates.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/work/PlayerAtWork.h"
#include "game/services/SoundManager.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/ranches/LivestockController.h"
#include "game/world/ranches/LivestockManager.h"
#include "schema/design/Livestock.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Common.h"
#include "schema/wire/Livestock.h"

std::shared_ptr<LivestockController> LivestockWorkState::FindFree(const engine::SceneObject* target) const {
  auto animal = isSelectLock || isSent_ ? nullptr : LivestockManager::Instance().Find(target);
  return animal && !animal->IsLocked() ? animal : nullptr;
}

std::shared_ptr<LivestockController> LivestockWorkState::Take(const Selection& selection) {
  auto animal = LivestockManager::Instance().Find(selection->gameObject.Get());
  // Only animals locked here enter animals_, so Leave() never releases a lock that this state
  // failed to get.
  if (!animal || !animal->TryLock()) return nullptr;
  animals_.push_back(animal);
  return animal;
}

void LivestockWorkState::TryAllTargets() {
  if (isSelectLock || isSent_) return;
  if (animals_.empty()) return UIManager::Instance().ChangeToBasicState();
  NetworkHelper::LivestockList targets;
  for (const auto& animal : animals_) {
    // Asked again at sending time, since an animal that was due when selected may have been served
    // meanwhile.
    if (IsStillDue(*animal)) targets.push_back(NetworkHelper::AddressOf(*animal->Data));
  }
  // Here isSent_ is still false, so Leave() resets the counts for the animals that were selected
  // in vain.
  if (targets.empty()) return UIManager::Instance().ChangeToBasicState();
  // If some animals no longer need the work, resets the counts that the HUD shows.
  if (targets.size() < animals_.size()) AssetChangesetManager::Instance().Flush();
  // Set before Send(), so that a second call cannot send the same animals again and Leave() keeps
  // the counts.
  isSent_ = true;
  Send(std::move(targets));
}

void LivestockWorkState::Leave() {
  // If no request was sent, the HUD shows again how many goods the player really has.
  if (!isSent_ && !animals_.empty()) AssetChangesetManager::Instance().Flush();
  // The list is emptied before the first Unlock(), while the loop runs over the old contents.
  for (const auto& animal : std::exchange(animals_, {})) animal->Unlock();
  WorkStateBase::Leave();
}

bool UIStateLivestockFeed::OnCheckTarget(engine::SceneObject* target) {
  auto animal = FindFree(target);
  // An animal must eat exactly this feed. Hungry animals of another kind are passed over, not
  // refused with a message.
  return animal && animal->Data->LivestockRef->Feed() == stuffRefID && IsStillDue(*animal);
}

bool UIStateLivestockFeed::IsStillDue(const LivestockController& animal) const { return animal.Data->IsHungry(); }

bool UIStateLivestockFeed::OnCheckStuff(engine::SceneObject* target) {
  std::int64_t held = Me().Stuff->FindItemByRefID(stuffRefID);
  // Each selected animal reserves -1 in the basket. With 3 held and 2 animals selected, 3 - 2 = 1
  // leaves feed for one more; after the third the sum is 0 and the next is refused.
  if (held + GetAssetBasket()->GetItemCount(stuffRefID) > 0) return true;
  // The offer appears only if not even the first animal can be fed. Later in the drag, running out
  // just stops the selection from growing.
  if (multiTargets.empty()) OfferForCrystals(stuffRefID, target);
  return false;
}

void UIStateLivestockFeed::OnAddTarget(const Selection& selection) {
  auto feed = Designs().Stuff->Item(stuffRefID);
  if (!Take(selection) || !feed) return;
  AssetChangesetManager::Instance().EnqueueConsumeEffectStuffInField(*GetAssetBasket(), selection->gameObject.Get(),
                                                                     *feed, GetReservedItemCount(stuffRefID), 0);
}

void UIStateLivestockFeed::Send(NetworkHelper::LivestockList targets) {
  // If the server refuses, the warning about it ends this state.
  auto leave = engine::Guarded(this, [] { UIManager::Instance().ChangeToBasicState(); });
  PlayerAtWork::LetGoUnanswered(NetworkHelper::SendLivestockFeedPut(GetAssetBasket(), std::move(targets), leave), this);
}

std::int32_t UIStateLivestockGather::GetReservedBarnStorage(const LivestockController& animal) {
  // An animal whose design has no product reserves no room.
  const auto& product = animal.Data->LivestockRef->Product();
  return product ? product->Count() : 0;
}

bool UIStateLivestockGather::OnCheckTarget(engine::SceneObject* target) {
  auto animal = FindFree(target);
  return animal && IsStillDue(*animal);
}

bool UIStateLivestockGather::IsStillDue(const LivestockController& animal) const { return animal.Data->HasProduct(); }

bool UIStateLivestockGather::OnCheckStorage(engine::SceneObject* target, Kivra::Blueprint::StuffType& storageType) {
  storageType = Kivra::Blueprint::StuffType::Barn;
  const StorageStuffData& barn = *Me().Stuff;
  // FindFree() is dereferenced, so the target must already have passed OnCheckTarget().
  std::int64_t coming = GetAssetBasket()->GetBarnItemCount() + GetReservedBarnStorage(*FindFree(target));
  // Filling the barn exactly is allowed: 45 stored, 3 reserved and 2 coming fit a capacity of 50,
  // while 3 coming would make 51.
  if (barn.TotalCount() + coming <= barn.Capacity()) return true;
  // When the barn is full, what has been selected so far is sent. The lock has to follow this
  // call, because TryAllTargets() returns at once while isSelectLock is set.
  TryAllTargets();
  isSelectLock = true;
  return false;
}

void UIStateLivestockGather::OnAddTarget(const Selection& selection) {
  using enum Kivra::Blueprint::RanchType;
  constexpr std::pair<Kivra::Blueprint::RanchType, std::string_view> kSounds[] = {
      {Egg, "3D-Ranch-Chicken-Harvest"}, {Milk, "3D-Ranch-Cow-Harvest"}, {Pork, "3D-Ranch-Pig-Harvest"}};
  auto animal = Take(selection);
  if (!animal) return;
  engine::SceneObject* target = selection->gameObject.Get();
  const auto& design = *animal->Data->LivestockRef;
  if (auto product = design.Product() ? Designs().Stuff->Item(design.Product()->ItemRef()) : nullptr) {
    std::int32_t count = GetReservedBarnStorage(*animal);
    AssetChangesetManager::Instance().EnqueueRewardEffectStuffInField(*GetAssetBasket(), target, *product, count, count,
                                                                      0);
  }
  // A ranch type that is not in the table is collected without a sound.
  for (auto [type, sound] : kSounds) {
    if (type == design.Type()) SoundManager::Instance().PlayGameObject(-1, sound, 0.5f, false, target);
  }
}

void UIStateLivestockGather::Send(NetworkHelper::LivestockList targets) {
  auto onAnswer =
      [leave = WhileCurrent([] { UIManager::Instance().ChangeToBasicState(); })](Kivra::LivestockResult result) {
        // Leave() does not reset the counts once a request was sent, so a refusal has to do it
        // here. This happens even if the state is no longer current; only the change of state
        // depends on that.
        if (result != Kivra::LivestockResult::Success) AssetChangesetManager::Instance().Flush();
        leave->Do();
      };
  PlayerAtWork::LetGoUnanswered(
      NetworkHelper::SendLivestockProductCollect(GetAssetBasket(), std::move(targets), onAnswer), this);
}
