/*
 * Asks a web service for the URL of a picture by its key, and remembers the answer. Callers that
 * want the same key while its request runs share that request, and requests above the limit wait
 * in a queue. Each finished request, and each answer from memory, takes the next entry from the
 * queue and sends it through Fetch() again.
 */
#include "game/services/ImageUrlFetcher.h"

#include "engine/platform/formats/Json.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/net/Http.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/scene/SceneObject.h"
#include "game/core/config/GameConfig.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <utility>

static const engine::Declares<ImageUrlFetcher> declaredImageUrlFetcher("ImageUrlFetcher", [](auto& type) {
  type.Field("apiUrl", &ImageUrlFetcher::apiUrl);
  type.Field("maxFetchLimit", &ImageUrlFetcher::maxFetchLimit);
  type.Field("debugWWWHeader", &ImageUrlFetcher::debugWWWHeader);
});

// Returns an empty string if the answer has no URL.
static std::string AddressIn(const engine::HttpAnswer& answer) {
  if (!answer.Succeeded()) return "";
  auto json = engine::Json::Parse(answer.Body);
  if (!json.is_object() || !json.contains("Url") || !json["Url"].is_string()) return "";
  return json["Url"].get<std::string>();
}

// No value means that the key has no answer yet. An empty string means that an answer came without
// a URL.
std::optional<std::string> ImageUrlFetcher::TryGetUrl(std::int64_t key) const {
  auto known = urls.find(key);
  return known == urls.end() ? std::nullopt : std::optional(known->second);
}

void ImageUrlFetcher::Fetch(std::int64_t key, Answer::Pointer action) {
  if (!action) return;
  if (auto url = TryGetUrl(key)) {
    action->Do(!url->empty(), *url);
    // A queued key may have become known meanwhile and then starts no request whose end would
    // serve the queue, so the next entry is taken here.
    return ServePending();
  }
  if (auto running = fetchHandlers.find(key); running != fetchHandlers.end()) {
    auto& handlers = running->second;
    const engine::SceneObject* target = action->target.Get();
    // An object that already waits for this key gets its action replaced, and is called once, with
    // the latest. Actions without a target are all kept.
    auto same = std::ranges::find_if(handlers, [=](auto& one) { return target && one.action->target.Get() == target; });
    (same != handlers.end() ? *same : handlers.emplace_back()).action = std::move(action);
    return;
  }
  if (networkFetchCount >= maxFetchLimit) {
    pendingFetchs.push_back({key, {std::move(action)}});
    return;
  }
  fetchHandlers[key].push_back({std::move(action)});
  networkFetchCount++;
  engine::HttpRequest request;
  request.Url = fmt::format("{}/{}", apiUrl, key);
  request.TimeOut = GameConfig::Network::TarvelWebRequestTimeOuInSec;
  auto finish = [this, key](const engine::HttpAnswer& answer) { Finish(key, answer); };
  engine::Http::Send(std::move(request), engine::Guarded(this, finish));
}

void ImageUrlFetcher::Finish(std::int64_t key, const engine::HttpAnswer& answer) {
  networkFetchCount--;
  if (debugWWWHeader) {
    for (const auto& [name, value] : answer.Headers) engine::Log("{}: {}", name, value);
  }
  // A failure is remembered as an empty URL, so later calls for this key get false at once.
  std::string url = urls[key] = AddressIn(answer);
  // The handlers are taken out before they are called, because an action may call Fetch() and
  // change the map.
  auto handlers = std::move(fetchHandlers[key]);
  fetchHandlers.erase(key);
  ServePending();
  for (const FetchHandler& handler : handlers) handler.action->Do(!url.empty(), url);
}

void ImageUrlFetcher::ServePending() {
  if (pendingFetchs.empty()) return;
  auto [key, handler] = std::move(pendingFetchs.front());
  // Removed before Fetch(), which puts the entry at the end of the queue again if the limit is
  // still reached.
  pendingFetchs.pop_front();
  Fetch(key, handler.action);
}
