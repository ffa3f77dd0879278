/*
 * Registers the marker components and the colour fields that can be stored with a model;
 * CharacterLinkedHairType has no fields, because its presence on an object is all that
 * CharacterHelper::SetLinkedHairType() looks for.
 */
#include "game/characters/looks/PartMarks.h"

#include "engine/scene/Declare.h"

static const engine::Declares<CharacterLinkedHairType> declaredCharacterLinkedHairType("CharacterLinkedHairType");

static const engine::Declares<EquipBody> declaredEquipBody("EquipBody", [](auto& d) {
  d.Field("skinTintColor", &EquipBody::skinTintColor);
  d.Field("skinSpecularColor", &EquipBody::skinSpecularColor);
  d.Field("skinShininess", &EquipBody::skinShininess);
  d.Field("updateNow", &EquipBody::updateNow);
});

static const engine::Declares<EquipHair> declaredEquipHair("EquipHair", [](auto& d) {
  d.Field("color1", &EquipHair::color1);
  d.Field("color2", &EquipHair::color2);
  d.Field("color3", &EquipHair::color3);
  d.Field("rimColor", &EquipHair::rimColor);
  d.Field("rimPower", &EquipHair::rimPower);
  d.Field("updateNow", &EquipHair::updateNow);
});
