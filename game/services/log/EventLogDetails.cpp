/*
 * Logs actions whose values have to be looked up, picked out of change lists or converted to text
 * first. A handler passes the results to a LoggedAction, either through Own as values of the
 * action or through Changes as tags beside the money, asset or other changes. Lookups read the
 * data as they are at that moment, so a handler has to be called while the town, game or shop it
 * asks about is still loaded. When something is missing, the handlers log 0, leave the key out or
 * write nothing, depending on the action.
 */
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/events/LadderGameData.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/MissionCenterData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/design/EquipmentSocket.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/services/log/LoggedAction.h"
#include "game/text/NameText.h"
#include "schema/design/Building.h"
#include "schema/design/Clothing.h"
#include "schema/design/DailyMission.h"
#include "schema/design/MiniGame.h"
#include "schema/design/Npc.h"
#include "schema/design/Ranking.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/BeautyShop.h"
#include "schema/wire/Billing.h"
#include "schema/wire/Common.h"
#include "schema/wire/DailyMission.h"
#include "schema/wire/Fish.h"
#include "schema/wire/FriendGift.h"
#include "schema/wire/GuildMember.h"
#include "schema/wire/GuildRace.h"
#include "schema/wire/LadderGame.h"
#include "schema/wire/LemurGame.h"
#include "schema/wire/Package.h"
#include "schema/wire/Shop.h"

#include <algorithm>
#include <optional>

// The actions whose log lines contain values that have to be looked up or calculated.

namespace {

DataManager& Data() { return DataManager::Instance(); }
// This helper and the ones below turn missing data into 0 or null, so handlers can call them
// without first checking for a resident or a town. A ResidentID of 0 in a line means that no
// resident was held.
std::int64_t HostID() { return Data().Resident ? Data().Resident->ID : 0; }
std::shared_ptr<LadderGameData> Ladder() { return Data().Town ? Data().Town->LadderGame : nullptr; }
std::int32_t LadderSeed() { return Ladder() ? Ladder()->GameSeed.Value() : 0; }
std::shared_ptr<LemurGameData> Lemurs() { return Data().Town ? Data().Town->LemurGame : nullptr; }

EventLog::Values RoundOf(const LemurGameData& game) {
  // The state's numeric value is used directly as the index, so the names must keep the order of
  // the enum: 4 gives Playing. A new state needs its name here as well.
  constexpr const char* kStates[] = {"None", "Idle", "Joinable", "Ready", "Playing", "Finished", "Rewardable"};
  return {{EventKeys::ResidentID, HostID()},
          {EventKeys::State, kStates[static_cast<int>(game.State.Value())]},
          {EventKeys::JoinStartAt, TimeText(game.JoinStartAt.Value())}};
}

// Finds the shop's design reference from its building number. The result is 0 when there is no
// such building, when it is not a ShopData or when it has no ShopRef; dynamic_cast turns a null
// pointer into null, so one test covers the first two cases.
std::int32_t ShopRefOf(std::int64_t buildingNo) {
  auto building = GetOrNull(Data().Buildings, InstanceID{IdentifierType::Shop, buildingNo, 0});
  auto* shop = dynamic_cast<ShopData*>(building.get());
  return shop && shop->ShopRef ? shop->ShopRef->ID() : 0;
}

// Returns the first part of the wanted kind, or null if no change has it. The kind is given as a
// pointer to the accessor, which lets one function serve friend gifts and packages. The returned
// shared_ptr keeps the part alive independently of the list.
template <class Change, class Part>
std::shared_ptr<Part> FirstPart(const EventLogManager::List<Change>& changes,
                                const std::shared_ptr<Part>& (Change::*part)() const) {
  for (const auto& change : changes) {
    if (const auto& found = (*change.*part)()) return found;
  }
  return nullptr;
}

}  // namespace

void EventLogManager::OnAquariumConstruct(const List<Kivra::AquariumChangeBase>& changes, const AssetArgs& assets) {
  // Zero stands for not found. A later match replaces an earlier one, so an added aquarium 3
  // followed by a WaitForBuild state for 5 leaves 5.
  std::int32_t ref = 0;
  for (const auto& change : changes) {
    if (const auto& add = change->AquariumChangeAdd()) {
      if (add->NewAquarium()) ref = add->NewAquarium()->AquariumRef();
    } else if (const auto& state = change->AquariumChangeState()) {
      // Other state changes say nothing about a start of building and leave ref as it was.
      if (state->State() == Kivra::AquariumState::WaitForBuild) ref = state->AquariumRef();
    }
  }
  LoggedAction action(Source::AquariumConstruct);
  // Without a reference the action gets no value of its own, but the asset changes are still
  // logged.
  if (ref != 0) action.Own({{Key::AquariumRef, ref}});
  action.Changes(assets);
}

