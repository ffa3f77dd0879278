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

// Asks the servers for the URLs of pictures, and remembers them. At most `maxFetchLimit` requests run at a time.
class ImageUrlFetcher final : public engine::Component {
 public:
  // Called with whether there is a URL, and with the URL. A picture without a URL is not asked for again until
  // RemoveUrl().
  using Answer = GOAction<bool, std::string>;

  void Fetch(std::int64_t key, Answer::Pointer action);
  std::optional<std::string> TryGetUrl(std::int64_t key) const;
  void AddUrl(std::int64_t key, std::string url) { urls[key] = std::move(url); }
  void RemoveUrl(std::int64_t key) { urls.erase(key); }

  std::string apiUrl;  // read from the object's template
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
  // A key stays here while its request is running.
  std::map<std::int64_t, std::vector<FetchHandler>> fetchHandlers;
  std::map<std::int64_t, std::string> urls;  // an empty string if the picture was not found
};
