#pragma once

#include <string>
#include <string_view>
#include <vector>

// The filter for words that players must not use in names and messages.
namespace DataHelper {

// Reads the forbidden words from the archive of the game's data. DataManager::GetChatFilter() keeps them.
std::vector<std::string> LoadChatFilter();
// Returns the forbidden words that DataManager keeps.
const std::vector<std::string>& LoadNameFilter();

// Whether the name contains none of the words, not even within another word. Ignores case.
bool CanUseName(std::string_view name, const std::vector<std::string>& nameFilter);
// Returns the text with each forbidden word replaced by one star, and without white space around it. Keeps markup,
// unless it hides a forbidden word.
std::string ApplyFilter(std::string_view str, const std::vector<std::string>& filters);

}  // namespace DataHelper
