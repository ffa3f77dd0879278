#include "game/services/log/EventLogManager.h"

#include "engine/platform/Log.h"

void EventLogManager::SetSceneData(EventKeys, std::string_view) { engine::Pending("EventLogManager.SetSceneData"); }
void EventLogManager::OnDotNetException(const std::exception&, std::string_view, std::string_view) {
  engine::Pending("EventLogManager.OnDotNetException");
}
void EventLogManager::OnServerException(std::string_view, std::string_view) {
  engine::Pending("EventLogManager.OnServerException");
}
void EventLogManager::OnPacketWarning(std::string_view, std::string_view) {
  engine::Pending("EventLogManager.OnPacketWarning");
}
void EventLogManager::FirstTimeExperience(std::string_view) { engine::Pending("EventLogManager.FirstTimeExperience"); }
void EventLogManager::OnAvatarCreate(Kivra::Blueprint::Gender, std::int32_t, std::int32_t, std::int32_t, std::int32_t,
                                     std::int32_t, bool) {
  engine::Pending("EventLogManager.OnAvatarCreate");
}
void EventLogManager::OnTimeOrderRemoved(EventSources, std::int32_t) {
  engine::Pending("EventLogManager.OnTimeOrderRemoved");
}
void EventLogManager::OnTownVisit(std::int64_t) { engine::Pending("EventLogManager.OnTownVisit"); }
void EventLogManager::SnapshotLog() { engine::Pending("EventLogManager.SnapshotLog"); }
void EventLogManager::OnTownAdd(std::int32_t, const AssetArgs&) { engine::Pending("EventLogManager.OnTownAdd"); }
