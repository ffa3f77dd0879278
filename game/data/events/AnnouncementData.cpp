/*
 * Presents one announcement to the screens. The constructor picks the text for one language and
 * keeps it in detailInfo, from which the text getters read; the other getters pass on fields of
 * `data`, which must not be nullptr. Whether it is new is not part of the object but lies in the
 * device's local storage.
 */
#include "game/data/events/AnnouncementData.h"

#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/text/Locale.h"
#include "schema/wire/Notice.h"

#include <fmt/format.h>

static std::shared_ptr<Kivra::AnnDetailInfo> FindText(const Kivra::AnnInfo& info, std::string_view language) {
  return FirstWhere(info.AnnDetailList(), [&](const auto& text) { return text.Language() == language; });
}

static std::string ReadKey(const Kivra::AnnInfo& info) {
  // Announcement 12 uses the key "AnnouncementData_IsNew_12". A different format would lose the
  // stored flags and make read announcements new again.
  return fmt::format("AnnouncementData_IsNew_{}", info.AnnId());
}

AnnouncementData::AnnouncementData(std::shared_ptr<Kivra::AnnInfo> info) : data(std::move(info)) {
  std::string language = DataManager::Instance().Local->Get(PlayerLocalData::Key::Setting_Locale);
  // The language chosen in the settings goes first. It is read only here, so after a change of
  // language the object must be constructed again.
  if (language.empty()) language = Locale::Current().Lang();
  detailInfo = FindText(*data, language);
  if (!detailInfo) detailInfo = FindText(*data, "en");
}

std::int64_t AnnouncementData::ID() const { return data->AnnId(); }
Kivra::AnnType AnnouncementData::Type() const { return data->AnnType(); }
engine::DateTime AnnouncementData::StartTime() const { return data->StartTime(); }
engine::DateTime AnnouncementData::EndTime() const { return data->EndTime(); }
Kivra::Carousel AnnouncementData::Carousel() const { return data->Carousel(); }
const std::string& AnnouncementData::SonType() const { return data->SonType(); }
std::int32_t AnnouncementData::PopupNo() const { return data->PopupNo(); }

std::string AnnouncementData::Title() const { return detailInfo ? detailInfo->Title() : std::string(); }
std::string AnnouncementData::Summary() const { return detailInfo ? detailInfo->Summary() : std::string(); }
std::string AnnouncementData::Content() const { return detailInfo ? detailInfo->Content() : std::string(); }
std::string AnnouncementData::Banner() const { return detailInfo ? detailInfo->Banner() : std::string(); }

bool AnnouncementData::IsRunning() const {
  engine::DateTime now = ServerNow();
  // The start belongs to the period and the end does not: from 10:00 to 12:00, it runs at 10:00
  // but no longer at 12:00.
  return StartTime() <= now && now < EndTime();
}

// An announcement without a stored flag counts as new.
bool AnnouncementData::IsNew() const { return DataManager::Instance().Local->Get(ReadKey(*data), true); }
void AnnouncementData::SetIsNew(bool value) { DataManager::Instance().Local->Set(ReadKey(*data), value); }
