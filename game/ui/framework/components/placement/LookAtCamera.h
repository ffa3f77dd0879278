#pragma once

#include "engine/scene/Component.h"

#include <cstdint>

// Turns an object of the town towards the camera in each frame, for example a flat flame or a name above a head.
class LookAtCamera final : public engine::Component {
 public:
  enum class AXIS_TYPE : std::int32_t {
    AXIS_FORWARD = 0,
    AXIS_BACK = 1,
    AXIS_RIGHT = 2,
    AXIS_LEFT = 3,
    AXIS_UP = 4,
    AXIS_DOWN = 5
  };
  enum class ROTATION : std::int32_t { NONE = 0, RND = 1, ROTATE = 2 };
  enum class AXIS : std::int32_t { X = 0, Y = 1, Z = 2 };

  bool cameraLookAt = false;                      // looks at the camera's position instead of against its direction
  bool fixedObjectUp = false;                     // keeps the object's own up direction
  bool fixedStand = false;                        // does not lean forwards or backwards
  AXIS_TYPE frontAxis = AXIS_TYPE::AXIS_FORWARD;  // the side that faces the camera
  ROTATION rotationMode = ROTATION::NONE;         // RND: turned by a random angle; ROTATE: turns all the time
  AXIS rotationAxis = AXIS::Z;
  float rotationValue = 180;                // degrees per second
  engine::Ref<engine::SceneObject> target;  // the camera's object; nullptr: that of the main camera

  void OnEnable() override;
  void Update() override;

 private:
  float m_fRndValue = 0, m_fTotalRotationValue = 0;
};
