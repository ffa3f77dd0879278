/*
 * Gives town tests an avatar whose home is town 7 and places the player there. Tests work on the
 * shared DataManager and call Enter to replace the town, and the destructor empties what they have
 * filled.
 */
#pragma once

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/NetworkManager.h"
#include "schema/wire/Common.h"
#include "schema/wire/TownBag.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/Records.h"

#include <gmock/gmock.h>

// The base of tests in the player's own town.
class TownTest : public engine::EngineTest {
 protected:
  static constexpr std::int64_t kHome = 7;

  TownTest() {
    data.MyAvatar = std::make_shared<MyAvatarData>(1);
    data.MyAvatar->HomeTownID = kHome;
    Enter(kHome);
  }
  // Clears just these members. A test that changes others must reset them itself, or the next one
  // inherits them.
  ~TownTest() override {
    data.Town = nullptr;
    data.MyAvatar = nullptr;
    data.Resident = nullptr;
    data.FactoryProducts.Clear();
    data.FactorySkins.clear();
    data.Farms.clear();
    data.FieldSlots.clear();
    data.Livestocks.clear();
    data.Ranches.clear();
    data.Trees.clear();
  }

  void Enter(std::int64_t townID, std::string_view bag = "{}", std::int32_t page = 1) {
    data.Town = std::make_shared<TownData>(townID, *RecordOf<Kivra::TownBag>(bag), page);
  }
  static engine::DateTime Now() { return NetworkManager::Instance().Now(); }
  static Kivra::GrPos Cell(int x, int y) {
    Kivra::GrPos pos;
    pos.SetX(static_cast<std::int16_t>(x));
    pos.SetY(static_cast<std::int16_t>(y));
    return pos;
  }

  // The constructor enters the town before members of derived classes exist, so their tables do
  // not count there yet.
  DesignTables basis;  // for tests without tables of their own
  DataManager& data = DataManager::Instance();
  BlueprintTables& blueprints = BlueprintStorage::Instance().Tables;
};
