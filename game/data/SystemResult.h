#pragma once

#include <cstdint>
#include <exception>
#include <memory>
#include <stdexcept>
#include <string>

// Errors of the client itself, and the reasons for which a server refuses the sign-in.
enum class SystemResultCode : std::int32_t {
  Success = 0,
  UnknownResult = 9999,

  // A server refused a message.
  Server_UnknownMessage = 1,
  Server_DeserializationFailed = 2,
  Server_NotAuthenticated = 3,
  Server_HandleException = 4,
  Server_NotLoggedIn = 5,

  // The platforms on which the game is published, and with whose accounts players sign in.
  Pelloq_InitFailed = 500,
  LudrinHub_InitFailed = 1000,
  LudrinHub_LoginFailed = 1001,
  LudrinHub_TesterCodeFailed = 1002,
  LudrinHub_Failed = 1003,
  LudrinHub_ClientVersionMessage = 1004,
  LudrinHub_LoginPopupMessage = 1005,
  LudrinHub_GetCountryInfoFailed = 1006,
  LudrinHub_SetShardInfoFailed = 1007,
  LudrinHub_Login_BlockedSignIn = 1100,
  LudrinHub_Login_BlockedLogin = 1101,
  LudrinHub_Login_UnsupportedDevice = 1102,
  LudrinHub_External_Failed = 1103,
  LudrinHub_RegisterExternalAccountAndRestart = 1200,

  // Loading the entry metadata.
  EntryMeta_Failed = 1400,
  EntryMeta_NetworkFailed = 1401,
  EntryMeta_HttpFailed = 1402,
  EntryMeta_Exception = 1403,
  Appversion_Low = 1404,

  // Requests to the entry point.
  EntryPoint_NetworkFailed = 1500,
  EntryPoint_HttpFailed = 1501,
  EntryPoint_Exception = 1502,
  EntryPoint_UnderMaintenance = 1503,
  EntryPoint_BadClientVer = 1504,
  EntryPoint_BadCountryCode = 1505,
  EntryPoint_CannotFindServer = 1506,
  EntryPoint_BadProtocolVersion = 1507,
  EntryPoint_BadAssetBundleVersion = 1508,
  EntryPoint_BadRevision = 1509,
  EntryPoint_BadMarketType = 1510,
  EntryPoint_BadClientInfo = 1511,
  EntryPoint_BadAvatarId = 1512,
  EntryPoint_BadDeviceCountryCode = 1513,
  EntryPoint_BadMccCountryCode = 1514,
  EntryPoint_BadIpCountryCode = 1515,
  EntryPoint_BadDeviceLangCode = 1516,
  EntryPoint_DuplicatedSession = 1517,
  EntryPoint_BadTownId = 1518,

  // Downloading the list of asset archives, and the archives themselves.
  Meta_NetworkFailed = 2000,
  Meta_HttpFailed = 2001,
  Meta_FileNotFound = 2002,
  Meta_Exception = 2003,
  AssetBundle_NetworkFailed = 2500,
  AssetBundle_HttpFailed = 2501,
  AssetBundle_FileNotFound = 2502,
  AssetBundle_Exception = 2503,

  // Loading the game's data.
  Data_PreloadException = 3000,

  // The connections to the servers.
  Network_SerialzationFailed = 4000,
  Network_DeserialzationFailed = 4001,
  Network_UnknownMessage = 4002,
  Network_SendFailed = 4003,
  Network_SendRmiFailed = 4004,
  Network_NetweorkException = 4005,
  Network_NetweorkError = 4006,
  Network_NotResponding = 4007,
  Network_ConnectionFailed = 4500,
  Network_Disconnected = 4501,

  // The dispatch server: signing in, and booking a place in a town.
  DS_UnderMaintenance = 6000,
  DS_BadClientVer = 6001,
  DS_BadCountryCode = 6002,
  DS_BadMarketType = 6003,
  DS_BadProtocolVersion = 6004,
  DS_BadAssetBundleVersion = 6005,
  DS_BadRevision = 6006,
  DS_BadClientInfo = 6007,
  DS_BadAvatarId = 6008,
  DS_DuplicatedSession = 6009,
  DS_BadLanguageCode = 6010,
  DS_BannedAccount = 6011,
  DS_BadDeviceCountryCode = 6012,
  DS_BadMccCountryCode = 6013,
  DS_BadIpCountryCode = 6014,
  DS_BadDeviceLangCode = 6015,
  DS_BadTownId = 6100,
  DS_CannotFindTownServer = 6101,
  DS_OverflowBooking = 6102,
  DS_DuplicatedBooking = 6103,
  DS_BannedBooking = 6104,

