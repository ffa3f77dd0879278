#pragma once

#include <atomic>
#include <string>
#include <string_view>

// What a build is set to, and what a start changes of it.
namespace GameConfig {

// Which channels of diagnostic output are written, and which of them go to the engine's log instead of their console.
// Read from every thread that logs.
namespace Logging {
inline std::atomic<bool> LoggingDebug = true;
inline std::atomic<bool> LoggingNetwork = true;
inline std::atomic<bool> LoggingDev = true;
inline std::atomic<bool> LoggingQuest = true;
inline std::atomic<bool> LoggingAgent = true;
inline std::atomic<bool> RedirectNetToDebug = false;
inline std::atomic<bool> RedirectQuestToDebug = false;
inline std::atomic<bool> RedirectAgentToDebug = false;
inline std::atomic<bool> UserLogToDebug = false;
}  // namespace Logging

// The developer console. Colours are the six digits that labels understand.
namespace DevConsole {
inline constexpr int CommandHistoryLines = 10;
inline constexpr int BufferLines = 1024;
inline constexpr std::string_view ColorError = "FF0000";
inline constexpr std::string_view ColorWarning = "FF6464";
inline constexpr std::string_view ColorUserLog = "FFB4A0";
}  // namespace DevConsole

namespace Network {
inline constexpr int TarvelWebRequestTimeOuInSec = 15;
}  // namespace Network

// The service that translates what other players write. Empty until the start has read the settings.
namespace Translation {
inline std::string Url, Key;
}  // namespace Translation

std::string GetVersionString();
std::string GetEntryMetaUrl();
std::string GetAssetBundleMetaFilename();
// Where asset archives come from, by name.
std::string GetAssetBundleSource();
// Whether objects can be loaded while the game goes on.
bool IsSupportedAsyncLoading();

}  // namespace GameConfig
