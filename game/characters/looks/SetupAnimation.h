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

// Moves a figure that is no character: gives it the clips of a set, a frame after the start, when it has its skeleton.
class FigureAnimation : public engine::Component {
 public:
  void Start() override;

  // Without one it is that of this object, or of the skeleton that was dressed here.
  engine::Ref<engine::Animation> animation;
  std::shared_ptr<engine::Template> animSet;

 protected:
  virtual void OnClipsReady() = 0;

 private:
  engine::Routine Prepare();
};

// Holds one clip.
class SetupAnimation final : public FigureAnimation {
 public:
  void ResetPlay();
  void ResetCrossFade();
  // And then goes back to its own.
  void PlayOnce(std::string_view clip);

  std::string playClip;

 private:
  void OnClipsReady() override { ResetPlay(); }
  engine::Routine ResetAfter(float seconds);
};

// Plays clips one after another, for ever.
class SetupAnimationSequence final : public FigureAnimation {
 public:
  struct ClipInfo {
    std::string clipName;
    engine::Vector2 time;  // the least and the most seconds for one that loops
  };

  std::vector<ClipInfo> playClips;
  bool random = false;

 private:
  void OnClipsReady() override;
  engine::Routine PlaySequence();
};
