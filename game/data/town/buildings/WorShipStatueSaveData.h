#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Kivra {
class AvatarWorshipStatueQueryAck;
}
class WorshipStatueData;

// The statues that the player owns, which ones stand in the town, and how many may still be worshipped today.
class WorShipStatueSaveData {
 public:
  // The addresses of the contracts that the statues come from.
  void InitAll(std::vector<std::string> contractAddressList);
  void AddAvatarActBuilding(const Kivra::AvatarActBuildingChangeBase& change);
  // Changes nothing: what the player still owns is told with AddAvatarActBuilding.
  void RemoveAvatarActBuilding(const Kivra::AvatarActBuildingChangeBase&) {}
  // How many statues of a kind the player owns.
  std::int32_t GetCount(std::int32_t id) const;
  // How many contracts there are; 0 away from the home page of the player's own town.
  std::int32_t GetALLCount() const;

  void OnOutActBuildingAdd(std::shared_ptr<Kivra::ActBuilding> building);
  void OnOutActBuildingRemove(std::int32_t buildingNo);
  // How many of a kind stand in the town.
  std::int32_t GetOutNum(std::int32_t refID) const;

  // The kind of the statue that the player has chosen.
  std::shared_ptr<Kivra::Blueprint::ActivityBuilding> GetNowActiviBuildCf() const;
  std::int32_t CfID() const;

  // As the server has last answered.
  bool CanWorshipStatue() const;
  std::int32_t GetHasWorShipNum() const;
  std::int32_t GeMaxWorShipNum() const;
  engine::DateTime NowEndTime() const;

  const std::vector<std::string>& ContractAddressList() const { return _contractAddressList; }

  std::int32_t Count = 0;
  std::vector<std::shared_ptr<Kivra::AvatarActBuilding>> avatarActBuildings;
  std::vector<std::string> _contractAddressList;
  std::shared_ptr<WorshipStatueData> NowWorShipData;
  std::shared_ptr<Kivra::AvatarWorshipStatueQueryAck> NowavatarWorshipStatueQuery;
  // The servers have told more, and have heard a prayer.
  engine::Stamp AskedAt, PrayedAt;
  std::vector<std::shared_ptr<Kivra::ActBuilding>> actBuildingHas;
};