void EventLogManager::OnAvatarCreate(Kivra::Blueprint::Gender gender, std::int32_t hairRef, std::int32_t hairColorRef,
                                     std::int32_t faceRef, std::int32_t skinColorRef, std::int32_t /*bodyRef*/,
                                     bool random) {
  // Gender is 0 for Male and 1 otherwise, and random becomes 1 or 0, whereas OnOutfitOriginReplace
  // logs the gender by name. The body reference is accepted but not logged.
  LoggedAction(Source::AvatarCreate)
      .Own({{Key::Gender, gender == Kivra::Blueprint::Gender::Male ? 0 : 1},
            {Key::HairRef, hairRef},
            {Key::HairColorRef, hairColorRef},
            {Key::FaceRef, faceRef},
            {Key::SkinColorRef, skinColorRef},
            {Key::Random, random ? 1 : 0}});
}

void EventLogManager::OnBeautyShopConstruct(const List<Kivra::BeautyShopChangeBase>& changes, const AssetArgs& assets) {
  std::int32_t ref = 0;
  for (const auto& change : changes) {
    const auto& state = change->BeautyShopChangeState();
    // Unlike the aquarium, only a state change can supply the reference here, and it must be the
    // one to WaitForBuild. The last match counts.
    if (state && state->State() == Kivra::BeautyShopState::WaitForBuild) ref = state->BeautyShopRef();
  }
  LoggedAction action(Source::BeautyShopConstruct);
  if (ref != 0) action.Own({{Key::BeautyShopRef, ref}});
  action.Changes(assets);
}

void EventLogManager::OnBillingCollect(std::int32_t billingNo, std::int32_t saleItemRef, bool thirdParty,
                                       const List<Kivra::PaymentFirstEventChangeBase>& paymentFirstChanges,
                                       const EventLogArgs& logArgs) {
  EventLog::Values own = {{Key::SaleItemRef, saleItemRef}, {Key::ThirdParty, thirdParty ? "True" : "False"}};
  // The part is tested for null before its flag is read, since a change may be of another kind.
  // One change with the flag set is enough.
  bool isFirst = std::ranges::any_of(paymentFirstChanges, [](const auto& change) {
    return change->PaymentFirstEventChangeState() && change->PaymentFirstEventChangeState()->PaymentFirst();
  });
  // FirstPaid is written only when it holds, so a missing key means no, while ThirdParty is
  // spelled out both ways.
  if (isFirst) own.emplace_back(Key::FirstPaid, "True");
  LoggedAction(Source::BillingCollect)
      .Own(own)
      .Changes(logArgs, {{Key::BillingNo, billingNo}, {Key::SaleItemRef, saleItemRef}});
}

void EventLogManager::OnDailyMissionAction(std::int32_t action, const NonAssetArgs& nonAssets) {
  // The plain number is converted to its enum type so that NameText can log a name. The join reply
  // and the ranking category are treated the same way.
  LoggedAction(Source::DailyMissionAction)
      .Changes(nonAssets, {{Key::Action, NameText(Kivra::Blueprint::DailyMissionAction{action})}});
}

void EventLogManager::OnDailyMissionLineRewardCollect(std::int32_t lineRef, const AssetArgs& assets,
                                                      const std::string& missionType) {
  EventLog::Values own = {{Key::DailyMissionLineRef, lineRef}};
  auto mission = GetOrNull(Me().MissionData->Missions, missionType);
  // The points are an extra: if there is no mission of this type, the line goes out without Point
  // and the reward is logged all the same.
  if (mission) own.emplace_back(Key::Point, mission->MissionPoint());
  LoggedAction(Source::DailyMissionLineRewardCollect).Own(own).Changes(assets, {{Key::DailyMissionLineRef, lineRef}});
}

void EventLogManager::OnFacebookFriendRewardCollect(const MoneyChanges& money,
                                                    const List<Kivra::TicketChangeBase>& tickets) {
  constexpr Source kSource = Source::FacebookFriendRewardCollect;
  // The money has to be logged first, because the SeqID of that action is then used for the
  // tickets, which puts both under one number. With no ticket changes, OnTicketChanged adds
  // nothing.
  OnTicketChanged(LoggedAction(kSource).Changes(money).SeqID, kSource, tickets);
}

