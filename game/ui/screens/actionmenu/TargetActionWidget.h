#pragma once

#include "game/ui/framework/layouts/PopupBaseType0.h"
#include "game/ui/framework/locators/HangingPlace.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {
class Template;
}
class ITargetAction;
class Identity;
enum class ActionButtonID : std::int32_t;
struct InstanceID;

// The menu over a thing of the town, with the thing's name and a button for each action.
class TargetActionWidget final : public PopupBaseType0 {
 public:
  static constexpr std::string_view kID = "Target Action Widget";

  void Awake() override;
  void OnUpdateView() override;
  void OnBeginShrink() override;
  void LateUpdate() override;
  void OnDisable() override;

  // Returns the thing that the menu belongs to, or nullptr if that thing has gone.
  Identity* GetTarget() const;
  // Returns nullptr if the menu does not offer the action.
  engine::SceneObject* GetButton(ActionButtonID id) const;
  void ReleaseButtons();

  void UpdateInfoView();
  // Shows the town's prosperity if this is the menu of the player's own house.
  void UpdatePointView();
  void UpdateWorkMasterView();
  void UpdateElementView();
  void OnClickElementExplainButton();

 private:
  struct ButtonInfo {
    ActionButtonID buttonID;
    std::shared_ptr<Kivra::Blueprint::TargetAction> targetActionRef;  // may be nullptr
    std::shared_ptr<ITargetAction> action;
  };

  void AddButton(const ButtonInfo& info);
  void LayOutButtons();
  InstanceID TargetID() const;

  engine::Ref<engine::SceneObject> buttons;
  std::shared_ptr<engine::Template> actionButtonPrefab, itemChooseButtonPrefab;
  std::vector<ButtonInfo> buttonInfo;
  // The room on the screen that the buttons, the name and the text below the name take.
  HangingPlace buttonsRoom_{HangingPlace::Rank::Menu}, titleRoom_{HangingPlace::Rank::Menu},
      timeRoom_{HangingPlace::Rank::Menu};
  engine::Vector2 usualBackgroundSize_;
};
