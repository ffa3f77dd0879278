#pragma once

#include "engine/scene/Component.h"

// The scenes that the DownloadScreen of the same object shows during the download. Each routine plays a scene once. The
// second scene continues the first, and the fourth continues the third.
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