void EventLogManager::OnFameReward(std::int32_t fameRef, float diaBonusForPayment,
                                   const List<Kivra::RewardItem>& tickets) {
  // The tickets are rows of the action itself and not changes, so they have a Count but neither
  // delta nor total.
  LoggedAction::Sets sets;
  for (const auto& ticket : tickets)
    sets.push_back({{Key::TicketRef, ticket->ItemRef()}, {Key::Count, ticket->Count()}});
  LoggedAction(Source::FameReward).Own({{Key::FameRef, fameRef}, {Key::DiaBonusForPayment, diaBonusForPayment}}, sets);
}

void EventLogManager::OnFishingPlay(std::int64_t residentID, const EventLogArgs& logArgs) {
  EventLog::Values tags = {{Key::ResidentID, residentID}};
  const auto& keepnet = Me().Keepnet;
  // The fish is the first one in the keepnet at the time of the call. With an empty keepnet the
  // tag is left out, since front() needs an element.
  if (!keepnet.empty()) tags.emplace_back(Key::FishRef, keepnet.front()->FishRef());
  LoggedAction(Source::FishingPlay).Changes(logArgs, tags);
}

void EventLogManager::OnFriendGiftAdd(std::int64_t residentID, const List<Kivra::FriendGiftChangeBase>& changes,
                                      const AssetArgs& assets) {
  auto add = FirstPart(changes, &Kivra::FriendGiftChangeBase::FriendGiftChangeAdd);
  // The gift number is 0 if there is no addition or the addition lacks its gift. The line is
  // written either way.
  std::int32_t no = add && add->NewFriendGift() ? add->NewFriendGift()->FriendGiftNo() : 0;
  LoggedAction(Source::FriendGiftAdd).Own({{Key::ResidentID, residentID}, {Key::FriendGiftNo, no}}).Changes(assets);
}

void EventLogManager::OnGuildJoinReply(std::int64_t guildID, std::int64_t memberID, std::int32_t replyType) {
  LoggedAction(Source::GuildJoinReply)
      .Own({{Key::GuildID, guildID},
            {Key::MemberID, memberID},
            {Key::Result, NameText(Kivra::GuildJoinReplyType{replyType})}});
}

void EventLogManager::OnGuildRaceOrderTaskClose(std::int64_t guildID, std::int64_t turnID, std::int64_t raceID,
                                                std::int32_t taskNo, const List<Kivra::GuildRaceChangeBase>& changes,
                                                const AssetArgs& assets) {
  // Starts empty and not at 0, so that the first score is taken whatever its value.
  std::optional<std::int64_t> best;
  for (const auto& change : changes) {
    const auto& score = change->GuildRaceChangeScore();
    // An empty optional compares as less than any value, so this keeps the highest score without a
    // special first case. Scores 120, 90 and 150 leave 150; no scores at all are logged as 0
    // below.
    if (score && best < score->NewScore()) best = score->NewScore();
  }
  LoggedAction(Source::GuildRaceOrderBoxClose)
      .Changes(assets, {{Key::GuildID, guildID},
                        {Key::TurnID, turnID},
                        {Key::RaceID, raceID},
                        {Key::TaskNo, taskNo},
                        {Key::Score, best.value_or(0)}});
}

// The seed is read here and not passed in, so the call has to come before the game is cleared, or
// it logs 0.
void EventLogManager::OnLadderGameClose() { LoggedAction(Source::LadderGameClose).Own({{Key::Seed, LadderSeed()}}); }

void EventLogManager::OnLadderGameCommissionCollect(const AssetArgs& assets) {
  LoggedAction(Source::LadderGameCommissionCollect).Changes(assets, {{Key::Seed, LadderSeed()}});
}

void EventLogManager::OnLadderGameCoolTimeSkip(const AssetArgs& assets) {
  LoggedAction(Source::LadderGameCoolTimeSkip).Changes(assets, {{Key::Seed, LadderSeed()}});
}

void EventLogManager::OnLadderGameJoin(std::int32_t slotNo, const AssetArgs& assets) {
  LoggedAction(Source::LadderGameJoin)
      .Changes(assets, {{Key::ResidentID, HostID()}, {Key::Seed, LadderSeed()}, {Key::SlotNo, slotNo}});
}

