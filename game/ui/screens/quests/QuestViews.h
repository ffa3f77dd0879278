#pragma once

#include "game/foundation/Action.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace engine {
class Grid;
class SceneObject;
class Template;
class Texture;
}  // namespace engine

struct QuestReward;

// Functions that the screens of quests, orders and levels share.
namespace QuestViews {

void Write(engine::SceneObject* view, std::string_view labelPath, std::string text);
// Shows the picture on the object, or hides the object if `picture` is nullptr.
void ShowIcon(engine::SceneObject* icon, std::shared_ptr<engine::Texture> picture);
// Returns nullptr if the NPC has no design.
std::shared_ptr<engine::Texture> FaceOf(std::int32_t npcID);
// Shows the NPC's face in the "Icon" and "BG" of an entry in the list of quests, in gray if `isLocked` is true. Returns
// false if the NPC has no design.
bool ShowEntryFace(engine::SceneObject* entry, std::int32_t npcID, bool isLocked);
std::string StuffName(std::int32_t stuffID);
std::shared_ptr<Kivra::Blueprint::FactorySkin> DefaultSkinOf(std::int32_t factoryID);

engine::SceneObject* AddCell(engine::Grid& grid, const engine::Template& cell, std::string name);

// ListRewards() fills the grid with a row for each currency and item of the reward, and removes the rows that were
// there. Each row has an "Icon" and a "Value".
enum class FameRow { WithCurrencies, Last };
void ListRewards(engine::Grid& grid, const engine::Template& row, const QuestReward& reward,
                 FameRow fameRow = FameRow::WithCurrencies);

// Asks the player a question. Calls `onYes` after a "yes" if `asker` still exists.
void Ask(engine::SceneObject* asker, std::string_view questionID, Core::Action<> onYes);
// Lets the player get up and pick up the telephone, opens the dialogue box for the NPC who calls, and calls `talk` with
// the box.
void TakeCall(std::int32_t npcID, Core::Action<engine::SceneObject&> talk);
// Selects the NPC, or shows the player the way to them.
void LookForNpc(std::int32_t npcID);
// Called when an entry in the list of quests is touched. Closes the open screen, so that another can open. Does nothing
// if the screen named `exceptFor` is open.
void MakeRoom(std::string_view exceptFor = {});

}  // namespace QuestViews
