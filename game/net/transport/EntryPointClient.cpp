/*
 * Sends Thrift records by HTTP POST and turns the answers into a SystemResult. The sign-in goes in
 * order: RequestNonce() stores a nonce and a token, RequestWalletAuth() sends them back with the
 * wallet's signature and stores the avatar's ID, and RequestEntryServer() uses that ID to learn
 * the address of the dispatch server. All three go through Exchange(), which waits and then runs
 * the evaluation it was given. url_ and result_ belong to the request under way, so one client can
 * run only one request at a time.
 */
#include "game/net/transport/EntryPointClient.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/net/Http.h"
#include "engine/thrift/RecordType.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/core/config/GameConfig.h"
#include "game/data/AccountInfo.h"
#include "game/data/ConnectionInfo.h"
#include "game/data/DataManager.h"
#include "game/data/SystemResult.h"
#include "game/data/avatar/AccountData.h"
#include "game/net/NetworkManager.h"
#include "game/net/signin/LoginManager.h"
#include "game/net/transport/MessageHash.h"
#include "game/net/transport/ThriftSerializer.h"
#include "game/services/ImageUploader.h"
#include "game/text/NameText.h"
#include "schema/wire/Login.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

using Code = SystemResultCode;
using engine::HttpAnswer;

namespace {

// Names the type of the record in the body, both in the request and in the answer.
constexpr const char* kMessageId = "X-MessageId";

using EntryResult = Kivra::ESEntryPointResult;
// Maps the server's refusals to result codes. A refusal without a row here is reported by Accept()
// as EntryPoint_Exception with its name in the log.
constexpr struct {
  EntryResult result;
  Code code;
} kRefusals[] = {
    {EntryResult::UnderMaintenance, Code::EntryPoint_UnderMaintenance},
    {EntryResult::BadClientVersion, Code::EntryPoint_BadClientVer},
    {EntryResult::BadMarketType, Code::EntryPoint_BadMarketType},
    {EntryResult::BadProtocolVersion, Code::EntryPoint_BadProtocolVersion},
    {EntryResult::BadAssetBundleVersion, Code::EntryPoint_BadAssetBundleVersion},
    {EntryResult::BadRevision, Code::EntryPoint_BadRevision},
    {EntryResult::BadAvatarId, Code::EntryPoint_BadAvatarId},
    {EntryResult::CannotFindServer, Code::EntryPoint_CannotFindServer},
    {EntryResult::DuplicatedSession, Code::EntryPoint_DuplicatedSession},
    {EntryResult::BadTownId, Code::EntryPoint_BadTownId},
};

// Returns why the answer cannot be used.
std::string FailureOf(const HttpAnswer& answer) {
  // A transport error has its own text. Without one, the status has to explain the failure, as in
  // "HTTP status 503".
  return answer.Error.empty() ? fmt::format("HTTP status {}", answer.Status) : answer.Error;
}

// Lets callers append a path with exactly one slash: "host/img//" becomes "host/img". An empty
// text stays empty.
std::string WithoutSlashes(std::string url) {
  while (url.ends_with('/')) url.pop_back();
  return url;
}

}  // namespace

EntryPointClient::EntryPointClient() : result_(SystemResult::Success) {}

engine::HttpRequest EntryPointClient::MakeRequest(const std::string& url, const engine::thrift::Record& record) {
  engine::HttpRequest post;
  post.Url = url;
  post.Method = "POST";
  post.TimeOut = GameConfig::Network::TarvelWebRequestTimeOuInSec;
  // The ID is computed from the record's type, just as Read() computes the one it expects.
  post.Headers = {{kMessageId, std::to_string(MessageHash::ToId(record.GetRecordType()))},
                  {"Accept", "application/x-thrift"}};
  ProtocolSerializerFactory::Create()->Serialize(post.Body, record);
  return post;
}

// Yields until the answer has arrived and then evaluates it. The evaluations capture `this`, so
// the client must outlive the routine.
engine::Routine EntryPointClient::Exchange(std::string url, std::shared_ptr<engine::thrift::Record> request,
                                           Evaluation evaluate) {
  // Set before sending, because the evaluations put url_ into their results. Resetting result_
  // matters as well: an evaluation that accepts its answer leaves it alone, and an old failure
  // would otherwise remain.
  url_ = url;
  result_ = SystemResult::Success;
  // The callback and the routine share this box. If the routine is dropped before the answer
  // comes, the callback still has a valid place to write to.
  auto answer = std::make_shared<std::unique_ptr<HttpAnswer>>();
  engine::Http::Send(MakeRequest(url, *request),
                     [answer](HttpAnswer came) { *answer = std::make_unique<HttpAnswer>(came); });
  while (!*answer) co_yield nullptr;
  evaluate(**answer);
}

