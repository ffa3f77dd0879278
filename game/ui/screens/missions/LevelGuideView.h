#pragma once

#include "engine/scene/Component.h"

// A page with a picture of what the next levels bring, and with buttons for the rewards of those that were reached. It
// lies on a page of another screen.
class LevelGuideView final : public engine::Component {
 public:
  // Fetches the picture, so that it is there when the page opens.
  static void PreDownloadImage();

  // A button is named after its entry in the guide.
  void OnClickButton(engine::SceneObject* button);

  void Start() override { SetupView(); }

 private:
  void SetupView();
};
