#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/Action.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine
class MasterData;
class MasterInfo;

// What the screens of the masters share.
namespace MasterScreens {

MasterData& Masters();
// The record that the player's list has for that master by now; nothing when it has gone.
std::shared_ptr<MasterInfo> Current(const std::shared_ptr<MasterInfo>& master);

// A text of the interface by its key, for a moment, and as a question.
void Hint(std::string_view stringID);
void Ask(std::string_view stringID, Core::Action<> onYes);
// Asks a second time when its bag would not fit into the store.
void AskToMoveOut(std::int64_t masterId);

std::int32_t MaxSupplyOf(const MasterInfo& master);
void ShowSupply(const MasterInfo& master, engine::ProgressBar& bar, engine::Label& count);
// "05:03:00"; whole days are left out.
std::string ClockText(engine::TimeSpan time);
// How long it still works, more urgently towards the end. Empty for one who rests; once the time is over, the label
// keeps what it says.
void ShowWorkTime(engine::Label& label, const MasterInfo* master);
// True, and noted, when a second has passed since it last was.
bool IsSecondOver(double& lastTime);

}  // namespace MasterScreens
