#pragma once

#include "engine/animation/AnimationState.h"
#include "engine/scene/Component.h"

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine {

class AnimationTarget;
class Renderer;

// Holds clips under names and plays them on its object: a character's walk, a chest that opens. When the object becomes
// inactive, all clips stop.
class Animation final : public Component {
 public:
  // Based on renderers, the object keeps its pose while no camera sees it, and has the right one in the first picture
  // that shows it. The clips' time and events go on, and a clip that ends leaves its last pose.
  enum class Culling { AlwaysAnimate, BasedOnRenderers };

  std::shared_ptr<AnimationClip> clip;  // plays when no name is given
  std::vector<std::shared_ptr<AnimationClip>> clips;
  std::vector<std::string> names;  // of the clips, where they are not the clips' own
  bool playAutomatically = true;   // the default clip, whenever the object becomes active

  // Plays the clip and stops all others. One that plays already goes on; another one starts at the time that its state
  // has. False when there is no such clip.
  bool Play(const std::string& name);
  bool Play();
  // Turns from what plays to the clip over so many seconds.
  bool CrossFade(const std::string& name, float seconds = 0.3f);
  // Plays the clip when nothing else plays any more.
  bool PlayQueued(const std::string& name);
  void Stop();
  void Stop(const std::string& name);
  bool IsPlaying();
  bool IsPlaying(const std::string& name);

  // Replaces a clip of that name.
  void AddClip(std::shared_ptr<AnimationClip> newClip, const std::string& name);
  void RemoveClip(const std::string& name);
  // Nothing when there is no clip of that name.
  AnimationState* State(const std::string& name);
  // In the order in which they were added.
  std::vector<AnimationState*> States();

  // Brings the object into the state of this moment at once, without waiting for the frame.
  void Sample();

  // The renderers that count are those that are below the given object now, or below its own.
  void SetCulling(Culling culling, const SceneObject* shownBy = nullptr);

  Animation();
  ~Animation() override;
  void OnEnable() override;
  void OnDisable() override;
  void FieldChanged() override { isShownDue_ = true; }

 private:
  // Once a frame, all that are active.
  static void RunFrame();
  // Those that come into the picture take the pose of this moment. False when there are none.
  static bool CatchUp();
  void Advance();
  bool IsCulled() const;
  void Prepare();
  // The states that may have a share in how the object looks: a character holds a hundred clips and plays few of them.
  // Valid until something is called that plays or stops one.
  const std::vector<AnimationState*>& Shown();
  AnimationState* Add(std::shared_ptr<AnimationClip> newClip, const std::string& name);
  void FindTargets(AnimationState& state);
  void PlayNextInQueue();

  // Made of the clips when somebody first asks: a template's animation never awakes.
  std::vector<std::unique_ptr<AnimationState>> states_;
  std::unordered_map<std::string_view, AnimationState*> statesByName_;  // the names lie in the states
  std::vector<AnimationState*> shown_;
  bool isPrepared_ = false, isShownDue_ = false;
  std::vector<std::string> queue_;
  std::vector<AnimationTarget> targets_;
  std::vector<Ref<Renderer>> shownBy_;  // none while it always animates
  bool isSampling_ = false;
};

}  // namespace engine
