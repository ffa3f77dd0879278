/*
 * Holds the season pass as the servers last sent it and works out from it which prizes wait,
 * whether the advanced pass can still be bought and how a prize is shown. UpdateData() overwrites
 * the fields, and the other methods compare them with the design's levels, the purchases and the
 * tickets in the player's data. Before the sign-in there are no levels, purchases or tickets, so
 * each check has to give an answer without them.
 */
#include "game/data/events/BattleTicketData.h"

#include "engine/render/materials/Texture.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/player/TItemType.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/StringUtil.h"
#include "schema/design/BattleTicket.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/text/Item.h"
#include "schema/wire/BattleTicket.h"
#include "schema/wire/Billing.h"

#include <algorithm>

using Kivra::Blueprint::KindType;

static bool Has(const std::vector<std::int32_t>& levels, std::int32_t level) {
  return std::ranges::find(levels, level) != levels.end();
}

// Returns the levels of the season's pass, or an empty list before the sign-in.
static const MyAvatarData::List<Kivra::BattleTicketCfg>& Levels() {
  // Static because a reference to it is returned: a plain local list would be gone by the time the
  // caller reads it.
  static const MyAvatarData::List<Kivra::BattleTicketCfg> none;
  const auto& avatar = DataManager::Instance().MyAvatar;
  return avatar ? avatar->BattleTicketCfg : none;
}

void BattleTicketData::UpdateData(const Kivra::BattleTicketInfo& info) {
  Level = info.Level();
  Exp = info.Exp();
  IsAdvance = info.IsAdvance();
  // Both lists are replaced, not merged, so a level that is absent from the new message counts as
  // unclaimed again.
  UpdateGotList(info.NormalPirzeList(), info.AdvancePirzeList());
  StartAt = info.StarAt();
  EndAt = info.EndAt();
  SeasonName = info.SeasonName();
  BattleTicketPaymentID = info.BattleTicketPaymentID();
  DayAccumulateExp = info.DayAccumulateExp();
  GachaTicketID = info.GachaTicketID();
}

// The parameters are copies owned by this call. Swapping hands their contents to the fields
// without a second copy, and the old lists are freed with the parameters on return.
void BattleTicketData::UpdateGotList(std::vector<std::int32_t> normalList, std::vector<std::int32_t> advancedList) {
  N_GotList.swap(normalList);
  S_GotList.swap(advancedList);
}

// BillingBox holds the purchases not collected yet, so a match with BattleTicketPaymentID keeps
// the player from paying twice. Before the sign-in only IsAdvance decides.
bool BattleTicketData::IsCanGradeUp() const {
  const auto& avatar = DataManager::Instance().MyAvatar;
  return !IsAdvance && !(avatar && std::ranges::any_of(avatar->BillingBox, [this](const auto& billing) {
                           return billing->SaleItemRef() == BattleTicketPaymentID;
                         }));
}

// Looks at the advanced prizes alone, including those of levels not reached yet. With an empty
// level list the result is true, as all_of has nothing to refute.
bool BattleTicketData::IsGotedAllReward() const {
  return std::ranges::all_of(Levels(), [this](const auto& level) { return Has(S_GotList, level->Level()); });
}

// Levels above the player's own raise no red node and so do not count. At Level 3 without the
// advanced pass, an N_GotList of 1, 2 and 3 is enough for true, however many levels follow.
bool BattleTicketData::IsGotedCurrentAllReward() const {
  return std::ranges::all_of(Levels(), [this](const auto& level) {
    return !ShowSlotNRedNode(level->Level()) && !ShowSlotSRedNode(level->Level());
  });
}

std::int32_t BattleTicketData::LotteryTicketCount() const {
  const auto& avatar = DataManager::Instance().MyAvatar;
  return avatar && avatar->Ticket ? avatar->Ticket->GetCount(GachaTicketID) : 0;
}

bool BattleTicketData::ShowSlotNRedNode(std::int32_t level) const { return level <= Level && !Has(N_GotList, level); }

bool BattleTicketData::ShowSlotSRedNode(std::int32_t level) const {
  return level <= Level && IsAdvance && !Has(S_GotList, level);
}

bool BattleTicketData::ShowMainRedNode() const {
  // Caps the loop at the levels that the design has: Level 12 in a pass of 10 levels checks 1 to
  // 10. The loop relies on levels being numbered from 1 without gaps. Before the sign-in the cap
  // is 0 and the result false.
  auto last = std::min(Level, static_cast<std::int32_t>(Levels().size()));
  for (std::int32_t level = 1; level <= last; ++level) {
    if (ShowSlotNRedNode(level) || ShowSlotSRedNode(level)) return true;
  }
  return false;
}

// Coins and crystals have one picture each, so `id` matters only for stuff, limit and ticket
// prizes. Other kinds give nullptr, which callers must expect.
std::shared_ptr<engine::Texture> BattleTicketData::GetTextureByKindType(KindType kind, std::int32_t id) {
  switch (kind) {
    case KindType::Stuff:
    case KindType::Limit:
      return ResourceHelper::GetStuffIconTextureById(id);
    case KindType::Ticket:
      return ResourceHelper::GetTicketIconTextureById(id);
    case KindType::Coin:
      return ResourceHelper::Load<engine::Texture>(E_BUNDLE_TYPE::GUITexItem, -1, "Coin");
    case KindType::FreeCrystal:
      return ResourceHelper::Load<engine::Texture>(E_BUNDLE_TYPE::GUITexItem, -10, "Crystal");
    default:
      return nullptr;
  }
}

std::string BattleTicketData::GetNameByKindType(KindType kind, std::int32_t id) {
  const auto& tables = Designs();
  switch (kind) {
    case KindType::Stuff:
    case KindType::Limit:
      return BlueprintExtensions::L10N(tables.Stuff->Item(id))->ExtName();
    case KindType::Ticket:
      return BlueprintExtensions::L10N(tables.Ticket->Item(id))->ExtName();
    case KindType::Coin:
      return "Coin";
    case KindType::FreeCrystal:
      return StringUtil::GetUIString("FreeCrystal");
    default:
      return {};
  }
}

std::string BattleTicketData::GetDescByKindType(KindType kind, std::int32_t id) {
  const auto& tables = Designs();
  switch (kind) {
    case KindType::Stuff:
    case KindType::Limit:
      return BlueprintExtensions::L10N(tables.Stuff->Item(id))->Desc();
    case KindType::Ticket:
      return BlueprintExtensions::L10N(tables.Ticket->Item(id))->Desc();
    default:
      // Coins and crystals have no description in the tables, so their name stands in for it.
      // Kinds unknown to both functions end up with an empty string.
      return GetNameByKindType(kind, id);
  }
}

TItemType BattleTicketData::KindType2TItemType(KindType kind) {
  switch (kind) {
    case KindType::Stuff:
      return TItemType::Stuff;
    case KindType::Coin:
      return TItemType::Coin;
    case KindType::Ticket:
      return TItemType::Ticket;
    case KindType::FreeCrystal:
      return TItemType::Crystal;
    default:
      return TItemType::None;
  }
}
