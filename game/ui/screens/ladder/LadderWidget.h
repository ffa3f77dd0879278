#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Easing.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class LadderData;
class LadderGameData;
class LadderGameSlot;

// The ladder game of the town: the players' faces are at the top of the rails, the rewards at the bottom. A player who
// joins chooses a rail without seeing where it leads. When the host starts the game, the rods between the rails appear,
// and a line is drawn from each player down to their reward.
//
// Rails are numbered from 1. A slot has the number of the rail at whose bottom its reward is. Its player may be at the
// top of another rail.
class LadderWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "LadderWidget";
  static constexpr int SlotWidth = 130, DepthForOthers = 201, DepthForMe = 210;
  using Slot = std::shared_ptr<LadderGameSlot>;

  static void Open();

  // ---- The game as it is
  void UpdatePlayerSlot(const LadderGameSlot& slot);
  void UpdateRewardSlot(const LadderGameSlot& slot);
  void UpdateCommission();

  // ---- What the players do
  bool HasPermission() const;
  void OnClickPlayerSlot(engine::SceneObject* place, int rail);
  void OnClickRewardSlot(engine::SceneObject* place, int slotNo);
  void OnClickCommission();
  void ShowConfirmPopup(std::string_view message, std::function<void()> yesHandler);
  // Collects the player's rewards, one after the other, and then, for the host, the share of the fees.
  void TryCollectRewards();

  // ---- What the host does
  void UpdateBottomPanels();
  void UpdateNoticeButton();
  void OnClickStart();
  void OnClickNewGame(bool skipMyReward, bool skipOthersReward);
  void OnClickSkipCooltime();
  void OnClickNotice();

  // ---- The board
  void Reset();
  // Draws the rods that the way down from the top of `rail` crosses.
  void DrawPathForPreview(int rail);
  void SetPathDepth(int rail, int depth);
  void DrawPath(int rail, bool isMine, bool isInvisible);
  // Draws the way down from the top of `rail` bit by bit. The routine ends at the bottom.
  engine::Routine GetLineFiller(int rail);
  void PlayLineFill(const Slot& slot, std::function<void()> finished);
  engine::Routine PlayCountdown();

  void Start() override;
  void OnSetupView() override;
  void OnBeginExpand() override;
  void OnBeginShrink() override;
  void OnDestroy() override;
  void OnNavigateBack();

  // Pictures of NPCs for the places that nobody took in a finished game, by the slots' numbers.
  std::vector<std::string> npcIconNames;
  engine::EaseType countdownTweenType = engine::EaseType::easeOutElastic;
  float countdownTweenDuration = 0.6f;

 private:
  engine::SceneObject* PlaceOf(std::string_view list, int number) const;
  bool IsOpened() const;
  bool IsMine(const LadderGameSlot& slot) const;
  bool HasUncollectedReward() const;
  // Slots() returns the slots that have a rail on the board. SlotsByTopRail() returns the same slots, ordered by the
  // rails at whose tops their players are.
  std::vector<Slot> Slots() const;
  std::vector<Slot> SlotsByTopRail() const;

  void WatchFingers();
  void WatchHostsFingers();
  void Build();
  void WatchSlots();
  void ShowFee();
  void ShowBalance();
  void ShowFeeTooltip(engine::SceneObject* target, bool isPressed) const;
  void JoinGame(engine::SceneObject* place, int slotNo);
  engine::Routine CollectRewards();

  void OnNoticeTimeChanged();
  void StartGame();

  void ShowFinishedPaths();
  void DrawPathInternal(engine::SceneObject* original, const std::string& sprite, std::string_view suffix, int rail,
                        bool isInvisible);
  engine::Routine FillLine(engine::Ref<engine::SceneObject> segment);
  engine::Routine Reveal();
  engine::Routine FillPath(int rail, Slot slot, std::function<void()> finished);
  // Starts a routine that is stopped when the board is built anew.
  void Run(engine::Routine routine);

  std::shared_ptr<LadderGameData> game;
  std::shared_ptr<LadderData> data;
  engine::SubscriptionSet disposables;  // cleared when the board is built anew
  std::vector<engine::RoutineHandle> walks;
  engine::RoutineHandle collecting;
  engine::Subscription coolTimer_, noticeTimer_;
  std::function<void()> confirmYesHandler;
  int commissionQty = 0;
};
