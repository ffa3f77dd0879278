#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/shared/MaterialList.h"
#include "schema/design/Forward.h"

#include <memory>
#include <string_view>

// Base of the screens that complete something in the town for up to three materials. If some are missing, the player
// can buy them for crystals, which also completes it.
class MaterialsWidget : public PopupBaseType1 {
 public:
  void OnClickExpand();
  void OnClickCrystal();
  void OnClickClose();
  void OnPressSlot(engine::SceneObject* slot);
  void OnDragOutSlot();

  void Start() override;

  engine::Ref<engine::SceneObject> target;  // the object in the town

 protected:
  MaterialsWidget(std::string_view doneButton, Kivra::Blueprint::ChanceShopAction offer)
      : doneButton_(doneButton), offer_(offer) {}

  virtual MaterialList Materials() const = 0;
  virtual std::shared_ptr<LockableBase> Lockable() const = 0;
  // Sends the request. Called with the lock taken; the answer has to release it.
  virtual void Send() = 0;

  void UpdateAllItemCount();
  void UpdateAvailability();

 private:
  std::string_view doneButton_;
  Kivra::Blueprint::ChanceShopAction offer_;  // offer for players who keep closing the screen
};
