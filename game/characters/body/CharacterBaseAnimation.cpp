/*
 * Collects the clips a character can play and chooses among them by name. humanAnimClipNames maps
 * a key with a gender prefix, such as "m_walk", to the name of the clip in humanAnim. Base sets
 * enter it through InitAnimation() and those of equipment through AddAnimSet(). To play something,
 * a short name is turned into a key, where clips of worn equipment take precedence, and the key is
 * looked up in the map. A clip that is removed while it plays waits in busyAnimClips, which
 * Update() checks in each frame.
 */
#include "game/characters/CharacterBase.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Template.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/looks/CharacterBoneProxy.h"
#include "game/characters/looks/EquipmentResource.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/Debug.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "schema/design/Clothing.h"
#include "schema/design/Npc.h"

#include <algorithm>
#include <cmath>

namespace {

// The ninja's run belongs to the whole outfit, not to one piece of it.
constexpr std::string_view kNinjaSet = "ninja";
// Equipment in these sockets may bring its own clips.
constexpr EquipmentSocket kSocketsWithClips =
    EquipmentSocket::UpperBody | EquipmentSocket::LowerBody | EquipmentSocket::RightHand | EquipmentSocket::LeftHand;

// The letter itself is not checked: any name with an underscore in second place counts as made for
// one gender.
bool IsForOneGender(std::string_view clip) { return clip.size() > 1 && clip[1] == '_'; }
bool Mentions(std::string_view clip, std::string_view word) { return clip.find(word) != std::string_view::npos; }
bool HasSetName(std::string_view clip) { return Mentions(clip, CharacterBase::AnimSetSuffix); }
// Every value other than Male gets the female prefix.
std::string GenderPrefix(Kivra::Blueprint::Gender gender) {
  return gender == Kivra::Blueprint::Gender::Male ? "m_" : "w_";
}
// Returns the whole name if it contains no set.
std::string WithoutSetName(std::string_view clip) {
  // A gender prefix before the set is cut off with it: "m_ninja@run01" becomes "run01".
  return std::string(HasSetName(clip) ? clip.substr(clip.find(CharacterBase::AnimSetSuffix) + 1) : clip);
}

// The words are searched in the whole key, set name included, and the first match decides: a key
// with both "idle" and "run" is Idle.
CharacterAnimState KindOfClip(std::string_view key) {
  if (Mentions(key, "idle")) return CharacterAnimState::Idle;
  if (Mentions(key, "walk")) return CharacterAnimState::Walk;
  return Mentions(key, "run") ? CharacterAnimState::Run : CharacterAnimState::Other;
}

engine::Animation* ClipsOfSet(const std::shared_ptr<engine::Template>& set) {
  return set ? set->Root().GetComponent<engine::Animation>() : nullptr;
}

}  // namespace

// Names without a gender prefix suit everyone. For Male, "run" and "m_run" are valid and "w_run"
// is not.
bool CharacterBase::IsValidAnimName(Kivra::Blueprint::Gender gender, std::string_view name) {
  return !IsForOneGender(name) || name.starts_with(GenderPrefix(gender));
}

std::string CharacterBase::GetShortAnimName(Kivra::Blueprint::Gender gender, std::string_view name) {
  return (IsForOneGender(name) ? "" : GenderPrefix(gender)) + WithoutSetName(name);
}

// Builds the key for a clip of a set. For Male and "ninja", both "run01" and "m_run01" give
// "m_ninja@run01". A name without gender prefix that already contains a set loses it:
// "ninja@run01" gives "m_run01".
std::string CharacterBase::GetFullAnimName(Kivra::Blueprint::Gender gender, std::string_view set,
                                           std::string_view name) {
  if (IsForOneGender(name)) return GetActualAnimName(set, name);
  return GenderPrefix(gender) + (HasSetName(name) ? WithoutSetName(name) : GetActualAnimName(set, name));
}

// Builds the name that the clip has in humanAnim. Unlike the key, it gets no gender prefix of its
// own: "run01" of the set "ninja" becomes "ninja@run01". The set goes behind an existing prefix,
// hence the 2.
std::string CharacterBase::GetActualAnimName(std::string_view set, std::string_view name) {
  std::string actual(name);
  if (HasSetName(name) || set.empty()) return actual;
  return actual.insert(IsForOneGender(name) ? 2 : 0, std::string(set).append(AnimSetSuffix));
}

