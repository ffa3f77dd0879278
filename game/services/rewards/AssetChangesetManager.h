#pragma once

#include "engine/thrift/OrderedMap.h"
#include "game/foundation/ManagerBase.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <deque>
#include <map>
#include <memory>
#include <unordered_set>
#include <vector>

namespace engine {
class SceneObject;
}
class AssetBasketData;
struct AssetChangeBase;

// Keeps two versions of what the player has: the real values, which a server's answer changes at once, and the values
// that the HUD shows, which follow when the reward has flown to its counter.
class AssetChangesetManager final : public ManagerBase<AssetChangesetManager>, public IUpdatable {
 public:
  template <class Change>
  using List = std::vector<std::shared_ptr<Change>>;
  using View = const engine::SceneObject*;
  using Reward = std::shared_ptr<Kivra::RewardItem>;
  using Stuff = Kivra::Blueprint::Stuff;

  void Awake() override { Clear(); }
  void UnloadGame() override { Clear(); }
  void Update() override;

  // -- Effects
  std::int64_t AssignFX();
  // Call this when the effect has ended. Does nothing if it had ended before.
  void UnassignFX(std::int64_t fxID);
  bool IsInProgress(std::int64_t fxID) const;

  // -- The values that the HUD shows. Each change is shown in the first update in which its effect is not in progress.
  std::int64_t Enqueue(std::shared_ptr<AssetChangeBase> change);
  // Ends all waiting, so that the HUD shows the real values at once.
  void Flush();
  // Returns whether the HUD still shows the changes that are noted in `basket`. After a Flush() it does not, and the
  // server's answer has to show all of them.
  bool IsShown(const AssetBasketData& basket) const;
  void Clear();
  void EnqueueMoneyFX(const List<Kivra::AvatarMoneyChangeBase>& list, std::int64_t coinFxID, std::int64_t crystalFxID,
                      std::int64_t heartFxID);
  void EnqueueExpFX(const std::shared_ptr<Kivra::AvatarLevelChangeExp>& exp, std::int32_t level, std::int64_t fxID);
  void EnqueueLevelFX(std::int32_t currentLevel, const List<Kivra::AvatarLevelChangeBase>& list, std::int64_t fxID);
  void EnqueueSiloFX(const Kivra::SiloChangeBase& change, std::int64_t fxID);
  void EnqueueSiloFX(const List<Kivra::SiloChangeBase>& list, std::int64_t fxID);
  void EnqueueBarnFX(const Kivra::BarnChangeBase& change, std::int64_t fxID);
  void EnqueueBarnFX(const List<Kivra::BarnChangeBase>& list, std::int64_t fxID);
  void EnqueueTicketFX(const Kivra::TicketChangeBase& change, std::int64_t fxID);
  void EnqueueTicketFX(const List<Kivra::TicketChangeBase>& list, std::int64_t fxID);
  void EnqueueSpecialtyFX(const Kivra::SpecialtyChangeBase& change, std::int64_t fxID);
  void EnqueueSpecialtyFX(const List<Kivra::SpecialtyChangeBase>& list, std::int64_t fxID);
  void EnqueueGuildFX(const List<Kivra::GuildChangeBase>& list, std::int64_t fxID);
  void EnqueueGuildRaceFX(const List<Kivra::GuildRaceChangeBase>& list, std::int64_t fxID);
  void EnqueueEquiptFX(const std::shared_ptr<Kivra::EquipItem>& item, std::int64_t fxID);
  void EnqueueConsumeCrystal(AssetBasketData& basket, std::int32_t delta);
  void EnqueueConsumeHeart(AssetBasketData& basket, std::int32_t delta);

  // -- The real values
  void ApplyMoney(const List<Kivra::AvatarMoneyChangeBase>& list);
  void ApplyLevel(const List<Kivra::AvatarLevelChangeBase>& list);
  void ApplySilo(const List<Kivra::SiloChangeBase>& list);
  void ApplyBarn(const List<Kivra::BarnChangeBase>& list);
  void ApplyClothBag(const List<Kivra::ClothBagChangeBase>& list);
  void ApplyClosetCabinet(const List<Kivra::ClothCabinetChangeBase>& list);
  void ApplyFurniture(const List<Kivra::FurnitureChangeBase>& list);
  void ApplyArtifact(const List<Kivra::ArtifactChangeBase>& list);
  void ApplyTicket(const List<Kivra::TicketChangeBase>& list);
  void ApplySpecialty(const List<Kivra::SpecialtyChangeBase>& list);
  void ApplyavatarActBuilding(const List<Kivra::AvatarActBuildingChangeBase>& list);

