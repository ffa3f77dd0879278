/*
 * Shows on screen what the player gains or spends, and records gains and expenses for the asset
 * basket and the queue of asset changes. The Play methods only spawn an effect, place it and
 * return an effect ID. Most Enqueue methods also note the amount in the basket and queue a change
 * object that carries the effect's ID, so the two stay tied together. If an effect cannot be
 * spawned, the ID passed in, or 0, takes its place, and the amounts are still recorded.
 */
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/AssetBasketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/services/rewards/AssetChangeBase.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/flyins/FlyIns.h"
#include "game/ui/flyins/SinkItem.h"
#include "game/ui/framework/GUIUtil.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Common.h"
#include "schema/wire/Level.h"
#include "schema/wire/Money.h"
#include "schema/wire/Silo.h"

// Effects of rewards and expenses that start before the jobs of the server's answer run.

namespace {

// Without an effect the given ID passes through unchanged, so a caller can hand the result on
// without checking whether the spawn worked.
std::int64_t Held(FlyInEffect* effect, std::int64_t given = 0) { return effect ? effect->HoldFX(given) : given; }

// Returns the effect it was given so that it can wrap a spawn call. A null effect stays null, and
// without a view the effect keeps the position it was spawned with.
template <class T>
T* At(const engine::SceneObject* view, T* effect) {
  if (effect && view) effect->object->SetPosition(view->Position());
  return effect;
}

CounterMagnet* SpawnAmount(std::string_view templateName, const engine::SceneObject* view, std::int32_t amount) {
  return At(view, FlyIns::Amount(templateName, amount));
}

// The result can be null, so callers check it before they set a texture or a position.
SinkItem* SpawnSink(std::string_view templateName, std::int32_t amount) {
  auto* effect = FlyInEffect::Spawn<SinkItem>(templateName);
  if (effect) effect->value = ToNumberString(amount);
  return effect;
}

// The height is added in world units before the conversion to a screen point, not in screen units
// after it. Without a target the result is a default point.
engine::Vector2 PointAbove(const engine::SceneObject* target, float height) {
  return target ? GUIUtil::TownWorldToUIScreenPoint(target->Position() + engine::Vector3{0, height, 0})
                : engine::Vector2();
}

}  // namespace

// This method and the four after it take no earlier effect ID, so they return 0 when nothing was
// spawned.
std::int64_t AssetChangesetManager::PlayRewardEffectCoin(View view, std::int32_t coin) {
  return Held(SpawnAmount("Magnet Coin", view, coin));
}

std::int64_t AssetChangesetManager::PlayRewardEffectCrystal(View view, std::int32_t crystal) {
  return Held(SpawnAmount("Magnet Crystal", view, crystal));
}

std::int64_t AssetChangesetManager::PlayRewardEffectHeart(View view, std::int32_t heart) {
  return Held(SpawnAmount("Magnet Heart", view, heart));
}

std::int64_t AssetChangesetManager::PlayRewardEffectExp(View view, std::int32_t exp) {
  return Held(SpawnAmount("Magnet Exp", view, exp));
}

std::int64_t AssetChangesetManager::PlayRewardEffectGuildExp(View view, std::int32_t exp) {
  return Held(SpawnAmount("Magnet Guild Exp", view, exp));
}

// The effect gets its destination from the caller: `end` is stored as the target object before the
// effect is held.
std::int64_t AssetChangesetManager::PlayRewardEffectGuildRacePoint(View view, engine::SceneObject* end,
                                                                   std::int32_t score) {
  auto* effect = SpawnAmount("Magnet Guild Race Point", view, score);
  if (effect) effect->targetObj = end;
  return Held(effect);
}

// The reward must not be null, because its item and count are read before anything else is
// checked. If no effect appears, the caller gets its own fxID back.
std::int64_t AssetChangesetManager::PlayRewardEffectArtifact(View view, const Reward& reward, std::int64_t fxID) {
  return Held(At(view, FlyIns::Artifact(reward->ItemRef(), reward->Count())), fxID);
}

std::int64_t AssetChangesetManager::PlayRewardEffectSpecialty(View view, const Reward& reward, std::int64_t fxID) {
  return Held(At(view, FlyIns::Specialty(reward->ItemRef(), reward->Count())), fxID);
}

std::int64_t AssetChangesetManager::PlayRewardEffectEquip(View view, const Reward& reward, std::int64_t fxID) {
  return Held(At(view, FlyIns::Equipment(reward->ItemRef(), reward->Count())), fxID);
}