int CharacterBase::GetSocketAnimationPriority(EquipmentSocket socket) {
  using enum EquipmentSocket;
  return socket == HeadAcc || socket == RightHand || socket == LeftHand || socket == BodyAcc ? 1 : 0;
}

// A given set is used without asking the equipment. Otherwise the base key is the fallback, and a
// worn piece that has the clip replaces it, since even priority 0 beats -1. Among pieces of equal
// priority the first in the map wins. The returned key need not exist, so callers must look it up.
std::string CharacterBase::GetHighPriorityClipFullName(Kivra::Blueprint::Gender gender, std::string_view setPrefix,
                                                       std::string_view shortName) const {
  if (!setPrefix.empty()) return GetFullAnimName(gender, setPrefix, shortName);
  std::string best = GetShortAnimName(gender, shortName);
  int bestPriority = -1;
  for (auto& [id, resource] : equippedResources) {
    int priority = GetSocketAnimationPriority(resource->Socket);
    if (resource->AnimClipNames.empty() || priority <= bestPriority) continue;
    std::string key = GetFullAnimName(gender, resource->AnimSet(), shortName);
    if (!resource->AnimClipNames.contains(key)) continue;
    best = std::move(key);
    bestPriority = priority;
  }
  return best;
}

void CharacterBase::InitAnimation(const std::vector<std::string>& setNames) {
  if (!humanAnim && RootBone) humanAnim = GOHelper::GetOrAddComponent<engine::Animation>(RootBone.Get());
  for (const std::string& name : setNames) {
    constexpr auto kBundle = E_BUNDLE_TYPE::CharacterAnimation;
    std::string resource = "AnimSet_" + name;
    auto set = ResourceHelper::LoadPrefab(kBundle, ResourceHelper::GetBundleNumber(kBundle, resource), resource);
    CopyAnims(humanAnim.Get(), ClipsOfSet(set), Gender, &humanAnimClipNames);
    // Each name is kept once, so that ResetGender() can load the same sets again.
    if (std::ranges::count(baseAnimSets, name) == 0) baseAnimSets.push_back(name);
  }
  currentAnimState = CharacterAnimState::None;
}

void CharacterBase::CopyAnims(engine::Animation* destination, engine::Animation* source,
                              Kivra::Blueprint::Gender gender, ClipNames* keys) {
  if (!destination || !source) return;
  for (const engine::AnimationState* state : source->States()) {
    if (!IsValidAnimName(gender, state->Name())) continue;
    destination->AddClip(state->Clip(), state->Name());
    // For Male, the clip "walk" is entered as "m_walk" but keeps its name in the animation. If two
    // sets have the same key, the one copied later wins.
    if (keys) (*keys)[GetShortAnimName(gender, state->Name())] = state->Name();
  }
}

void CharacterBase::ResetGender(Kivra::Blueprint::Gender gender) {
  // Copied because RemoveAllAnimSet() empties baseAnimSets. Gender must change before
  // InitAnimation(), which picks the clips by it.
  std::vector<std::string> sets = baseAnimSets;
  Gender = gender;
  RemoveAllAnimSet();
  InitAnimation(sets);
}

// Removes the base clips but keeps those of worn equipment, which loaded them separately and still
// refers to them by name.
void CharacterBase::RemoveAllAnimSet() {
  std::set<std::string> worn;
  for (auto& [id, resource] : equippedResources) {
    for (auto& [key, name] : resource->AnimClipNames) worn.insert(name);
  }
  playing.Stop();
  if (humanAnim) {
    humanAnim->Stop();
    for (const engine::AnimationState* state : humanAnim->States()) {
      if (!worn.contains(state->Name())) humanAnim->RemoveClip(std::string(state->Name()));
    }
  }
  std::erase_if(humanAnimClipNames, [&](auto& entry) { return !worn.contains(entry.second); });
  busyAnimClips.clear();
  baseAnimSets.clear();
}