  // The town server: signing in, entering a town, making an avatar.
  TS_UnderMaintenance = 6500,
  TS_BadClientVer = 6501,
  TS_BadCountryCode = 6502,
  TS_BadMarketType = 6503,
  TS_BadProtocolVersion = 6504,
  TS_BadAssetBundleVersion = 6505,
  TS_BadRevision = 6506,
  TS_BadClientInfo = 6507,
  TS_BadAvatarId = 6508,
  TS_DuplicatedSession = 6509,
  TS_BannedAccount = 6510,
  TS_BadDeviceCountryCode = 6511,
  TS_BadMccCountryCode = 6512,
  TS_BadIpCountryCode = 6513,
  TS_BadDeviceLangCode = 6514,
  TS_DuplicatedLogin = 6600,
  TS_BadLoginAccountId = 6601,
  TS_BadLoginAvatarId = 6602,
  TS_BadLanguageCode = 6603,
  TS_BadNicknamePermit = 6604,
  TS_BadTownId = 6605,
  TS_BadTownPermit = 6606,
  TS_BadBooking = 6607,
  TS_BadAvatarLevel = 6608,
  TS_BadChatChannelRef = 6609,
  TS_BadUiLangCode = 6610,
  TS_BadTownVisitLevelLimit = 6611,
  TS_CannotCopyGameFromBag = 6612,
  TS_CannotCopyInvenFromBag = 6613,
  TS_CannotCopyQuestFromBag = 6614,
  TS_UnderBagMaintenance = 6615,
  TS_New_BadAvatarId = 6800,
  TS_New_BadAvatarMaker = 6801,
  TS_New_BadHairColorRef = 6802,
  TS_New_BadHairRef = 6803,
  TS_New_BadOutfit = 6804,
  TS_New_DuplicatedAvatarId = 6805,
  TS_New_BadSkinColorRef = 6806,
  TS_New_BadBodyRef = 6807,
  TS_New_BadFaceRef = 6808,
  TS_New_BadBodyGender = 6809,
  TS_New_BadFaceGender = 6810,
  TS_New_BadHairGender = 6811,
  TS_New_BadUiLangCode = 6812,
  TSPrepare_BadTownId = 7000,
  TSPrepare_BadAvatarId = 7001,
  TSPrepare_UnderBagMaintenance = 7002,
  TSPrepare_UnderFriendMaintenance = 7003,

  // The player's tokens have to be synchronised before the sign-in.
  SyncNFTData = 8200,
};
// Returns the name of the code, by which the text for players is found. A number without a name is returned as text.
std::string NameOf(SystemResultCode code);

class SystemResultWithHttp;
class SystemResultWithNetwork;

// The result of a step of the start-up, the sign-in or a connection: a code and details about the reason. The interface
// shows it. The code that reports an error creates the result and adds the details at once:
//
//   SystemResult::New(url, SystemResultCode::Meta_HttpFailed)->SetHttpError(404)->SetLog("No such list");
class SystemResult : public std::enable_shared_from_this<SystemResult> {
 public:
  // The shared result of all steps that succeed. Do not change it.
  static const std::shared_ptr<SystemResult> Success;

  static std::shared_ptr<SystemResult> New(SystemResultCode resultCode);
  static std::shared_ptr<SystemResultWithNetwork> New(std::string serverAddr, std::int32_t serverPort,
                                                      SystemResultCode resultCode);
  static std::shared_ptr<SystemResultWithHttp> New(std::string url, SystemResultCode resultCode);

  explicit SystemResult(SystemResultCode resultCode) : ResultCode(resultCode) {}
  virtual ~SystemResult() = default;

  std::shared_ptr<SystemResult> SetException(std::exception_ptr e);
  std::shared_ptr<SystemResult> SetLog(std::string log);

  // May hold a server's number that is none of the enum's values.
  SystemResultCode ResultCode;
  std::exception_ptr Exception;
  std::string LogMessage;
};

// A result with the address of the server to which the connection has failed.
class SystemResultWithNetwork final : public SystemResult {
 public:
  using SystemResult::SystemResult;
  std::shared_ptr<SystemResultWithNetwork> SetSocketAddr(std::string addr, std::int32_t port);

  std::string ServerAddr;
  std::int32_t ServerPort = 0;
};

// A result with the URL of a failed request and its HTTP error.
class SystemResultWithHttp final : public SystemResult {
 public:
  using SystemResult::SystemResult;
  std::shared_ptr<SystemResultWithHttp> SetUrl(std::string url);
  std::shared_ptr<SystemResultWithHttp> SetHttpError(std::int64_t httpErrorCode);

  std::string Url;
  std::int64_t HttpErrorCode = 0;
};

// A result with a text for the player, which is also logged.
class SystemResultWithMessage final : public SystemResult {
 public:
  SystemResultWithMessage(SystemResultCode resultCode, std::string message);

  std::string Message;
};

// A result with the status and the message of the publishing platform.
class SystemResultOnLudrinHub final : public SystemResult {
 public:
  SystemResultOnLudrinHub(SystemResultCode resultCode, std::int32_t statusCode, std::string message,
                          std::string url = {});

  std::int32_t StatusCode;
  std::string Message;
  std::string Url;
};

// Passes a failure from a step of the start-up to the code that shows it.
class SystemResultException : public std::runtime_error {
 public:
  explicit SystemResultException(std::shared_ptr<::SystemResult> result)
      : std::runtime_error(result->LogMessage), SystemResult(std::move(result)) {}

  std::shared_ptr<::SystemResult> SystemResult;
};
