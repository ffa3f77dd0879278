/*
 * Answers web requests for the entry point, images, asset archives, wallets and the chain. Answer
 * wraps Find, which chooses by path, and turns exceptions and ordered statuses into bare answers.
 * The entry point unpacks a record's number from a header and leaves the rest to Servers, while
 * pictures and archives come from the shared world and its files. Most paths also count the
 * request in the journal or take the mischief ordered under its name.
 */
#include "sandbox/WebServer.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/formats/Json.h"
#include "engine/thrift/Protocol.h"
#include "sandbox/Caller.h"
#include "sandbox/Servers.h"
#include "sandbox/rules/People.h"

#include <fmt/format.h>

#include <charconv>
#include <cstring>
#include <optional>

namespace sandbox {
namespace {

// The picture that a player has uploaded, or null if they have none or have removed it.
Json& PictureOf(World& world, const Player& player, bool isLarge) {
  // The operator adds missing entries as null, so this suits storing. FindPicture reads through a
  // const reference and checks first.
  return world.State["Society"]["Pictures"][KeyOf(world, player)][isLarge ? "Large" : "Small"];
}

// Returns the file of a face. Its name holds everything that makes up the face, so that nobody is shown with another
// face.
std::string FaceFile(const Json& outfit) {
  return fmt::format("faces/{}-{}-{}-{}.png", Number(outfit, "HairRef"), Number(outfit, "FaceRef"),
                     Number(outfit, "HairColorRef"), Number(outfit, "SkinColorRef"));
}

// Returns the picture of a person's face. If there is none for their present look, returns that of the avatar that they
// had when the world began. Empty optional if there is neither.
std::optional<std::string> FindFace(World& world, const std::string& key) {
  // The present look comes first, and the look from the world's beginning is tried only if there
  // is no file for it and the account has an avatar.
  std::optional<std::string> face = world.FindImage(FaceFile(LookOf(world, key)["Outfit"]));
  const char* account = key == "Player" ? "Account" : "NeighbourAccount";
  if (face || !PlayerOf(world, key) || !world.Operators[account].value("HasAvatar", false)) return face;
  return world.FindImage(FaceFile(world.Read(key)["Outfit"]));
}

// Returns the picture of an avatar. `name` is the avatar's number, with an "h" at its end for the large picture.
std::optional<std::string> FindPicture(World& world, std::string_view name) {
  // So "12h" means the large picture of avatar 12, and "12" the small one.
  bool isLarge = name.ends_with('h');
  if (isLarge) name.remove_suffix(1);
  std::int64_t id = 0;
  std::from_chars(name.data(), name.data() + name.size(), id);
  std::string key = KeyOf(world, id);
  if (key.empty()) return std::nullopt;
  const Json& pictures = world.State["Society"]["Pictures"];
  // The small picture decides whether the player has their own at all. If it is there but the
  // large one is not, a request for the large one finds nothing and does not fall back to the
  // face.
  bool hasOwn = pictures.contains(key) && pictures[key].value("Small", Json()).is_string();
  if (!hasOwn) return FindFace(world, key);
  Json picture = pictures[key].value(isLarge ? "Large" : "Small", Json());
  return picture.is_string() ? engine::Hash::FromBase64(picture.get<std::string>()) : std::nullopt;
}

}  // namespace

std::string WebServer::Url(const char* path) const {
  // The port is read at each call, so an address made before WebPort is set would carry port 0.
  return fmt::format("http://127.0.0.1:{}{}", servers_.WebPort, path);
}

WebAnswer WebServer::Answer(const WebRequest& request) {
  try {
    WebAnswer answer = Find(request);
    // Find has already run by now, so code that changes the world has to look at the ordered
    // status itself, as TakePicture does.
    if (int status = answer.Mischief.Status) return {.Status = status};
    return answer;
  } catch (const std::exception& error) {
    servers_.Journal.Complain(fmt::format("{}: {}", request.Path, error.what()));
    return {.Status = 400};
  }
}

WebAnswer WebServer::Find(const WebRequest& request) {
  std::string_view path = request.Path;
  if (path == kMeta) return AnswerMeta(request);
  if (path == kEntry) return AnswerEntry(request);
  if (path.starts_with(kImages)) return AnswerImage(request, path.substr(std::strlen(kImages)));
  if (path.starts_with(kAssets)) {
    // Counts and mischief go by the bare file name, so "maps/a.ttrs" is found under "a.ttrs". The
    // archives get the path after the prefix.
    std::string_view name = path.substr(path.rfind('/') + 1);
    servers_.Journal.Count(name);
    auto file = servers_.Archives.Find(path.substr(std::strlen(kAssets)));
    // A file that is not found falls through to the complaint and the 404 below, and leaves
    // ordered mischief unused.
    if (file) {
      Mischief mischief = servers_.TakeMischief(name);
      // The general delay for archives comes on top of a delay that was ordered for this file.
      if (name.ends_with(".ttrs")) mischief.Delay += Number(servers_.World.Operators, "ArchiveDelay");
      return {.Body = std::move(*file), .Mischief = std::move(mischief)};
    }
  }
  // Asked about whatever the paths above did not settle. An empty result lets the search go on.
  if (auto answer = wallets_.Answer(request)) return std::move(*answer);
  if (path == "/chain") return chain_.Answer(request);
  if (path == "/favicon.ico") return {.Status = 404};  // browsers ask for this file by themselves
  servers_.Journal.Complain(fmt::format("There is nothing at {}", path));
  return {.Status = 404};
}

WebAnswer WebServer::AnswerImage(const WebRequest& request, std::string_view name) {
  constexpr std::string_view kUploads = "ProfileImage/", kPicture = ".jpg";
  if (name.starts_with(kUploads)) return TakePicture(request, name.substr(kUploads.size()));
  std::optional<std::string> image = servers_.World.FindImage(name);
  // A stored image with this name goes first. Otherwise the 4 characters of ".jpg" come off, and
  // "12h.jpg" is looked up as "12h".
  if (!image && name.ends_with(kPicture)) image = FindPicture(servers_.World, name.substr(0, name.size() - 4));
  if (!image) return {.Status = 404};
  // The tag is a hash of the picture itself, so it changes with a new upload although the address
  // stays the same.
  std::string tag = fmt::format("\"{:x}\"", engine::Hash::XxHash64(*image));
  auto known = request.Headers.find("if-none-match");
  // Returns before TakeMischief, so an order for pictures waits until one is really sent.
  if (known != request.Headers.end() && known->second == tag) return {.Status = 304, .Headers = {{"ETag", tag}}};
  return {.Body = std::move(*image), .Headers = {{"ETag", tag}}, .Mischief = servers_.TakeMischief("picture")};
}

// Stores or removes a player's own picture. Refused unless the request has the player's session key.
WebAnswer WebServer::TakePicture(const WebRequest& request, std::string_view avatarId) {
  std::int64_t id = 0;
  std::from_chars(avatarId.data(), avatarId.data() + avatarId.size(), id);
  Player* player = servers_.World.FindPlayer(id);
  std::string key = player ? fmt::format("sessionKey={}&", servers_.Sessions.Of(*player).Key) : "";
  // With the key 5, the query must be exactly "sessionKey=5&" for the small picture and
  // "sessionKey=5&postfix=h" for the large one. The '&' at the end belongs to the small one too.
  bool isLarge = request.Query == key + "postfix=h";
  if (!player || (!isLarge && request.Query != key)) {
    servers_.Journal.Complain(fmt::format("A picture for {} with the wrong key", avatarId));
    return {.Status = 403};
  }
  servers_.Journal.Count(request.Method + " picture");
  Mischief mischief = servers_.TakeMischief(request.Method + " picture");
  // When a failure is ordered, the stored picture stays as it was, which matches what the client
  // is told.
  if (mischief.Status == 0) {
    bool isNew = request.Method == "PUT";
    // The state is JSON and holds text, so the bytes are stored as Base64. A removed picture
    // becomes null, which FindPicture treats like none.
    PictureOf(servers_.World, *player, isLarge) = isNew ? Json(engine::Hash::ToBase64(request.Body)) : Json(nullptr);
    servers_.World.Keep();
  }
  return {.Body = "{}", .Mischief = std::move(mischief)};
}

WebAnswer WebServer::AnswerMeta(const WebRequest& request) {
  servers_.Journal.Count("query");
  nlohmann::json question = engine::Json::Parse(request.Body);
  // The check for an object comes before the look for Type. The refusal is a Code inside the body,
  // and the HTTP status stays 200.
  if (request.Method != "POST" || !question.is_object() || !question.contains("Type")) {
    servers_.Journal.Complain("query: does not say for which kind of phone");
    return {.Body = R"({"Code":400})"};
  }
  // A copy, so the addresses filled in below do not get into the world's own settings.
  Json meta = servers_.World.Operators.at("EntryMeta");
  meta["EntryUrl"] = EntryUrl();
  meta["AssetUrl"] = AssetUrl();
  // The inner document is put in as a string, so the client has to parse Content once more.
  nlohmann::json answer{{"Code", 200}, {"Data", {{"Content", meta.dump()}}}};
  return {.Body = answer.dump(),
          .Headers = {{"Content-Type", "application/json"}},
          .Mischief = servers_.TakeMischief("query")};
}

WebAnswer WebServer::AnswerEntry(const WebRequest& request) {
  Caller caller(servers_);
  auto header = [&](const char* name) {
    auto found = request.Headers.find(name);
    return found == request.Headers.end() ? std::string() : found->second;
  };
  std::string digits = header("x-messageid");
  std::int32_t id = 0;
  auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), id);
  // Checking `end` refuses digits with something after them, and a missing header fails as an
  // empty text.
  if (request.Method != "POST" || error != std::errc() || end != digits.data() + digits.size()) {
    caller.Complain("The entry point was asked without a number");
    return {.Status = 400};
  }
  Reply reply = servers_.Answer(servers_.EntryPoint, id, request.Body, caller);
  // A wrong Accept header is noted, but the answer is sent nevertheless.
  if (header("accept") != "application/x-thrift") caller.Complain("does not accept application/x-thrift");
  // Routes bring no answer, and over HTTP that becomes a 400.
  if (!reply.Answer) return {.Status = 400};
  engine::thrift::Writer writer;
  reply.Answer->Write(writer);
  // The header tells the client which type to read the body as, just as x-messageid did for the
  // request.
  return {.Body = std::string(writer.Bytes()),
          .Headers = {{"X-MessageId", std::to_string(reply.Answer->GetRecordType().messageId)}},
          .Mischief = std::move(reply.Mischief)};
}

}  // namespace sandbox
