#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// Something that is on its way from a server. Copies mean the same transfer; letting go of them all does not stop it.
class Transfer {
 public:
  // Shared with the threads that do the work.
  struct State {
    std::atomic<bool> Cancelled = false;
    std::atomic<std::int64_t> Received = 0;
    std::atomic<std::int64_t> Total = 0;
  };

  // Stops it. Called on the main thread, its callback will not run any more.
  void Cancel();
  // From 0 to 1; stays 0 while the server has not told the size.
  float Progress() const;
  std::int64_t Received() const { return state_->Received; }

  const std::shared_ptr<State>& Shared() const { return state_; }

 private:
  std::shared_ptr<State> state_ = std::make_shared<State>();
};

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

// What proves to a cloud storage who asks (AWS Signature Version 4).
struct StorageCredentials {
  std::string AccessKeyId, SecretKey, SessionToken;
};

struct HttpRequest {
  std::string Url;
  std::string Method = "GET";
  HttpHeaders Headers;
  std::string Body;
  // Seconds for the whole exchange; 0 sets no limit.
  double TimeOut = 0;
  // A longer answer is refused before it fills the memory. Does not count for files.
  std::int64_t MaxLength = 256 << 20;
  // When set, the body of a successful answer goes to this file instead of the memory. A transfer that breaks leaves
  // what has come.
  std::string File;
  // A file that grows longer than this is refused and removed.
  std::int64_t MaxFileLength = std::int64_t{4} << 30;
  // Go on where the file ends, if the server can. Whether the parts fit together is for the caller to check.
  bool Resume = false;
  // When a region is set, the request is signed for the storage there. Only for requests without a body.
  std::string StorageRegion;
  StorageCredentials Credentials;
};

struct HttpAnswer {
  // Why no whole answer came (no connection, time-out, a certificate that is not valid); empty when one did.
  std::string Error;
  int Status = 0;
  HttpHeaders Headers;
  std::string Body;
  // Where it came from in the end, after redirections.
  std::string Url;

  // The value under a name in any letter case; empty when there is none.
  std::string_view Header(std::string_view name) const;
  // An answer came, and it is not an error.
  bool Succeeded() const { return Error.empty() && Status < 400; }
};

namespace Http {

// Sends the request and runs `done` on the main thread, once, unless it is cancelled before. Servers must prove who
// they are; redirections are followed, but never from a protected connection to an open one. From any thread.
// What takes several requests, one after the other, may pass one transfer to them all.
Transfer Send(HttpRequest request, std::function<void(HttpAnswer)> done, Transfer transfer = {});

// Trust the authorities in this file (PEM) instead of the system's, for a network with an authority of its own.
void SetAuthorities(const std::string& file);

}  // namespace Http
}  // namespace engine
