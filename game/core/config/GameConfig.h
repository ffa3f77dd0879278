#pragma once

#include "engine/math/Color.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

enum class Language : std::int32_t;
namespace engine {
template <class T>
class ReactiveValue;
}

// Where the asset archives of a build come from.
enum class AssetBundleSource : std::int32_t {
  None,
  WWW,
  StreamingAssets,  // the archives came with the application
  WWW_For_BuiltInAssets,
  StreamingAssets_For_BuiltInAssets,
  Mixed,
  Mixed_Full
};

enum class QualityLevel : std::int32_t { Low, Normal, High, UltraHigh };

// The settings of a build, some of which are changed at the start. Values that belong to the operators, such as
// addresses, accounts and keys, are empty here and come from the settings file (GameSetting.h). Some settings are in
// other files: row numbers of the design tables in game/design/Contents.h, the length of chats in ChatRing.h, and what
// is logged in game/foundation/Debug.h. Changing a value that is "not in use" has no effect.
namespace GameConfig {

namespace Version {
// The client sends the first three versions to the servers, which check them.
inline constexpr std::string_view Protocol = "1";
inline constexpr std::string_view AssetBundle = "1005201";
inline constexpr std::string_view Revision = "1";
inline std::string Tag = "Production";
inline constexpr std::string_view AndroidBundleVersionCode = "162";  // not in use
// As the stores write versions: 10702 is 1.7.2.
inline std::string GooglePlayStore = "10702", AppleAppStore = "10702";

// Returns "1.7.2" for "10702". Text that is not a number counts as 0.
std::string GetVersion(std::string_view storeVersion);
}  // namespace Version

namespace Build {
enum class Platform { Android, IOS, Editor, Other };
enum class DistributionTarget : std::int32_t { Dev, QA, Production, Checker };
enum class TextureAssetCompression : std::int32_t { PVRTC, ETC1, ETC2, ATC, ASTC, DXT };

// The platform and the audience of this build. On a computer, the game behaves like the build for phones.
inline Platform Target = Platform::Android;
inline DistributionTarget DistroTarget = DistributionTarget::Production;
// The language for players who have not chosen one. System means that this build sets none.
inline Language Locale{};
inline std::string BundleIDForiOS, BundleIDForAndroid, AppleAppID;  // not in use
// Mail to the support is sent from SendMailAddress to CustomerMailAddress.
inline std::string CustomerMailAddress, SendMailAddress, SMTPServer, mailCode;
// The game's web site, which has the privacy policy and the terms.
inline std::string SiteUrl;
// The web site with the support's articles.
inline std::string HelpCentreUrl;
// The address of the operators' chat room, to which the client reports failed sign-ins and lost connections. Keep it
// secret, because anybody who has it can write there.
inline std::string ErrorReportUrl;
// The store that sells this build.
extern const Kivra::MarketType MarketType;
inline bool UseTutorial = true;
inline AssetBundleSource AssetBundleSrcInEditor = AssetBundleSource::None;
inline AssetBundleSource AssetBundleSrcForiOS = AssetBundleSource::Mixed_Full;
inline AssetBundleSource AssetBundleSrcForAndroid = AssetBundleSource::Mixed_Full;
inline AssetBundleSource AssetBundleSrcForOthers = AssetBundleSource::WWW;
// The address from which the client receives the addresses of the servers.
inline std::string EntryMetaUrl;
inline constexpr TextureAssetCompression TextureCompression = TextureAssetCompression::ETC1;

// Returns the source of the asset archives for this build's platform.
AssetBundleSource AssetBundleSrc();
bool UseAssetBundle();
bool UseAssetBundleFromWWW();
bool UseAssetBundleFromStreamingAssets();
bool IsForPhones();
// Returns the version number of this build in the platform's store.
std::string_view StoreVersion();
}  // namespace Build

namespace AssetBundle {
inline constexpr int BuiltInAssetUntilLevel = 5;  // not in use
inline bool BuiltInAssetCompressedAsLZ4 = true;
inline constexpr std::string_view MetaFilename = "Meta.json";
inline constexpr std::string_view MetaSizeFilename = "MetaSize.csv";  // not in use
// DownloadRetryDelay and CacheExpirationDelay are in seconds.
inline constexpr float DownloadRetryDelay = 1;
inline constexpr int DownloadRetryCount = 3;
inline constexpr int CacheExpirationDelay = 7'776'000;
// On Wifi, the player is only asked before a download that is larger than this.
inline constexpr float DownloadSizeInMBWithoutUserConfirmationOnWifi = 50;
// At this interval, the game compares its memory with a mark. If it has grown by this many bytes, unused assets are
// freed. The two rates tell how fast the mark follows the memory. The entry metadata may change all four values.
inline std::int64_t GCIntervalInSecOnPurgeUnusedAssets = 10;
inline std::int64_t MemoryIncreaseSizeOnPurgeUnusedAssets = 10'485'760;
inline float MemoryWatermarkIncRateOnPurgeUnusedAssets = 0.5f;
inline float MemoryWatermarkDecRateOnPurgeUnusedAssets = 0.1f;
}  // namespace AssetBundle

// The connections to the servers. Times are seconds.
namespace Network {
inline constexpr int SocketTimeOutSecond = 30;
inline constexpr int SocketTimeOutRetryCount = 0;  // not in use
inline bool NetworkConnectivityMonitorEnabled = true;
// With this many unanswered requests, the connection counts as broken.
inline int PendingMsgCountForBadNetwork = 5;
// Seconds without an answer until the player sees that the game is waiting, until the connection counts as broken, and
// until the connection is closed.
inline int WaitingSecForHighLatencyWait = 5;
inline int WaitingSecForHighLatencyAlert = 15;
inline int NetworkNotRespondingTimeInSec = 120;
// How often, and after how many seconds, the client signs in again if its last session still exists on the server.
inline constexpr int AuthMaxRetry = 1;
inline constexpr double ReAuthDelayInSec = 3;
inline constexpr float CheckNetworkStatusDelayTime = 1;  // not in use
// The entry metadata may change the three time-outs.
inline int TarvelWebRequestTimeOuInSec = 15;
inline int TarvelWebRequestTimeOuInSecForTransferImages = 180;
inline int TarvelWebRequestTimeOuInSecForDownloadAssets = 600;
inline int MessageAckDelayInSec = 0;

// Sizes in bytes, for the statistics of the network traffic.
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

// Settings of the developer console. Colours are six hexadecimal digits, as labels read them.
namespace DevConsole {
inline constexpr int CommandHistoryLines = 10;
inline constexpr int BufferLines = 1024;
inline constexpr std::string_view ColorError = "FF0000";
inline constexpr std::string_view ColorWarning = "FF6464";
inline constexpr std::string_view ColorUserLog = "FFB4A0";  // not in use
}  // namespace DevConsole

namespace UI {
// Seconds for which the player has to hold a thing until the ring appears, and until the thing is picked up.
inline constexpr double LongPressTimeForPlaceUI = 0.2;
inline constexpr double LongPressTimeForPlace = 0.5;
}  // namespace UI

namespace Camera {
// A touch that moves farther than this many pixels of a screen that is 720 pixels high is a drag.
inline constexpr float TranslationMinDistance = 25;
// The least zoom rates while something is selected. Higher rates show more of the town, so the camera moves back if it
// is nearer.
inline constexpr float ZoomOutRateForOutdoorUserInteraction = 1.6f;
inline constexpr float ZoomOutRateForIndoorUserInteraction = 1.5f;
inline constexpr float ZoomOutRateForFarming = 1.4f;
// The entry metadata may change these two.
inline float BirdsEyeViewZoomInputDescentTime = 3;
inline float BirdsEyeViewLeaveZoomInputSumThreshold = 0.8f;
}  // namespace Camera

// Conversations with the townsfolk. Times are in seconds.
namespace Dialog {
// Whether all scripts are read together with the game's data, and not when they are needed.
inline bool PreloadVerbosaResource = false;
inline float TalkOutOfRangeDistance = 7;
inline float TalkTrackingInterval = 1;
inline float TalkInterval = 3;
inline float DialogMaxDistance = 10;
inline float BubbleTalkTime = 5;
inline engine::Color BubbleTalkTintColor = engine::Color::White();
inline float ChatTalkTime = 5;
inline engine::Color ChatTalkTintColor = engine::Color::White();
inline constexpr std::string_view ColorSay = "2A0BFA";  // not in use
// A mask of the events that townsfolk notice during a talk: players who come near or leave, and things, plants and
// buildings near them.
inline constexpr int PeriEventMask = 124;
inline float PeriEventGatheringInterval = 0.25f;
inline float PeriEventGatheringIntervalOnIdle = 15;
inline float PeripheralScanRangeCharacter = 5;
inline float PeripheralScanInterval = 1;
}  // namespace Dialog

// The player's own settings, which are saved on the device.
namespace CurrentSetting {
inline QualityLevel Quality = QualityLevel::High;
inline bool BackgroundMusic = true;
inline bool FXSound = true;
// Whether the player has to touch a button twice to spend crystals.
inline bool DiaDoubleTouch = true;
inline bool ShowPosyRain = true;  // not in use
inline bool ShowPosyLineNoti = true;
inline bool HideWeatherEffect = false;
// See ScreenInfo::SetScreenResolution. A width of 0 is replaced with the screen's own at the start.
inline int ScreenResMode = 1;
inline int ScreenWidth = 0;
inline bool AsyncLoading = true;
// In the settings screen, the rows for the servers' notifications begin with number StartServerPush. SystemNoti is the
// row for the system's.
inline int StartServerPush = 50;
inline int SystemNoti = 99;
inline std::shared_ptr<engine::ReactiveValue<std::int32_t>> CompassOrBirdsEyeView;  // not in use
}  // namespace CurrentSetting

namespace SignIn {
// The text after the nonce in the message that a wallet signs. The entry point expects the same text.
inline std::string MessageSuffix = "KivraSignIn";
}  // namespace SignIn

// The service that translates the messages of other players.
namespace Translation {
inline std::string Url, Key;
}  // namespace Translation

// The service that shows adverts.
namespace Adverts {
inline std::string ApplicationKey;
}  // namespace Adverts

// The attribution service's tokens for the milestones that AdjustUtilities reports.
namespace Attribution {
inline std::string GateSuccess, BundleMetaSuccess, LoginWalletStart, LoginWalletSuccess, RegisterWallet,
    CompletePasscode, AvatarStart, AvatarSuccess, StartTutorial, RecordReachLevel5, RecordReachLevel13, VipPassPurchase,
    RouletteCoin9800Purchase;
}  // namespace Attribution

// Data about this build that the start-up needs.
std::string_view GetGateJsonType();
std::shared_ptr<Kivra::ClientVersion> GetApplicationVersion();
std::string GetEntryMetaUrl();
std::string GetAssetBundleMetaFilename();
// These return texts like "P1.A1005201.R1-Production" and "1.7.2".
std::string GetVersionString();
std::string GetAppStoreVersionString();
// Returns a text like "1.7.2-Production", for crash reports.
std::string GetVersionForBugly();
// GetLanguage() returns a code like "en".
std::string GetLanguage();
std::string GetCustomerServiceUrl();
// Returns where the asset archives come from, such as "WWW".
std::string GetAssetBundleSource();
// Whether objects can be loaded while the game goes on.
bool IsSupportedAsyncLoading();
// Returns whether the client uses the public servers, on which everybody plays.
bool IsPRD();
// Returns whether the wallets belong to real users of the wallet service.
bool WalletProduction();

}  // namespace GameConfig
