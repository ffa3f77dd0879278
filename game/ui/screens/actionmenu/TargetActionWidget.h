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

// The menu over a thing of the town: a button for each thing that can be done with it, and its name.
class TargetActionWidget final : public PopupBaseType0 {
 public:
  static constexpr std::string_view kID = "Target Action Widget";

  void Awake() override;
  void OnUpdateView() override;
  void OnBeginShrink() override;
  void LateUpdate() override;
  void OnDisable() override;

  // Of the thing that it follows; nothing when that has gone.
  Identity* GetTarget() const;
  // Nothing when the action is not offered.
  engine::SceneObject* GetButton(ActionButtonID id) const;
  void ReleaseButtons();

  void UpdateInfoView();
  // The player's own house tells the town's prosperity.
  void UpdatePointView();
  void UpdateWorkMasterView();
  void UpdateElementView();
  void OnClickElementExplainButton();

 private:
  struct ButtonInfo {
    ActionButtonID buttonID;
    std::shared_ptr<Kivra::Blueprint::TargetAction> targetActionRef;  // may be absent
    std::shared_ptr<ITargetAction> action;
  };

  void AddButton(const ButtonInfo& info);
  void LayOutButtons();
  InstanceID TargetID() const;

  engine::Ref<engine::SceneObject> buttons;
  std::shared_ptr<engine::Template> actionButtonPrefab, itemChooseButtonPrefab;
  std::vector<ButtonInfo> buttonInfo;
  // Of the buttons, the name, and what stands below that.
  HangingPlace buttonsRoom_{HangingPlace::Rank::Menu}, titleRoom_{HangingPlace::Rank::Menu},
      timeRoom_{HangingPlace::Rank::Menu};
  engine::Vector2 usualBackgroundSize_;
};