void EventLogManager::OnLadderGameOpen() {
  auto game = Ladder();
  // The values below describe the game itself, so without one there is no line, whereas the other
  // ladder handlers go on with 0.
  if (!game) return;
  LoggedAction(Source::LadderGameOpen)
      .Own({{Key::Seed, LadderSeed()},
            {Key::Capacity, game->SlotCount},
            {Key::FeeRef, game->FeeRef ? game->FeeRef->ID() : 0},
            {Key::Quantity, game->FeeItemCount},
            {Key::PlayerTarget, NameText(game->PlayerTarget.Value())}});
}

void EventLogManager::OnLadderGameRewardCollect(std::int32_t slotNo, const AssetArgs& assets) {
  LoggedAction(Source::LadderGameRewardCollect)
      .Changes(assets, {{Key::ResidentID, HostID()}, {Key::Seed, LadderSeed()}, {Key::SlotNo, slotNo}});
}

void EventLogManager::OnLadderGameSlotAdd(const AssetArgs& assets) {
  // Logs the highest slot count as held at this moment, so whether the new slot is included
  // depends on the data having been updated before the call.
  LoggedAction(Source::LadderGameSlotAdd)
      .Changes(assets, {{Key::SlotNo, Ladder() ? Ladder()->MaxSlotCount.Value() : 0}});
}

void EventLogManager::OnLemurGameAdd() {
  // No game, no line, as RoundOf needs one to describe.
  if (auto game = Lemurs()) LoggedAction(Source::LemurGameAdd).Own(RoundOf(*game));
}

void EventLogManager::OnLemurGamePlayerHit(std::int32_t gemNo, std::int32_t gemRef) {
  EventLog::Values own = {{Key::ResidentID, HostID()}, {Key::GemNo, gemNo}, {Key::GemRef, gemRef}};
  if (auto game = Lemurs()) {
    // The last argument is a projection: the search compares each player's ID with the local
    // avatar's, although the list holds player objects.
    auto me = std::ranges::find(game->Players, Data().MyAvatarID,
                                [](const auto& player) { return player->PlayerID.Value(); });
    // The total is added only if the local avatar is among the players. Otherwise the hit is still
    // logged, just without Total.
    if (me != game->Players.end()) own.emplace_back(Key::Total, (*me)->TotalScore.Value());
  }
  LoggedAction(Source::LemurGamePlayerHit).Own(own);
}

void EventLogManager::OnLemurGamePlayerJoin() {
  if (auto game = Lemurs()) LoggedAction(Source::LemurGamePlayerJoin).Own(RoundOf(*game));
}

void EventLogManager::OnLemurGameResultInfo(const List<Kivra::LemurGamePlayer>& players) {
  // Each player gets a row with the result from the given list, while Total comes from the game
  // held locally and is 0 if there is none.
  LoggedAction::Sets sets;
  for (const auto& player : players) {
    sets.push_back({{Key::AvatarID, player->PlayerId()},
                    {Key::Nickname, player->Nickname()},
                    {Key::Rank, player->Rank()},
                    {Key::Score, player->PlayerScore()}});
  }
  LoggedAction(Source::LemurGameResultInfo)
      .Own({{Key::ResidentID, HostID()}, {Key::Total, Lemurs() ? Lemurs()->TotalScore.Value() : 0}}, sets);
}

void EventLogManager::OnLemurGameRewardCollect(const AssetArgs& assets) {
  // Without a game a default DateTime is turned into text, so the PlayStartAt tag is present in
  // either case.
  engine::DateTime start = Lemurs() ? Lemurs()->PlayStartAt.Value() : engine::DateTime();
  LoggedAction(Source::LemurGameRewardCollect)
      .Changes(assets, {{Key::ResidentID, HostID()}, {Key::PlayStartAt, TimeText(start)}});
}

void EventLogManager::OnLemurGameStart() {
  auto game = Lemurs();
  if (!game) return;
  // Extends the common round values with the start time. The rows name the players held in the
  // game now, so the game must be filled before this is called.
  EventLog::Values own = RoundOf(*game);
  own.emplace_back(Key::PlayStartAt, TimeText(game->PlayStartAt.Value()));
  LoggedAction::Sets sets;
  for (const auto& player : game->Players) {
    sets.push_back({{Key::AvatarID, player->PlayerID.Value()}, {Key::Nickname, player->Nickname.Value()}});
  }
  LoggedAction(Source::LemurGameStart).Own(own, sets);
}

