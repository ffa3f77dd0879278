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

// For how long a master is hired.
namespace MasterHiringUtilities {

// The tickets that hire one, from the shortest time to the longest.
inline constexpr std::int32_t RTicketID = 10001, SrTicketID = 10002, UrTicketID = 10003, MrTicketID = 10004,
                              LrTicketID = 10005;

// What is on offer: "30min", "1d1h".
std::string GetOfferText(engine::TimeSpan duration);
// What is left: "1d:1h", "23h:59min".
std::string GetFormatedDurationText(engine::TimeSpan duration);
// Keeps that in the label, red on the last day, until nothing is left.
engine::Routine CountDownDurationAsync(std::shared_ptr<Kivra::MasterInfo> masterInfo,
                                       engine::Ref<engine::Label> durationText, std::string prefix);

}  // namespace MasterHiringUtilities
