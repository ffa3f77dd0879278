#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/shared/MaterialList.h"
#include "schema/design/Forward.h"

#include <memory>
#include <string_view>

// Something in the town waits for up to three materials. With them the player has it done; without, the player buys
// what is missing, and then it is done.
class MaterialsWidget : public PopupBaseType1 {
 public:
  void OnClickExpand();
  void OnClickCrystal();
  void OnClickClose();
  void OnPressSlot(engine::SceneObject* slot);
  void OnDragOutSlot();

  void Start() override;

  engine::Ref<engine::SceneObject> target;  // in the town

 protected:
  MaterialsWidget(std::string_view doneButton, Kivra::Blueprint::ChanceShopAction offer)
      : doneButton_(doneButton), offer_(offer) {}

  virtual MaterialList Materials() const = 0;
  virtual std::shared_ptr<LockableBase> Lockable() const = 0;
  // The lock has been taken; the answer releases it.
  virtual void Send() = 0;

  void UpdateAllItemCount();
  void UpdateAvailability();

 private:
  std::string_view doneButton_;
  Kivra::Blueprint::ChanceShopAction offer_;  // that is made to who keeps closing it
};
