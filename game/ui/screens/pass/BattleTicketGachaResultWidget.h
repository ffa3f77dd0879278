#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/ui/screens/draws/OpeningBox.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine
class BattleTicketGachaBox;
class UIReuseGrid;

struct BattleTicketGachaResultCellData final : IReuseCellData {
  explicit BattleTicketGachaResultCellData(std::shared_ptr<Kivra::BattleTicketGachaReward> reward)
      : Reward(std::move(reward)) {}

  std::shared_ptr<Kivra::BattleTicketGachaReward> Reward;
};

class BattleTicketGachaResultSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;

  engine::Ref<engine::TextureWidget> Icon;
  engine::Ref<engine::Label> Count;
};

// Shows the prizes of the pass's lottery: first a box opens, then the prizes appear.
class BattleTicketGachaResultWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "BattleTicket/BattleTicketGachaResultWidget";
  using Prizes = std::vector<std::shared_ptr<Kivra::BattleTicketGachaReward>>;

  // Spends this number of tickets and shows the prizes. If the player has too few tickets, a message says so.
  static void Draw(std::int32_t tickets);
  // `isLate`: the player has left the lottery since, so an open shop is left alone.
  static void Open(Prizes rewards, bool isLate = false);

  void OnSetItems();
  void OnItemActiveAmt();
  void GachaBoxEffectRestart(Prizes rewards);
  void OnClickOneLottery() { Draw(1); }
  void OnClickAllLottery() { Draw(10); }
  // Returns to the lottery.
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

  Prizes Rewards;
  engine::Ref<UIReuseGrid> List;
  engine::Ref<engine::SceneObject> ButtonPanel;
  engine::Ref<BattleTicketGachaBox> _gachaBox;
};

// The box that opens in BattleTicketGachaResultWidget.
class BattleTicketGachaBox final : public OpeningBox {
 public:
  engine::Ref<BattleTicketGachaResultWidget> widget;

 private:
  engine::Routine Play() override;
};
