#pragma once

#include "engine/reactive/Subscription.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <memory>

namespace engine {
class Label;
class Sprite;
class TextureWidget;
}  // namespace engine
class ElfPetData;

struct PetCellDataBase : IReuseCellData {
  std::shared_ptr<ElfPetData> ElfPet;
};

// The parts of an elf's card.
class PetListSlotControls final : public engine::Component {
 public:
  engine::Ref<engine::TextureWidget> icon;
  engine::Ref<engine::Sprite> quality;  // nullptr in some templates
  engine::Ref<engine::Label> level;
  engine::Ref<engine::Sprite> attr;
  engine::Ref<engine::SceneObject> playerTag, masterTag;  // shown if the elf follows the player or a master
};

// An elf's card in a list. It has a model and a camera only while the card is visible.
class PetSlotBase : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  virtual void OnClickSelected();

  void OnEnable() override { Watch(); }
  void OnDisable() override { Release(); }

  engine::Ref<PetListSlotControls> controls;

 protected:
  std::shared_ptr<PetCellDataBase> data;

 private:
  void Watch();
  void Release();
  void OnUpdateData();
  void SetIcon();

  engine::SubscriptionSet subscribe;
};
