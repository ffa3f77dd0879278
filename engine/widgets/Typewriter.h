#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace engine {

class Label;

// Lets the text of the label on its object appear letter by letter, each time that the object is shown.
class Typewriter final : public Component {
 public:
  float charactersPerSecond = 20;
  // A rest after a comma and, twice as long, after a full stop; in seconds.
  float pause = 0;
  Event onFinished;

  // With the text that the label has now.
  void ResetToBeginning();
  // The whole text at once.
  void Finish();
  bool IsActive() const { return isActive_; }

  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

 private:
  Ref<Label> label_;
  bool isActive_ = false;
  float due_ = 0;  // how many letters are still to come from the time that has passed
};

}  // namespace engine
