/*
 * Sends a text to the translation service as an encoded form and reads the translation from the
 * JSON answer. Translate() runs as a routine that yields until the answer has arrived, then calls
 * back once. A network error or an answer without the expected field leads to the same result as
 * no request at all: the caller gets the source text.
 */
#include "game/text/GoogleTransUtils.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/formats/Json.h"
#include "engine/platform/net/Http.h"
#include "engine/routine/Routine.h"
#include "game/core/config/GameConfig.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <optional>

using engine::HttpAnswer;
using engine::HttpRequest;

namespace GoogleTrans {
namespace {

constexpr std::string_view ValidUrlCharacters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_.~";
// Drops the last character, so "~" must stay at the end of the list above.
constexpr std::string_view ValidUrlCharactersRFC1738 = ValidUrlCharacters.substr(0, ValidUrlCharacters.size() - 1);
constexpr std::string_view ValidPathCharacters = "/:'()!*";

HttpRequest MakeRequest(std::string_view source, std::string_view targetLanguage) {
  HttpRequest request;
  request.Url = GameConfig::Translation::Url;
  request.Method = "POST";
  request.Headers = {{"Content-Type", "application/x-www-form-urlencoded"}};
  request.TimeOut = GameConfig::Network::TarvelWebRequestTimeOuInSec;
  // Without "format", the service takes the text for HTML and answers with "&#39;" instead of an apostrophe.
  const std::pair<std::string_view, std::string_view> fields[] = {{"format", "text"},
                                                                  {"key", GameConfig::Translation::Key},
                                                                  {"model", "nmt"},
                                                                  {"q", source},
                                                                  {"target", targetLanguage}};
  for (auto& [name, value] : fields) {
    if (!request.Body.empty()) request.Body += '&';
    // Names and values are both encoded, so a "&" or "=" in the player's text cannot split the
    // form: "a&b" is sent as "a%26b".
    request.Body += GoogleTransUtils::UrlEncode(name, false) + '=' + GoogleTransUtils::UrlEncode(value, false);
  }
  return request;
}

// Returns an empty optional if the answer contains no translation.
std::optional<std::string> ReadAnswer(const HttpAnswer& answer) {
  if (!answer.Error.empty()) return {};
  nlohmann::json json = engine::Json::Parse(answer.Body);
  const auto text = nlohmann::json::json_pointer("/data/translations/0/translatedText");
  // The checks run in this order because a lookup by path needs an object, and get() below needs a
  // string.
  if (!json.is_object() || !json.contains(text) || !json[text].is_string()) return {};
  return json[text].get<std::string>();
}

// Cancels the request if the routine that waits for its answer ends early.
struct Request {
  engine::Transfer transfer;
  ~Request() { transfer.Cancel(); }
};

}  // namespace

GoogleTransUtils& GoogleTransUtils::Instance() {
  static GoogleTransUtils instance;
  return instance;
}

engine::Routine GoogleTransUtils::Translate(std::string source, std::string /*sourceLanguage*/,
                                            std::string targetLanguage, Core::Action<std::string> cb) {
  std::optional<std::string> result;
  if (GameConfig::Translation::Url.starts_with("https://")) {
    // The routine and the callback share ownership of the answer, so the callback never writes to
    // memory that went away with a routine that ended early.
    auto answer = std::make_shared<std::optional<HttpAnswer>>();
    Request request{
        engine::Http::Send(MakeRequest(source, targetLanguage), [answer](HttpAnswer a) { *answer = std::move(a); })};
    while (!*answer) co_yield nullptr;
    result = ReadAnswer(**answer);
  }
  if (cb) cb(result ? *result : source);
}

std::string GoogleTransUtils::UrlEncode(int rfcNumber, std::string_view data, bool path) {
  std::string_view valid = rfcNumber == 1738 ? ValidUrlCharactersRFC1738 : ValidUrlCharacters;
  std::string text;
  for (char c : data) {
    bool isValid = valid.find(c) != valid.npos || (path && ValidPathCharacters.find(c) != valid.npos);
    // The cast keeps bytes above 127 from being formatted as negative numbers. A character of
    // several bytes becomes several groups, so "é" in UTF-8 gives "%C3%A9".
    text += isValid ? std::string(1, c) : fmt::format("%{:02X}", static_cast<unsigned char>(c));
  }
  return text;
}

std::string GoogleTransUtils::SignAndBase64Encode(std::string_view data, std::string_view key) {
  // The hash function takes the key first, the reverse of this method's parameters. Both are plain
  // texts, so a swap would still compile.
  return engine::Hash::ToBase64(engine::Hash::HmacSha256(key, data));
}

}  // namespace GoogleTrans
