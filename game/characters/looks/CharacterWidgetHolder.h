#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

class WidgetBase;

enum class CharacterUI3D : std::int32_t { ActionCue = 0, QuestCue = 1, RewardCue = 2 };

// The markers on the screen that point at a character, and the signs over its head. A character has at most one of each
// kind. They are shown and hidden together with it.
class CharacterWidgetHolder final : public engine::Component {
 public:
  void OnEnable() override { SetAllActive(true); }
  void OnDisable() override { SetAllActive(false); }
  void OnDestroy() override { DestroyAll(); }

  // `widgetID` is "Avatar Locator Widget" or "Friend Locator Widget". Returns nullptr for any other.
  WidgetBase* Show(std::string_view widgetID);
  WidgetBase* Show(std::string_view widgetID, std::int64_t visitorID);
  void Hide(std::string_view widgetID);
  void Despawn(std::string_view widgetID);

  engine::SceneObject* SpawnActionCue();
  engine::SceneObject* SpawnQuestCue(bool isQuestion);
  engine::SceneObject* SpawnRewardCue(bool isCoin);
  engine::SceneObject* GetUI3D(CharacterUI3D cue) const;
  void Despawn(CharacterUI3D cue);

  void DestroyAll();

  engine::Ref<engine::SceneObject> currentSpeak;  // the speech bubble that is over the character now

 private:
  std::vector<engine::Ref<engine::SceneObject>> AllHeld() const;
  engine::SceneObject* TakeWidget(std::string_view widgetID);
  engine::SceneObject* SpawnIcon(CharacterUI3D cue, const char* icon, const char* name, float height);
  engine::SceneObject* Hold(CharacterUI3D cue, engine::SceneObject* sign, const char* name, float height);
  void SetAllActive(bool active);

  std::map<std::string, engine::Ref<engine::SceneObject>, std::less<>> ui2Ds;
  std::map<CharacterUI3D, engine::Ref<engine::SceneObject>> ui3Ds;
};
