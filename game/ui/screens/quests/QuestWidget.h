#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideH.h"

#include <memory>
#include <string_view>

namespace engine {
class Grid;
class ScrollView;
class Template;
}  // namespace engine
namespace Quest {
class IndividualRankingSlot;
}

class OrderSlot;
class QuestData;
class QuestSlot;
class TimedOrder;

// The faces at the side of the town: everybody for whom the player has something to do.
class QuestWidget final : public PopupBaseSlideH {
 public:
  static constexpr std::string_view kID = "Quest Widget";

  void Start() override;
  void Hide() override;
  void OnBeginExpand() override;
  void OnEndExpand() override { ResetLayout(); }
  void OnUpdateState() override;

  // A list that is put away catches up when it comes out again.
  void RefreshView();
  void RefreshTimeOrderIcon();
  void RefreshWillowOrderIcon();
  void OnClickCloseButton();
  // By the player, who can bring it back. It also comes with the town after any other screen.
  bool IsPutAway() const;

  std::shared_ptr<engine::Template> questSlotPrefab;
  engine::Ref<engine::SceneObject> view;
  engine::Ref<QuestSlot> mainQuestSlot, sideQuestSlot;
  engine::Ref<OrderSlot> timeOrderSlot, willowOrderSlot;
  engine::Ref<engine::Grid> eventQuestSlots;
  engine::Ref<Quest::IndividualRankingSlot> individualRankingSlot;
  bool tutorialLock = false;  // a tutorial is about the list

 private:
  void ResetLayout();
  void ListEventQuests(engine::ScrollView* scrollView);
  void RefreshOrderIcon(OrderSlot& slot, const TimedOrder& order);
  void Reposition();
};
