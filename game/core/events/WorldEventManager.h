#pragma once

#include "engine/reactive/Stream.h"
#include "game/core/events/EventBase.h"
#include "game/core/events/EventListener.h"
#include "game/core/events/EventManager.h"
#include "game/foundation/ManagerBase.h"

// Sends events between the parts of the game: the player has reached a new level, a scene is about to change, somebody
// has spoken. They are delivered one or two frames later, unless FlushEvents() is called.
class WorldEventManager final : public ManagerBase<WorldEventManager>, public IUpdatable, private EventListener {
 public:
  using Event = std::shared_ptr<const EventBase>;

  void SendEvent(E_WORLD_EVENT type, std::vector<std::any> parameters = {});
  void SendEvent(E_WIDGET_EVENT type, std::vector<std::any> parameters = {});
  void AddEventListener(EventListener& listener) { eventManager_.AddEventListener(listener); }
  void RemoveEventListener(EventListener& listener) { eventManager_.RemoveEventListener(listener); }
  // Delivers all waiting events now.
  void FlushEvents() { eventManager_.Flush(); }

  void Awake() override { eventManager_.AddEventListener(*this); }
  void Update() override { eventManager_.Update(); }
  // Drops all waiting events.
  void UnloadGame() override { eventManager_.ClearEvents(); }

  const engine::Observable<std::int32_t>& OnLevelUpAsObservable() const { return onLevelUp_; }
  const engine::Observable<Event>& OnSceneBeforeChangingAsObservable() const { return onSceneBeforeChanging_; }
  const engine::Observable<Event>& OnScenePrepareAsObservable() const { return onScenePrepare_; }
  // OnResetPhysicsOutdoors is sent when the player steps outdoors on the same land as before.
  const engine::Observable<engine::Unit>& OnResetPhysicsOutdoorsAsObservable() const { return onResetPhysicsOutdoors_; }
  const engine::Observable<engine::Unit>& OnTownConfiguredAsObservable() const { return onTownConfigured_; }

 private:
  bool OnMessage(const Event& msg) override;

  EventManager eventManager_;
  engine::Stream<std::int32_t> onLevelUp_;
  engine::Stream<Event> onSceneBeforeChanging_, onScenePrepare_;
  engine::Stream<> onResetPhysicsOutdoors_, onTownConfigured_;
};
