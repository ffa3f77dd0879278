#pragma once

#include "game/foundation/Action.h"

#include <string>
#include <string_view>

namespace engine {
class SceneObject;
class Toggle;
}  // namespace engine

// Functions that the screens of the settings share.
namespace SettingSupport {

// Sets the box without calling its listeners. A ticked box that is first shown later calls them then.
void Tick(engine::Toggle& box, bool value);

// Asks a yes-or-no question over a dimmed screen. Closing the question counts as a no.
void Ask(std::string title, std::string question, Core::Action<bool> onAnswer);
void AskToChangeLanguage(std::string_view lang, Core::Action<bool> onAnswer);
// Stores the language and makes it the current one. Drops all texts that were read in the old language.
void StoreLanguage(std::string_view lang);
// Closes the connection to the town's server and restarts the game at the title.
void ReturnToTitle();

}  // namespace SettingSupport
