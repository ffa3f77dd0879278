#pragma once

#include "schema/wire/Forward.h"

#include <atomic>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

enum class Language : std::int32_t;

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

// The connections to the servers. Times are seconds.
namespace Network {
inline constexpr int SocketTimeOutSecond = 30;
inline constexpr int SocketTimeOutRetryCount = 0;
inline bool NetworkConnectivityMonitorEnabled = true;
// From so many waiting requests on, the connection counts as broken.
inline int PendingMsgCountForBadNetwork = 5;
// Waiting for an answer: the wait is shown, then it counts as broken, and in the end the connection is given up.
inline int WaitingSecForHighLatencyWait = 5;
inline int WaitingSecForHighLatencyAlert = 15;
inline int NetworkNotRespondingTimeInSec = 120;
// A new sign-in, when the last session is still there.
inline constexpr int AuthMaxRetry = 1;
inline constexpr double ReAuthDelayInSec = 3;
inline constexpr float CheckNetworkStatusDelayTime = 1;
// The entry metadata may change these three.
inline int TarvelWebRequestTimeOuInSec = 15;
inline int TarvelWebRequestTimeOuInSecForTransferImages = 180;
inline int TarvelWebRequestTimeOuInSecForDownloadAssets = 600;
inline int MessageAckDelayInSec = 0;

// What traffic costs, in bytes.
inline bool EnableNetStats = true;
inline constexpr int EthernetHeaderSize = 18;
inline constexpr int EthernetMinPayloadSize = 46;
inline constexpr int TcpIpHeaderSize = 40;
inline constexpr int TcpMTUSize = 1500;
inline constexpr int TcpMSSSize = 1460;
inline constexpr int TcpAckSize = 52;
inline constexpr int PayloadHeaderSize = 22;
inline constexpr int PayloadWarningThresholdSize = 251904;
}  // namespace Network

// The versions that the servers compare.
namespace Version {
inline constexpr std::string_view Protocol = "1";
inline constexpr std::string_view AssetBundle = "1005201";
inline constexpr std::string_view Revision = "1";
}  // namespace Version

namespace Build {
// The store that sells this build.
extern const Kivra::MarketType MarketType;
}  // namespace Build

std::shared_ptr<Kivra::ClientVersion> GetApplicationVersion();

namespace SignIn {
// Follows the nonce in what a wallet signs. The entry point expects the same eleven letters.
inline std::string MessageSuffix = "KivraSignIn";
}  // namespace SignIn

// Whether wallets are those of the service's real users.
bool WalletProduction();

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

namespace Build {
// What the player has chosen; System follows the device.
inline Language Locale{};
}  // namespace Build

}  // namespace GameConfig