// Returns nullptr if the header does not name the type of Ack, so a body of another type is never
// parsed as one. Exceptions from parsing pass on to the caller.
template <class Ack>
std::shared_ptr<Ack> EntryPointClient::Read(const HttpAnswer& answer) {
  std::string_view digits = answer.Header(kMessageId);
  std::int32_t id = 0;
  auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), id);
  // std::from_chars stops at the first character that is not a digit and still reports success:
  // "12x" gives 12 with `end` at the x. Comparing `end` with the end of the text rejects that, and
  // an empty text fails with an error.
  bool isNumber = error == std::errc() && end == digits.data() + digits.size();
  if (!isNumber || id != MessageHash::ToId(Ack::kRecordType)) return nullptr;
  return ProtocolSerializerFactory::Create()->Deserialize<Ack>(std::string_view(answer.Body));
}

// Shared by the two wallet requests. `accept` runs only for an answer that was read as an Ack; it
// checks the server's own result and stores the data. Otherwise result_ tells a failed transfer
// from an unreadable answer.
template <class Ack>
void EntryPointClient::EvaluateSignIn(const HttpAnswer& answer, const char* errorLog, bool logsFailure,
                                      const std::function<void(const Ack&)>& accept) {
  if (!answer.Succeeded()) {
    if (logsFailure) engine::LogError("{}", FailureOf(answer));
    result_ = SystemResult::New(url_, Code::EntryPoint_NetworkFailed)->SetLog(FailureOf(answer));
    return;
  }
  std::shared_ptr<Ack> ack;
  std::exception_ptr exception;
  try {
    ack = Read<Ack>(answer);
  } catch (const std::exception&) {
    exception = std::current_exception();
  }
  // Called outside the try block, so an exception from `accept` is not mistaken for an unreadable
  // answer.
  if (ack) return accept(*ack);
  // Both a wrong type and a parsing error end here; only the latter has an exception to attach.
  result_ = SystemResult::New(url_, Code::AssetBundle_NetworkFailed)->SetLog(errorLog);
  if (exception) result_->SetException(exception);
}

engine::Routine EntryPointClient::RequestNonce(std::string url) {
  constexpr const char* kError = "Nonce proto error";
  // kError needs no capture, because it is constexpr and only its value is used.
  Evaluation evaluate = [this](const HttpAnswer& answer) {
    EvaluateSignIn<Kivra::NonceAck>(answer, kError, true, [this](const Kivra::NonceAck& ack) {
      if (ack.Result() != Kivra::WalletAddressAuthResult::Success) {
        result_ = SystemResult::New(url_, Code::AssetBundle_NetworkFailed)->SetLog(kError);
        return;
      }
      // RequestWalletAuth() sends both back, and LoginManager signs the nonce, so they must come
      // from the same answer.
      DataManager::Instance().Account->Nonce = ack.Nonce();
      DataManager::Instance().Account->Token = ack.Token();
    });
  };
  engine::Routine exchange = Exchange(url, std::make_shared<Kivra::NonceReq>(), evaluate);
  co_yield std::move(exchange);
}

// Needs the nonce and the token from RequestNonce() and a signed-in wallet.
engine::Routine EntryPointClient::RequestWalletAuth(std::string url) {
  constexpr const char* kError = "Auth proto error";
  const AccountData& data = *DataManager::Instance().Account;
  auto request = std::make_shared<Kivra::WalletAddressAuthReq>();
  request->SetNonce(data.Nonce);
  request->SetWalletAddress(data.WalletAddress);
  request->SetToken(data.Token);
  try {
    request->SetSignature(LoginManager::Instance().Sign());
  } catch (const std::exception&) {  // nobody is signed in
    // Takes the parameter and not url_, because Exchange() has not run yet and url_ may still hold
    // the address of an earlier request.
    result_ = SystemResult::New(url, Code::AssetBundle_NetworkFailed)->SetLog(kError);
    co_return;
  }
  Evaluation evaluate = [this](const HttpAnswer& answer) {
    EvaluateSignIn<Kivra::WalletAddressAuthAck>(answer, kError, false, [this](const Kivra::WalletAddressAuthAck& ack) {
      if (ack.Result() != Kivra::WalletAddressAuthResult::Success) {
        result_ = SystemResult::New(url_, Code::AssetBundle_NetworkFailed)->SetLog("Check address faild");
        return;
      }
      DataManager::Instance().Account->AvatarId = ack.AvatarId();
      // RequestEntryServer() reads the avatar's ID from here, so this request has to succeed
      // first.
      GameManager::Account->SetUserID(ack.AvatarId());
    });
  };
  engine::Routine exchange = Exchange(url, request, evaluate);
  co_yield std::move(exchange);
}

