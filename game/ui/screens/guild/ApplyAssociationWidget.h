#pragma once

#include "game/ui/framework/WidgetBaseEx.h"

// Who wants to join the guild. (The beginning of it.)
class ApplyAssociationWidget final : public WidgetBaseEx {
 public:
  static constexpr std::string_view kID = "Association/ApplyAssociationWidget";

  bool returnsToGuildInfo = true;  // when it is closed
};
