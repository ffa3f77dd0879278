#pragma once

#include <cstdint>
#include <memory>
#include <vector>

class AnnouncementData;

// Which announcements have come up by themselves on this device already, so that each does so once.
class AnnouncementPlayerPrefs {
 public:
  using Announcements = std::vector<std::shared_ptr<AnnouncementData>>;

  // Reads what is known, for those that there are now.
  explicit AnnouncementPlayerPrefs(const Announcements& current);

  bool Contains(const AnnouncementData& announcement) const;
  // The current ones have come up, and perhaps the list of them all. What is no longer current is forgotten.
  void SaveIsPopupDisabledList(bool isPopupAnnouncementListDisabled) const;
  static void ResetIsPopupDisabledList();
  // Whether none comes up when the game is started again today.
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
