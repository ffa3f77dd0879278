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

// Handle of an HTTP transfer. Copies refer to the same transfer; destroying them all does not stop it.
class Transfer {
 public:
  // Shared with the network thread.
  struct State {
    std::atomic<bool> Cancelled = false;
    std::atomic<std::int64_t> Received = 0;
    std::atomic<std::int64_t> Total = 0;
  };

  // Stops the transfer. If called on the main thread, the transfer's callback does not run any more.
  void Cancel();
  // Returns the progress from 0 to 1; 0 while the server has not told the size.
  float Progress() const;
  std::int64_t Received() const { return state_->Received; }

  const std::shared_ptr<State>& Shared() const { return state_; }

 private:
  std::shared_ptr<State> state_ = std::make_shared<State>();
};

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

// Credentials for a cloud storage (AWS Signature Version 4).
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
  // Bytes of the longest answer that is kept in memory; a longer one is refused. Does not apply to `File`.
  std::int64_t MaxLength = 256 << 20;
  // If set, the body of a successful answer is written to this file instead of `Body`. If the transfer breaks off, the
  // file keeps what has arrived.
  std::string File;
  // Bytes of the longest `File`; a longer one is refused and removed.
  std::int64_t MaxFileLength = std::int64_t{4} << 30;
  // Continues at the end of an existing `File`, if the server can. The caller must check that the parts fit together.
  bool Resume = false;
  // If set, the request is signed for the storage in this region. Only for GET requests without headers, query and
  // body.
  std::string StorageRegion;
  StorageCredentials Credentials;
};

struct HttpAnswer {
  // Why no complete answer came (no connection, time-out, an invalid certificate); empty if one came.
  std::string Error;
  int Status = 0;
  HttpHeaders Headers;
  std::string Body;
  // Address of the answer, after redirections.
  std::string Url;

  // Returns the value of this header, in any letter case; empty if the answer has no such header.
  std::string_view Header(std::string_view name) const;
  // Whether an answer came and its status is no error.
  bool Succeeded() const { return Error.empty() && Status < 400; }
};

namespace Http {

// Sends the request and calls `done` once on the main thread, unless the transfer is cancelled before. Can be called
// from any thread. HTTPS servers need a valid certificate; redirections are followed, but never from HTTPS to HTTP.
// Several requests in a row can share one `transfer`.
Transfer Send(HttpRequest request, std::function<void(HttpAnswer)> done, Transfer transfer = {});

// Trusts the certificate authorities in this PEM file instead of the system's, for a network that has its own.
void SetAuthorities(const std::string& file);

}  // namespace Http
}  // namespace engine
