#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <memory>

// How the match of deliveries stands, and what its places bring. (The beginning of it.)
class IndividualRankingMatchWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "IndividualRankingMatch/IndividualRankingMatchWidget";

  void SetResponseData(std::shared_ptr<Kivra::IndividualRankingBagAck>) {
    engine::Pending("IndividualRankingMatchWidget.SetResponseData");
  }
};
