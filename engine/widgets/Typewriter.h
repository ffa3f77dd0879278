#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace engine {

class Label;

// Shows the text of the label on its object letter by letter. Begins again each time that the object is shown.
class Typewriter final : public Component {
 public:
  float charactersPerSecond = 20;
  // Seconds to wait after a comma. After a full stop the wait is twice as long.
  float pause = 0;
  Event onFinished;

  // Begins again with the label's present text.
  void ResetToBeginning();
  // Shows the whole text at once.
  void Finish();
  bool IsActive() const { return isActive_; }

  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

 private:
  Ref<Label> label_;
  bool isActive_ = false;
  float due_ = 0;  // number of letters that are due to appear; negative during a pause
};

}  // namespace engine
