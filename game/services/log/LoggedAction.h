#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/data/log/EventLog.h"
#include "game/services/log/EventLogManager.h"

#include <string>
#include <vector>

// One thing that the player has done, for the event log: it takes a number, and writes its lines under it.
class LoggedAction {
 public:
  using Values = EventLog::Values;
  using Sets = std::vector<Values>;

  explicit LoggedAction(EventSources source);
  LoggedAction(std::uint32_t seqID, EventSources source) : SeqID(seqID), source_(source) {}

  // The line of the action itself.
  LoggedAction& Own(const Values& values = {}, const Sets& sets = {});
  // The lines of what it has changed, each with the tags.
  LoggedAction& Changes(const AssetArgs& assets, const Values& tags = {});
  LoggedAction& Changes(const NonAssetArgs& nonAssets, const Values& tags = {});
  LoggedAction& Changes(const EventLogArgs& logArgs, const Values& tags = {});
  LoggedAction& Changes(const EventLogManager::MoneyChanges& money, const Values& tags = {});
  // One such line.
  void Change(EventSources change, const Values& values, const EventLog& tags = {}, const Sets& sets = {}) const;

  const std::uint32_t SeqID;

 private:
  EventSources source_;
};

// "12/24/2031 18:00:00"
std::string TimeText(engine::DateTime time);
