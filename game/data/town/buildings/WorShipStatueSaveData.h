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

// The statues that the player owns, which of them stand in the town, and how often the player may still worship today.
class WorShipStatueSaveData {
 public:
  // Sets the addresses of the contracts that the statues come from.
  void InitAll(std::vector<std::string> contractAddressList);
  void AddAvatarActBuilding(const Kivra::AvatarActBuildingChangeBase& change);
  // Does nothing: AddAvatarActBuilding() sets the new number of statues, also after a removal.
  void RemoveAvatarActBuilding(const Kivra::AvatarActBuildingChangeBase&) {}
  // Returns how many statues of the kind `id` the player owns.
  std::int32_t GetCount(std::int32_t id) const;
  // Returns the number of the statues' contracts, or 0 unless the home land of the player's own town is shown.
  std::int32_t GetALLCount() const;

  void OnOutActBuildingAdd(std::shared_ptr<Kivra::ActBuilding> building);
  void OnOutActBuildingRemove(std::int32_t buildingNo);
  // Returns how many statues of the kind `refID` stand in the town.
  std::int32_t GetOutNum(std::int32_t refID) const;

  // The kind of the statue that the player last touched to worship it; nullptr and 0 if there is none.
  std::shared_ptr<Kivra::Blueprint::ActivityBuilding> GetNowActiviBuildCf() const;
  std::int32_t CfID() const;

  // These return what the servers last answered about worshipping.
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
  // AskedAt changes when the servers have answered how often the player may worship, PrayedAt when the player has
  // worshipped.
  engine::Stamp AskedAt, PrayedAt;
  std::vector<std::shared_ptr<Kivra::ActBuilding>> actBuildingHas;
};
