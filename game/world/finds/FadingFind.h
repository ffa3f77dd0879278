#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "game/world/objects/FieldObject.h"

#include <string_view>

// A letter, a parcel, a gift or a treasure box as it is seen. In the end it fades away and leaves the town.
class FadingFind : public FieldObject {
 public:
  engine::Routine Disappear();
  engine::Vector3 GetTargetLookAtPosition() const override;

 protected:
  // Without one it goes at once.
  virtual engine::SceneObject* FadingPart() const = 0;
  virtual void OnDisappeared() = 0;

  void EnqueueDisappear();
  // In place of the time that it was given before.
  void DisappearAt(engine::DateTime time);
  void ShowPart(std::string_view path, bool active);
};