  // -- Effects that start at a part of a screen.
  // These functions return the id that the effect holds: `fxID`, or a new one if `fxID` is 0. An effect that cannot be
  // shown takes no new id.
  std::int64_t PlayRewardEffectCoin(View view, std::int32_t coin);
  std::int64_t PlayRewardEffectCrystal(View view, std::int32_t crystal);
  std::int64_t PlayRewardEffectHeart(View view, std::int32_t heart);
  std::int64_t PlayRewardEffectExp(View view, std::int32_t exp);
  std::int64_t PlayRewardEffectGuildExp(View view, std::int32_t exp);
  std::int64_t PlayRewardEffectGuildRacePoint(View view, engine::SceneObject* end, std::int32_t score);
  std::int64_t PlayRewardEffectArtifact(View view, const Reward& reward, std::int64_t fxID = 0);
  std::int64_t PlayRewardEffectSpecialty(View view, const Reward& reward, std::int64_t fxID = 0);
  std::int64_t PlayRewardEffectEquip(View view, const Reward& reward, std::int64_t fxID = 0);
  // The effect starts at this position relative to its anchor and flies to the storage.
  std::int64_t PlayRewardEffectEquip2(float x, float y, float z, const Reward& reward, std::int64_t fxID = 0);
  std::int64_t PlayRewardEffectFurniture(View view, const Reward& reward, std::int64_t fxID = 0);
  // PlayRewardEffectStuff() shows nothing and returns 0 if the reward is nullptr or its count is 0.
  std::int64_t PlayRewardEffectStuff(View view, const Reward& reward, std::int64_t fxID = 0);
  std::int64_t PlayRewardEffectTicket(View view, const Reward& reward, std::int64_t fxID = 0);
  std::int64_t PlayConsumeEffectCrystal(View view, std::int32_t amount, std::int64_t fxID = 0);
  std::int64_t PlayConsumeEffectTicket(View view, std::int32_t ticketRefID, std::int32_t amount, std::int64_t fxID = 0);

  // -- Show the result of work before the server answers: start the effect, note the change in the basket and queue it.
  // The player also gains the stuff's experience `expMultiplier` times, and `boostRatio` thousandths of that on top.
  void EnqueueRewardEffectStuff(AssetBasketData& basket, float x, float y, const Stuff& stuff, std::int32_t quantity,
                                std::int32_t expMultiplier, std::int32_t boostRatio);
  void EnqueueRewardEffectStuffInField(AssetBasketData& basket, View target, const Stuff& stuff, std::int32_t quantity,
                                       std::int32_t expMultiplier, std::int32_t boostRatio);
  void EnqueueRewardEffectStuffInFieldNotShowEffect(AssetBasketData& basket, const Stuff& stuff, std::int32_t quantity);
  // `quantity` and `coinDelta` are negative for what is spent.
  void EnqueueConsumeEffectStuffInField(AssetBasketData& basket, View target, const Stuff& stuff, std::int32_t quantity,
                                        std::int32_t coinDelta);
  // `counts` has the amount for each stuff id. The goods go into the masters' bag, so the HUD's counters do not change.
  void EnqueueRewardEffectStuffInMasterWork(const engine::OrderedMap<std::int32_t, std::int64_t>& counts, View target);

 private:
  // Notes in the basket that its changes are being shown, for IsShown(). Returns the basket.
  AssetBasketData& Note(AssetBasketData& basket) const;
  // Shows the change, or keeps it for the next update while its effect is in progress.
  void Look(std::int64_t id);
  static void ApplyFX(const AssetChangeBase& change);
  void EnqueueStuff(AssetBasketData& basket, const Stuff& stuff, std::int32_t quantity, std::int64_t fxID);

  std::int64_t lastID = 0;
  std::int64_t flushes_ = 0;
  std::int64_t lastFxID = 0;  // never reset, so that an old effect cannot release the id of a new one
  std::map<std::int64_t, std::shared_ptr<AssetChangeBase>> changes;
  std::deque<std::int64_t> waitingQ;
  std::vector<std::int64_t> deltasInProgress;
  std::unordered_set<std::int64_t> fxInProgress;
};
