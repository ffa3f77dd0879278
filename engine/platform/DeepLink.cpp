/*
 * Logs an arriving address without its query and passes the full address to the listeners of one
 * shared event.
 */
#include "engine/platform/DeepLink.h"

#include "engine/platform/Log.h"
#include "engine/platform/Url.h"
#include "engine/scene/Event.h"

namespace engine {

Event& DeepLink::OnArrive() {
  static Event event;
  return event;
}

void DeepLink::Arrive(const std::string& address) {
  Log("A link has arrived: {}", Url::WithoutQuery(address));
  OnArrive().Raise(address);
}

}  // namespace engine
