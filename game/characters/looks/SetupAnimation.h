#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Animation;
class Template;
}  // namespace engine

// Animates a figure that is not a character. Adds the clips of a set one frame after the start, when the figure has its
// skeleton.
class FigureAnimation : public engine::Component {
 public:
  void Start() override;

  // If it is not set, the animation of this object is used, or of the skeleton that EquipParts has created here.
  engine::Ref<engine::Animation> animation;
  std::shared_ptr<engine::Template> animSet;

 protected:
  virtual void OnClipsReady() = 0;

 private:
  engine::Routine Prepare();
};

// Plays one clip all the time.
class SetupAnimation final : public FigureAnimation {
 public:
  void ResetPlay();
  void ResetCrossFade();
  // Plays `clip` once and then goes back to playClip.
  void PlayOnce(std::string_view clip);

  std::string playClip;

 private:
  void OnClipsReady() override { ResetPlay(); }
  engine::Routine ResetAfter(float seconds);
};

// Plays clips one after another without end.
class SetupAnimationSequence final : public FigureAnimation {
 public:
  struct ClipInfo {
    std::string clipName;
    engine::Vector2 time;  // shortest and longest time in seconds for a clip that loops
  };

  std::vector<ClipInfo> playClips;
  bool random = false;

 private:
  void OnClipsReady() override;
  engine::Routine PlaySequence();
};
