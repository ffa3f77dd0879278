/*
 * Takes the rewards of a piece of mail: checks the room, locks the mailbox, starts the flying
 * effects and sends the request. Take collects the effects' IDs in one AssetArgs, which LetFly
 * fills reward by reward and the request then carries. Two tables map the type of an item to the
 * effect to play and to the place for its ID. This order matters, because the IDs must exist
 * before the request is made.
 */
#include "game/ui/screens/post/PostRewards.h"

#include "game/data/DataManager.h"
#include "game/data/player/AssetArgs.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/MailBoxData.h"
#include "game/data/social/SocialMailBoxData.h"
#include "game/net/requests/MailboxRequests.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/StoreRoom.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/post/MailSlotData.h"
#include "schema/wire/Common.h"

namespace PostRewards {
namespace {

using Manager = AssetChangesetManager;
using Reward = Manager::Reward;

// For rewards that are a plain amount: the effect needs the count but no item reference. `hold` is
// the setter that stores the effect's ID.
struct AmountFlight {
  TItemType type;
  std::int64_t (Manager::*play)(Manager::View, std::int32_t);
  AssetArgs& (AssetArgs::*hold)(std::int64_t);
};
constexpr AmountFlight kAmounts[] = {
    {TItemType::Coin, &Manager::PlayRewardEffectCoin, &AssetArgs::SetCoinFxID},
    {TItemType::Crystal, &Manager::PlayRewardEffectCrystal, &AssetArgs::SetCrystalFxID},
    {TItemType::Heart, &Manager::PlayRewardEffectHeart, &AssetArgs::SetHeartFxID},
};

// Several items of a kind share one effect's ID, so their counter stops waiting when the first of them lands.
struct ThingFlight {
  TItemType type;
  std::int64_t (Manager::*play)(Manager::View, const Reward&, std::int64_t);
  // nullptr if the effect's ID is not passed on. The item still flies, but the request does not
  // mention it.
  std::int64_t AssetArgs::* effect;
};
constexpr ThingFlight kThings[] = {
    {TItemType::Stuff, &Manager::PlayRewardEffectStuff, &AssetArgs::BarnFxID},
    {TItemType::Equipment, &Manager::PlayRewardEffectEquip, &AssetArgs::QuiptFxID},
    {TItemType::Furniture, &Manager::PlayRewardEffectFurniture, nullptr},
    {TItemType::Artifact, &Manager::PlayRewardEffectArtifact, nullptr},
    {TItemType::Specialty, &Manager::PlayRewardEffectSpecialty, &AssetArgs::SpecialtyFxID},
    {TItemType::Ticket, &Manager::PlayRewardEffectTicket, &AssetArgs::TicketFxID},
};

// The two kinds of mail have separate boxes, and the lock has to be that of the box the mail lies
// in.
std::shared_ptr<LockableBase> BoxOf(const MailSlotData& mail) {
  const MyAvatarData& me = Me();
  if (mail.Mail) return me.MailBox;
  return me.SocialMailBox;
}

}  // namespace

// A type that is in neither table falls through both loops and starts no effect.
void LetFly(const TItem& item, const engine::SceneObject* from, AssetArgs& effects) {
  Manager& manager = Manager::Instance();
  for (const AmountFlight& flight : kAmounts) {
    if (flight.type == item.type) (effects.*flight.hold)((manager.*flight.play)(from, item.count));
  }
  for (const ThingFlight& flight : kThings) {
    if (flight.type != item.type) continue;
    auto reward = std::make_shared<Kivra::RewardItem>();
    reward->SetItemRef(item.itemRef);
    reward->SetCount(item.count);
    // The first item of a kind passes 0. If it gets ID 7, the second one passes 7 and so joins
    // that effect.
    std::int64_t effect = (manager.*flight.play)(from, reward, flight.effect ? effects.*flight.effect : 0);
    if (flight.effect) effects.*flight.effect = effect;
  }
  // Stuff may go into the silo as well as the barn, so both counters get the same ID.
  effects.SiloFxID = effects.BarnFxID;
}

NetworkHelper::Context Take(const MailSlotData& mail, const Place& from) {
  std::shared_ptr<LockableBase> box = BoxOf(mail);
  if (box->IsLocked()) return nullptr;
  // An empty fault means that all rewards fit together. The check comes before the lock and the
  // effects, so after a refusal the box is free and nothing has flown.
  if (std::string_view fault = StoreRoom(mail.Rewards()).Fault(); !fault.empty()) {
    WidgetManager::Instance().Alert(AlertMessageType::Prohibition, fault);
    return nullptr;
  }
  // From here on a second tap is turned away by IsLocked, until the request releases the box.
  box->TryLock();
  AssetArgs effects;
  // `from` gets the index in Rewards(), so the caller's places have to be in that same order.
  for (std::size_t i = 0; i < mail.Rewards().size(); i++) LetFly(mail.Rewards()[i], from(i), effects);
  auto request = mail.Mail ? NetworkHelper::SendMailRead(mail.Number, effects)
                           : NetworkHelper::SendSocialMailRead(mail.Number, effects);
  // The caller can attach its own OnSuccess to the returned request.
  return request->Unlock(box);
}

}  // namespace PostRewards
