/*
 * Gives each of these props the permit that opens it and the place of its padlock, and leaves the
 * rest to FixedProp. Two of them add a setting from EntryMeta that overrules the level.
 */
#include "game/world/props/LockedProps.h"

#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "schema/design/Level.h"

static const engine::Declares<BrokenBridge> declaredBrokenBridge("BrokenBridge");
static const engine::Declares<MasterHouse> declaredMasterHouse("MasterHouse");
static const engine::Declares<Assoication> declaredAssoication("Assoication");
static const engine::Declares<PondFishing> declaredPondFishing("PondFishing");
static const engine::Declares<Packing> declaredPacking("Packing");
static const engine::Declares<TestAdPeper> declaredTestAdPeper("TestAdPeper");

BrokenBridge::BrokenBridge() : FixedProp({IdentifierType::BrokenBridge, LevelLock{Permit::Bridge, {0, 2, 0}}}) {}
// No identity is given here, so FixedProp::Start() does not set one on the object.
MasterHouse::MasterHouse() : FixedProp({.lock = LevelLock{Permit::Master, {0, 5.5f, -0.6f}}}) {}
Assoication::Assoication() : FixedProp({.lock = LevelLock{Permit::Guild, {0, 2.5f, -0.6f}}}) {}
PondFishing::PondFishing()
    : FixedProp({IdentifierType::PondFishing, LevelLock{Permit::PondFishing, {0, 3, 0}, kSmallPadlock}}) {}
Packing::Packing() : FixedProp({.lock = LevelLock{Permit::Packing, {0, 4.5f, -0.6f}}}) {}
TestAdPeper::TestAdPeper() : FixedProp({.lock = LevelLock{Permit::RoadShopAdvertPaper, {0, 4.5f, -0.6f}}}) {}

void Packing::Start() {
  FixedProp::Start();
  object->SetActive(!GameManager::EntryMeta->HidePacking);
}

// FixedProp::Start() can reach this through OnTownLoaded() before the object is hidden, so the
// setting counts here too. Otherwise a padlock could be spawned for a place that is about to
// vanish.
bool Packing::IsLocked() const { return !GameManager::EntryMeta->HidePacking && FixedProp::IsLocked(); }

bool TestAdPeper::IsLocked() const { return !GameManager::EntryMeta->APL && FixedProp::IsLocked(); }
