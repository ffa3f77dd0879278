#pragma once

#include "engine/scene/Component.h"
#include "game/core/events/EventListener.h"

#include <cstdint>

class ArrowWidget;

// Points a beginner who is free to do anything at the most useful thing to do next. It never holds the player up, and a
// touch on what it means sends it away for a while. There is one in the player's own town up to a level.
class BeginnerGuide final : public engine::Component, public EventListener {
 public:
  static constexpr std::int32_t LOCK_LEVEL = 10;

  // When it is due and not there yet.
  static void SpawnBeginnerGuide();
  static void DestroyBeginnerGuide();

  // The player has found something. These do nothing when it does not point there, or when there is no guide.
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
  // The most useful first.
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

  // Whether it points at something of that kind now.
  bool CheckType(E_BEGINNER_GUIDE type);
  engine::SceneObject* FindTarget(E_BEGINNER_GUIDE type);
  void HideArrow();
  static void OnClick(std::initializer_list<E_BEGINNER_GUIDE> types);

  static engine::Ref<BeginnerGuide> _beginnerGuide;

  double nextShowTime = 0;  // real time
  E_BEGINNER_GUIDE currentType = E_BEGINNER_GUIDE::UNDEFINED;
  std::int64_t ranchId = 0;
  engine::Ref<ArrowWidget> arrowWidget;
  engine::Ref<engine::SceneObject> target_;  // in the town
};