void EventLogManager::OnOutfitOriginReplace(const MoneyChanges& money) {
  // The look is read at the time of the call and has to exist, as the pointer is followed without
  // a test.
  const auto& look = *Me().Appearence;
  // Gives the ID of the piece in a socket, or 0 for an empty one. Hair and face are worn pieces,
  // while their colours are plain fields of the look.
  auto worn = [&](EquipmentSocket socket) {
    auto piece = look.GetEquipmentBySocket(socket, true);
    return piece ? piece->ID() : 0;
  };
  LoggedAction(Source::OutfitOriginReplace)
      .Own({{Key::Gender, NameText(look.Gender)},
            {Key::HairRef, worn(EquipmentSocket::Hair)},
            {Key::HairColorRef, look.HairColorRefID},
            {Key::FaceRef, worn(EquipmentSocket::Face)},
            {Key::SkinColorRef, look.SkinColorRefID}})
      .Changes(money);
}

void EventLogManager::OnPackageAdd(std::int64_t residentID, const List<Kivra::PackageChangeBase>& changes,
                                   const std::string& message, const AssetArgs& assets) {
  auto add = FirstPart(changes, &Kivra::PackageChangeBase::PackageChangeAdd);
  // As with friend gifts, 0 stands for an addition that is missing or has no package in it.
  std::int32_t no = add && add->NewPackage() ? add->NewPackage()->PackageNo() : 0;
  LoggedAction(Source::PackageAdd)
      .Own({{Key::ResidentID, residentID}, {Key::PackageNo, no}, {Key::Msg, message}})
      .Changes(assets);
}

void EventLogManager::OnRankingRewardCollect(std::int32_t category, const EventLogArgs& logArgs) {
  LoggedAction(Source::RankingRewardCollect)
      .Changes(logArgs, {{Key::Category, NameText(Kivra::Blueprint::RankingCategory{category})}});
}

void EventLogManager::OnShopConstruct(const List<Kivra::ShopChangeBase>& changes, const AssetArgs& assets) {
  // Unlike the aquarium and the beauty shop, any state change counts here, not just WaitForBuild.
  // The last change with either part wins, and ShopRef is logged even when it stays 0.
  std::int32_t ref = 0;
  for (const auto& change : changes) {
    if (const auto& add = change->ShopChangeAdd()) {
      ref = add->ShopRef();
    } else if (const auto& state = change->ShopChangeState()) {
      ref = state->ShopRef();
    }
  }
  LoggedAction(Source::ShopConstruct).Own({{Key::ShopRef, ref}}).Changes(assets, {{Key::ShopRef, ref}});
}

void EventLogManager::OnShopItemRewardCollect(std::int64_t buildingNo, const MoneyChanges& money) {
  // The caller knows only the building number, so the shop's reference is looked up for the tag.
  LoggedAction(Source::ShopItemRewardCollect).Changes(money, {{Key::ShopRef, ShopRefOf(buildingNo)}});
}

void EventLogManager::OnShopItemUpdateNow(std::int64_t buildingNo, const MoneyChanges& money) {
  LoggedAction(Source::ShopItemUpdateNow).Changes(money, {{Key::ShopRef, ShopRefOf(buildingNo)}});
}

void EventLogManager::OnSpecialtyMakerHanderConfirm(std::int32_t specialtyRef, std::int64_t handerID, bool accept,
                                                    const AssetArgs& assets) {
  LoggedAction(Source::SpecialtyMakerHanderConfirm)
      .Own({{Key::SpecialtyRef, specialtyRef}, {Key::HanderID, handerID}, {Key::Result, accept ? "Accept" : "Reject"}})
      .Changes(assets);
}

// The removed trees are rows of the action itself, which has no other values. Its SeqID then goes
// to OnBarnChanged, so that the barn items appear under the same number, and no barn line follows
// if no item count changed.
void EventLogManager::OnTreeRemove(const std::vector<std::int32_t>& treeRefs, const List<Kivra::BarnChangeBase>& barn) {
  LoggedAction::Sets sets;
  for (std::int32_t ref : treeRefs) sets.push_back({{Key::TreeRef, ref}});
  OnBarnChanged(LoggedAction(Source::TreeRemove).Own({}, sets).SeqID, Source::TreeRemove, barn);
}
