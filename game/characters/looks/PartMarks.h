#pragma once

// Components that artists put into the models of clothes, hair and bodies.

#include "engine/math/Color.h"
#include "engine/scene/Component.h"

// Marks the pieces of a hairdo that would stick through a hat.
class CharacterLinkedHairType final : public engine::Component {};

// The original colours of a body.
class EquipBody final : public engine::Component {
 public:
  void Update() override { updateNow = false; }

  engine::Color skinTintColor, skinSpecularColor;
  float skinShininess = 0;
  bool updateNow = false;
};

// The original colours of a hairdo.
class EquipHair final : public engine::Component {
 public:
  void Update() override { updateNow = false; }

  engine::Color color1{0, 0, 0, 1}, color2{0, 0, 0, 1}, color3{0, 0, 0, 1};
  engine::Color rimColor{0, 0, 1, 1};
  float rimPower = 0;
  bool updateNow = false;
};
