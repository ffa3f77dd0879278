// Declares small traits, most of them without a .cpp file.

#include "engine/scene/Declare.h"
#include "game/world/traits/TraitIgnorePooling.h"
#include "game/world/traits/TraitIgnoreSelectVFX.h"
#include "game/world/traits/TraitTouchable.h"
#include "game/world/traits/marks/SceneTraits.h"
#include "game/world/traits/marks/TraitAnimalShadow.h"
#include "game/world/traits/marks/TraitIndoorCamera.h"
#include "game/world/traits/marks/TraitOutdoorCamera.h"

// Nothing refers to these constants by name; constructing them when the program starts is what
// declares the types. The traits in this group are declared by name alone, without fields.
static const engine::Declares<TraitDontDestroy> declaredTraitDontDestroy("TraitDontDestroy");
static const engine::Declares<TraitGrass> declaredTraitGrass("TraitGrass");
static const engine::Declares<TraitGroundBlend> declaredTraitGroundBlend("TraitGroundBlend");
static const engine::Declares<TraitIgnoreBatching> declaredTraitIgnoreBatching("TraitIgnoreBatching");
static const engine::Declares<TraitIgnorePooling> declaredTraitIgnorePooling("TraitIgnorePooling");
static const engine::Declares<TraitIgnoreSelectVFX> declaredTraitIgnoreSelectVFX("TraitIgnoreSelectVFX");

// The function lists the fields, each as a name and a pointer to the member. The name is a
// separate string, so renaming the member in C++ does not change the declared name.
static const engine::Declares<TraitTouchable> declaredTraitTouchable("TraitTouchable", [](auto& type) {
  type.Field("touchable", &TraitTouchable::touchable);
});

// Fields are not collected automatically: a new member of the trait needs a line here to be
// declared.
static const engine::Declares<TraitAnimalShadow> declaredTraitAnimalShadow("TraitAnimalShadow", [](auto& type) {
  type.Field("position", &TraitAnimalShadow::position);
  type.Field("scale", &TraitAnimalShadow::scale);
  type.Field("intensity", &TraitAnimalShadow::intensity);
});

// The camera options are plain structs and not components, so they are declared as records.
// Constants in one file are constructed from top to bottom, so these three records come before the
// two camera traits.
static const engine::DeclaresRecord<CameraOptionMinMax> declaredCameraOptionMinMax(
    "CameraOptionMinMax", [](auto& type) {
      type.Field("enable", &CameraOptionMinMax::enable);
      type.Field("min", &CameraOptionMinMax::min);
      type.Field("max", &CameraOptionMinMax::max);
    });

// One record serves both plain numbers and angles. Nothing in it tells which is meant; that
// depends on whether the code calls Lerp() or LerpAngle().
static const engine::DeclaresRecord<CameraOptionFloat> declaredCameraOptionFloat("CameraOptionFloat", [](auto& type) {
  type.Field("enable", &CameraOptionFloat::enable);
  type.Field("value", &CameraOptionFloat::value);
});

// `enable` and `value` are independent: a disabled option can still hold a vector, which Lerp()
// then counts as zero.
static const engine::DeclaresRecord<CameraOptionVector2> declaredCameraOptionVector2(
    "CameraOptionVector2", [](auto& type) {
      type.Field("enable", &CameraOptionVector2::enable);
      type.Field("value", &CameraOptionVector2::value);
    });

static const engine::Declares<TraitIndoorCamera> declaredTraitIndoorCamera("TraitIndoorCamera", [](auto& type) {
  type.Field("yawRange", &TraitIndoorCamera::yawRange);
  type.Field("yaw", &TraitIndoorCamera::yaw);
  type.Field("zoomRate", &TraitIndoorCamera::zoomRate);
  type.Field("lookAtPos", &TraitIndoorCamera::lookAtPos);
});

// Four ranges, X and Y, locked and unlocked, and the same four again for `OfBirdsEye`. A range
// added to one group does not appear in the other by itself.
static const engine::Declares<TraitOutdoorCamera> declaredTraitOutdoorCamera("TraitOutdoorCamera", [](auto& type) {
  type.Field("rangeXLocked", &TraitOutdoorCamera::rangeXLocked);
  type.Field("rangeYLocked", &TraitOutdoorCamera::rangeYLocked);
  type.Field("rangeXUnlocked", &TraitOutdoorCamera::rangeXUnlocked);
  type.Field("rangeYUnlocked", &TraitOutdoorCamera::rangeYUnlocked);
  type.Field("rangeXLockedOfBirdsEye", &TraitOutdoorCamera::rangeXLockedOfBirdsEye);
  type.Field("rangeYLockedOfBirdsEye", &TraitOutdoorCamera::rangeYLockedOfBirdsEye);
  type.Field("rangeXUnlockedOfBirdsEye", &TraitOutdoorCamera::rangeXUnlockedOfBirdsEye);
  type.Field("rangeYUnlockedOfBirdsEye", &TraitOutdoorCamera::rangeYUnlockedOfBirdsEye);
});
