/*
 * Puts a colour code before a text and COLOR_CODE_END after it, so "Hi" in red becomes
 * "[ff0000]Hi[-]". A key is first turned into its interface text and then takes the same path.
 */
#include "game/ui/framework/components/content/StringTextHelper.h"

#include "game/text/StringUtil.h"

#include <array>

namespace StringTextHelper {

std::string_view ColorCode(TextColor color) {
  // Indexed by TextColor.
  constexpr std::array<std::string_view, 9> kCodes = {"[ff0000]", "[00ff00]", "[0000ff]", "[ffff00]", "[800080]",
                                                      "[4B4545]", "[ffffff]", "[000000]", "[6CE840]"};
  // The cast turns a negative value into a very large index, so at() rejects it as well.
  return kCodes.at(static_cast<std::size_t>(color));
}

std::string SetColorCodeInText(std::string_view text, TextColor color) {
  return std::string(ColorCode(color)).append(text).append(COLOR_CODE_END);
}

std::string SetColorCodeInUIString(std::string_view key, TextColor color) {
  return SetColorCodeInText(StringUtil::GetUIString(key), color);
}

}  // namespace StringTextHelper
