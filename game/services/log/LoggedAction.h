#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/data/log/EventLog.h"
#include "game/services/log/EventLogManager.h"

#include <string>
#include <vector>

// An action of the player, for the event log. All lines of the action get the same sequence number.
class LoggedAction {
 public:
  using Values = EventLog::Values;
  using Sets = std::vector<Values>;

  explicit LoggedAction(EventSources source);
  LoggedAction(std::uint32_t seqID, EventSources source) : SeqID(seqID), source_(source) {}

  // Writes the line of the action itself.
  LoggedAction& Own(const Values& values = {}, const Sets& sets = {});
  // Writes a line for each change that the action has made. `tags` are added to each of these lines.
  LoggedAction& Changes(const AssetArgs& assets, const Values& tags = {});
  LoggedAction& Changes(const NonAssetArgs& nonAssets, const Values& tags = {});
  LoggedAction& Changes(const EventLogArgs& logArgs, const Values& tags = {});
  LoggedAction& Changes(const EventLogManager::MoneyChanges& money, const Values& tags = {});
  // Writes the line of one change.
  void Change(EventSources change, const Values& values, const EventLog& tags = {}, const Sets& sets = {}) const;

  const std::uint32_t SeqID;

 private:
  EventSources source_;
};

// Returns the time in the form "12/24/2031 18:00:00".
std::string TimeText(engine::DateTime time);
