/*
 * Declares a popup for one token, which it shares with the caller; it should be opened through
 * Open, because the popup cannot draw without a token.
 */
#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>
#include <string_view>

class PackingBoxItemData;

// Shows the contents of a box.
class PackingCropDetailsTip final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "PackingCropDetailsTip";

  static void Open(std::shared_ptr<PackingBoxItemData> token);
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  std::shared_ptr<PackingBoxItemData> token;
};
