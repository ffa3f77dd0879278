#pragma once

#include "engine/reactive/Stamp.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

enum class VipShowType : std::int32_t { Number, Percentage };

// One benefit of a VIP, as it is shown.
struct VipDataItem {
  VipShowType ShowType = VipShowType::Number;
  std::string Desc;
  float Num = 0;
  bool IsStar = false;
  std::string Icon;
};

// The benefits of each VIP level, and the level that this player has.
class VipData {
 public:
  // An entry is nullptr if the VIP level lacks that skill. A benefit that is a number is 0 if the level lacks it.
  using Items = std::vector<std::shared_ptr<VipDataItem>>;

  VipData() { VipDatas.clear(); }

  // GetVipCfgData() returns an empty list if there is no such VIP level.
  static Items GetVipCfgData(std::int32_t Id);
  void SetEquityChangeBase(std::shared_ptr<Kivra::EquityChangeBase> equityChangeBase) {
    EquityChangeBase.swap(equityChangeBase);
  }
  static Items InitVipDataList(const Kivra::Blueprint::Equity& equity);
  static std::shared_ptr<VipDataItem> InitSkillItem(std::int32_t Skill, std::string_view Icon, VipShowType vipType);

  static engine::OrderedMap<std::int32_t, Items> VipDatas;  // benefits by VIP level, filled on first use
  std::shared_ptr<Kivra::EquityChangeBase> EquityChangeBase;
  engine::Stamp ChangedAt;
};
