/*
 * Writes committed events to the engine log as JSON, and builds the reports for failures, scene
 * facts and point totals. Reports are gathered as key and value pairs and handed to a LoggedAction
 * under the source that names their kind. Scene facts enter through SetSceneData() and leave
 * through PrintSceneData() and OnPacketWarning(), each under the same mutex.
 */
#include "game/services/log/EventLogManager.h"

#include "engine/platform/device/Device.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/Debug.h"
#include "game/services/log/LoggedAction.h"

void EventLogManager::Awake() {
  auto ticks = static_cast<std::uint64_t>(engine::Clock::LocalNow().Ticks);
  // Folds the 64 bits of ticks into 32 by adding both halves, and lets the sum wrap: halves 5 and
  // 3 give 8, 0xFFFFFFFF and 2 give 1.
  seqNo = static_cast<std::uint32_t>(ticks >> 32) + static_cast<std::uint32_t>(ticks);
}

EventLog EventLogManager::NewEvent(std::uint32_t seqID, Source source) const { return {seqID, source}; }

void EventLogManager::Commit(const EventLog& log) {
  if (GameConfig::Logging::UserLogToDebug) engine::WriteLog(engine::LogLevel::Info, log.ToJson());
  // Updated even with logging off, because OnPacketWarning() reports it.
  lastCommitedSeqNo = log.seqID;
}

void EventLogManager::SetSceneData(Key key, std::string_view value) {
  if (key == Key::SceneEvent) LCon::Log(value);
  std::lock_guard guard(sceneDataLock);
  SceneFact& fact = sceneData[key];
  fact.value = value;
  fact.time = static_cast<float>(engine::Clock::RealTime());
}

void EventLogManager::PrintSceneData() {
  std::lock_guard guard(sceneDataLock);
  for (const auto& [key, fact] : sceneData) DevCon::Log("[{}] {}={}", fact.time, ToString(key), fact.value);
}

void EventLogManager::OnPacketWarning(std::string_view warningMsg, std::string_view packetAck) {
  EventLog::Values values = {{Key::Msg, std::string(warningMsg)},
                             {Key::Origin, std::string(packetAck)},
                             {Key::Ver, GameConfig::GetAppStoreVersionString()},
                             {Key::LastSeqNo, std::int64_t{lastCommitedSeqNo}}};
  {
    std::lock_guard guard(sceneDataLock);
    // A fact "Farm" set at 12.5 becomes "Farm(12.5)". It is appended, so a key that is already in
    // the list occurs twice.
    for (const auto& [key, fact] : sceneData) values.emplace_back(key, fmt::format("{}({})", fact.value, fact.time));
  }
  LoggedAction(Source::PacketWarning).Own(values);
}

// Builds the pairs common to both kinds of failure. The texts are copied, so the list does not
// depend on the caller's views.
static EventLog::Values FailureOf(std::string_view origin, std::string_view message) {
  const auto& device = engine::Device::Describe();
  return {{EventKeys::Origin, std::string(origin)},
          {EventKeys::Msg, std::string(message)},
          {EventKeys::Ver, GameConfig::GetAppStoreVersionString()},
          {EventKeys::OS, device.OperatingSystem},
          {EventKeys::Model, device.Model}};
}

void EventLogManager::OnDotNetException(const std::exception& e, std::string_view originatedFrom,
                                        std::string_view data) {
  EventLog::Values values = FailureOf(originatedFrom, e.what());
  if (!data.empty()) values.emplace_back(Key::Data, std::string(data));
  LoggedAction(Source::DotNetException).Own(values);
}

void EventLogManager::OnServerException(std::string_view e, std::string_view originatedFrom) {
  LoggedAction(Source::ServerException).Own(FailureOf(originatedFrom, e));
}

void EventLogManager::SnapshotLog() {
  constexpr auto kLast = PlayerLocalData::Key::Timestamp_SnapshotLog;
  DataManager& data = DataManager::Instance();
  engine::DateTime now = engine::Clock::LocalNow();
  // Town is tested before its points are read. A gap of exactly 24 hours still returns, and so
  // does a negative one after the clock was set back.
  if (!data.Town || now - data.Local->GetTime(kLast) <= engine::TimeSpan::FromDays(1)) return;
  OnFieldPointSnapshot(data.Town->FieldPoint);
  OnInteriorPointSnapshot(data.GetHouseInteriorPoint());
  // Stores the same time that was compared, after both totals are logged.
  data.Local->Set(kLast, now);
  data.Local->Save();
}

void EventLogManager::OnFieldPointSnapshot(std::int32_t total) {
  LoggedAction(Source::FieldPointSnapshot).Own({{Key::Total, total}});
}

void EventLogManager::OnInteriorPointSnapshot(std::int32_t total) {
  LoggedAction(Source::InteriorPointSnapshot).Own({{Key::Total, total}});
}
