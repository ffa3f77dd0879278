#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/scene/Component.h"
#include "engine/thrift/Record.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {
class Grid;
class Template;
}  // namespace engine
class EventData;
class LoginEventSlot;

// Any calendar of presents but the monthly one: for an event, for returning players or for new ones. Players who come
// on all of its days get one more present.
class AttendanceEventView final : public engine::Component {
 public:
  void RequestLayOut(std::shared_ptr<EventData> event);
  void OnClickLoginEventRewardSlot(engine::SceneObject* slot);
  void OnClickLoginEventFinishRewardSlot(engine::SceneObject* slot);
  void OnTimeout();

  std::shared_ptr<engine::Template> slotTemplate;
  engine::Ref<engine::Grid> uiGrid;
  engine::Ref<LoginEventSlot> specialItem;  // present for attending all days
  engine::Ref<engine::SceneObject> timer;

 private:
  template <class Event, class Progress>
  void LayOut(const Event& event, const Progress& progress);
  void LayOutStarter();
  template <class Day, class Progress>
  void AddDay(const Day& day, std::int16_t dayNo, int name, const Progress& progress);
  template <class Progress>
  void ShowFinish(const engine::thrift::Record& rewards, int days, const Progress& progress);

  std::shared_ptr<EventData> eventData;
};
