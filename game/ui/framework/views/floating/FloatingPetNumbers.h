#pragma once

#include "engine/math/Curve.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <string>

// A number over a pet that has done something. It starts by itself, and is gone after a second.
class FloatingPetNumber : public engine::Component {
 public:
  engine::Curve scaleCurve;  // over the parts of its first half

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

// What an elf has learned from its food.
class FloatingPetExp final : public FloatingPetNumber {
 public:
  FloatingPetExp() : FloatingPetNumber("Exp") {}
  std::string exp;

 protected:
  std::string Text() const override { return exp; }
};

// By how many minutes a pet has brought a factory's work forward.
class FloatingPetPower final : public FloatingPetNumber {
 public:
  FloatingPetPower() : FloatingPetNumber("Child") {}
  std::int32_t minTime = 0;

 protected:
  std::string Text() const override;
};
