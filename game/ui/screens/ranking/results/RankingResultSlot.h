#pragma once

#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <memory>

// The player's place in a ranking that has ended, with the button that collects its reward. Its template is
// UI/RankingParts/Result.
class RankingResultSlot final : public engine::Component {
 public:
  void UpdateView(const std::shared_ptr<Kivra::RankingResultRecord>& result);
  void OnClickCollect();

 private:
  std::shared_ptr<Kivra::RankingResultRecord> result_;
};
