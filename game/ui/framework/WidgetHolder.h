#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

class WidgetBase;

enum class UI3D : std::int32_t { ActionCue = 0, QuestCue = 1 };

// Holds the widgets of one object of the town: markers on the screen that lead to the object, and signs that float
// above it. When the object is disabled, its markers are destroyed and its signs are hidden until it is enabled again.
class WidgetHolder final : public engine::Component {
 public:
  // Shows a marker: "Avatar Locator Widget" or "Friend Locator Widget". Returns nullptr for any other id.
  WidgetBase* Show(std::string_view widgetID);
  WidgetBase* Show(std::string_view widgetID, std::int64_t visitorID);
  void Hide(std::string_view widgetID);
  engine::SceneObject* GetUI2D(std::string_view name) const;

  engine::SceneObject* SpawnActionCue();
  // Shows a question mark or an exclamation mark above the object.
  engine::SceneObject* SpawnQuestCue(bool isQuestion);
  engine::SceneObject* GetUI3D(UI3D cue) const;
  void Despawn(UI3D cue);

  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override;

 private:
  engine::SceneObject* SpawnCue(UI3D cue, std::string_view effect, std::string_view name);
  void DestroyMarkers();

  std::map<std::string, engine::Ref<engine::SceneObject>, std::less<>> ui2Ds;
  std::map<UI3D, engine::Ref<engine::SceneObject>> ui3Ds;
};
