#pragma once

#include "engine/scene/SceneObject.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"

#include <cstdint>
#include <string_view>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine

// Beside a hungry pet: its food, to be dragged onto it. Elves eat from the barn, at any level; what all other pets eat
// is a ticket, for that is all that the answers about them can take.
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

// In its place while the pet has had enough: how long that lasts.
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
