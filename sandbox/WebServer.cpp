#include "sandbox/WebServer.h"

#include "engine/platform/Json.h"
#include "engine/thrift/Protocol.h"
#include "sandbox/Caller.h"
#include "sandbox/Operators.h"

#include <fmt/format.h>

#include <charconv>
#include <cstring>

namespace sandbox {

std::string WebServer::Url(const char* path) const {
  return fmt::format("http://127.0.0.1:{}{}", operators_.WebPort, path);
}

WebAnswer WebServer::Answer(const WebRequest& request) {
  try {
    WebAnswer answer = Find(request);
    if (int status = answer.Mischief.Status) return {.Status = status};
    return answer;
  } catch (const std::exception& error) {
    operators_.Journal.Complain(fmt::format("{}: {}", request.Path, error.what()));
    return {.Status = 400};
  }
}

WebAnswer WebServer::Find(const WebRequest& request) {
  std::string_view path = request.Path;
  if (path == kMeta) return AnswerMeta(request);
  if (path == kEntry) return AnswerEntry(request);
  if (path.starts_with(kImages)) {
    // Lands have pictures; nobody has one of themselves.
    auto image = operators_.World.FindImage(path.substr(std::strlen(kImages)));
    if (!image) return {.Status = 404};
    return {.Body = std::move(*image)};
  }
  if (path.starts_with(kAssets)) {
    std::string_view name = path.substr(path.rfind('/') + 1);
    operators_.Journal.Count(name);
    auto file = operators_.Archives.Find(path.substr(std::strlen(kAssets)));
    if (file) {
      Mischief mischief = operators_.TakeMischief(name);
      if (name.ends_with(".ttrs")) mischief.Delay += Number(operators_.World.Operators, "ArchiveDelay");
      return {.Body = std::move(*file), .Mischief = std::move(mischief)};
    }
  }
  if (auto answer = wallets_.Answer(request)) return std::move(*answer);
  if (path == "/chain") return chain_.Answer(request);
  if (path == "/favicon.ico") return {.Status = 404};  // browsers ask for it
  operators_.Journal.Complain(fmt::format("There is nothing at {}", path));
  return {.Status = 404};
}

WebAnswer WebServer::AnswerMeta(const WebRequest& request) {
  operators_.Journal.Count("query");
  nlohmann::json question = engine::Json::Parse(request.Body);
  if (request.Method != "POST" || !question.is_object() || !question.contains("Type")) {
    operators_.Journal.Complain("query: does not say for which kind of phone");
    return {.Body = R"({"Code":400})"};
  }
  Json meta = operators_.World.Operators.at("EntryMeta");
  meta["EntryUrl"] = EntryUrl();
  meta["AssetUrl"] = AssetUrl();
  nlohmann::json answer{{"Code", 200}, {"Data", {{"Content", meta.dump()}}}};
  return {.Body = answer.dump(),
          .Headers = {{"Content-Type", "application/json"}},
          .Mischief = operators_.TakeMischief("query")};
}

WebAnswer WebServer::AnswerEntry(const WebRequest& request) {
  Caller caller(operators_);
  auto header = [&](const char* name) {
    auto found = request.Headers.find(name);
    return found == request.Headers.end() ? std::string() : found->second;
  };
  std::string digits = header("x-messageid");
  std::int32_t id = 0;
  auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), id);
  if (request.Method != "POST" || error != std::errc() || end != digits.data() + digits.size()) {
    caller.Complain("The entry point was asked without a number");
    return {.Status = 400};
  }
  Reply reply = operators_.Answer(operators_.EntryPoint, id, request.Body, caller);
  if (header("accept") != "application/x-thrift") caller.Complain("does not accept application/x-thrift");
  if (!reply.Answer) return {.Status = 400};
  engine::thrift::Writer writer;
  reply.Answer->Write(writer);
  return {.Body = std::string(writer.Bytes()),
          .Headers = {{"X-MessageId", std::to_string(reply.Answer->GetRecordType().messageId)}},
          .Mischief = std::move(reply.Mischief)};
}

}  // namespace sandbox
