/*
 * Finds the ongoing season and round of a competition by its type. GetCurrRound() and GetRounds()
 * both start from GetCurrSeason(), which starts from the stored activity. Where something is
 * missing, an empty record takes its place, so the next step needs no check for nullptr.
 */
#include "game/data/events/ActivityData.h"

#include "game/foundation/containers/DictionaryExtensions.h"
#include "schema/wire/Activity.h"

#include <algorithm>

using Kivra::ActivityStatus;
using Kivra::ActivityType;

// Returns the first record that is ongoing now, or an empty record if there is none.
template <class Record>
static std::shared_ptr<Record> FindOngoing(const std::vector<std::shared_ptr<Record>>& list) {
  // The status in the record decides, not the clock, so the answer is as recent as the data.
  auto found = std::ranges::find(list, ActivityStatus::Ongoing, [](const auto& record) { return record->Status(); });
  return found == list.end() ? std::make_shared<Record>() : *found;
}

ActivityData::ActivityData() = default;

ActivityData::ActivityData(const std::vector<std::shared_ptr<Kivra::Activity>>& list) {
  for (const auto& activity : list) {
    if (!activities.Contains(activity->Type())) activities.Add(activity->Type(), activity);
  }
}

ActivityType ActivityData::GetActivityType(std::int64_t activityId) const {
  // Other is also the answer for an unknown ID, so callers cannot tell the two cases apart.
  ActivityType found = ActivityType::Other;
  for (const auto& [type, activity] : activities) {
    if (activity->ActivityId() == activityId) found = type;
  }
  return found;
}

std::shared_ptr<Kivra::Season> ActivityData::GetCurrSeason(ActivityType type) const {
  auto activity = GetOrNull(activities, type);
  return activity ? FindOngoing(activity->Seasons()) : std::make_shared<Kivra::Season>();
}

std::shared_ptr<Kivra::Round> ActivityData::GetCurrRound(ActivityType type) const {
  return FindOngoing(GetCurrSeason(type)->Rounds());
}

std::vector<std::shared_ptr<Kivra::Round>> ActivityData::GetRounds(ActivityType type) const {
  return GetCurrSeason(type)->Rounds();
}
