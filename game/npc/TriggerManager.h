#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Ref.h"
#include "game/core/events/EventListener.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/npc/EventStorage.h"

#include <functional>

class CharacterBase;

// Collects the game's events for the scripts of talkers, of the system talker and of agents.
class TriggerManager final : public ManagerBase<TriggerManager>, public EventListener {
 public:
  using Poller = std::function<void(const EventBase&)>;

  void Awake() override;
  void Start() override;
  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override;

  // Calls `callback` for every event until the poller is removed.
  std::int64_t AddEventPoller(Poller callback);
  void RemoveEventPoller(std::int64_t id) { pollers.Remove(id); }
  int PollerCount() const { return pollers.Count(); }

  // Call this every frame. Now and then, and more often while the player walks, it adds an event for everybody who is
  // near the player.
  void CollectPeripheralEvents() { CollectPeripheralEvents(DialogEvents); }
  void CollectPeripheralEvents(DialogEventStorage& events);

  DialogEventStorage DialogEvents, DialogSysEvents;
  AgentEventStorage AgentEvents;

 private:
  void File(const std::shared_ptr<const EventBase>& msg);

  engine::Ref<CharacterBase> playerCharacter;
  engine::Vector2 lastPos;
  double lastCollectPeriEventTime = 0;
  int periEventIndex = 0;
  std::int64_t pollerID = 0;
  KVList<std::int64_t, Poller> pollers;
};
