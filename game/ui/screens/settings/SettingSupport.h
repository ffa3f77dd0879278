#pragma once

#include "game/foundation/Action.h"

#include <string>
#include <string_view>

namespace engine {
class SceneObject;
class Toggle;
}  // namespace engine

// What the screens of the settings have in common.
namespace SettingSupport {

// Ticks a box as if it had always been so: nobody hears of it. Also one that has not been shown yet.
void Tick(engine::Toggle& box, bool value);

// A question with Yes and No over a dimmed screen. Closing it is a no.
void Ask(std::string title, std::string question, Core::Action<bool> onAnswer);
void AskToChangeLanguage(std::string_view lang, Core::Action<bool> onAnswer);
// Drops all texts that were read in the old language, writes the new one down and makes it the current one.
void StoreLanguage(std::string_view lang);
// Hangs up; the game then begins anew with the title.
void ReturnToTitle();

}  // namespace SettingSupport
