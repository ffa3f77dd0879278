#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Texture;
}
enum class TItemType : std::int32_t;

// The season's pass. It has a prize for each level, and a second one for players who have bought the advanced pass.
class BattleTicketData {
 public:
  void UpdateData(const Kivra::BattleTicketInfo& info);
  void UpdateGotList(std::vector<std::int32_t> normalList, std::vector<std::int32_t> advancedList);

  // IsCanGradeUp() returns whether the player can buy the advanced pass: not if they have it already, or have bought it
  // but not collected it yet.
  bool IsCanGradeUp() const;
  bool IsGotedAllReward() const;
  // Whether the player has claimed all prizes that can be claimed now.
  bool IsGotedCurrentAllReward() const;
  std::int32_t LotteryTicketCount() const;

  // Whether a prize waits to be claimed: the normal prize of the level, the advanced one, or any prize of any level.
  bool ShowSlotNRedNode(std::int32_t level) const;
  bool ShowSlotSRedNode(std::int32_t level) const;
  bool ShowMainRedNode() const;

  // Picture, name, description and item type of a prize.
  static std::shared_ptr<engine::Texture> GetTextureByKindType(Kivra::Blueprint::KindType kind, std::int32_t id);
  static std::string GetNameByKindType(Kivra::Blueprint::KindType kind, std::int32_t id);
  static std::string GetDescByKindType(Kivra::Blueprint::KindType kind, std::int32_t id);
  static TItemType KindType2TItemType(Kivra::Blueprint::KindType kind);

  std::int32_t Level = 0;
  std::int32_t Exp = 0;
  bool IsAdvance = false;
  std::vector<std::int32_t> N_GotList, S_GotList;  // levels whose normal and advanced prizes have been claimed
  engine::DateTime StartAt, EndAt;
  std::string SeasonName;
  std::int32_t BattleTicketPaymentID = 0;  // the sale item with which the advanced pass is bought
  std::int32_t DayAccumulateExp = 0;
  std::int32_t GachaTicketID = 0;  // the number of the pass's lottery ticket
  bool TicketIsOpen = false;
  engine::Stamp ChangedAt;
};
