#pragma once

#include <cstdint>
#include <memory>
#include <vector>

class AnnouncementData;

// Stores on this device which announcements have popped up, so that each pops up only once.
class AnnouncementPlayerPrefs {
 public:
  using Announcements = std::vector<std::shared_ptr<AnnouncementData>>;

  // Reads what this device has stored. `current` are the present announcements.
  explicit AnnouncementPlayerPrefs(const Announcements& current);

  bool Contains(const AnnouncementData& announcement) const;
  // Stores that all current announcements have popped up, and whether the list of announcements has. Announcements that
  // are no longer current are removed.
  void SaveIsPopupDisabledList(bool isPopupAnnouncementListDisabled) const;
  static void ResetIsPopupDisabledList();
  // Whether the player has switched off the pop-ups for today.
  static bool IsPopupDisabled();
  static void SetPopupDisabled(bool isDisabled);

  bool IsPopupAnnouncementListDisabled() const { return isListDisabled_; }
  const std::vector<std::int64_t>& IsPopupDisabledIDList() const { return disabled_; }
  const std::vector<std::int64_t>& UpdateIsPopupDisabledIDList() const { return current_; }
  std::size_t DisabledIDCount() const { return disabled_.size(); }
  std::size_t UpdateIDCount() const { return current_.size(); }

 private:
  bool isListDisabled_;
  std::vector<std::int64_t> disabled_, current_;
};
