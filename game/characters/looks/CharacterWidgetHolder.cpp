/*
 * Keeps the locators and the 3D signs of a character, at most one for each widget ID or cue.
 * Locators are widgets stored in ui2Ds, and signs are scene objects stored in ui3Ds. The Show()
 * and Spawn methods reuse what is held where they can, and Hold() makes each new sign follow the
 * character. SetAllActive() and DestroyAll() treat both maps alike through AllHeld().
 */
#include "game/characters/looks/CharacterWidgetHolder.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/locators/AvatarLocatorWidget.h"
#include "game/ui/framework/locators/FriendLocatorWidget.h"
#include "game/world/helpers/AttachAsChild.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"

using engine::SceneObject;

static const engine::Declares<CharacterWidgetHolder> declaredCharacterWidgetHolder("CharacterWidgetHolder");

static constexpr std::string_view kAvatarLocator = AvatarLocatorWidget::kID, kFriendLocator = FriendLocatorWidget::kID;
// Reward signs are 0.3 higher than the others, so a reward and a quest sign held together do not
// share a position.
static constexpr float kCueHeight = 2.1f, kRewardCueHeight = 2.4f;

WidgetBase* CharacterWidgetHolder::Show(std::string_view widgetID) {
  if (widgetID != kAvatarLocator && widgetID != kFriendLocator) return nullptr;
  // Creates an empty entry on first use. If the spawn fails it stays empty, and the next call
  // tries again.
  auto& held = ui2Ds[std::string(widgetID)];
  if (!held) held = WidgetManager::Instance().Spawn(widgetID);
  auto* locator = held ? held->GetComponent<CharacterLocator>() : nullptr;
  if (!locator) return nullptr;
  auto* identity = GetComponent<Identity>();
  if (widgetID == kAvatarLocator && identity) locator->visitorID = identity->ID().id;
  locator->attachTo = object;
  locator->Show();
  return locator;
}

WidgetBase* CharacterWidgetHolder::Show(std::string_view widgetID, std::int64_t visitorID) {
  WidgetBase* widget = Show(widgetID);
  // A failed Show() gives nullptr, which the cast passes on as nullptr.
  if (auto* locator = dynamic_cast<FriendLocatorWidget*>(widget)) locator->visitorID = visitorID;
  return widget;
}

// Takes the entry out of the map, so the holder forgets the widget whether it is then hidden or
// destroyed, and the next Show() spawns another.
SceneObject* CharacterWidgetHolder::TakeWidget(std::string_view widgetID) {
  auto held = ui2Ds.extract(std::string(widgetID));
  return held ? held.mapped().Get() : nullptr;
}

void CharacterWidgetHolder::Hide(std::string_view widgetID) {
  if (SceneObject* widget = TakeWidget(widgetID)) widget->GetComponent<WidgetBase>()->Hide();
}

void CharacterWidgetHolder::Despawn(std::string_view widgetID) {
  if (SceneObject* widget = TakeWidget(widgetID)) widget->DestroyNow();
}

SceneObject* CharacterWidgetHolder::GetUI3D(CharacterUI3D cue) const { return GetOrNull(ui3Ds, cue).Get(); }

void CharacterWidgetHolder::Despawn(CharacterUI3D cue) {
  if (SceneObject* sign = GetUI3D(cue)) sign->Destroy();
  ui3Ds.erase(cue);
}

SceneObject* CharacterWidgetHolder::SpawnActionCue() {
  if (SceneObject* held = GetUI3D(CharacterUI3D::ActionCue)) return held;
  auto prefab = engine::Resources::Load<engine::Template>("Prefabs/3D/Action Cue");
  if (!prefab) return nullptr;
  SceneObject* sign = SceneObject::Instantiate(prefab->Root(), object);
  sign->SetLocalScale(engine::Vector3::One());
  return Hold(CharacterUI3D::ActionCue, sign, "_ActionCue", kCueHeight);
}

SceneObject* CharacterWidgetHolder::SpawnQuestCue(bool isQuestion) {
  return isQuestion ? SpawnIcon(CharacterUI3D::QuestCue, "ICON_3D_QuestionMarkA01", "_Question", kCueHeight)
                    : SpawnIcon(CharacterUI3D::QuestCue, "ICON_3D_TalkIconA01", "_Exclam", kCueHeight);
}

SceneObject* CharacterWidgetHolder::SpawnRewardCue(bool isCoin) {
  return isCoin ? SpawnIcon(CharacterUI3D::RewardCue, "ICON_3D_Coin", "_RewardCoin", kRewardCueHeight)
                : SpawnIcon(CharacterUI3D::RewardCue, "ICON_3D_Star", "_RewardExp", kRewardCueHeight);
}

SceneObject* CharacterWidgetHolder::SpawnIcon(CharacterUI3D cue, const char* icon, const char* name, float height) {
  // Signs of one cue are told apart by name. With "_Question" held, a request for "_Exclam" does
  // not match, so the old sign goes and the new one takes its slot.
  if (SceneObject* held = GetUI3D(cue); held && held->Name() == name) return held;
  Despawn(cue);
  SceneObject* sign = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, icon, object);
  return sign ? Hold(cue, sign, name, height) : nullptr;
}

SceneObject* CharacterWidgetHolder::Hold(CharacterUI3D cue, SceneObject* sign, const char* name, float height) {
  // SpawnIcon() relies on this name to recognise the sign later.
  sign->SetName(name);
  auto* follower = GOHelper::GetOrAddComponent<AttachAsChild>(sign);
  follower->SetTarget(object);
  follower->targetOffset = {0, height, 0};
  ui3Ds[cue] = sign;
  return sign;
}

// Returns copies, so the maps may change while a caller goes through the result. Entries can be
// empty, and callers must check them.
std::vector<engine::Ref<SceneObject>> CharacterWidgetHolder::AllHeld() const {
  std::vector<engine::Ref<SceneObject>> all;
  for (auto& [id, widget] : ui2Ds) all.push_back(widget);
  for (auto& [cue, sign] : ui3Ds) all.push_back(sign);
  return all;
}

void CharacterWidgetHolder::SetAllActive(bool active) {
  for (auto& held : AllHeld()) {
    if (held) held->SetActive(active);
  }
}

void CharacterWidgetHolder::DestroyAll() {
  for (auto& held : AllHeld()) {
    if (held) held->Destroy();
  }
  ui2Ds.clear();
  ui3Ds.clear();
}
