/*
 * Plays the web services behind a wallet: sign-in pages, tokens, temporary credentials and a file
 * storage. Answer() picks the method for a path. Each step hands out what the next one asks for:
 * Authorize() a code, GiveTokens() tokens for it, Identify() credentials for a token, and Load()
 * checks requests signed with those and gives the permit that Store() needs. These are held in the
 * service's own maps, while bound addresses and stored files go into the world's state and are
 * kept.
 */
#include "sandbox/wallet/WalletService.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Random.h"
#include "engine/platform/net/Url.h"
#include "sandbox/Servers.h"
#include "sandbox/wallet/StorageSignature.h"

#include <fmt/chrono.h>
#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <ctime>
#include <stdexcept>

namespace Url = engine::Url;
namespace Hash = engine::Hash;

namespace sandbox {
namespace {

// The users of the service. A user with an Error cannot sign in, and is sent back with it.
struct User {
  const char *Id, *Name, *Email, *Error;
};
// The Id is also the user's folder in the storage and the key of their bound address.
// PlayerOfWallet() looks up "marlow" by name, so that Id cannot change here alone.
constexpr User kUsers[] = {
    {"wren", "Wren", "wren@lantern.example", nullptr},
    {"marlow", "Marlow", "marlow@lantern.example", nullptr},
    {"newcomer", "Somebody new", "newcomer@lantern.example", nullptr},
    {"banned", "Somebody who is banned", "rascal@lantern.example", "User is not enabled"},
    {"no-email", "Somebody without an e-mail", "", "PreSignUp failed with error email not registered"},
};

constexpr std::pair<const char*, const char*> kProviders[] = {
    {"Google", "Google"}, {"twitter", "Twitter"}, {"line", "LINE"}, {"SignInWithApple", "Apple"}};

// The '/' at the end of kStorage makes Answer() match all paths below it. Load() makes up the form
// on request, so it is not among the stored files.
constexpr std::string_view kStorage = "/storage/", kForm = "presigned-url.json", kFragment = "key-backup.txt";

constexpr double kMostMinutesOff = 15;

// Reads a time such as "20130524T000000Z".
engine::DateTime ReadTime(const std::string& text) {
  // The hour starts at 9 because the 'T' stands at 8. A text that is too short or has no digits
  // makes this throw.
  auto number = [&](std::size_t start, std::size_t length) { return std::stoi(text.substr(start, length)); };
  return {number(0, 4), number(4, 2), number(6, 2), number(9, 2), number(11, 2), number(13, 2)};
}

const User& FindUser(const std::string& id) {
  const User* user = std::ranges::find(kUsers, id, &User::Id);
  if (user == std::end(kUsers)) throw std::runtime_error("There is no user of that name");
  return *user;
}

std::string MakeToken() { return Hash::ToHex(engine::SecureRandom(20)); }

// The first of several fields with the same name counts. A missing field looks the same as an
// empty one.
std::string Value(const Url::Fields& fields, const std::string& name) {
  for (auto& [key, value] : fields) {
    if (key == name) return value;
  }
  return "";
}

// Names are given in lower case here, as in the other lookups of request headers.
std::string Header(const WebRequest& request, const char* name) {
  auto found = request.Headers.find(name);
  return found == request.Headers.end() ? "" : found->second;
}

// Quotes are replaced as well because the result is also put into attributes in double quotes.
std::string InHtml(const std::string& text) {
  std::string safe;
  for (char c : text) safe += c == '&' ? "&amp;" : c == '<' ? "&lt;" : c == '"' ? "&quot;" : std::string(1, c);
  return safe;
}

// Title and content go in unchanged, so callers have to escape them. The braces of the CSS are
// doubled because fmt would take single ones for fields.
WebAnswer Page(const std::string& title, const std::string& content) {
  return {.Body = fmt::format(R"(<!doctype html><html><head><meta charset="utf-8"><title>{0}</title>
<meta name="viewport" content="width=device-width"><style>
body {{ font: 18px sans-serif; background: #f6f1e4; color: #4a3f30; max-width: 24em; margin: 3em auto; padding: 0 1em }}
a {{ display: block; margin: .6em 0; padding: .8em; background: #fff; border-radius: .5em; color: inherit }}
</style></head><body><h1>{0}</h1>
{1}</body></html>)",
                              title, content),
          .Headers = {{"Content-Type", "text/html; charset=utf-8"}}};
}

WebAnswer SendTo(const std::string& address) {
  // This also catches a missing address, which Value() returns as an empty string.
  if (!Url::Parse(address)) throw std::runtime_error("The browser is sent to no address");
  return {.Status = 302, .Headers = {{"Location", address}, {"Cache-Control", "no-store"}}};
}

WebAnswer InJson(const Json& json) { return {.Body = json.dump(), .Headers = {{"Content-Type", "application/json"}}}; }

// Returns the fields of a form with a file. The file is the field "file".
Url::Fields ReadMultipart(const WebRequest& request) {
  constexpr std::string_view kMark = "boundary=", kName = "name=\"";
  std::string type = Header(request, "content-type");
  std::size_t mark = type.find(kMark);
  if (mark == type.npos) throw std::runtime_error("The form has no boundary");
  std::string border = "--" + type.substr(mark + kMark.size());
  Url::Fields fields;
  std::string_view rest = request.Body;
  // Each round looks at the text before the next border. What precedes the first border has no
  // header and is skipped, and what follows the last one is not looked at.
  for (std::size_t end; (end = rest.find(border)) != rest.npos; rest.remove_prefix(end + border.size())) {
    std::string_view part = rest.substr(0, end);
    std::size_t body = part.find("\r\n\r\n"), name = part.find(kName);
    // A name that is missing or stands after the headers is greater than body. The check of the
    // size keeps the subtraction below from wrapping around.
    if (body == part.npos || name > body || part.size() < body + 6) continue;
    std::string_view key = part.substr(name + kName.size());
    // Four bytes end the headers and two come before the next border. If the headers end at 40 in
    // a part of 51 bytes, the content starts at 44 and has 51 - 40 - 6 = 5 bytes. The search finds
    // name=" before filename=" as long as the client writes them in that order.
    fields.emplace_back(key.substr(0, key.find('"')), part.substr(body + 4, part.size() - body - 6));
  }
  return fields;
}

}  // namespace

// Returns nothing if no place has both this path and this method, so a known path with another
// method counts as unknown, too.
std::optional<WebAnswer> WalletService::Answer(const WebRequest& request) {
  struct Place {
    std::string_view Method, Path;
    WebAnswer (WalletService::*Answer)(const WebRequest&);
  };
  // A path that ends with a '/' also stands for all paths below it.
  constexpr Place kPlaces[] = {
      {"GET", "/sign-in", &WalletService::ShowSignIn},
      {"GET", "/oauth2/authorize", &WalletService::Authorize},
      {"GET", "/logout", &WalletService::Leave},
      {"GET", "/oauth2/logout", &WalletService::Leave},
      {"POST", "/oauth2/token", &WalletService::GiveTokens},
      {"POST", "/oauth2/userInfo", &WalletService::TellUser},
      {"POST", "/identity", &WalletService::Identify},
      {"POST", "/wallet/bind-eth-address-to-user", &WalletService::Bind},
      {"POST", kStorage, &WalletService::Store},
      {"GET", kStorage, &WalletService::Load},
  };
  for (const Place& place : kPlaces) {
    bool isHere = place.Path.ends_with('/') ? request.Path.starts_with(place.Path) : request.Path == place.Path;
    if (!isHere || request.Method != place.Method) continue;
    // Requests are counted, and faults chosen, by the last part of the path: "/oauth2/token" is
    // "token", both ways to sign out are "logout", and a stored file goes by its own name.
    std::string name = request.Path.substr(request.Path.rfind('/') + 1);
    servers_.Journal.Count(name);
    Mischief mischief = servers_.TakeMischief(name);
    // If the fault has a Status, the request fails before anything is done. If only the answer is to be lost, the
    // request is carried out.
    if (mischief.Status) return WebAnswer{.Status = mischief.Status};
    WebAnswer answer = (this->*place.Answer)(request);
    answer.Mischief = std::move(mischief);
    return answer;
  }
  return std::nullopt;
}

// Answers with an error that the client can read and notes it in the journal. Questions that make
// no sense throw instead.
WebAnswer WalletService::Refuse(int status, const std::string& error) {
  servers_.Journal.Complain("The wallet service: " + error);
  WebAnswer answer = InJson({{"error", error}});
  answer.Status = status;
  return answer;
}

// Access and ID tokens are in the same map, so either kind leads to its user.
std::string WalletService::OwnerOf(const std::string& token) const {
  auto found = tokens_.find(token);
  if (found == tokens_.end()) throw std::runtime_error("Nobody has such a token");
  return found->second;
}

WebAnswer WalletService::ShowSignIn(const WebRequest& request) {
  std::string address = Value(Url::ReadForm(request.Query), "login_url");
  if (!address.starts_with("http")) throw std::runtime_error("/sign-in leads nowhere");
  std::string links;
  // In the game's own web view, the game decides where to go on.
  for (auto [id, name] : kProviders) {
    // The address has to contain a query already, because the provider is appended with '&'. The
    // doubled braces become single ones in the script.
    links += fmt::format(
        "<a href=\"{}&amp;identity_provider={}\" onclick=\"if (window.Game) {{ Game.call('login:{}'); return false "
        "}}\">"
        "{}</a>\n",
        InHtml(address), id, id, name);
  }
  return Page("Sign in to your wallet", links);
}

WebAnswer WalletService::Authorize(const WebRequest& request) {
  Url::Fields asked = Url::ReadForm(request.Query);
  if (Value(asked, "response_type") != "code" || Value(asked, "client_id").empty()) {
    throw std::runtime_error("/oauth2/authorize: the question is not complete");
  }
  std::string id = Value(asked, "user"), address = Value(asked, "redirect_uri");
  // The first visit names no user and gets a page of links. Each link repeats the whole query and
  // adds "user", so that the second visit comes back here with everything needed for a code.
  if (id.empty()) {
    std::string links;
    for (const User& user : kUsers) {
      links += fmt::format("<a href=\"/oauth2/authorize?{}&amp;user={}\">{}</a>\n", InHtml(request.Query), user.Id,
                           user.Name);
    }
    return Page("Who are you?", links);
  }
  const User& user = FindUser(id);
  // The error travels to the client's own address, as a code would, so the client learns of it in
  // the same place.
  if (user.Error) {
    return SendTo(address + "?" + Url::WriteForm({{"error", "access_denied"}, {"error_description", user.Error}}));
  }
  std::string code = MakeToken();
  // GiveTokens() compares the client, address and challenge with those of the request that redeems
  // the code.
  codes_[code] = {id, Value(asked, "client_id"), address, Value(asked, "code_challenge")};
  return SendTo(address + "?code=" + code);
}

WebAnswer WalletService::Leave(const WebRequest& request) {
  Url::Fields asked = Url::ReadForm(request.Query);
  // The names are tried in this order, and the first one with a value decides.
  for (const char* name : {"post_logout_redirect_uri", "logout_uri", "redirect_uri"}) {
    if (std::string address = Value(asked, name); !address.empty()) return SendTo(address);
  }
  throw std::runtime_error("Who signs out is sent nowhere");
}

WebAnswer WalletService::GiveTokens(const WebRequest& request) {
  Url::Fields form = Url::ReadForm(request.Body);
  auto found = codes_.find(Value(form, "code"));
  if (Value(form, "grant_type") != "authorization_code" || found == codes_.end()) return Refuse(400, "invalid_grant");
  // The copy is needed because erasing invalidates the iterator. The code is gone before the
  // checks below, so a failed attempt uses it up as well.
  Code code = found->second;
  codes_.erase(found);
  // A verifier is refused if the code was asked for without a challenge, because otherwise anybody's code would be
  // accepted.
  std::string verifier = Value(form, "code_verifier");
  // The challenge is the hash of the verifier (PKCE with S256). Without a verifier it stays empty,
  // which fits only a code that was asked for without a challenge.
  std::string challenge = verifier.empty() ? "" : Hash::ToBase64Url(Hash::Sha256(verifier));
  if (code.Client != Value(form, "client_id")) return Refuse(400, "invalid_client");
  if (code.Address != Value(form, "redirect_uri") || code.Challenge != challenge) {
    return Refuse(400, "invalid_grant");
  }
  const User& user = FindUser(code.User);
  Json payload = {{"sub", user.Id},
                  {"email", user.Email},
                  {"identities", Json::array({Json::object({{"providerName", "Google"}})})}};
  // The ID token has the three parts of a JWT, but the last is random instead of a signature. It
  // makes each token different, even for the same user.
  std::string id = Hash::ToBase64Url(R"({"alg":"none"})") + '.' + Hash::ToBase64Url(payload.dump()) + '.' + MakeToken();
  std::string access = MakeToken();
  tokens_[id] = tokens_[access] = user.Id;
  return InJson({{"access_token", access}, {"id_token", id}, {"token_type", "Bearer"}, {"expires_in", 3600}});
}

WebAnswer WalletService::TellUser(const WebRequest& request) {
  std::string token = Header(request, "authorization");
  // The prefix has 7 characters, which substr(7) below removes.
  if (!token.starts_with("Bearer ")) return Refuse(401, "invalid_token");
  const User& user = FindUser(OwnerOf(token.substr(7)));
  return InJson({{"sub", user.Id}, {"email", user.Email}, {"email_verified", "true"}, {"username", user.Name}});
}

WebAnswer WalletService::Identify(const WebRequest& request) {
  Json question = Json::parse(request.Body);
  auto login = question.at("Logins").begin();
  if (!login.key().starts_with("cognito-idp.")) return Refuse(400, "NotAuthorizedException");
  // The identity follows from the user alone, such as "sandbox:wren". The second request can
  // therefore be checked against it without storing anything from the first.
  std::string user = OwnerOf(login.value()), target = Header(request, "x-amz-target"), identity = "sandbox:" + user;
  if (target == "AWSCognitoIdentityService.GetId") return InJson({{"IdentityId", identity}});
  if (target != "AWSCognitoIdentityService.GetCredentialsForIdentity" || question.at("IdentityId") != identity) {
    return Refuse(400, "ResourceNotFoundException");
  }
  std::string key = MakeToken();
  // Load() finds this entry by the access key and needs both values: the secret key to recompute
  // the signature, and the session token to compare it with a header.
  const Credentials& made = credentials_[key] = {user, MakeToken(), MakeToken()};
  return InJson({{"IdentityId", identity},
                 {"Credentials",
                  {{"AccessKeyId", key},
                   {"SecretKey", made.SecretKey},
                   {"SessionToken", made.SessionToken},
                   {"Expiration", std::time(nullptr) + 3600}}}});
}

WebAnswer WalletService::Bind(const WebRequest& request) {
  // Here the header is the token itself, without the "Bearer " that TellUser() expects.
  std::string user = OwnerOf(Header(request, "authorization"));
  // A new address replaces the user's earlier one. PlayerOfWallet() reads these addresses.
  servers_.World.State["WalletService"]["Addresses"][user] = Json::parse(request.Body).at("address");
  servers_.World.Keep();
  return InJson(Json::object());
}

// Stores one file. That needs a form from Load() that permits it.
WebAnswer WalletService::Store(const WebRequest& request) {
  Url::Fields form = ReadMultipart(request);
  // A post to "/storage/backups" with the key "wren/key-backup.txt" gives
  // "backups/wren/key-backup.txt". That has to be exactly the text that Load() noted for the
  // permit.
  std::string file = request.Path.substr(kStorage.size()) + '/' + Value(form, "key");
  auto permit = permits_.find(Value(form, "policy"));
  if (permit == permits_.end() || permit->second != file) return Refuse(403, "AccessDenied");
  servers_.World.State["WalletService"]["Files"][file] = Value(form, "file");
  servers_.World.Keep();
  return {.Status = 204};
}

WebAnswer WalletService::Load(const WebRequest& request) {
  StorageClaim claim(request);
  auto asker = credentials_.find(claim.AccessKeyId);
  // A claim without a usable header has an empty access key, for which no credentials are found.
  // The signature comes last because it needs the secret key of the entry.
  if (asker == credentials_.end() || Header(request, "x-amz-security-token") != asker->second.SessionToken ||
      SignatureOf(request, claim, asker->second.SecretKey) != claim.Signature) {
    return Refuse(403, "SignatureDoesNotMatch");
  }
  // Compares the time of the request with the world's time, which may differ from the device's.
  engine::DateTime now = Now();
  if (std::abs((ReadTime(Header(request, "x-amz-date")) - now).TotalMinutes()) > kMostMinutesOff) {
    // The client gets the world's time in the header "Date" and can correct its clock by it.
    std::string date = fmt::format("{:%a, %d %b %Y %H:%M:%S GMT}", fmt::gmtime(std::time_t{now.ToUnixSeconds()}));
    return {.Status = 403, .Body = "<Error><Code>RequestTimeTooSkewed</Code></Error>", .Headers = {{"Date", date}}};
  }
  // "BUCKET/USER/FILE"
  std::string file = request.Path.substr(kStorage.size());
  std::size_t bucket = file.find('/'), name = file.rfind('/') + 1;
  // In "backups/wren/key-backup.txt" bucket is 7 and name is 13, so the user is the 13 - 7 - 2 = 4
  // characters from 8 on, "wren". Users reach no folder but their own.
  if (bucket == file.npos || file.substr(bucket + 1, name - bucket - 2) != asker->second.User) {
    return Refuse(403, "AccessDenied");
  }
  if (file.substr(name) == kForm) {
    std::string permit = MakeToken(), key = asker->second.User + '/' + std::string(kFragment);
    // The permit is for the backup file, not for the form that was asked for. The URL ends with
    // the bucket, and Store() appends the key to it.
    permits_[permit] = file.substr(0, bucket + 1) + key;
    std::string url = fmt::format("http://127.0.0.1:{}{}{}", servers_.WebPort, kStorage, file.substr(0, bucket));
    return InJson({{"url", url}, {"fields", {{"key", key}, {"policy", permit}}}});
  }
  const Json& files = servers_.World.State["WalletService"]["Files"];
  // Before anything is stored this is null, for which contains() returns false, so the client gets
  // a 404 as for any unknown file.
  if (!files.contains(file)) return {.Status = 404, .Body = "<Error><Code>NoSuchKey</Code></Error>"};
  return {.Body = files[file]};
}

}  // namespace sandbox
