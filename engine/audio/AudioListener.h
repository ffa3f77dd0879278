#pragma once

#include "engine/scene/Component.h"

namespace engine {

// The place in the scene where the player listens: the nearer a sound is to this object, the louder it is.
class AudioListener final : public Component {
 public:
  // Returns the listener that was enabled last, or nullptr if there is none.
  static AudioListener* Current();

  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace engine
