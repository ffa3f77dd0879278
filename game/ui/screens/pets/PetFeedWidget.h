#pragma once

#include "engine/scene/SceneObject.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"

#include <cstdint>
#include <string_view>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine

// Shows food beside a hungry pet. The player drags it onto the pet. Elves eat goods from the barn, at any level. Other
// pets eat tickets, because the answers about them can only change tickets.
class PetFeedWidget final : public PopupBaseType0 {
 public:
  static constexpr std::string_view kID = "Pet Feed Widget";

  void Awake() override { SetupViewTransform(object->At("Child")); }
  void OnUpdateView() override;
  void OnBeginExpand() override;
  void OnNavigateBack();

 private:
  template <class Button>
  Button* AddButton(std::string_view templateName, std::int32_t foodID);
};

// Shown instead of PetFeedWidget while the pet is not hungry, with the time until it can eat again.
class PetFeedCoolTimeWidget final : public PopupBaseType0 {
 public:
  static constexpr std::string_view kID = "Pet Feed CoolTime Widget";

  void Awake() override { SetupViewTransform(object->At("Child")); }
  void OnUpdateView() override;
  void OnEndShrink() override { countdown_.Clear(); }
  void OnNavigateBack();

  engine::Ref<engine::Label> remainedTime;
  engine::Ref<engine::TextureWidget> icon;

 private:
  engine::SubscriptionSet countdown_;
};
