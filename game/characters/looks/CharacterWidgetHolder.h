#pragma once

#include "engine/scene/Component.h"

// What belongs to a character on the screen: markers, signs over the head and speech bubbles. (The beginning of it.)
class CharacterWidgetHolder final : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> currentSpeak;  // the bubble over it now
};
