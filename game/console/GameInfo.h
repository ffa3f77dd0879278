#pragma once

#include <string>

// What developers and support ask first: which build this is, which servers it talks to and who plays.
namespace GameInfo {

std::string GetGameInfo();
// The account's part of it.
std::string GetAccountInfo();

}  // namespace GameInfo
