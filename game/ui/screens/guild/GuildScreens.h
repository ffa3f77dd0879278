#pragma once

#include <cstdint>
#include <string>
#include <string_view>

class WidgetBase;
namespace engine {
class SceneObject;
}

// What the guild's screens share.
namespace GuildScreens {

// For a pop-up over another screen: it goes when the player is thrown out of the guild.
void HideWithMembership(WidgetBase& popUp);
// The emblem at that place of a screen or of a row.
void ShowEmblem(engine::SceneObject* view, std::string_view path, std::string_view icon);
void Write(engine::SceneObject* view, std::string_view path, std::string text);
// "Members: 12", with the text of that key.
std::string Named(std::string_view key, std::string_view value);
std::string Named(std::string_view key, std::int64_t value);

}  // namespace GuildScreens
