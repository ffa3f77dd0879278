/*
 * Declares the components that carry the properties of character models, each under a string name
 * with its fields. The components only hold values and have no behavior of their own. The names
 * are separate strings, so renaming a member in C++ does not change the name under which it is
 * declared.
 */
#include "game/world/traits/marks/CharacterTraits.h"

#include "engine/scene/Declare.h"

static const engine::Declares<TraitCharacterAccSocket> declaredTraitCharacterAccSocket(
    "TraitCharacterAccSocket", [](auto& type) {
      type.Field("offset", &TraitCharacterAccSocket::offset);
      type.Field("eulerAngle", &TraitCharacterAccSocket::eulerAngle);
    });

// The socket starts as Undefined, so a model has to name its place explicitly.
static const engine::Declares<TraitCharacterAttachment> declaredTraitCharacterAttachment(
    "TraitCharacterAttachment", [](auto& type) { type.Field("socket", &TraitCharacterAttachment::socket); });

// The `actor` reference is not declared here, unlike the three fields that describe the model.
static const engine::Declares<TraitCharacterChildEquipment> declaredTraitCharacterChildEquipment(
    "TraitCharacterChildEquipment", [](auto& type) {
      type.Field("modelName", &TraitCharacterChildEquipment::modelName);
      type.Field("bundleNumber", &TraitCharacterChildEquipment::bundleNumber);
      type.Field("socket", &TraitCharacterChildEquipment::socket);
    });

// The default archive number 0 counts as an equipment archive; only a negative number selects the
// characters' own clips.
static const engine::Declares<TraitCharacterTail> declaredTraitCharacterTail("TraitCharacterTail", [](auto& type) {
  type.Field("animSetName", &TraitCharacterTail::animSetName);
  type.Field("bundleNumber", &TraitCharacterTail::bundleNumber);
});

// Holds one full set of parts for each sex. The color references start at 0, while body, hair and
// face start with the part numbers from GameConfig::Contents.
static const engine::Declares<TraitMannequin> declaredTraitMannequin("TraitMannequin", [](auto& type) {
  type.Field("PartMaleHairColorRefID", &TraitMannequin::PartMaleHairColorRefID);
  type.Field("PartMaleSkinColorRefID", &TraitMannequin::PartMaleSkinColorRefID);
  type.Field("PartMaleBodyID", &TraitMannequin::PartMaleBodyID);
  type.Field("PartMaleHairID", &TraitMannequin::PartMaleHairID);
  type.Field("PartMaleFaceID", &TraitMannequin::PartMaleFaceID);
  type.Field("PartFemaleHairColorRefID", &TraitMannequin::PartFemaleHairColorRefID);
  type.Field("PartFemaleSkinColorRefID", &TraitMannequin::PartFemaleSkinColorRefID);
  type.Field("PartFemaleBodyID", &TraitMannequin::PartFemaleBodyID);
  type.Field("PartFemaleHairID", &TraitMannequin::PartFemaleHairID);
  type.Field("PartFemaleFaceID", &TraitMannequin::PartFemaleFaceID);
});
