/*
 * Tracks a facility from its construction to its completion by comparing BuildAt with the server
 * time. CheckMatForComplete() builds on that test and then compares the materials in the design
 * with the player's stock. Nothing is used up here: the methods only report what is possible.
 */
#include "game/data/town/production/FacilityData.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/VectorExtensions.h"
#include "schema/design/Building.h"
#include "schema/wire/Common.h"
#include "schema/wire/Facility.h"

void FacilityData::Set(std::int64_t facilityID, std::int32_t facilityRefID, std::int32_t townRefID) {
  FacilityID = facilityID;
  FacilityRef = Designs().Facility->Item(facilityRefID);
  TownRefID = townRefID;
}

void FacilityData::SetPos(const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction) {
  GridPos = ToGridPos(pos);
  Direction = direction;
}

void FacilityData::SetState(Kivra::FacilityState state, engine::DateTime buildAt) {
  FacilityState = state;
  BuildAt = buildAt;
}

// Together with IsWaitForBuildComplete() this splits the WaitForBuild state at BuildAt. With a
// BuildAt of 10:00, the first is true until just before 10:00 and the second from 10:00 on. In
// other states both are false.
bool FacilityData::IsWaitForBuild() const {
  return FacilityState == Kivra::FacilityState::WaitForBuild && BuildAt > ServerNow();
}

bool FacilityData::IsWaitForBuildComplete() const {
  return FacilityState == Kivra::FacilityState::WaitForBuild && BuildAt <= ServerNow();
}

bool FacilityData::CheckMatForComplete() const {
  if (!IsWaitForBuildComplete()) return false;
  // Without a design there are no materials to ask for.
  if (!FacilityRef) return true;
  const auto& avatar = DataManager::Instance().MyAvatar;
  for (auto* material :
       {FacilityRef->Material1().get(), FacilityRef->Material2().get(), FacilityRef->Material3().get()}) {
    // A design may use fewer than three materials, and the unused ones are null.
    if (!material) continue;
    // A missing avatar or storage counts as holding nothing, so a material with a count above 0
    // then fails the check. Holding 2 of a material that needs 3 fails as well.
    std::int64_t held = avatar && avatar->Stuff ? avatar->Stuff->FindItemByRefID(material->ItemRef()) : 0;
    if (held < material->Count()) return false;
  }
  return true;
}
