/*
 * Plays clips by keeping one state per clip and, once a frame, moving the states on and writing
 * their mixed pose to the object. RunFrame() calls Advance() on the active animations, which
 * collects events and ended clips, calls Sample(), ends the states and only then sends the events.
 * Sample() lets the shown states add weighted values to targets that the clips share, and then
 * applies each target. Objects out of sight skip Sample() and wait in Resting(), from which
 * CatchUp() fetches those that have come into view. States are made from the public fields at
 * first use.
 */
#include "engine/animation/Animation.h"

#include "engine/animation/AnimationTarget.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Display.h"
#include "engine/render/painter/Painter.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>

namespace engine {
namespace {

const Declares<Animation> declaredAnimation("Animation", [](auto& type) {
  type.Field("clip", &Animation::clip);
  type.Field("clips", &Animation::clips);
  type.Field("names", &Animation::names);
  type.Field("playAutomatically", &Animation::playAutomatically);
  // Play and Stop are overloaded, so the casts pick the overload. The two forms of Play need
  // different names here, because an operation is declared by name.
  type.Operation("Play", static_cast<bool (Animation::*)(const std::string&)>(&Animation::Play));
  type.Operation("PlayDefault", static_cast<bool (Animation::*)()>(&Animation::Play));
  type.Operation("Stop", static_cast<void (Animation::*)()>(&Animation::Stop));
});

// All active animations. One that is disabled while RunFrame() goes through the list is replaced with nullptr, and
// removed afterwards.
std::vector<Animation*>& Active() {
  // Allocated and never freed, so the list can still be used by animations that are disabled while
  // the program's static objects are being destroyed.
  static auto& active = *new std::vector<Animation*>;
  return active;
}

// Animations that kept their pose in this frame, because no camera saw them in the latest picture.
std::vector<Ref<Animation>>& Resting() {
  static auto& resting = *new std::vector<Ref<Animation>>;
  return resting;
}

}  // namespace

Animation::Animation() = default;
Animation::~Animation() = default;

void Animation::OnEnable() {
  // The static constant makes this run once, when the first animation is enabled, however many
  // follow.
  [[maybe_unused]] static const bool isInFrame = [] {
    Painter::The().CatchUp = CatchUp;
    return Scenes::AddToFrame(Scenes::Phase::Animation, RunFrame);
  }();
  Active().push_back(this);
  if (playAutomatically) Play();
}

void Animation::OnDisable() {
  std::replace(Active().begin(), Active().end(), this, static_cast<Animation*>(nullptr));
  Stop();
}

void Animation::RunFrame() {
  Resting().clear();
  // Goes by index and asks for the size each time, because an event may enable another animation,
  // and the push_back() in OnEnable() may then move the list's memory. An animation added this way
  // is still advanced in this frame.
  for (std::size_t i = 0; i < Active().size(); ++i) {
    if (Active()[i]) Active()[i]->Advance();
  }
  std::erase(Active(), nullptr);
}

void Animation::Advance() {
  Prepare();
  // Static to reuse their memory. The states are held as Ref, because a clip that switches objects on or off may remove
  // clips.
  static auto& events = *new std::vector<AnimationClip::Event>;
  static auto& ended = *new std::vector<Ref<AnimationState>>;
  events.clear();
  ended.clear();
  bool plays = false;
  for (AnimationState* state : Shown()) {
    // Checked again, because the list from Shown() is rebuilt only when it is marked as due and
    // may hold a state that has finished since.
    if (!state->IsShown()) continue;
    plays = true;
    if (state->Advance(Clock::DeltaTime(), events)) ended.emplace_back(state);
  }
  // An ended clip is sampled even out of sight, and before End() below, as this is the last chance
  // to apply its final pose.
  if (!ended.empty() || (plays && !IsCulled())) {
    Sample();
  } else if (plays) {
    Resting().emplace_back(this);
  }
  for (auto& state : ended) {
    if (state) state->End();
  }
  if (events.empty()) return;
  // The receiver of an event may destroy this component, so `self` is checked before each message,
  // and `object` is not read once it is gone.
  Ref<Component> self = this;
  for (const AnimationClip::Event& event : events) {
    if (self) object->SendMessage(event.operation, event.argument);
  }
}

bool Animation::CatchUp() {
  // Sampled animations leave the list, so that a second call in the same frame does not sample
  // them again. The others stay until RunFrame() clears the list.
  return std::erase_if(Resting(), [](const Ref<Animation>& one) {
           if (!one || one->IsCulled()) return false;
           one->Sample();
           return true;
         }) > 0;
}

void Animation::SetCulling(Culling culling, const SceneObject* shownBy) {
  // An empty list stands for no culling, so an object without renderers is animated all the time,
  // too.
  shownBy_.clear();
  if (culling == Culling::AlwaysAnimate) return;
  auto renderers = (shownBy ? shownBy : object)->GetComponentsInChildren<Renderer>(true);
  shownBy_.assign(renderers.begin(), renderers.end());
}

bool Animation::IsCulled() const {
  // Without a display it is not known which renderers a camera would see.
  return !shownBy_.empty() && Display::IsOpen() &&
         std::ranges::none_of(shownBy_, [](auto& renderer) { return renderer && renderer->IsVisible(); });
}

void Animation::Prepare() {
  // The flag is set before the work, because State() below calls Prepare() again and would
  // otherwise recurse without end.
  if (std::exchange(isPrepared_, true)) return;
  for (std::size_t i = 0; i < clips.size(); ++i) {
    // With two clips and names = {"Walk"}, the first becomes "Walk" and the second keeps its own
    // name.
    if (clips[i]) Add(clips[i], i < names.size() && !names[i].empty() ? names[i] : clips[i]->ClipName());
  }
  if (clip && !State(clip->ClipName())) Add(clip, clip->ClipName());
}

// The map's keys and the pointers stay valid when `states_` grows, because each state has its own
// allocation. If a name occurs twice, emplace() keeps the earlier state, and State() finds that
// one.
AnimationState* Animation::Add(std::shared_ptr<AnimationClip> newClip, const std::string& name) {
  AnimationState* state = states_.emplace_back(std::make_unique<AnimationState>(*this, name, std::move(newClip))).get();
  statesByName_.emplace(state->Name(), state);
  return state;
}

const std::vector<AnimationState*>& Animation::Shown() {
  if (std::exchange(isShownDue_, false)) {
    shown_.clear();
    for (auto& state : states_) {
      if (state->IsShown()) shown_.push_back(state.get());
    }
  }
  return shown_;
}

AnimationState* Animation::State(const std::string& name) {
  Prepare();
  auto found = statesByName_.find(name);
  return found == statesByName_.end() ? nullptr : found->second;
}

std::vector<AnimationState*> Animation::States() {
  Prepare();
  std::vector<AnimationState*> states;
  for (auto& state : states_) states.push_back(state.get());
  return states;
}

void Animation::AddClip(std::shared_ptr<AnimationClip> newClip, const std::string& name) {
  if (!newClip) throw std::invalid_argument("An animation was given no clip under the name " + name);
  // Has to come before the push_back(), also for a new name: it leads to Prepare(), which would
  // otherwise find the new clip in `clips` and make a second state for it.
  RemoveClip(name);
  clips.push_back(newClip);
  // Fills up missing names, so that back() belongs to the new clip: with three clips and one name,
  // the fourth clip gets names[3], and the two empty names between still mean the clips' own.
  names.resize(clips.size());
  names.back() = name;
  Add(std::move(newClip), name);
}

void Animation::RemoveClip(const std::string& name) {
  AnimationState* state = State(name);
  if (!state) return;
  names.resize(clips.size());
  // Runs backwards, so that erasing does not shift entries that are still to be visited. Null
  // entries are dropped as well.
  for (std::size_t i = clips.size(); i-- > 0;) {
    if (clips[i] && (names[i].empty() ? clips[i]->ClipName() : names[i]) != name) continue;
    clips.erase(clips.begin() + static_cast<std::ptrdiff_t>(i));
    names.erase(names.begin() + static_cast<std::ptrdiff_t>(i));
  }
  // The state is destroyed last, because the map's key refers to its name and `shown_` holds a
  // plain pointer to it.
  statesByName_.erase(state->Name());
  std::erase(shown_, state);
  std::erase_if(states_, [state](auto& one) { return one.get() == state; });
}

bool Animation::Play() { return clip && Play(clip->ClipName()); }

bool Animation::Play(const std::string& name) {
  AnimationState* state = State(name);
  if (!state) {
    Log("There is no clip \"{}\" for \"{}\".", name, object->Name());
    return false;
  }
  for (auto& other : states_) {
    if (other.get() != state) other->Stop();
  }
  state->Start();
  return true;
}

bool Animation::CrossFade(const std::string& name, float seconds) {
  AnimationState* state = State(name);
  // Without anything to fade from, or without time to fade, this is a plain Play(), which also
  // logs an unknown name.
  if (!state || seconds <= 0 || !IsPlaying()) return Play(name);
  for (auto& other : states_) {
    if (other->enabled && other.get() != state) other->Fade(0, seconds);
  }
  // A clip that is already playing, perhaps fading out, keeps its time and weight and fades from
  // there.
  if (!state->enabled) {
    state->Start();
    state->weight = 0;
  }
  state->Fade(1, seconds);
  return true;
}

void Animation::Stop() {
  for (auto& state : states_) state->Stop();
}

void Animation::Stop(const std::string& name) {
  if (AnimationState* state = State(name)) state->Stop();
}

bool Animation::IsPlaying() {
  return std::ranges::any_of(Shown(), [](const AnimationState* state) -> bool { return state->enabled; });
}

bool Animation::IsPlaying(const std::string& name) {
  const AnimationState* state = State(name);
  return state && state->enabled;
}

// Called when a clip is first applied, because a character has a hundred clips and plays few of them.
void Animation::FindTargets(AnimationState& state) {
  for (const AnimationClip::Track& track : state.Clip()->Tracks()) {
    auto [name, part] = AnimationTarget::Split(track.field);
    auto same = [&, name = name](const AnimationTarget& target) { return target.Is(track.path, name); };
    auto target = std::find_if(targets_.begin(), targets_.end(), same);
    // Targets are kept as indexes, because `targets_` may move as it grows. If none matches, the
    // index equals the current size, which is where the next line puts the new one. The entries
    // follow the order of the tracks, as Sample() relies on.
    state.targets_.emplace_back(target - targets_.begin(), part);
    if (target == targets_.end()) targets_.emplace_back(track.path, std::string(name));
  }
}

void Animation::Sample() {
  // Applying a pose can switch objects on or off and thereby run other code. If that calls
  // Sample(), it returns here instead of changing the targets while they are being applied.
  if (isSampling_) return;
  for (AnimationState* state : Shown()) {
    if (!state->IsShown() || state->weight <= 0) continue;
    if (state->targets_.empty()) FindTargets(*state);
    float time = state->TimeInClip();
    const auto& tracks = state->Clip()->Tracks();
    for (std::size_t i = 0; i < tracks.size(); ++i) {
      auto [target, part] = state->targets_[i];
      targets_[static_cast<std::size_t>(target)].Add(part, tracks[i].values.At(time), state->weight);
    }
  }
  isSampling_ = true;
  for (AnimationTarget& target : targets_) target.Apply(*object);
  isSampling_ = false;
}

}  // namespace engine
