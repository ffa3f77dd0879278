/*
 * Turns the code from the hosted login into a signed-in player by asking the service step by step.
 * login() trades the code for two tokens, reads the player's data with the access token and packs
 * the id token into an IdentityPool. It requests no storage credentials: GetCredentials() does
 * that later, with two questions to the pool. Answers are read through Util::ReadObject and
 * Util::TextOf, so a missing field arrives as an empty string, and login() fails with
 * LoginFailedException if the id token, sub, email or username is empty.
 */
#include "game/wallet/library/UserAuth.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/net/Url.h"
#include "game/wallet/library/Exceptions.h"
#include "game/wallet/library/Util.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

using engine::HttpAnswer;
using engine::HttpRequest;
using engine::Task;
using nlohmann::json;

namespace VembrikSDK {
namespace {

// All identity pools are in this region, wherever the players are.
constexpr std::string_view kPoolRegion = "ap-northeast-1";

// The access token authorizes the request for the player's data. The id token lists the providers
// and is what the identity pool is given.
struct Tokens {
  std::string access, id;
};

Task<Tokens> FetchTokens(VembrikSDKConfig config, std::string code, std::string codeVerifier) {
  // OAuth wants the same redirect address here as in the login request, although nothing is
  // redirected now.
  engine::Url::Fields form{{"grant_type", "authorization_code"},
                           {"client_id", config.clientId},
                           {"code", code},
                           {"redirect_uri", config.redirectUri}};
  // Without PKCE the field is left out instead of being sent empty.
  if (!codeVerifier.empty()) form.emplace_back("code_verifier", codeVerifier);
  HttpAnswer answer =
      co_await Util::Ask({.Url = Util::AddressOfHost(config.envConfig.domain) + "/oauth2/token",
                          .Method = "POST",
                          .Headers = {{"Content-Type", "application/x-www-form-urlencoded; charset=utf-8"}},
                          .Body = engine::Url::WriteForm(form)});
  // The status is not checked, because a refusal has no id token. For example,
  // {"error":"invalid_grant"} ends in the exception "no id token: invalid_grant".
  json tokens = Util::ReadObject(answer.Body);
  Tokens result{Util::TextOf(tokens, "access_token"), Util::TextOf(tokens, "id_token")};
  if (result.id.empty()) throw LoginFailedException(fmt::format("no id token: {}", Util::TextOf(tokens, "error")));
  printlog("Success, Code exchange complete!");
  co_return result;
}

// Returns the middle part of "header.payload.signature". The signature is not checked, because the service itself has
// just sent the token.
json GetPayloadFromIdToken(std::string_view idToken) {
  // For "h.p.s" the first dot is at 1, so this keeps "p.s" and the next line cuts it to "p".
  // Without a dot, npos + 1 wraps to 0 and the whole text is taken as the payload. Text that
  // cannot be decoded becomes an empty object, so callers find no fields instead of getting an
  // exception.
  std::string_view payload = idToken.substr(std::min(idToken.find('.') + 1, idToken.size()));
  return Util::ReadObject(engine::Hash::FromBase64Url(payload.substr(0, payload.find('.'))).value_or(""));
}

Task<UserInfo> FetchUserInfo(std::string domain, Tokens tokens) {
  HttpAnswer answer = co_await Util::Ask({.Url = Util::AddressOfHost(domain) + "/oauth2/userInfo",
                                          .Method = "POST",
                                          .Headers = {{"Authorization", "Bearer " + tokens.access}}});
  json user = Util::ReadObject(answer.Body);
  // Filled before the checks below. That does no harm, since missing fields just become empty
  // strings.
  UserInfo info{.subId = Util::TextOf(user, "sub"),
                .email = Util::TextOf(user, "email"),
                .emailVerified = Util::TextOf(user, "email_verified") == "true",
                .username = Util::TextOf(user, "username"),
                .loginProviders = UserAuth::ReadLoginProviders(tokens.id)};
  // Comes before the checks for empty fields, so that the service's own error is reported and not
  // the missing sub that follows from it.
  if (user.contains("error")) throw LoginFailedException("login failed error: " + Util::TextOf(user, "error"));
  if (info.subId.empty()) throw LoginFailedException("could not fetch sub id");
  if (info.email.empty()) throw LoginFailedException("could not fetch email");
  if (info.username.empty()) {
    throw LoginFailedException("unreachable code that validateUserInfo cannot find error");
  }
  printlog("Success, fetch userInfo complete!");
  co_return info;
}

// Sends a request to the identity pool. `operation` is the name of the pool's function.
Task<json> AskPool(std::string url, std::string operation, json question) {
  HttpAnswer answer = co_await Util::Ask({.Url = url,
                                          .Method = "POST",
                                          .Headers = {{"Content-Type", "application/x-amz-json-1.1"},
                                                      {"X-Amz-Target", "AWSCognitoIdentityService." + operation}},
                                          .Body = question.dump()});
  // The exception names the step that failed, for example "GetId: 400".
  if (!answer.Succeeded()) throw LoginFailedException(fmt::format("{}: {}", operation, answer.Status));
  co_return Util::ReadObject(answer.Body);
}

}  // namespace

// `config` is a copy owned by the coroutine, so the reference `service` stays valid across both
// waits.
Task<UserAuthResult> UserAuth::login(VembrikSDKConfig config, std::string code, std::string codeVerifier) {
  const VembrikSDKEnvConfig& service = config.envConfig;
  Tokens tokens = co_await FetchTokens(config, code, codeVerifier);
  UserInfo user = co_await FetchUserInfo(service.domain, tokens);
  // A configured identityUrl replaces the whole address. The loginProvider has no scheme and must
  // name the issuer of the id token, for example "cognito-idp.ap-northeast-1.amazonaws.com/"
  // followed by the user pool's id. Its region comes from the settings, unlike that of the pool.
  IdentityPool pool{
      .url = service.identityUrl.empty() ? fmt::format("https://cognito-identity.{}.amazonaws.com/", kPoolRegion)
                                         : service.identityUrl,
      .identityPoolId = service.identityPoolId,
      .loginProvider = fmt::format("cognito-idp.{}.amazonaws.com/{}", service.cognitoRegion, service.userPoolId),
      .idToken = tokens.id};
  co_return UserAuthResult{user, pool, tokens.id};
}

// The list has one entry for each element of "identities", in the same order. An element without a
// known provider name becomes Unknown and is not dropped. A token without that array gives an
// empty list.
std::vector<LoginProvider> UserAuth::ReadLoginProviders(std::string_view idToken) {
  json token = GetPayloadFromIdToken(idToken);
  std::vector<LoginProvider> providers;
  auto identities = token.find("identities");
  if (identities == token.end() || !identities->is_array()) return providers;
  for (const json& identity : *identities) {
    std::string name = identity.is_object() ? Util::TextOf(identity, "providerName") : "";
    providers.push_back(LoginProviderMap::ProviderOf(name).value_or(LoginProvider::Unknown));
    printlog("providerName: " + name);
  }
  return providers;
}

// The pool first tells the player's identity id, and then gives credentials for that id. Both
// questions carry the same `logins`, which maps the issuer's name to the id token.
Task<engine::StorageCredentials> IdentityPool::GetCredentials() const {
  IdentityPool pool = *this;  // a copy, because the caller may be gone before the answer
  json logins = json::object();
  logins[pool.loginProvider] = pool.idToken;
  // The nested braces become a JSON object, because each inner pair starts with a string.
  json identity = co_await AskPool(pool.url, "GetId", {{"IdentityPoolId", pool.identityPoolId}, {"Logins", logins}});
  json answer = co_await AskPool(pool.url, "GetCredentialsForIdentity",
                                 {{"IdentityId", Util::TextOf(identity, "IdentityId")}, {"Logins", logins}});
  // If the field is missing, operator[] adds it as null, which the next check refuses. ReadObject
  // has made sure that `answer` is an object, so the lookup by name itself does not throw.
  const json& found = answer["Credentials"];
  if (!found.is_object()) throw LoginFailedException("GetCredentialsForIdentity: no credentials");
  co_return engine::StorageCredentials{.AccessKeyId = Util::TextOf(found, "AccessKeyId"),
                                       .SecretKey = Util::TextOf(found, "SecretKey"),
                                       .SessionToken = Util::TextOf(found, "SessionToken")};
}

}  // namespace VembrikSDK
