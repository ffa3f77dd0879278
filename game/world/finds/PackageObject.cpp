/*
 * Shows one of three parts of a parcel's model according to its state and, once the parcel has
 * been read, sets the time at which it disappears. Look() holds the only rule for the choice, so
 * the part that is visible is also the part that fades. When the fade is over, the parcel leaves
 * the town's data first and then the manager.
 */
#include "game/world/finds/PackageObject.h"

#include "engine/scene/SceneObject.h"
#include "game/data/DataManager.h"
#include "game/world/finds/PackageManager.h"
#include "game/world/helpers/Identity.h"
#include "schema/wire/Package.h"

static constexpr std::string_view kTiedParcel = "DRT/m", kOpenParcel = "DRT/ParcelPostA02",
                                  kEmptyParcel = "DRT/ParcelPostA03";

void PackageObject::SetPackageStatus(Kivra::PackageState newState, Kivra::PackageItemState newItemState,
                                     engine::DateTime willRemoveAt) {
  state = newState;
  itemState = newItemState;
  UpdatePackageStatus();
  if (state == Kivra::PackageState::Read) DisappearAt(willRemoveAt);
}

std::string_view PackageObject::Look() const {
  // Unread comes first: an unread parcel looks tied up even if its item state is Collected.
  if (state == Kivra::PackageState::Unread) return kTiedParcel;
  return itemState == Kivra::PackageItemState::Collected ? kEmptyParcel : kOpenParcel;
}

void PackageObject::UpdatePackageStatus() {
  for (std::string_view look : {kTiedParcel, kOpenParcel, kEmptyParcel}) ShowPart(look, look == Look());
}

engine::SceneObject* PackageObject::FadingPart() const { return object->Find(Look()); }

void PackageObject::OnDisappeared() {
  DataManager::Instance().Packages.Remove(identity()->ID().No());
  PackageManager::Instance().Despawn(identity()->ID());
}
