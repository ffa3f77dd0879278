#pragma once

#include "engine/scene/Component.h"

// The little story that is told while the archives come, on the DownloadScreen of the same object. A scene is played
// once by its routine. The second scene goes on from the first, and the fourth from the third.
class DownloadScreenplay final : public engine::Component {
 public:
  engine::Routine Scene1();
  engine::Routine Scene2();
  engine::Routine Scene3();
  engine::Routine Scene4();
  engine::Routine Scene5();
  engine::Routine Scene6();
  engine::Routine Scene7();
};
