/*
 * Writes the log lines of one player action, which belong together through a shared SeqID. Own
 * writes the line of the action itself under source_, and the Changes overloads hand the same
 * number and source to the manager together with the details of what changed. Since these return
 * the object, calls can be chained. Change writes a single line under a source of its own and
 * keeps the action's source as SourceRef.
 */
#include "game/services/log/LoggedAction.h"

#include <fmt/format.h>

// Each set gets a fresh index from the log, and its pairs are stored under that index. Two sets
// may therefore use the same keys and still be told apart.
static void Fill(EventLog& log, const LoggedAction::Values& values, const LoggedAction::Sets& sets = {}) {
  for (const auto& [key, value] : values) log.AddData(key, value);
  for (const auto& set : sets) {
    std::int32_t index = log.GetNewSetIndex();
    for (const auto& [key, value] : set) log.AddData(index, key, value);
  }
}

// The result only carries the tags to the manager and is not committed here as a line of its own.
static EventLog TagsOf(const LoggedAction::Values& values) {
  EventLog tags;
  Fill(tags, values);
  return tags;
}

LoggedAction::LoggedAction(EventSources source) : LoggedAction(EventLogManager::Instance().NewSeqID(), source) {}

LoggedAction& LoggedAction::Own(const Values& values, const Sets& sets) {
  EventLog log = EventLogManager::Instance().NewEvent(SeqID, source_);
  Fill(log, values, sets);
  EventLogManager::Instance().Commit(log);
  return *this;
}

LoggedAction& LoggedAction::Changes(const AssetArgs& assets, const Values& tags) {
  EventLogManager::Instance().OnAssetChanged(SeqID, source_, TagsOf(tags), assets);
  return *this;
}

LoggedAction& LoggedAction::Changes(const NonAssetArgs& nonAssets, const Values& tags) {
  EventLogManager::Instance().OnNonAssetChanged(SeqID, source_, TagsOf(tags), nonAssets);
  return *this;
}

LoggedAction& LoggedAction::Changes(const EventLogArgs& logArgs, const Values& tags) {
  EventLogManager::Instance().OnEventLogArgs(SeqID, source_, TagsOf(tags), logArgs);
  return *this;
}

LoggedAction& LoggedAction::Changes(const EventLogManager::MoneyChanges& money, const Values& tags) {
  EventLogManager::Instance().OnMoneyChanged(SeqID, source_, TagsOf(tags), money);
  return *this;
}

// The line is logged under `change`, so the source of the action would be lost without the
// SourceRef entry. The tags are merged in last, just before the commit.
void LoggedAction::Change(EventSources change, const Values& values, const EventLog& tags, const Sets& sets) const {
  EventLog log = EventLogManager::Instance().NewEvent(SeqID, change);
  log.AddData(EventKeys::SourceRef, source_);
  Fill(log, values, sets);
  EventLogManager::Instance().Commit(log.AddFrom(tags));
}

// Each part is padded with zeros, month first: 3 July 2031, 9:05:00 gives "07/03/2031 09:05:00".
std::string TimeText(engine::DateTime time) {
  return fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02}", time.Month(), time.Day(), time.Year(), time.Hour(),
                     time.Minute(), time.Second());
}
