/*
 * Asks a server for the entry data, which describes the game's servers, and checks that the
 * application is new enough for it. Download() picks the address, sends the request if the stored
 * data is too old, lets ReadContent() unwrap the answer, and fills GameManager::EntryMeta.
 * Failures found here are thrown as SystemResultException, and success is returned as a result.
 * The version is checked even when the stored data is used again.
 */
#include "game/core/config/EntryMetaDownload.h"

#include "engine/platform/files/Preferences.h"
#include "engine/platform/formats/Json.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/net/Http.h"
#include "engine/platform/time/Clock.h"
#include "engine/routine/Task.h"
#include "game/core/AdjustUtilities.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/core/config/GameSetting.h"
#include "game/data/SystemResult.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/design/ParseNumber.h"
#include "game/services/log/EventLogManager.h"

#include <nlohmann/json.hpp>

using engine::Clock::LocalNow;
using GameManager::EntryMeta;

namespace GameObservable {

engine::Stream<> OnAppVersionLowError;

namespace {

using Result = std::shared_ptr<SystemResult>;
using nlohmann::json;
using enum SystemResultCode;

constexpr engine::TimeSpan kLifetime = engine::TimeSpan::FromMinutes(30);
constexpr std::int64_t kLongestAnswer = 256 << 10;

// Returns the address of a developer's own server, or an empty string.
std::string GetCustomAddress() {
  // A stored address counts only while GuestLogin is on. Otherwise it is ignored, and
  // ForgetCustomAddress() leaves it stored as well.
  return GameSetting::Instance().GuestLogin ? engine::Preferences::Instance().GetString(PlayerLocalData::kServerAddress)
                                            : "";
}

// Deletes the developer's address after a failure, so that it is not tried again.
void ForgetCustomAddress() {
  if (!GetCustomAddress().empty()) engine::Preferences::Instance().SetString(PlayerLocalData::kServerAddress, "");
}

std::string GetAddress() {
  std::string custom = GetCustomAddress();
  return custom.empty() ? GameConfig::GetEntryMetaUrl() : custom;
}

void Mark(std::string_view step) { EventLogManager::Instance().FirstTimeExperience(step); }

// Returns the value under `key`. If it is a string, it is parsed as JSON.
json ObjectIn(const json& parent, const char* key) {
  auto found = parent.find(key);
  // A missing key gives a null value, which the caller's is_object() test then rejects.
  if (found == parent.end()) return {};
  return found->is_string() ? engine::Json::Parse(found->get_ref<const std::string&>()) : *found;
}

bool IsAccepted(const json& answer) {
  auto code = answer.find("Code");
  // The code may be a number or a string, so both 200 and "200" are accepted.
  return code != answer.end() && (*code == 200 || *code == "200");
}

// Returns the part of the answer that describes the servers. Throws a SystemResultException if there is none.
json ReadContent(const std::string& address, const engine::HttpAnswer& answer) {
  // Failures of the connection come first, because there is no useful status to report for them.
  if (!answer.Error.empty()) {
    ForgetCustomAddress();
    throw SystemResultException(SystemResult::New(address, EntryMeta_NetworkFailed)->SetLog(answer.Error));
  }
  if (!answer.Succeeded()) {
    ForgetCustomAddress();
    Mark("entry_meta_failed");
    throw SystemResultException(SystemResult::New(address, EntryMeta_HttpFailed)->SetHttpError(answer.Status));
  }
  json body = engine::Json::Parse(answer.Body);
  bool isAccepted = body.is_object() && IsAccepted(body);
  // This case keeps the developer's address, unlike the other failures in this function.
  if (isAccepted && !body.contains("Data")) {
    Mark("entry_meta_failed");
    throw SystemResultException(SystemResult::New(address, EntryMeta_Exception)->SetLog("No matching key"));
  }
  // A refused code or a value of the wrong kind becomes null here and is passed on, so that the
  // one test of `content` below catches all these cases.
  json data = isAccepted ? ObjectIn(body, "Data") : json();
  json content = data.is_object() ? ObjectIn(data, "Content") : json();
  if (!content.is_object()) {
    ForgetCustomAddress();
    Mark("entry_meta_failed");
    throw SystemResultException(SystemResult::New(address, EntryMeta_Exception)->SetLog("Invalid format"));
  }
  return content;
}

void CheckVersion(const std::string& address) {
  if (!GameConfig::Build::IsForPhones()) return;
  std::int32_t newest = 0, own = 0;
  TryParseNumber(EntryMeta->AppVersion, newest);
  TryParseNumber(GameConfig::Build::StoreVersion(), own);
  // The versions are compared as numbers, so 99 is older than 100, which would be the other way
  // round as text. An equal or newer version passes.
  if (own >= newest) return;
  // Listeners are told before the exception ends the download.
  OnAppVersionLowError.Send();
  throw SystemResultException(SystemResult::New(address, Appversion_Low)->SetLog("No matching key"));
}

engine::Task<Result> Download() {
  std::string address = GetAddress();
  // Data that is exactly 30 minutes old is still used; only older data is requested again.
  if (LocalNow() - GameManager::EntryMetaUpdatedAt > kLifetime) {
    engine::HttpRequest request;
    request.Url = address;
    request.MaxLength = kLongestAnswer;
    request.Method = "POST";
    request.Headers = {{"Content-Type", "application/json"}};
    request.Body = json{{"Type", GameConfig::GetGateJsonType()}}.dump();
    request.TimeOut = GameConfig::Network::TarvelWebRequestTimeOuInSec;
    engine::HttpAnswer answer = co_await request;
    EntryMeta->FromJson(ReadContent(address, answer));
    // The time is set only after the answer was read without an exception, so a failed download
    // does not count as fresh and the next call tries again.
    GameManager::EntryMetaUpdatedAt = LocalNow();
  }
  CheckVersion(address);
  Mark("entry_meta_end");
  engine::Log("DownloadEntryMeta : {}s", engine::Clock::RealTime());
  AdjustUtilities::GateSuccess();
  co_return SystemResult::Success;
}

}  // namespace

engine::Observable<Result> GetObservable_DownloadEntryMeta() {
  // Download() is called inside the lambda and not while the observable is built, so the address
  // and the age of the data are those of the moment when the stream runs.
  return engine::Observable<engine::Unit>::Of(engine::Unit{}).SelectMany([] { return Download().AsObservable(); });
}

}  // namespace GameObservable
