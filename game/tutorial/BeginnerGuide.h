#pragma once

#include "engine/scene/Component.h"
#include "game/core/events/EventListener.h"

#include <cstdint>

class ArrowWidget;

// An arrow that shows beginners the most useful thing to do next. It never blocks the player, and hides for a while
// when they touch its target. It is created only in the player's own town, and only up to LOCK_LEVEL.
class BeginnerGuide final : public engine::Component, public EventListener {
 public:
  static constexpr std::int32_t LOCK_LEVEL = 10;

  // Creates the guide, unless it exists, the player's level is too high or the town is another player's.
  static void SpawnBeginnerGuide();
  static void DestroyBeginnerGuide();

  // These are called when the player has touched something at which the arrow may point. If it points there, the arrow
  // hides for a while. OnClickTarget() hides it in any case.
  static void OnClickTarget();
  static void OnClickBoardOrder();
  static void OnClicQuest();
  static void OnClickFarm();
  static void OnClickRanch(std::int64_t ranchNo);
  static void OnClickAchievement();

  void Start() override;
  void Update() override;
  void OnDisable() override { HideArrow(); }
  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override;

 private:
  // Kinds of targets, the most useful first.
  enum class E_BEGINNER_GUIDE : std::int32_t {
    UNDEFINED = 0,
    QUEST = 1,
    BOARD_ORDER_COLLECT = 2,
    BOARD_ORDER_SUPPLY = 3,
    FACTORY_COLLECT = 4,
    CROP_HAVEST = 5,
    LIVESTOCK_COLLECT = 6,
    CROP_SEED = 7,
    LIVESTOCK_FEED = 8,
    ACHIEVEMENT_STATUE = 9,
  };

  // Points the arrow at a target of this kind. If the arrow points elsewhere, only hides it: the next search shows it
  // again. Returns false if there is no target at which it can point.
  bool CheckType(E_BEGINNER_GUIDE type);
  engine::SceneObject* FindTarget(E_BEGINNER_GUIDE type);
  void HideArrow();
  static void OnClick(std::initializer_list<E_BEGINNER_GUIDE> types);

  static engine::Ref<BeginnerGuide> _beginnerGuide;

  double nextShowTime = 0;  // real time in seconds before which no arrow is shown
  E_BEGINNER_GUIDE currentType = E_BEGINNER_GUIDE::UNDEFINED;
  std::int64_t ranchId = 0;
  engine::Ref<ArrowWidget> arrowWidget;
  engine::Ref<engine::SceneObject> target_;  // the arrow's target if it is in the town, else nullptr
};
