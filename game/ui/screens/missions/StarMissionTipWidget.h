#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// Tells whoever has harvested a star for a mission what stars are good for, and leads there.
class StarMissionTipWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "StarMissionTipWidget";

  void OnClickGo();
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;
};
