#pragma once

#include "engine/scene/SceneObject.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

// Asks whether the pet shall shorten the time of a factory's work.
class PetFinishFactoryWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Pet Finish Factory Widget";

  void Start() override { SetupViewTransform(object->At("Child")); }
  void OnUpdateView() override;
  void OnClickOk();
  void OnClose() { CloseView(); }

  bool IsMyPet = false;
  std::int32_t FieldPetNo = 0;
};
