#pragma once

#include "game/ui/framework/layouts/PopupBaseType0.h"

#include <string>

// Shows above a piece of wild land what the player needs to open it: prosperity, a larger house, or both.
class FieldPointLockWidget final : public PopupBaseType0 {
 public:
  static constexpr std::string_view kID = "Field Point Lock Widget";

  void SetLimit(std::int32_t fieldPointLimit, std::string name, std::int32_t lv);
  void OnNavigateBack();
  void Awake() override;
};
