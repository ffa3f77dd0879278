/*
 * Keeps two maps for the object it sits on, `ui2Ds` by widget id for markers and `ui3Ds` by cue
 * for signs, so each key has at most one object. Markers come from WidgetManager::Spawn(), which
 * registers no id, so this map is what leads back to them. Signs are made in SpawnCue() from
 * effect prefabs. A repeated request returns the object already held, except that SpawnQuestCue()
 * replaces a sign of the other kind.
 */
#include "game/ui/framework/WidgetHolder.h"

#include "engine/scene/Declare.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/locators/CharacterLocator.h"
#include "game/world/helpers/AttachAsChild.h"
#include "game/world/helpers/Identity.h"

#include <utility>

using engine::SceneObject;

static const engine::Declares<WidgetHolder> declaredWidgetHolder("WidgetHolder");

constexpr std::string_view kAvatarLocator = "Avatar Locator Widget", kFriendLocator = "Friend Locator Widget";
constexpr std::string_view kQuestionMark = "ICON_3D_QuestionMarkA01", kExclamationMark = "ICON_3D_ExclamationMarkA01";

WidgetBase* WidgetHolder::Show(std::string_view widgetID) {
  if (widgetID != kAvatarLocator && widgetID != kFriendLocator) return nullptr;
  SceneObject* held = GetUI2D(widgetID);
  if (!held) held = WidgetManager::Instance().Spawn(widgetID);
  if (!held) return nullptr;
  ui2Ds[std::string(widgetID)] = held;
  auto* marker = held->GetComponent<CharacterLocator>();
  auto* identity = GetComponent<Identity>();
  // Without an Identity, the marker keeps the visitorID it had. Visitor and target are set before
  // marker->Show(), so they are in place when it appears.
  if (identity && widgetID == kAvatarLocator) marker->visitorID = identity->instanceID.id;
  marker->attachTo = object;
  marker->Show();
  return marker;
}

WidgetBase* WidgetHolder::Show(std::string_view widgetID, std::int64_t visitorID) {
  WidgetBase* marker = Show(widgetID);
  if (widgetID == kFriendLocator && marker) static_cast<CharacterLocator*>(marker)->visitorID = visitorID;
  return marker;
}

void WidgetHolder::Hide(std::string_view widgetID) {
  auto found = ui2Ds.find(widgetID);
  if (found == ui2Ds.end()) return;
  // The reference may be empty by now; Destroy() ignores nullptr, and the entry is erased either
  // way.
  WidgetManager::Instance().Destroy(found->second.Get());
  ui2Ds.erase(found);
}

SceneObject* WidgetHolder::GetUI2D(std::string_view name) const {
  auto found = ui2Ds.find(name);
  return found == ui2Ds.end() ? nullptr : found->second.Get();
}

SceneObject* WidgetHolder::GetUI3D(UI3D cue) const {
  auto found = ui3Ds.find(cue);
  return found == ui3Ds.end() ? nullptr : found->second.Get();
}

SceneObject* WidgetHolder::SpawnActionCue() {
  SceneObject* held = GetUI3D(UI3D::ActionCue);
  return held ? held : SpawnCue(UI3D::ActionCue, kExclamationMark, "_ActionCue");
}

SceneObject* WidgetHolder::SpawnQuestCue(bool isQuestion) {
  std::string_view name = isQuestion ? "_Question" : "_Exclam";
  if (SceneObject* held = GetUI3D(UI3D::QuestCue)) {
    // The name records which sign is held: if "_Exclam" is there and a question is wanted, the old
    // sign is despawned first.
    if (held->Name() == name) return held;
    Despawn(UI3D::QuestCue);
  }
  return SpawnCue(UI3D::QuestCue, isQuestion ? kQuestionMark : kExclamationMark, name);
}

SceneObject* WidgetHolder::SpawnCue(UI3D cue, std::string_view effect, std::string_view name) {
  SceneObject* made = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, effect, object);
  if (!made) return nullptr;
  made->SetName(std::string(name));
  if (auto* attachment = made->GetComponent<AttachAsChild>()) attachment->SetTarget(object);
  ui3Ds[cue] = made;
  return made;
}

void WidgetHolder::Despawn(UI3D cue) {
  auto found = ui3Ds.find(cue);
  if (found == ui3Ds.end()) return;
  engine::Ref<SceneObject> held = found->second;
  // Erased before DestroyNow(), so that code running during the destruction already finds the
  // cue's place empty.
  ui3Ds.erase(found);
  if (held) held->DestroyNow();
}

void WidgetHolder::OnEnable() {
  // OnDisable() empties `ui2Ds`, so after it this loop meets only markers shown in the meantime.
  for (auto& [name, marker] : ui2Ds) {
    if (marker) marker->SetActive(true);
  }
  for (auto& [cue, held] : ui3Ds) {
    if (held) held->SetActive(true);
  }
}

void WidgetHolder::OnDisable() {
  DestroyMarkers();
  for (auto& [cue, held] : ui3Ds) {
    if (held) held->SetActive(false);
  }
}

void WidgetHolder::OnDestroy() { DestroyMarkers(); }

void WidgetHolder::DestroyMarkers() {
  // The map is emptied first, so a call to Hide() during the destruction cannot disturb this loop.
  for (auto& [name, marker] : std::exchange(ui2Ds, {})) {
    if (marker) WidgetManager::Instance().Destroy(marker.Get());
  }
}