// Places the effect by local coordinates instead of at an object's world position. The position is
// set before GoToStorage() is called, and the hold is taken last.
std::int64_t AssetChangesetManager::PlayRewardEffectEquip2(float x, float y, float z, const Reward& reward,
                                                           std::int64_t fxID) {
  auto* effect = FlyIns::Equipment(reward->ItemRef(), reward->Count());
  if (!effect) return fxID;
  effect->object->SetLocalPosition({x, y, z});
  effect->GoToStorage();
  return effect->HoldFX(fxID);
}

std::int64_t AssetChangesetManager::PlayRewardEffectFurniture(View view, const Reward& reward, std::int64_t fxID) {
  return Held(At(view, FlyIns::Furniture(reward->ItemRef(), reward->Count())), fxID);
}

std::int64_t AssetChangesetManager::PlayRewardEffectStuff(View view, const Reward& reward, std::int64_t fxID) {
  // An empty reward answers 0 and not the given fxID, unlike a failed spawn below, which returns
  // fxID.
  if (!reward || reward->Count() == 0) return 0;
  return Held(At(view, FlyIns::Stuff(reward->ItemRef(), reward->Count())), fxID);
}

std::int64_t AssetChangesetManager::PlayRewardEffectTicket(View view, const Reward& reward, std::int64_t fxID) {
  return Held(At(view, FlyIns::Ticket(reward->ItemRef(), reward->Count())), fxID);
}

std::int64_t AssetChangesetManager::PlayConsumeEffectCrystal(View view, std::int32_t amount, std::int64_t fxID) {
  return Held(At(view, SpawnSink("Sink Crystal", amount)), fxID);
}

// The ticket's ID only chooses the picture; the number shown is the amount.
std::int64_t AssetChangesetManager::PlayConsumeEffectTicket(View view, std::int32_t ticketRefID, std::int32_t amount,
                                                            std::int64_t fxID) {
  auto* effect = At(view, SpawnSink("Sink Item", amount));
  if (effect) effect->SetItemTexture(ResourceHelper::GetTicketIconTextureById(ticketRefID));
  return Held(effect, fxID);
}

// Can produce two effects side by side around x: with x = 100 the item stands at 133 and the
// experience at 67. Experience and stuff are separate changes, each with the ID of its own effect.
void AssetChangesetManager::EnqueueRewardEffectStuff(AssetBasketData& basket, float x, float y, const Stuff& stuff,
                                                     std::int32_t quantity, std::int32_t expMultiplier,
                                                     std::int32_t boostRatio) {
  constexpr float kApart = 33, kExpDelay = 0.6f;
  auto* item = FlyInEffect::Spawn<MagnetItem>("Magnet Item", {x + kApart, y, 0});
  // No experience is given in the alliance town, or when the multiplier is 0 or less.
  if (expMultiplier > 0 && !DataManager::Instance().IsInAllianceTown()) {
    auto gain = std::make_shared<Kivra::AvatarLevelChangeExp>();
    // AddExp() notes the experience in the basket and returns the amount, which then serves both
    // the queued change and the number on screen, so the two agree.
    gain->SetDeltaExp(Note(basket).AddExp(stuff.ID(), expMultiplier, boostRatio));
    auto* exp = FlyIns::Amount("Magnet Exp", gain->DeltaExp());
    if (exp) {
      exp->object->SetLocalPosition({x - kApart, y, 0});
      exp->startDelayInSec = kExpDelay;
    }
    // Queued outside the check above: without an effect the experience still counts, with ID 0.
    EnqueueExpFX(gain, Me().Level, Held(exp));
  }
  // This test comes after the experience, so a call with quantity 0 can still grant experience.
  if (quantity < 1) return;
  if (item) {
    item->SetItemTexture(ResourceHelper::GetItemIconTextureByName(stuff.Name()), stuff.Type(), stuff.Rare(),
                         stuff.ID());
    item->value = quantity;
  }
  // The hold is taken only inside this branch, so an item of undefined type is shown but neither
  // held nor recorded.
  if (stuff.Type() != Kivra::Blueprint::StuffType::Undefined) EnqueueStuff(basket, stuff, quantity, Held(item));
}

