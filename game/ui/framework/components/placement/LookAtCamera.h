#pragma once

#include "engine/scene/Component.h"

#include <cstdint>

// Turns something in the town towards the camera in each frame: a picture of a flame, a name over a head.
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

  bool cameraLookAt = false;                      // to where the camera is, not against its view
  bool fixedObjectUp = false;                     // keeps its own up
  bool fixedStand = false;                        // does not lean forward or back
  AXIS_TYPE frontAxis = AXIS_TYPE::AXIS_FORWARD;  // the side that the camera sees
  ROTATION rotationMode = ROTATION::NONE;         // turned by chance, or all the time
  AXIS rotationAxis = AXIS::Z;
  float rotationValue = 180;                // degrees a second
  engine::Ref<engine::SceneObject> target;  // the camera; the main one when none is given

  void OnEnable() override;
  void Update() override;

 private:
  float m_fRndValue = 0, m_fTotalRotationValue = 0;
};
