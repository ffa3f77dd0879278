#pragma once

#include "game/world/finds/FadingFind.h"

#include <string>

// A treasure box as it is seen.
class TreasureBoxObject final : public FadingFind {
 public:
  static constexpr const char* openClip = "action01";

  void OpenTreasureBox();
  void ShowEffect();
  void DesEffect();
  // The part whose name ends so fades, and the box goes.
  void PickUpTreasure(std::string resourceName);

  // Switched off during the fade, it has lost its routine.
  void OnEnable() override;

 protected:
  engine::SceneObject* FadingPart() const override;
  void OnDisappeared() override;

 private:
  engine::Ref<engine::SceneObject> boxEffect;
  std::string fadingPart_;
  bool isFading_ = false;
};
