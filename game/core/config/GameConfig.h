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
  StreamingAssets,  // they came with the application
  WWW_For_BuiltInAssets,
  StreamingAssets_For_BuiltInAssets,
  Mixed,
  Mixed_Full
};

enum class QualityLevel : std::int32_t { Low, Normal, High, UltraHigh };

// What a build is set to, and what a start changes of it. What belongs to the operators, such as addresses, accounts
// and keys, is empty here: it stands in the settings file (GameSetting.h). What the data reads, too, stands further
// down in the house: the numbers of the tables' rows in game/design/Contents.h, how much of a chat is kept in
// ChatRing.h, what is logged in game/foundation/Debug.h. Whoever changes what is "not in use" changes nothing.
namespace GameConfig {

namespace Version {
// These the servers compare.
inline constexpr std::string_view Protocol = "1";
inline constexpr std::string_view AssetBundle = "1005201";
inline constexpr std::string_view Revision = "1";
inline std::string Tag = "Production";
inline constexpr std::string_view AndroidBundleVersionCode = "162";  // not in use
// As the stores count: 10702 is 1.7.2.
inline std::string GooglePlayStore = "10702", AppleAppStore = "10702";

// "1.7.2" of "10702". Whatever is no number counts as 0.
std::string GetVersion(std::string_view storeVersion);
}  // namespace Version

namespace Build {
enum class Platform { Android, IOS, Editor, Other };
enum class DistributionTarget : std::int32_t { Dev, QA, Production, Checker };
enum class TextureAssetCompression : std::int32_t { PVRTC, ETC1, ETC2, ATC, ASTC, DXT };

// Whose build this is. A computer plays that of the phones.
inline Platform Target = Platform::Android;
inline DistributionTarget DistroTarget = DistributionTarget::Production;
// What the player has chosen; System follows the device.
inline Language Locale{};
inline std::string BundleIDForiOS, BundleIDForAndroid, AppleAppID;  // not in use
// Letters to the support travel from one account to the other.
inline std::string CustomerMailAddress, SendMailAddress, SMTPServer, mailCode;
// The game's site, with the privacy policy and the terms.
inline std::string SiteUrl;
// Where the support keeps its articles.
inline std::string HelpCentreUrl;
// The chat room where the operators read of failed sign-ins. The address is as good as a password.
inline std::string ErrorReportUrl;
// The store that sells this build.
extern const Kivra::MarketType MarketType;
inline bool UseTutorial = true;
inline AssetBundleSource AssetBundleSrcInEditor = AssetBundleSource::None;
inline AssetBundleSource AssetBundleSrcForiOS = AssetBundleSource::Mixed_Full;
inline AssetBundleSource AssetBundleSrcForAndroid = AssetBundleSource::Mixed_Full;
inline AssetBundleSource AssetBundleSrcForOthers = AssetBundleSource::WWW;
// The one address that a client must know. Everything else it is told there.
inline std::string EntryMetaUrl;
inline constexpr TextureAssetCompression TextureCompression = TextureAssetCompression::ETC1;

// That of this build's platform.
AssetBundleSource AssetBundleSrc();
bool UseAssetBundle();
bool UseAssetBundleFromWWW();
bool UseAssetBundleFromStreamingAssets();
bool IsForPhones();
// The number that the platform's store gives this build.
std::string_view StoreVersion();
}  // namespace Build

namespace AssetBundle {
inline constexpr int BuiltInAssetUntilLevel = 5;  // not in use
inline bool BuiltInAssetCompressedAsLZ4 = true;
inline constexpr std::string_view MetaFilename = "Meta.json";
inline constexpr std::string_view MetaSizeFilename = "MetaSize.csv";  // not in use
// In seconds.
inline constexpr float DownloadRetryDelay = 1;
inline constexpr int DownloadRetryCount = 3;
inline constexpr int CacheExpirationDelay = 7'776'000;
// More than this is not downloaded without a question.
inline constexpr float DownloadSizeInMBWithoutUserConfirmationOnWifi = 50;
// When it is worth forgetting what nobody uses: so often at most, and once the memory has grown by so many bytes above
// a mark, which follows it at these rates. The entry metadata may change these four.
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
// From so many waiting requests on, the connection counts as broken.
inline int PendingMsgCountForBadNetwork = 5;
// Waiting for an answer: the wait is shown, then it counts as broken, and in the end the connection is given up.
inline int WaitingSecForHighLatencyWait = 5;
inline int WaitingSecForHighLatencyAlert = 15;
inline int NetworkNotRespondingTimeInSec = 120;
// A new sign-in, when the last session is still there.
inline constexpr int AuthMaxRetry = 1;
inline constexpr double ReAuthDelayInSec = 3;
inline constexpr float CheckNetworkStatusDelayTime = 1;  // not in use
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

// The developer console. Colours are the six digits that labels understand.
namespace DevConsole {
inline constexpr int CommandHistoryLines = 10;
inline constexpr int BufferLines = 1024;
inline constexpr std::string_view ColorError = "FF0000";
inline constexpr std::string_view ColorWarning = "FF6464";
inline constexpr std::string_view ColorUserLog = "FFB4A0";  // not in use
}  // namespace DevConsole

namespace UI {
// Seconds of holding a thing until the ring shows, and until it is picked up.
inline constexpr double LongPressTimeForPlaceUI = 0.2;
inline constexpr double LongPressTimeForPlace = 0.5;
}  // namespace UI

namespace Camera {
// Pixels from which on a touch is a drag.
inline constexpr float TranslationMinDistance = 25;
// The camera comes at least so near to what is selected.
inline constexpr float ZoomOutRateForOutdoorUserInteraction = 1.6f;
inline constexpr float ZoomOutRateForIndoorUserInteraction = 1.5f;
inline constexpr float ZoomOutRateForFarming = 1.4f;
// The entry metadata may change these two.
inline float BirdsEyeViewZoomInputDescentTime = 3;
inline float BirdsEyeViewLeaveZoomInputSumThreshold = 0.8f;
}  // namespace Camera

// Talks with the people of the town. Times are seconds.
namespace Dialog {
// All scripts are read with the game's data, not when they are needed.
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
// What is perceived around a talk: a player who comes near or goes, and things, plants and buildings near them.
inline constexpr int PeriEventMask = 124;
inline float PeriEventGatheringInterval = 0.25f;
inline float PeriEventGatheringIntervalOnIdle = 15;
inline float PeripheralScanRangeCharacter = 5;
inline float PeripheralScanInterval = 1;
}  // namespace Dialog

// What the player has set. The device remembers it.
namespace CurrentSetting {
inline QualityLevel Quality = QualityLevel::High;
inline bool BackgroundMusic = true;
inline bool FXSound = true;
// Crystals are spent with the second touch only.
inline bool DiaDoubleTouch = true;
inline bool ShowPosyRain = true;  // not in use
inline bool ShowPosyLineNoti = true;
inline bool HideWeatherEffect = false;
// See ScreenInfo::SetScreenResolution. The width is the screen's own until somebody chooses another.
inline int ScreenResMode = 1;
inline int ScreenWidth = 0;
inline bool AsyncLoading = true;
// The numbers under which the settings screen lists what the servers and the system may notify of.
inline int StartServerPush = 50;
inline int SystemNoti = 99;
// Nothing until somebody sets it.
inline std::shared_ptr<engine::ReactiveValue<std::int32_t>> CompassOrBirdsEyeView;  // not in use
}  // namespace CurrentSetting

namespace SignIn {
// Follows the nonce in what a wallet signs. The entry point expects the same eleven letters.
inline std::string MessageSuffix = "KivraSignIn";
}  // namespace SignIn

// The service that translates what other players write.
namespace Translation {
inline std::string Url, Key;
}  // namespace Translation

// The service that plays adverts.
namespace Adverts {
inline std::string ApplicationKey;
}  // namespace Adverts

// What the attribution service calls the milestones that AdjustUtilities tells of.
namespace Attribution {
inline std::string GateSuccess, BundleMetaSuccess, LoginWalletStart, LoginWalletSuccess, RegisterWallet,
    CompletePasscode, AvatarStart, AvatarSuccess, StartTutorial, RecordReachLevel5, RecordReachLevel13, VipPassPurchase,
    RouletteCoin9800Purchase;
}  // namespace Attribution

// What the entry metadata and the entry point are told of this build.
std::string_view GetGateJsonType();
std::shared_ptr<Kivra::ClientVersion> GetApplicationVersion();
std::string GetEntryMetaUrl();
std::string GetAssetBundleMetaFilename();
// "P1.A1005201.R1-Production"
std::string GetVersionString();
std::string GetAppStoreVersionString();
// For reports of crashes: "1.7.2-Production"
std::string GetVersionForBugly();
// "en"
std::string GetLanguage();
std::string GetCustomerServiceUrl();
// Where asset archives come from, by name.
std::string GetAssetBundleSource();
// Whether objects can be loaded while the game goes on.
bool IsSupportedAsyncLoading();
// Whether the client talks to the servers on which everybody plays.
bool IsPRD();
// Whether wallets are those of the service's real users.
bool WalletProduction();

}  // namespace GameConfig
