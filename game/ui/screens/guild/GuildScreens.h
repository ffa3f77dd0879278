#pragma once

#include <cstdint>
#include <string>
#include <string_view>

class WidgetBase;
namespace engine {
class SceneObject;
}

// Functions that the screens of guilds share.
namespace GuildScreens {

// Hides a pop-up when the player's membership changes, for example when they are expelled from the guild.
void HideWithMembership(WidgetBase& popUp);
// Shows the emblem `icon` at this path of a screen or a row.
void ShowEmblem(engine::SceneObject* view, std::string_view path, std::string_view icon);
void Write(engine::SceneObject* view, std::string_view path, std::string text);
// Returns a text such as "Members:12". `key` is the key of the text before the colon.
std::string Named(std::string_view key, std::string_view value);
std::string Named(std::string_view key, std::int64_t value);

}  // namespace GuildScreens
