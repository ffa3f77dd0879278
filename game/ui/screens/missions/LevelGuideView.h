#pragma once

#include "engine/scene/Component.h"

// A page within another screen, with a picture of what the next levels bring and buttons that collect the rewards of
// the levels reached.
class LevelGuideView final : public engine::Component {
 public:
  // Downloads the picture in advance, so that it is there when the page opens.
  static void PreDownloadImage();

  // The button's name is the number of its entry in the guide.
  void OnClickButton(engine::SceneObject* button);

  void Start() override { SetupView(); }

 private:
  void SetupView();
};
