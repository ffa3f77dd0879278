/*
 * Keeps the player's choice to silence announcement popups in the preferences, with one switch for
 * a list of announcements and another for all popups. The constructor takes a snapshot of the
 * saved numbers and of the current announcements. Contains searches the saved ones, while saving
 * writes the current ones, so an object does not see its own save; a new one does.
 */
#include "game/data/local/AnnouncementPlayerPrefs.h"

#include "engine/platform/files/Preferences.h"
#include "game/data/events/AnnouncementData.h"
#include "game/design/ParseNumber.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <ranges>

// These keys name stored settings; renaming one would lose what players have saved under it.
static constexpr std::string_view kIDs = "isPopupDisabledList";
static constexpr std::string_view kList = "isPopupAnnouncementListDisabled";
static constexpr std::string_view kAll = "IsPopupDisabled";

// Returns -1 if the text is no number.
static std::int64_t ParseID(std::string_view text) {
  std::int64_t id = -1;
  TryParseNumber(text, id);
  return id;
}

static void Save(const std::string& ids, bool isListDisabled) {
  engine::Preferences& preferences = engine::Preferences::Instance();
  preferences.SetString(kIDs, ids);
  preferences.SetInt(kList, isListDisabled);
  preferences.Save();
}

AnnouncementPlayerPrefs::AnnouncementPlayerPrefs(const Announcements& current)
    : isListDisabled_(engine::Preferences::Instance().GetInt(kList) == 1) {
  const std::string text = engine::Preferences::Instance().GetString(kIDs);
  for (auto part : std::views::split(text, ',')) {
    // Skips empty parts: "5,,7" gives 5 and 7.
    if (!part.empty()) disabled_.push_back(ParseID({part.begin(), part.end()}));
  }
  for (auto& announcement : current) current_.push_back(announcement->ID());
}

bool AnnouncementPlayerPrefs::Contains(const AnnouncementData& announcement) const {
  return std::ranges::find(disabled_, announcement.ID()) != disabled_.end();
}

void AnnouncementPlayerPrefs::SaveIsPopupDisabledList(bool isPopupAnnouncementListDisabled) const {
  // Overwrites the saved list, so numbers of announcements that are no longer current drop out.
  // The commas match the split in the constructor.
  Save(fmt::format("{}", fmt::join(current_, ",")), isPopupAnnouncementListDisabled);
}

// Leaves the switch for all popups as it is.
void AnnouncementPlayerPrefs::ResetIsPopupDisabledList() { Save("", false); }

bool AnnouncementPlayerPrefs::IsPopupDisabled() { return engine::Preferences::Instance().GetInt(kAll) == 1; }

void AnnouncementPlayerPrefs::SetPopupDisabled(bool isDisabled) {
  engine::Preferences::Instance().SetInt(kAll, isDisabled);
  engine::Preferences::Instance().Save();
}
