#pragma once

#include <string>
#include <string_view>
#include <vector>

// Words that players must not use, in names and in what they write to each other.
namespace DataHelper {

// Out of the archive of the game's data. DataManager keeps them.
std::vector<std::string> LoadChatFilter();
// The same words, as DataManager has them.
const std::vector<std::string>& LoadNameFilter();

// Whether none of the words is in the name, not even within another word. Capitals make no difference.
bool CanUseName(std::string_view name, const std::vector<std::string>& nameFilter);
// The text with a star for each of the words, and without white space around it.
std::string ApplyFilter(std::string_view str, const std::vector<std::string>& filters);

}  // namespace DataHelper
