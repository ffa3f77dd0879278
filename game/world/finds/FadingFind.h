#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "game/world/objects/FieldObject.h"

#include <string_view>

// The scene object of a letter, a parcel, a gift or a treasure box. In the end it fades out and leaves the town.
class FadingFind : public FieldObject {
 public:
  engine::Routine Disappear();
  engine::Vector3 GetTargetLookAtPosition() const override;

 protected:
  // Returns the part that fades. If it is nullptr, the object is removed at once.
  virtual engine::SceneObject* FadingPart() const = 0;
  virtual void OnDisappeared() = 0;

  void EnqueueDisappear();
  // Sets the time at which the object fades out, in place of an earlier time.
  void DisappearAt(engine::DateTime time);
  void ShowPart(std::string_view path, bool active);
};
