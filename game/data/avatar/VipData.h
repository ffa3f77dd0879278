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

// One benefit of a very important player, as it is shown.
struct VipDataItem {
  VipShowType ShowType = VipShowType::Number;
  std::string Desc;
  float Num = 0;
  bool IsStar = false;
  std::string Icon;
};

// What very important players are entitled to, and which of it this player is.
class VipData {
 public:
  // Where a benefit is missing, the list has an empty place.
  using Items = std::vector<std::shared_ptr<VipDataItem>>;

  VipData() { VipDatas.clear(); }

  // Empty when there is no such equity.
  static Items GetVipCfgData(std::int32_t Id);
  void SetEquityChangeBase(std::shared_ptr<Kivra::EquityChangeBase> equityChangeBase) {
    EquityChangeBase.swap(equityChangeBase);
  }
  static Items InitVipDataList(const Kivra::Blueprint::Equity& equity);
  static std::shared_ptr<VipDataItem> InitSkillItem(std::int32_t Skill, std::string_view Icon, VipShowType vipType);

  static engine::OrderedMap<std::int32_t, Items> VipDatas;  // by equity, once somebody has asked for it
  std::shared_ptr<Kivra::EquityChangeBase> EquityChangeBase;
  engine::Stamp ChangedAt;
};