// Returns the keys and names of the set's clips, which the equipment stores to have them removed
// later. The result is empty if the set or humanAnim is missing.
CharacterBase::ClipNames CharacterBase::AddAnimSet(E_BUNDLE_TYPE bundleType, int bundleNumber,
                                                   std::string_view setName) {
  std::string folder = bundleType == E_BUNDLE_TYPE::CharacterAnimation ? "" : "Animations/";
  auto set = ResourceHelper::LoadPrefab(bundleType, bundleNumber, folder + "AnimSet_human_" + std::string(setName));
  engine::Animation* source = ClipsOfSet(set);
  if (!source || !humanAnim) return {};

  ClipNames added;
  for (const engine::AnimationState* state : source->States()) {
    if (!IsValidAnimName(Gender, state->Name())) continue;
    std::string key = GetFullAnimName(Gender, setName, state->Name());
    std::string name = GetActualAnimName(setName, state->Name());
    // The clip is wanted again, so a removal that was waiting for it to stop is called off.
    busyAnimClips.erase(name);
    // Props add their set before each of their clips, so a clip that is already there is kept and plays on.
    const engine::AnimationState* before = ClipOfKey(key);
    if (!before || before->Clip() != state->Clip() || before->Name() != name) {
      if (before) humanAnim->RemoveClip(std::string(before->Name()));
      humanAnim->AddClip(state->Clip(), name);
    }
    // Clips that were kept are entered too, so the result covers the whole set.
    added[key] = humanAnimClipNames[key] = name;
  }
  return added;
}

void CharacterBase::RemoveAnimSet(std::string_view setName) {
  if (!humanAnim) return;
  std::string mark = std::string(setName).append(AnimSetSuffix);
  for (const engine::AnimationState* state : humanAnim->States()) {
    std::string name = state->Name();
    // Behind a gender prefix, the set must follow the underscore: removing "inja" leaves
    // "m_ninja@run01" alone.
    if (Mentions(name, IsForOneGender(name) ? "_" + mark : mark)) RemoveClipWhenStopped(name);
  }
}

void CharacterBase::ChangeEquipmentAnimSet(EquipmentResource& resource, bool removing) {
  const std::string& set = resource.AnimSet();
  bool isNinja = set == kNinjaSet;
  if (!removing) {
    if (set.empty()) return;
    if (isNinja && !(CharacterHelper::CanNinjaRunSocket(resource) && CharacterHelper::CanNinjaRun(*this, resource))) {
      return;
    }
    resource.AnimClipNames = AddAnimSet(E_BUNDLE_TYPE::CharacterEquipment, resource.EquipmentRef->BundleNumber(), set);
    return;
  }

  // Copied because the loop below may clear the list of this same piece.
  ClipNames clips = resource.AnimClipNames;
  if (isNinja) {
    // The run was added with the last piece that was put on, and is removed with the first piece that is taken off.
    if (clips.empty() && CharacterHelper::CanNinjaRunSocket(resource)) {
      // Another piece may hold the names, so both are listed here, whatever the gender of the
      // character.
      clips = {{"w_ninja@run01", "w_ninja@run01"}, {"m_ninja@run01", "m_ninja@run01"}};
    }
    for (auto& [id, other] : equippedResources) {
      // Without this, GetHighPriorityClipFullName() would still choose the run through one of the
      // remaining pieces.
      if (other->AnimSet() == kNinjaSet && CharacterHelper::CanNinjaRunSocket(*other)) other->AnimClipNames.clear();
    }
  }
  for (auto& [key, name] : clips) RemoveClipWhenStopped(name);
}

void CharacterBase::RemoveClip(const std::string& name) {
  if (humanAnim) humanAnim->RemoveClip(name);
  // Searched by name, because callers know the clip and not its key, and more than one key may
  // lead to it.
  std::erase_if(humanAnimClipNames, [&](auto& entry) { return entry.second == name; });
}

// Removing a playing clip at once would cut it off. While it waits, its key stays valid and can
// still be selected.
void CharacterBase::RemoveClipWhenStopped(const std::string& name) {
  if (humanAnim && humanAnim->IsPlaying(name)) {
    busyAnimClips.insert(name);
  } else {
    RemoveClip(name);
  }
}

void CharacterBase::RemoveStoppedClips() {
  if (busyAnimClips.empty()) return;
  // The set is emptied first, because RemoveClipWhenStopped() puts the clips that still play back
  // into it during the loop.
  for (const std::string& name : std::exchange(busyAnimClips, {})) RemoveClipWhenStopped(name);
}

