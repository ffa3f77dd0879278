/*
 * Sorts events into three storages, one for each kind of script that reads them, under a bit that
 * says what sort of event it is. A message enters through OnMessage(), is filed by means of a
 * table of event ranges, and then goes to the registered pollers. Events about objects near the
 * player are made here as well, from PerceptionManager's list, and go straight into a storage
 * without reaching the pollers. That part needs Start() to have fetched the player.
 */
#include "game/npc/TriggerManager.h"

#include "engine/platform/time/Clock.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/config/GameConfig.h"
#include "game/core/events/WorldEventManager.h"
#include "game/npc/EventParameters.h"
#include "game/npc/PerceptionManager.h"
#include "game/ui/framework/UIManager.h"

namespace {

// Single bits, so that a table row can name several readers in one mask.
constexpr unsigned kForTalkers = 1, kForSystemTalker = 2, kForAgents = 4;
constexpr unsigned kForAllScripts = kForTalkers | kForSystemTalker | kForAgents;

// Each row covers a range of E_WORLD_EVENT with both ends included, so the order of that enum
// matters: a value inserted between `first` and `last` is filed with the row. A type outside all
// ranges is stored nowhere, but pollers still get it.
constexpr struct {
  E_WORLD_EVENT first, last;
  EventBits kind;
  unsigned readers;
} kEventKinds[] = {
    {E_WORLD_EVENT::PLAYER_SPEAK, E_WORLD_EVENT::PLAYER_LEVEL_UP, EventBits::PlayerAction, kForAllScripts},
    {E_WORLD_EVENT::PLAYER_PHONE_ANSWERED, E_WORLD_EVENT::PLAYER_STEP_ON_TARGET, EventBits::PlayerAction,
     kForAllScripts},
    {E_WORLD_EVENT::CHARACTER_SPAWNED, E_WORLD_EVENT::CHARACTER_TALK, EventBits::CharacterAction, kForAllScripts},
    {E_WORLD_EVENT::UI_STATE_BEAUTYSHOP_ENTER, E_WORLD_EVENT::UI_STATE_BEAUTYSHOP_LEAVE, EventBits::UIAction,
     kForAllScripts},
    {E_WORLD_EVENT::TOWN_CONFIGURED, E_WORLD_EVENT::SCENE_CHANGED, EventBits::WorldAction, kForAllScripts},
    {E_WORLD_EVENT::PLAYER_APPROACH_TARGET, E_WORLD_EVENT::PLAYER_APPROACH_TARGET, EventBits::PlayerApproached,
     kForTalkers},
    {E_WORLD_EVENT::CHARACTER_PLAYER_OUT_OF_RANGE, E_WORLD_EVENT::CHARACTER_PLAYER_OUT_OF_RANGE,
     EventBits::PlayerOutOfRange, kForTalkers},
    {E_WORLD_EVENT::MASTER_WORK_ACTION_CHANGE, E_WORLD_EVENT::MASTER_WORK_ACTION_CHANGE, EventBits::CharacterAction,
     kForAgents},
};

}  // namespace

void TriggerManager::Awake() { WorldEventManager::Instance().AddEventListener(*this); }

void TriggerManager::Start() {
  for (EventStorage* events : {&DialogEvents, &DialogSysEvents, &AgentEvents}) events->Reset();
  playerCharacter = AvatarManager::Instance().GetPlayerCharacter();
  lastCollectPeriEventTime = engine::Clock::Time();
}

bool TriggerManager::OnMessage(const std::shared_ptr<const EventBase>& msg) {
  if (!msg) return false;
  File(msg);
  for (auto& [id, poller] : KVList(pollers)) {
    // The loop walks a copy of the list, because a poller may add or remove pollers. Looking the
    // ID up again skips one that was removed during this loop.
    if (pollers.FindIndex(id) >= 0) poller(*msg);
  }
  return false;
}

void TriggerManager::File(const std::shared_ptr<const EventBase>& msg) {
  auto file = [&](EventBits kind, unsigned readers) {
    if (readers & kForSystemTalker) DialogSysEvents.SetTriggered(kind, msg);
    if (readers & kForTalkers) DialogEvents.SetTriggered(kind, msg);
    if (readers & kForAgents) AgentEvents.SetTriggered(kind, msg);
  };
  if (EventParameters::Is(*msg, E_WIDGET_EVENT::BUTTON_PRESSED) ||
      EventParameters::Is(*msg, E_WIDGET_EVENT::USER_ACTION_BUTTON_CLICKED)) {
    // Widget events end here and are not filed for agents.
    return file(EventBits::UIAction, kForTalkers | kForSystemTalker);
  }
  auto* event = dynamic_cast<const WorldEvent*>(msg.get());
  if (!event) return;
  // An approach reported while the player cannot act is kept out of the storages, though the
  // pollers still receive it.
  if (event->Type() == E_WORLD_EVENT::PLAYER_APPROACH_TARGET && !UIManager::Instance().IsPlayerActionable()) return;
  for (auto& row : kEventKinds) {
    if (event->Type() >= row.first && event->Type() <= row.last) file(row.kind, row.readers);
  }
}

std::int64_t TriggerManager::AddEventPoller(Poller callback) {
  pollers.Add(pollerID, std::move(callback));
  // IDs count upwards and are not given out twice, so an old ID cannot remove a newer poller.
  return pollerID++;
}

void TriggerManager::CollectPeripheralEvents(DialogEventStorage& events) {
  if (!playerCharacter) return;
  double sinceLast = engine::Clock::Time() - lastCollectPeriEventTime;
  if (sinceLast < GameConfig::Dialog::PeriEventGatheringInterval) return;
  bool isStanding = playerCharacter->currentPosition == lastPos;
  // A player who has not moved since the last pass has to wait for this second interval too.
  if (isStanding && sinceLast < GameConfig::Dialog::PeriEventGatheringIntervalOnIdle) return;
  lastCollectPeriEventTime = engine::Clock::Time();
  lastPos = playerCharacter->currentPosition;

  // The index runs 0, 1, 2, 0, so one in three passes adds events. The other two just restart the
  // interval.
  if (std::exchange(periEventIndex, (periEventIndex + 1) % 3) != 0) return;
  for (auto& near : PerceptionManager::Instance().PeripheralObjects()) {
    if (!near) continue;
    float distance = playerCharacter->CurrentGridPos().Distance(near->CurrentGridPos());
    std::vector<std::any> parameters{engine::Ref(near->object), distance};
    events.SetTriggered(EventBits::PlayerInRange,
                        std::make_shared<WorldEvent>(E_WORLD_EVENT::PLAYER_APPROACH_TARGET, std::move(parameters)));
  }
}
