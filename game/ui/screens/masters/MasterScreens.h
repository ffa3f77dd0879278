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

// Functions that the masters' screens share.
namespace MasterScreens {

MasterData& Masters();
// Returns the player's current record of this master, or nullptr if the player no longer has the master.
std::shared_ptr<MasterInfo> Current(const std::shared_ptr<MasterInfo>& master);

// Hint() shows the text with this key for a moment. Ask() shows it as a question, and calls `onYes` if the player
// agrees.
void Hint(std::string_view stringID);
void Ask(std::string_view stringID, Core::Action<> onYes);
// Asks whether the master shall move out of the work house. Asks again if the goods in its bag would not fit into the
// stores.
void AskToMoveOut(std::int64_t masterId);

std::int32_t MaxSupplyOf(const MasterInfo& master);
void ShowSupply(const MasterInfo& master, engine::ProgressBar& bar, engine::Label& count);
// Returns a text such as "05:03:00". Whole days are left out.
std::string ClockText(engine::TimeSpan time);
// Writes to the label how long the master still works, in red towards the end. Clears the label if the master does not
// work; does not change it if the time is over.
void ShowWorkTime(engine::Label& label, const MasterInfo* master);
// Returns true if a second has passed since `lastTime`, and then sets `lastTime` to now.
bool IsSecondOver(double& lastTime);

}  // namespace MasterScreens
