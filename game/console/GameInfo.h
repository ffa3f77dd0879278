#pragma once

#include <string>

// Texts for developers and support: which build this is, which servers it uses and who plays.
namespace GameInfo {

std::string GetGameInfo();
// Returns only the part about the account.
std::string GetAccountInfo();

}  // namespace GameInfo
