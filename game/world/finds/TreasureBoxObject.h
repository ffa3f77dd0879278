#pragma once

#include "game/world/finds/FadingFind.h"

#include <string>

// The scene object of a treasure box.
class TreasureBoxObject final : public FadingFind {
 public:
  static constexpr const char* openClip = "action01";

  void OpenTreasureBox();
  void ShowEffect();
  void DesEffect();
  // Fades out the part whose name ends in `resourceName`, and then removes the box.
  void PickUpTreasure(std::string resourceName);

  // Starts the fade again if it was interrupted: an object that is switched off loses its routine.
  void OnEnable() override;

 protected:
  engine::SceneObject* FadingPart() const override;
  void OnDisappeared() override;

 private:
  engine::Ref<engine::SceneObject> boxEffect;
  std::string fadingPart_;
  bool isFading_ = false;
};
