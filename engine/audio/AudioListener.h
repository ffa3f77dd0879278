#pragma once

#include "engine/scene/Component.h"

namespace engine {

// The ear: sounds of the scene are as loud as they are near to its object.
class AudioListener final : public Component {
 public:
  // The one that was enabled last; nothing when there is none.
  static AudioListener* Current();

  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace engine
