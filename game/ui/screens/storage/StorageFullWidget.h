#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

// Tells the player that the silo or the barn is full, and offers to sell goods or to enlarge the store. Opens as a view
// of its own or over the one that is open.
class StorageFullWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Storage Full Widget";

  void OnClickRoadShop();
  void OnClickExpand();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  Kivra::Blueprint::StuffType storageType{};

 private:
  bool IsSilo() const;
  bool IsTheView() const;
};
