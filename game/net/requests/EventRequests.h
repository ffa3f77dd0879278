#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"

// Requests for the rewards of attendance and of timed events.
namespace NetworkHelper {

Context SendAttendanceBasicAttend(std::int16_t month, std::int16_t dayNo, engine::Vector2 position);
// SendAttendanceBasicExtraAttend() claims the reward of a missed day, for crystals.
Context SendAttendanceBasicExtraAttend(std::int16_t month, std::int16_t dayNo, engine::Vector2 position);
Context SendAttendanceEventAttend(engine::Vector2 position, std::int32_t eventId, std::int16_t dayNo);
Context SendAttendanceEventReward(engine::Vector2 position, std::int32_t eventId);
Context SendAttendanceComebackEventAttend(engine::Vector2 position, std::int32_t eventId, std::int16_t dayNo);
Context SendAttendanceComebackEventReward(engine::Vector2 position, std::int32_t eventId);
Context SendAttendanceStarterAttend(engine::Vector2 position, std::int32_t eventId, std::int16_t dayNo);
Context SendAttendanceStarterReward(engine::Vector2 position, std::int32_t eventId);
Context SendMoneyAchieveEventRewardCollect(std::int32_t eventId, std::int16_t stepNo, engine::Vector2 position);
Context SendGoalItemEventRewardCollect(std::int32_t saleItemRefID, std::int16_t step, engine::Vector2 position);
Context SendGoalAchieveEventRewardCollect(std::int32_t eventRefID, std::int16_t step, engine::Vector2 position);
// Requests about events in which all players act together. They call `ackHandler` only after success.
Context SupplyWorldActionEventStuff(std::int32_t eventRef, std::int16_t count, GOAction<>::Pointer ackHandler);
Context RequestWorldActionEventProgress(std::int32_t eventRef, GOAction<>::Pointer ackHandler);
Context CollectWorldActionEventStepReward(std::int32_t eventRef, std::int16_t step, GOAction<>::Pointer ackHandler);
Context CollectWorldActionEventGoalReward(std::int32_t eventRef, GOAction<>::Pointer ackHandler);
Context CollectWorldActionEventRankingReward(std::int32_t eventRef, std::int32_t rank, GOAction<>::Pointer ackHandler);

}  // namespace NetworkHelper
