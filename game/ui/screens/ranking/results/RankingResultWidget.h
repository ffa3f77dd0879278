#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

namespace engine {
class Grid;
class ScrollView;
class Template;
}  // namespace engine

// The player's places in the rankings that have ended, each with its reward.
class RankingResultWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "RankingResult Widget";
  using Results = std::vector<std::shared_ptr<Kivra::RankingResultRecord>>;

  // The records in `results` are shared with RankingWidget, so that both screens know which rewards have been
  // collected.
  static void Open(const Results& results);
  static void SetRankingResultState(const Results& results, const Kivra::RankingChangeRewardCollectState& change);

  void ResetLayout() const;
  void OnClickClose() { Hide(); }

  void Start() override;
  void OnSetupView() override;

  std::shared_ptr<engine::Template> resultSlot;
  engine::Ref<engine::Grid> uiGrid;
  engine::Ref<engine::ScrollView> scrollView;

 private:
  Results lastRankingResult_;
};
