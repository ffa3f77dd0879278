#pragma once

#include "game/world/finds/FadingFind.h"
#include "schema/wire/Forward.h"

// A parcel on the ground: tied up, open or empty. Once it has been opened it disappears after a time, even if it is not
// empty.
class PackageObject final : public FadingFind {
 public:
  void SetPackageStatus(Kivra::PackageState state, Kivra::PackageItemState itemState, engine::DateTime willRemoveAt);
  void UpdatePackageStatus();

  Kivra::PackageState state{};
  Kivra::PackageItemState itemState{};

 protected:
  engine::SceneObject* FadingPart() const override;
  void OnDisappeared() override;

 private:
  std::string_view Look() const;
};
