#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <memory>

// What the player can deliver for points in the match. (The beginning of it.)
class DeliverWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "IndividualRankingMatch/Deliver/DeliverWidget";

  void SetResponseData(std::shared_ptr<Kivra::IndividualRankingGetDeliverableAck>) {
    engine::Pending("DeliverWidget.SetResponseData");
  }
};
