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

class QuestData;
struct QuestReward;

// What the screens of quests, orders and levels share.
namespace QuestViews {

void Write(engine::SceneObject* view, std::string_view labelPath, std::string text);
// The object shows that picture, or is hidden for lack of one.
void ShowIcon(engine::SceneObject* icon, std::shared_ptr<engine::Texture> picture);
// Whose face the quest wears: that of whoever gives it. The postman only brings letters; once one is accepted, the
// quest is that of whoever has written it.
std::int32_t OwnerOf(const QuestData& quest);
// Nothing for an NPC that nobody has designed.
std::shared_ptr<engine::Texture> FaceOf(std::int32_t npcID);
// The "Icon" and the "BG" of an entry in the list of quests; gray while a request is on its way. False without a face.
bool ShowEntryFace(engine::SceneObject* entry, std::int32_t npcID, bool isLocked);
std::string StuffName(std::int32_t stuffID);
std::shared_ptr<Kivra::Blueprint::FactorySkin> DefaultSkinOf(std::int32_t factoryID);
// Of a tab, a box or an action, which is named by it.
int NumberOf(const engine::SceneObject* part);

engine::SceneObject* AddCell(engine::Grid& grid, const engine::Template& cell, std::string name);

// A row with "Icon" and "Value" for each currency and each item of the reward, in place of those that were there.
enum class FameRow { WithCurrencies, Last };
void ListRewards(engine::Grid& grid, const engine::Template& row, const QuestReward& reward,
                 FameRow fameRow = FameRow::WithCurrencies);

// The action runs on a yes, if the asker is still there.
void Ask(engine::SceneObject* asker, std::string_view questionID, Core::Action<> onYes);
// The player picks up the telephone, and the dialogue box opens for the caller. Nothing when it cannot.
engine::SceneObject* TakeCall(std::int32_t npcID);
// Selects an NPC, or shows the way to them.
void LookForNpc(std::int32_t npcID);
// For a touch in the list of quests: closes the screen beside it, over which no other opens by itself.
void MakeRoom(std::string_view exceptFor = {});

}  // namespace QuestViews
