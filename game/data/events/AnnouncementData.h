#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

// An announcement, with its text in the player's language. This device remembers whether the player has read it.
class AnnouncementData {
 public:
  explicit AnnouncementData(std::shared_ptr<Kivra::AnnInfo> info);

  std::int64_t ID() const;
  Kivra::AnnType Type() const;
  engine::DateTime StartTime() const;
  engine::DateTime EndTime() const;
  Kivra::Carousel Carousel() const;
  const std::string& SonType() const;
  std::int32_t PopupNo() const;

  // Return an empty string if the announcement has a text neither in the player's language nor in English.
  std::string Title() const;
  std::string Summary() const;
  std::string Content() const;
  std::string Banner() const;
  bool IsValidForUserLanguage() const { return detailInfo != nullptr; }

  // IsRunning() returns whether the announcement can be read now.
  bool IsRunning() const;
  bool IsNew() const;
  void SetIsNew(bool value);
  void Read() { SetIsNew(false); }

  std::shared_ptr<Kivra::AnnInfo> data;
  std::shared_ptr<Kivra::AnnDetailInfo> detailInfo;
};
