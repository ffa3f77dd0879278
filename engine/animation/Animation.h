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

// Holds clips under names and plays them on its object, such as a character's walk or a chest that opens. All clips
// stop when the object becomes inactive.
class Animation final : public Component {
 public:
  // With BasedOnRenderers, the object keeps its pose while no camera sees it, and gets the current pose before the
  // first picture that shows it. The clips' time and events go on, and a clip that ends still applies its last pose.
  enum class Culling { AlwaysAnimate, BasedOnRenderers };

  std::shared_ptr<AnimationClip> clip;  // the default clip, which Play() plays
  std::vector<std::shared_ptr<AnimationClip>> clips;
  std::vector<std::string> names;  // the clips' names; where one is empty or missing, the clip's own name counts
  bool playAutomatically = true;   // plays the default clip whenever the object becomes active

  // Plays the clip, beginning at its state's `time`, and stops all others. If the clip is playing already, it goes on.
  // Returns false if there is no clip of that name.
  bool Play(const std::string& name);
  bool Play();
  // Fades from the clips that are playing to the clip `name` within `seconds`.
  bool CrossFade(const std::string& name, float seconds = 0.3f);
  void Stop();
  void Stop(const std::string& name);
  bool IsPlaying();
  bool IsPlaying(const std::string& name);

  // AddClip() replaces the clip that has this name, if there is one.
  void AddClip(std::shared_ptr<AnimationClip> newClip, const std::string& name);
  void RemoveClip(const std::string& name);
  // Returns nullptr if there is no clip of that name.
  AnimationState* State(const std::string& name);
  // Returns the states in the order in which their clips were added.
  std::vector<AnimationState*> States();

  // Applies the pose of this moment to the object at once, without waiting for the next frame.
  void Sample();

  // With BasedOnRenderers, the object counts as seen while a camera sees a renderer of `shownBy` or its children, or of
  // this component's object if `shownBy` is nullptr. Call this again after adding renderers.
  void SetCulling(Culling culling, const SceneObject* shownBy = nullptr);

  Animation();
  ~Animation() override;
  void OnEnable() override;
  void OnDisable() override;
  void FieldChanged() override { isShownDue_ = true; }

 private:
  // Called every frame. Advances all active animations.
  static void RunFrame();
  // Applies the current pose to objects that kept an old one and have come into a camera's view. Returns false if there
  // are none.
  static bool CatchUp();
  void Advance();
  bool IsCulled() const;
  void Prepare();
  // Returns the states whose clips may affect how the object looks. This saves going through all: a character has a
  // hundred clips and plays few of them. Valid until a clip is played or stopped.
  const std::vector<AnimationState*>& Shown();
  AnimationState* Add(std::shared_ptr<AnimationClip> newClip, const std::string& name);
  void FindTargets(AnimationState& state);

  // Created from the clips at first use and not in Awake(), which is never called for a template.
  std::vector<std::unique_ptr<AnimationState>> states_;
  std::unordered_map<std::string_view, AnimationState*> statesByName_;  // the keys refer to the names in the states
  std::vector<AnimationState*> shown_;
  bool isPrepared_ = false, isShownDue_ = false;
  std::vector<AnimationTarget> targets_;
  std::vector<Ref<Renderer>> shownBy_;  // empty with AlwaysAnimate
  bool isSampling_ = false;
};

}  // namespace engine
