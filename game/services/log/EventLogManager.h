#pragma once

#include "game/foundation/ManagerBase.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <exception>
#include <string_view>

class AssetArgs;
enum class EventKeys : std::int32_t;
enum class EventSources : std::int32_t;

// Tells the operators what players do, and what goes wrong. (The beginning of it.)
class EventLogManager final : public ManagerBase<EventLogManager> {
 public:
  // Facts that go with later reports of errors.
  void SetSceneData(EventKeys key, std::string_view value);
  void OnDotNetException(const std::exception& e, std::string_view originatedFrom, std::string_view data = {});
  void OnServerException(std::string_view e, std::string_view originatedFrom);
  // The server has refused something, and nobody knows why.
  void OnPacketWarning(std::string_view warningMsg, std::string_view packetAck);
  void FirstTimeExperience(std::string_view step);
  void OnAvatarCreate(Kivra::Blueprint::Gender gender, std::int32_t hairRef, std::int32_t hairColorRef,
                      std::int32_t faceRef, std::int32_t skinColorRef, std::int32_t bodyRef, bool random);
  void OnTimeOrderRemoved(EventSources source, std::int32_t timeOrderRefID);
  void OnTownVisit(std::int64_t townID);
  // What the town looks like, once a day.
  void SnapshotLog();
  void OnTownAdd(std::int32_t townRefID, const AssetArgs& assetArgs);
};
