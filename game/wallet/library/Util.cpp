/*
 * Small helpers for talking to the wallet service: they build addresses, send requests and read
 * JSON leniently. Ask() throws if the request fails, while ReadObject() and TextOf() replace
 * unexpected data with empty values that the callers check.
 */
#include "game/wallet/library/Util.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/formats/Json.h"
#include "engine/platform/net/Url.h"
#include "game/wallet/library/Exceptions.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace VembrikSDK {

static constexpr double kSecondsToAnswer = 30;

// Does nothing until a Vembrik object sets it. An empty std::function would throw when called.
std::function<void(const std::string&)> printlog = [](const std::string&) {};

std::string Util::BytesToHexString(std::string_view bytes) {
  std::string digits = engine::Hash::ToHex(bytes);
  // Digits come before letters in ASCII, so '0' to '9' pass unchanged: "3f" becomes "3F".
  std::ranges::transform(digits, digits.begin(),
                         [](char c) { return c >= 'a' ? static_cast<char>(c - 'a' + 'A') : c; });
  return digits;
}

std::string Util::AddressOfHost(std::string_view host) {
  // The host is parsed as an http address just to learn whether it is loopback. A host that cannot
  // be parsed gets https.
  std::string open = "http://" + std::string(host);
  auto parts = engine::Url::Parse(open);
  return parts && parts->IsLoopback() ? open : "https://" + std::string(host);
}

engine::Task<engine::HttpAnswer> Util::Ask(engine::HttpRequest request) {
  // Replaces any time limit that the caller has set.
  request.TimeOut = kSecondsToAnswer;
  engine::HttpAnswer answer = co_await request;
  // The status is not examined here, so callers must judge refusals themselves. The detailed error
  // goes to the log, and the exception has a fixed text.
  if (!answer.Error.empty()) {
    printlog(answer.Error);
    throw LoginFailedException("the wallet service does not answer");
  }
  co_return answer;
}

nlohmann::json Util::ReadObject(std::string_view text) {
  nlohmann::json json = engine::Json::Parse(text);
  return json.is_object() ? json : nlohmann::json::object();
}

std::string Util::TextOf(const nlohmann::json& object, const char* name) {
  // Values of other types count as missing: for {"a": 5}, the text of "a" is empty.
  auto found = object.find(name);
  return found != object.end() && found->is_string() ? found->get<std::string>() : "";
}

}  // namespace VembrikSDK
