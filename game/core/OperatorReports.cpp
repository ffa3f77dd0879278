/*
 * Builds HTTP requests that report to the outside and lets the game go on without their results.
 * SendToLark() adds the server's time and the user's ID to a message and hands it to SendText(),
 * which wraps it in JSON and posts it. The request only starts a report; failures end in the log.
 */
#include "game/core/OperatorReports.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/net/Http.h"
#include "engine/routine/Task.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/foundation/ServerTime.h"
#include "game/net/transport/EntryPointClient.h"
#include "schema/wire/Push.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

using engine::HttpAnswer;
using engine::HttpRequest;

namespace GameObservable {

void SendWWWFirebase() {
  Kivra::FirebaseUpdateReq request;
  request.SetAvatarId(GameManager::Account->UserID());
  request.SetToken(DataManager::Instance().FrieBaseToken);
  // The empty handler ignores the answer, so a failure goes unnoticed here.
  engine::Http::Send(EntryPointClient::MakeRequest(GameManager::EntryMeta->GetEntryUrl(), request), [](HttpAnswer) {});
}

void SendToLark(const std::string& message) {
  const std::string& url = GameConfig::Build::ErrorReportUrl;
  if (url.empty()) return;
  engine::DateTime now = ServerNow();
  std::string text =
      fmt::format("time: {:04}:{:02}:{:02}:{:02}:{:02}:{:02}, UserID: {}, Error: {}", now.Year(), now.Month(),
                  now.Day(), now.Hour(), now.Minute(), now.Second(), GameManager::Account->UserID(), message);
  // Keeps the request until the process ends, because it is often sent while the player is being disconnected.
  SendText(url, text).Subscribe([] {}).ForTheProcess();
}

engine::Observable<engine::Unit> SendText(const std::string& url, const std::string& text) {
  HttpRequest request;
  request.Url = url;
  request.Method = "POST";
  request.Headers = {{"Content-Type", "application/json"}};
  // Replaces invalid characters, because a message may contain parts of a server's answer in any encoding.
  std::string quoted = nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
  // `quoted` already has its quotation marks and escapes from dump(), so the pattern must not add
  // any. Doubled braces stand for single ones: the text Hi gives {"msg_type":"text", "content":
  // {"text":"Hi"}}.
  request.Body = fmt::format(R"({{"msg_type":"text", "content": {{"text":{}}}}})", quoted);
  return engine::Observable<HttpAnswer>(engine::reactive::FromRequest(std::move(request)))
      .Where([](const HttpAnswer& answer) {
        // A transport error and a bad status are logged separately, because an answer without an
        // error can still carry a status such as 500. Either way the filter holds the value back.
        if (!answer.Error.empty()) {
          engine::LogError("{}", answer.Error);
        } else if (!answer.Succeeded()) {
          engine::LogError("HTTP status {}", answer.Status);
        }
        return answer.Succeeded();
      })
      .Select([] { return engine::Unit(); });
}

}  // namespace GameObservable
