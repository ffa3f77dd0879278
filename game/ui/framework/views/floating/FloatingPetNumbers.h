#pragma once

#include "engine/math/Curve.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <string>

// A number over a pet that has done something. It starts by itself and is destroyed after a second.
class FloatingPetNumber : public engine::Component {
 public:
  engine::Curve scaleCurve;  // size during the first half second, for times from 0 to 1

  void Awake() override;
  void Start() override { StartRoutine(PlayFX()); }

 protected:
  explicit FloatingPetNumber(const char* childName) : childName_(childName) {}
  virtual std::string Text() const = 0;

 private:
  engine::Routine PlayFX();

  const char* childName_;
  engine::Ref<engine::SceneObject> child;
};

// The experience that an elf has gained from its food.
class FloatingPetExp final : public FloatingPetNumber {
 public:
  FloatingPetExp() : FloatingPetNumber("Exp") {}
  std::string exp;

 protected:
  std::string Text() const override { return exp; }
};

// The minutes by which a pet has shortened a workshop's work.
class FloatingPetPower final : public FloatingPetNumber {
 public:
  FloatingPetPower() : FloatingPetNumber("Child") {}
  std::int32_t minTime = 0;

 protected:
  std::string Text() const override;
};