engine::AnimationState* CharacterBase::ClipOfKey(const std::string& key) const {
  auto entry = humanAnimClipNames.find(key);
  return humanAnim && entry != humanAnimClipNames.end() ? humanAnim->State(entry->second) : nullptr;
}

engine::AnimationState* CharacterBase::FindClip(std::string_view shortName) const {
  return ClipOfKey(GetHighPriorityClipFullName(Gender, "", shortName));
}

// Makes the key current even if no clip is found, so callers that want to detect a change must
// save currentAnimName beforehand.
engine::AnimationState* CharacterBase::SelectClip(std::string_view setPrefix, std::string_view shortName) {
  auto resolve = [&] { return GetHighPriorityClipFullName(Gender, setPrefix, GetShortAnimName(Gender, shortName)); };
  currentAnimName = resolve();
  // The missing clip may come with a part that is still waiting to be loaded. The part is then
  // loaded now, and the key is worked out again because the new part may take precedence.
  if (!humanAnimClipNames.contains(currentAnimName) && IsPartLoadingScheduled(kSocketsWithClips)) {
    DelayLoaderManager::Instance().LoadImmediately(*this);
    currentAnimName = resolve();
  }
  currentAnimState = KindOfClip(currentAnimName);
  engine::AnimationState* clip = ClipOfKey(currentAnimName);
  if (!clip && humanAnimClipNames.contains(currentAnimName)) {
    Core::Debug::LogError(object->Name() + " : " + currentAnimName + " is null");
  }
  return clip;
}

float CharacterBase::ChangeCharacterAnimation(std::string_view shortName, bool reset, bool allowSameAnim) {
  // Otherwise PlayInTurn() would later start its next clip over this one.
  playing.Stop();
  return ChangeCharacterAnimation("", shortName, reset, allowSameAnim);
}

// Returns the time after which a next clip can start, or 0 if there is none to play. For a clip
// that does not loop, the fade is subtracted: with a fade of 0.25, a clip of 2 seconds gives 1.75.
// The length is returned even if the clip was already current and is not started again.
float CharacterBase::ChangeCharacterAnimation(std::string_view setPrefix, std::string_view shortName, bool reset,
                                              bool allowSameAnim) {
  if (!humanAnim) return 0;
  std::string before = currentAnimName;
  engine::AnimationState* clip = SelectClip(setPrefix, shortName);
  if (!clip) return 0;

  bool loops = clip->wrapMode == engine::WrapMode::Loop;
  if (reset || allowSameAnim || currentAnimName != before) {
    if (reset || !humanAnim->IsPlaying()) {
      humanAnim->Play(clip->Name());
    } else if (loops || clip->time == 0) {
      humanAnim->CrossFade(clip->Name(), CrossFadeTime);
    }
  }
  return loops ? clip->Length() : clip->Length() - CrossFadeTime;
}

// Starts the clips one after another and returns the sum of their lengths. Overlaps are not
// subtracted: clips of 1 and 2 seconds give 3. FindClip() is used for the sum because it leaves
// the current clip name alone.
float CharacterBase::ChangeCharacterAnimation(std::vector<std::string> shortNames, bool reset, float fadeTime,
                                              bool allowSameAnim) {
  float length = 0;
  for (const std::string& name : shortNames) {
    if (auto* clip = FindClip(name)) length += clip->Length();
  }
  playing = StartRoutine(PlayInTurn(std::move(shortNames), reset, fadeTime, allowSameAnim));
  return length;
}

// The names are taken by value, since the routine goes on after its caller has returned.
engine::Routine CharacterBase::PlayInTurn(std::vector<std::string> shortNames, bool reset, float fadeTime,
                                          bool allowSameAnim) {
  for (const std::string& name : shortNames) {
    std::string before = currentAnimName;
    engine::AnimationState* clip = SelectClip("", name);
    if (!clip || (!reset && !allowSameAnim && currentAnimName == before)) continue;
    reset ? humanAnim->Play(clip->Name()) : humanAnim->CrossFade(clip->Name(), fadeTime);
    // The next clip starts fadeTime before this one ends, so that the two can blend.
    co_yield engine::WaitForSeconds(clip->Length() - fadeTime);
  }
}

