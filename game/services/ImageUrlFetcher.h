#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/scene/GOAction.h"

#include <cstdint>
#include <deque>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace engine {
struct HttpAnswer;
}

// Asks where a picture lies, and remembers it. Those who want the same one share a question, and only so many are on
// their way at a time.
class ImageUrlFetcher final : public engine::Component {
 public:
  // Hears whether there is an address, and which. One that was not found is told so until it is removed.
  using Answer = GOAction<bool, std::string>;

  void Fetch(std::int64_t key, Answer::Pointer action);
  std::optional<std::string> TryGetUrl(std::int64_t key) const;
  void AddUrl(std::int64_t key, std::string url) { urls[key] = std::move(url); }
  void RemoveUrl(std::int64_t key) { urls.erase(key); }

  std::string apiUrl;  // a setting of its template
  int maxFetchLimit = 1;
  bool debugWWWHeader = false;

 private:
  struct FetchHandler {
    Answer::Pointer action;
  };

  void Finish(std::int64_t key, const engine::HttpAnswer& answer);
  void ServePending();

  int networkFetchCount = 0;
  std::deque<std::pair<std::int64_t, FetchHandler>> pendingFetchs;
  // A key is here as long as its question is on its way.
  std::map<std::int64_t, std::vector<FetchHandler>> fetchHandlers;
  std::map<std::int64_t, std::string> urls;  // empty for what was not found
};
