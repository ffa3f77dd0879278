#pragma once

// What artists put into the models of parts.

#include "engine/math/Color.h"
#include "engine/scene/Component.h"

// On the pieces of a hairdo that would stick through a hat.
class CharacterLinkedHairType final : public engine::Component {};

// The colours in which a body was made.
class EquipBody final : public engine::Component {
 public:
  void Update() override { updateNow = false; }

  engine::Color skinTintColor, skinSpecularColor;
  float skinShininess = 0;
  bool updateNow = false;
};

// The colours in which a hairdo was made.
class EquipHair final : public engine::Component {
 public:
  void Update() override { updateNow = false; }

  engine::Color color1{0, 0, 0, 1}, color2{0, 0, 0, 1}, color3{0, 0, 0, 1};
  engine::Color rimColor{0, 0, 1, 1};
  float rimPower = 0;
  bool updateNow = false;
};
