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

// The list at the side of the town, with the faces of the NPCs for whom the player has something to do.
class QuestWidget final : public PopupBaseSlideH {
 public:
  static constexpr std::string_view kID = "Quest Widget";

  void Start() override;
  void Hide() override;
  void OnBeginExpand() override;
  void OnEndExpand() override { ResetLayout(); }
  void OnUpdateState() override;

  // Updates the list if it is shown. Otherwise it is updated when it slides in again.
  void RefreshView();
  void RefreshTimeOrderIcon();
  void RefreshWillowOrderIcon();
  void OnClickCloseButton();
  // Whether the player has put the list away. They can bring it back, and it also comes back after any other screen.
  bool IsPutAway() const;

  std::shared_ptr<engine::Template> questSlotPrefab;
  engine::Ref<engine::SceneObject> view;
  engine::Ref<QuestSlot> mainQuestSlot, sideQuestSlot;
  engine::Ref<OrderSlot> timeOrderSlot, willowOrderSlot;
  engine::Ref<engine::Grid> eventQuestSlots;
  engine::Ref<Quest::IndividualRankingSlot> individualRankingSlot;
  bool tutorialLock = false;  // whether a tutorial needs the list, which then cannot be hidden

 private:
  void ResetLayout();
  void ListEventQuests(engine::ScrollView* scrollView);
  void RefreshOrderIcon(OrderSlot& slot, const TimedOrder& order);
  void Reposition();
};
