#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"

#include <memory>
#include <optional>

class ElfPetData;
class FieldPetData;
class MyPetData;

// Shown over a pet that was touched. Shows an elf's name, and to the pet's owner also its level, experience and
// abilities.
class PetInfoWidget final : public PopupBaseType0 {
 public:
  static constexpr std::string_view kID = "Pet Info Widget";

  void Awake() override { SetupViewTransform(object->At("Child")); }
  void OnUpdateView() override;
  void UpdateWidgetState() override;
  void OnBeginExpand() override;
  void OnBeginShrink() override;

  void OnClickItemCollect();
  void OnClickFactoryTimeSkip();
  void OnClickLevelUp() {}
  void OnNavigateBack();

  engine::Ref<engine::SceneObject> nameView, expView, itemCollect, factorySkip;
  std::int64_t PetID = 0;

 private:
  // The data that all kinds of pets have. `collectAt` is empty if the pet cannot fetch goods, `skipAt` if it cannot
  // shorten a factory's work.
  struct Standing {
    std::int32_t level = 0, grade = 0, exp = 0, maxExp = 0;
    std::optional<engine::DateTime> collectAt, skipAt;
  };

  bool InitPetData();
  Standing Read() const;
  void InitInfoView();
  void InitExpView();
  void InitSkillView();
  void CheckLevelUp();
  // Returns whether the ability can be used now.
  bool ShowAbility(engine::SceneObject& button, std::optional<engine::DateTime> readyAt);
  bool Choose(std::optional<engine::DateTime> readyAt);

  std::shared_ptr<FieldPetData> fieldPetData;
  std::shared_ptr<MyPetData> myPetData;
  std::shared_ptr<ElfPetData> elfPetData;
  bool isLevelUp = false, canControl = false;
  IdentifierType petType{};
  engine::SubscriptionSet countdowns_;
};