void AssetChangesetManager::EnqueueRewardEffectStuffInField(AssetBasketData& basket, View target, const Stuff& stuff,
                                                            std::int32_t quantity, std::int32_t expMultiplier,
                                                            std::int32_t boostRatio) {
  engine::Vector2 point = PointAbove(target, 1);
  EnqueueRewardEffectStuff(basket, point.x, point.y, stuff, quantity, expMultiplier, boostRatio);
}

// Records the gain with effect ID 0, as there is no effect to tie it to. Quantities of 0 or less
// are ignored.
void AssetChangesetManager::EnqueueRewardEffectStuffInFieldNotShowEffect(AssetBasketData& basket, const Stuff& stuff,
                                                                         std::int32_t quantity) {
  if (quantity > 0) EnqueueStuff(basket, stuff, quantity, 0);
}

// One sink stands for the whole expense. A coin change takes precedence as the number shown: with
// quantity -3 and coinDelta -50 the sink displays the -50, yet both amounts are recorded below.
void AssetChangesetManager::EnqueueConsumeEffectStuffInField(AssetBasketData& basket, View target, const Stuff& stuff,
                                                             std::int32_t quantity, std::int32_t coinDelta) {
  auto* sink = SpawnSink("Sink Item", coinDelta != 0 ? coinDelta : quantity);
  if (sink) {
    engine::Vector2 point = PointAbove(target, 2);
    sink->object->SetLocalPosition({point.x, point.y, 0});
    sink->startDelayInSec = 0;
    sink->SetItemTexture(ResourceHelper::GetItemIconTextureByName(stuff.Name()));
  }
  // Held once, and the same ID then goes to both the coin change and the stuff change.
  std::int64_t fxID = Held(sink);
  if (coinDelta != 0) {
    Note(basket).AddCoin(coinDelta);
    auto spent = std::make_shared<Kivra::AvatarMoneyChangeCoin>();
    spent->SetDeltaCoin(coinDelta);
    Enqueue(std::make_shared<AssetChangeCoin>(fxID, spent));
  }
  // Tests for nonzero rather than positive, so that negative quantities are recorded too.
  if (quantity != 0) EnqueueStuff(basket, stuff, quantity, fxID);
}

// Only shows effects: nothing is noted in a basket or queued here. All of them start at the same
// place, 300 above the target's local position, or above the default position if there is no
// target.
void AssetChangesetManager::EnqueueRewardEffectStuffInMasterWork(
    const engine::OrderedMap<std::int32_t, std::int64_t>& counts, View target) {
  engine::Vector3 place = (target ? target->LocalPosition() : engine::Vector3()) + engine::Vector3{0, 300, 0};
  for (const auto& [stuffID, count] : counts) {
    auto stuff = Designs().Stuff->Item(stuffID);
    // An unknown stuff ID also yields a null effect, so the one check below skips both cases and
    // the loop goes on with the next entry.
    auto* effect = stuff ? FlyInEffect::Spawn<MasterMagnetItem>("Master/MasterMagnetItem", place) : nullptr;
    if (!effect) continue;
    effect->SetItemTexture(ResourceHelper::GetItemIconTextureByName(stuff->Name()), stuff->Type(), stuff->Rare());
    effect->value = count;
    if (stuff->Type() != Kivra::Blueprint::StuffType::Undefined) effect->HoldFX();
  }
}

// Writes the same quantity twice, as a note in the basket and as a queued change, and the two must
// stay equal. Types other than Silo and Barn leave both untouched.
void AssetChangesetManager::EnqueueStuff(AssetBasketData& basket, const Stuff& stuff, std::int32_t quantity,
                                         std::int64_t fxID) {
  if (stuff.Type() == Kivra::Blueprint::StuffType::Silo) {
    Note(basket).AddSiloItem(stuff.ID(), quantity);
    auto count = std::make_shared<Kivra::SiloItemChangeCount>();
    count->SetSiloItemRef(stuff.ID());
    count->SetDeltaItemCount(quantity);
    Enqueue(std::make_shared<AssetChangeSiloCount>(fxID, count));
  } else if (stuff.Type() == Kivra::Blueprint::StuffType::Barn) {
    Note(basket).AddBarnItem(stuff.ID(), quantity);
    auto count = std::make_shared<Kivra::BarnItemChangeCount>();
    count->SetBarnItemRef(stuff.ID());
    count->SetDeltaItemCount(quantity);
    Enqueue(std::make_shared<AssetChangeBarnCount>(fxID, count));
  }
}
