#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "game/world/play/TouchableFX.h"

#include <cstdint>

namespace engine {
class MeshRenderer;
}

// The picture of a player who has helped or bought here, floating over a plot or a shop, for example. A touch opens
// that player's profile; on the guild's land, the list of those who have watered the plot.
class UIPropProfile final : public TouchableFX {
 public:
  // Creates an icon among the scene's effects; call SetData() next. Returns nullptr if the icon has no template.
  static UIPropProfile* Spawn();

  void SetData(std::int64_t avatarID, engine::SceneObject* target, float height, bool isOutdoor, float side,
               bool isWaiting, bool isWorking);
  void SetData(std::int32_t farmNo, std::int64_t avatarID, engine::SceneObject* target, float height, bool isOutdoor,
               float side, bool isWaiting, bool isWorking);
  void SetData(std::int64_t avatarID, engine::SceneObject* target, bool isOutdoor, bool isWaiting, bool isWorking);

  void OnClick() override;
  void Awake() override;
  void LateUpdate() override;

  engine::Ref<engine::MeshRenderer> profile, icon;  // the frame, and the picture in it
  engine::Ref<engine::SceneObject> target;
  std::int64_t helperID = 0;
  bool isOutdoor = false;
  std::int32_t farmNo = 0;
  engine::ReactiveValue<bool> ViewIsDirty;

 private:
  void LoadPicture();

  engine::Ref<engine::SceneObject> drt_;
};