engine::Routine EntryPointClient::RequestEntryServer(std::string url, std::int64_t townID) {
  auto request = std::make_shared<Kivra::ESEntryPointReq>();
  request->SetVersion(GameConfig::GetApplicationVersion());
  request->SetMarketType(GameConfig::Build::MarketType);
  request->SetAvatarId(GameManager::Account->UserID());
  // Sends the key that the last accepted answer left in the connection; Accept() replaces it with
  // the new one.
  request->SetGlobalSessionKey(GameManager::Connection->GlobalSessionKey);
  request->SetTownId(townID);
  Evaluation evaluate = [this](const HttpAnswer& answer) { ResponseEntryServer(answer); };
  engine::Routine exchange = Exchange(url, request, evaluate);
  co_yield std::move(exchange);
}

// Tells three kinds of failure apart: a transport error gives EntryPoint_NetworkFailed, a bad
// status such as 503 gives EntryPoint_HttpFailed with that number, and a body that cannot be used
// gives EntryPoint_Exception.
void EntryPointClient::ResponseEntryServer(const HttpAnswer& answer) {
  if (!answer.Error.empty()) {
    engine::LogError("{}", answer.Error);
    result_ = SystemResult::New(url_, Code::EntryPoint_NetworkFailed)->SetLog(answer.Error);
  } else if (!answer.Succeeded()) {
    result_ = SystemResult::New(url_, Code::EntryPoint_HttpFailed)->SetHttpError(answer.Status);
  } else {
    try {
      // Accept() runs inside the try block, so what it throws also becomes an
      // EntryPoint_Exception.
      if (auto ack = Read<Kivra::ESEntryPointAck>(answer)) return Accept(*ack);
      engine::LogError("The entry point's answer is none");
      result_ = SystemResult::New(url_, Code::EntryPoint_Exception)->SetLog("Illegal Entrypoint Response");
    } catch (const std::exception&) {
      result_ = SystemResult::New(url_, Code::EntryPoint_Exception)->SetException(std::current_exception());
    }
  }
}

void EntryPointClient::Accept(const Kivra::ESEntryPointAck& ack) {
  if (ack.Result() != EntryResult::Success) {
    std::string name = NameText(ack.Result());
    engine::LogError("{}", name);
    auto row = std::ranges::find_if(kRefusals, [&](auto& one) { return one.result == ack.Result(); });
    // A refusal from the table carries its code alone; an unlisted one also carries the address
    // and the name.
    result_ = row != std::end(kRefusals)
                  ? SystemResult::New(row->code)
                  : SystemResult::New(url_, Code::EntryPoint_Exception)->SetLog("Undefined error: " + name);
    return;
  }
  ConnectionInfo& connection = *GameManager::Connection;
  connection.DispatchUrl = ack.DispatchServerIp();
  connection.DispatchPort = ack.DispatchServerPort();
  connection.GlobalSessionKey = ack.GlobalSessionKey();
  GameManager::Account->SetUserID(ack.AvatarId());
  NetworkManager::Instance().SetDispatchServerAddress({ack.DispatchServerIp(), ack.DispatchServerPort()});
  connection.ProfileImageUploadUrl = ack.ImageServerUrl();
  connection.ProfileImageDownloadUrl = ack.ImageDownloadUrl();
  connection.GameImageDownloadUrl = ack.GameImageDownloadUrl();
  // Both addresses for profile pictures are required, while the one for game pictures is not. The
  // connection and the user's ID are already stored at this point, and ResponseEntryServer() turns
  // the exception into the result.
  if (!ack.isset.ImageServerUrl || !ack.isset.ImageDownloadUrl) throw std::runtime_error("No place for pictures");
  // Without the tools the answer still counts as accepted; the addresses remain in the connection.
  if (!GameManager::Tools) return;
  for (const auto& uploader : {GameManager::Tools->profileUploader, GameManager::Tools->profileHQUploader}) {
    // An address "host/img/" gives "host/img/ProfileImage". The slashes are cut so that none is
    // doubled.
    if (uploader) uploader->apiUrl = WithoutSlashes(ack.ImageServerUrl()) + "/ProfileImage";
  }
  GameManager::Tools->profileDownloadUrl = WithoutSlashes(ack.ImageDownloadUrl());
}