// Plays a clip of the held item, which has its own Animation, and not of the body. A part still
// waiting is loaded first, or the item might not be there yet.
float CharacterBase::ChangeItemAnimation(EquipmentSocket socket, std::string_view clipName, bool reset) {
  if (IsPartLoadingScheduled(socket)) DelayLoaderManager::Instance().LoadImmediately(*this);
  engine::SceneObject* hand = characterBoneProxy ? characterBoneProxy->GetSocketAcc(socket) : nullptr;
  auto* animation = hand ? hand->GetComponentInChildren<engine::Animation>() : nullptr;
  if (!animation) return 0;
  engine::AnimationState* clip = animation->State(std::string(clipName));
  if (!clip) {
    Core::Debug::LogError(hand->Name() + " : " + std::string(clipName) + " is null");
    return 0;
  }
  reset ? animation->Play(clip->Name()) : animation->CrossFade(clip->Name(), CrossFadeTime);
  return reset ? clip->Length() : clip->Length() - CrossFadeTime;
}

// Starts the current clip again if it is not running. False means that the key is unknown or the
// clip already plays; true is also returned for a known key without a clip.
bool CharacterBase::PlayAnim() {
  auto entry = humanAnimClipNames.find(currentAnimName);
  if (!humanAnim || entry == humanAnimClipNames.end()) return false;
  engine::AnimationState* clip = humanAnim->State(entry->second);
  if (!clip) return true;
  if (clip->enabled) return false;
  playing.Stop();
  humanAnim->Play(clip->Name());
  return true;
}

void CharacterBase::ResetAnim() {
  if (!humanAnim) return;
  humanAnim->object->SetActive(false);
  humanAnim->object->SetActive(true);
  // Starts the clip only if switching the object off and on has left it stopped.
  PlayAnim();
}

void CharacterBase::StopAnim() {
  if (!humanAnim || !humanAnim->IsPlaying()) return;
  humanAnim->Stop();
  playing.Stop();
}

bool CharacterBase::HasAnimation(std::string_view setPrefix, std::string_view shortName) const {
  return humanAnimClipNames.contains(GetHighPriorityClipFullName(Gender, setPrefix, shortName));
}

// Looks for the base key alone, whereas the other overload, given an empty set, also accepts a
// clip of worn equipment.
bool CharacterBase::HasAnimation(std::string_view shortName) const {
  return humanAnimClipNames.contains(GetShortAnimName(Gender, shortName));
}

// Also makes the clip's key the current one. The normalized time counts full rounds: at 2.25 in a
// clip of 4 seconds, (3 - 2.25) * 4 leaves 3 seconds of this round.
float CharacterBase::GetRemainedPlayingLength(std::string_view setPrefix, std::string_view shortName) {
  currentAnimName = GetHighPriorityClipFullName(Gender, setPrefix, shortName);
  const engine::AnimationState* clip = ClipOfKey(currentAnimName);
  if (!clip || !clip->enabled) return 0;
  return (std::ceil(clip->NormalizedTime()) - clip->NormalizedTime()) * clip->Length();
}

// Reaches only the clips that are present at the time of the call.
void CharacterBase::SetAnimationSpeed(float speed) {
  SetAnimSpeed(humanAnim.Get(), speed);
  for (auto& [id, resource] : equippedResources) {
    if (auto& holder = resource->HolderObject)
      SetAnimSpeed(holder->GetComponentsInChildren<engine::Animation>(), speed);
  }
}

void CharacterBase::SetAnimSpeed(engine::Animation* animation, float speed) {
  if (!animation) return;
  for (engine::AnimationState* state : animation->States()) state->speed = speed;
}

void CharacterBase::SetAnimSpeed(const std::vector<engine::Animation*>& animations, float speed) {
  for (engine::Animation* animation : animations) SetAnimSpeed(animation, speed);
}

// One common socket is enough, so a combined mask such as kSocketsWithClips matches if any of its
// sockets is set.
bool CharacterBase::IsPartLoadingScheduled(EquipmentSocket socket) const {
  return (LoadedSockets & socket) != EquipmentSocket::Undefined;
}
