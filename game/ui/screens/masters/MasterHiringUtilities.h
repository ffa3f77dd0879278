#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine {
class Label;
}

// Tickets and texts for the time for which a master is hired.
namespace MasterHiringUtilities {

// The tickets that hire a master, from the shortest time to the longest.
inline constexpr std::int32_t RTicketID = 10001, SrTicketID = 10002, UrTicketID = 10003, MrTicketID = 10004,
                              LrTicketID = 10005;

// Returns the text for how long a ticket hires a master, such as "30min" or "1d1h".
std::string GetOfferText(engine::TimeSpan duration);
// Returns the text for the time left, such as "1d:1h" or "23h:59min".
std::string GetFormatedDurationText(engine::TimeSpan duration);
// Writes the time left to the label each second until the hire ends, in red on the last day.
engine::Routine CountDownDurationAsync(std::shared_ptr<Kivra::MasterInfo> masterInfo,
                                       engine::Ref<engine::Label> durationText, std::string prefix);

}  // namespace MasterHiringUtilities
