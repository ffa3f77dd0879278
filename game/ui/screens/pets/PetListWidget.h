/*
 * Declares the list of elves, which derived lists can adapt through the type of their cells.
 */
#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideV.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string_view>
#include <vector>

class ElfPetData;
class MasterAttrGroup;
class UIReuseGrid;
struct PetCellDataBase;

// Lists the player's elves along the lower edge of the screen, the rarest first.
class PetListWidget : public PopupBaseSlideV {
 public:
  using Elves = std::vector<std::shared_ptr<ElfPetData>>;
  static constexpr std::string_view kID = "Pet/PetListWidget";

  void UpdateView();
  void OnClickSelectedAttr(Kivra::MasterElementType attr);
  void OnClickClose();
  void OnClickCollect();

  void Start() override;
  void OnSetupViewTransform() override;
  void OnUpdateView() override;
  void OnBeginShrink() override;

  engine::Ref<UIReuseGrid> petGrid;
  engine::Ref<MasterAttrGroup> attrGroup;
  engine::Ref<engine::SceneObject> NoneTips;  // nullptr in some templates

 protected:
  // Called once for each elf shown. It must not return null, because UpdateList() sets ElfPet on
  // the result at once.
  virtual std::shared_ptr<PetCellDataBase> NewCell();

 private:
  static Elves GetElfPets();
  void UpdateFilter();
  void UpdateSort();
  void UpdateList();

  // Kept when the list closes, so the same widget opens again with the last filter.
  Kivra::MasterElementType curAttrFilter{};
  // The elves on show, after filter and sort; not all that the player has.
  Elves elfPets;
};
