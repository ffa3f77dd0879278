#include "engine/platform/net/Http.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/formats/Ascii.h"
#include "engine/platform/net/Url.h"
#include "engine/platform/threads/MainThread.h"

#include <curl/curl.h>
#include <fmt/chrono.h>
#include <fmt/format.h>

#include <algorithm>
#include <cctype>
#include <cerrno>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <ctime>
#include <filesystem>
#include <list>
#include <mutex>
#include <thread>

namespace engine {
namespace {

constexpr long kMostRedirections = 10;

// Seconds by which the clock of the cloud storage is ahead of the device's, taken from its latest answer. The storage
// refuses requests with a wrong time, and players' clocks are often wrong; a second request then has the right time.
std::atomic<std::int64_t> storageTime = 0;

struct CloseFile {
  void operator()(std::FILE* file) const { std::fclose(file); }
};

struct FreeList {
  void operator()(curl_slist* list) const { curl_slist_free_all(list); }
};

struct CloseHandle {
  void operator()(CURL* handle) const { curl_easy_cleanup(handle); }
};

// One request on the network thread. Its CURL handle is destroyed before the members that the handle points to.
class Exchange {
 public:
  Exchange(HttpRequest request, std::function<void(HttpAnswer)> done, Transfer transfer)
      : request_(std::move(request)), done_(std::move(done)), transfer_(std::move(transfer)) {}

  // Prepares the handle. Returns nullptr if the request cannot be sent.
  CURL* Begin(const std::string& authorities);
  // Calls the callback on the main thread, unless the transfer was cancelled, and destroys it there in any case.
  void End(CURLcode result);
  void End(std::string error);

  bool IsCancelled() const { return transfer_.Shared()->Cancelled; }
  CURL* Handle() const { return handle_.get(); }

 private:
  template <class Value>
  void Set(CURLoption option, Value value) {
    curl_easy_setopt(handle_.get(), option, value);
  }
  void SetMethod();
  bool SetHeaders();
  bool Sign();
  bool AddHeader(const std::string& line);

  static std::size_t OnHeader(char* bytes, std::size_t, std::size_t length, void* self);
  static std::size_t OnBody(char* bytes, std::size_t, std::size_t length, void* self);
  static int OnProgress(void* self, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t);

  bool OpenFile();
  bool Refuse(std::string reason) { return refusal_ = std::move(reason), false; }
  bool Take(std::string_view bytes);

  HttpRequest request_;
  std::function<void(HttpAnswer)> done_;
  Transfer transfer_;
  HttpAnswer answer_;
  std::string refusal_;
  std::int64_t resumedAt_ = 0, written_ = 0;
  std::unique_ptr<std::FILE, CloseFile> file_;
  char error_[CURL_ERROR_SIZE] = "";
  std::unique_ptr<curl_slist, FreeList> headers_;
  std::unique_ptr<CURL, CloseHandle> handle_;
};

CURL* Exchange::Begin(const std::string& authorities) {
  // Without a scheme, curl would guess one and take a file name for a host name.
  if (request_.Url.find("://") == std::string::npos) {
    Refuse("The address has no scheme.");
    return nullptr;
  }
  handle_.reset(curl_easy_init());
  if (!handle_) return nullptr;
  Set(CURLOPT_URL, request_.Url.c_str());
  Set(CURLOPT_ERRORBUFFER, error_);
  Set(CURLOPT_NOSIGNAL, 1L);
  Set(CURLOPT_QUICK_EXIT, 1L);  // do not wait for a silent name server when closing
  Set(CURLOPT_TIMEOUT_MS, static_cast<long>(request_.TimeOut * 1000));
  // Ends the request soon after the server has lost the connection, for example while this computer slept. Otherwise a
  // download would wait until its time is up.
  Set(CURLOPT_TCP_KEEPALIVE, 1L);
  Set(CURLOPT_TCP_KEEPIDLE, 20L);
  Set(CURLOPT_TCP_KEEPINTVL, 10L);
  Set(CURLOPT_PROTOCOLS_STR, "http,https");
  Set(CURLOPT_FOLLOWLOCATION, 1L);
  Set(CURLOPT_MAXREDIRS, kMostRedirections);
  Set(CURLOPT_REDIR_PROTOCOLS_STR, Ascii::AreSame(request_.Url.substr(0, 6), "https:") ? "https" : "http,https");
  Set(CURLOPT_SSLVERSION, static_cast<long>(CURL_SSLVERSION_TLSv1_2));
  // The proxy that the user's settings name cannot reach servers on this machine.
  auto address = Url::Parse(request_.Url);
  if (address && address->IsLoopback()) Set(CURLOPT_PROXY, "");
  if (!authorities.empty()) Set(CURLOPT_CAINFO, authorities.c_str());
  Set(CURLOPT_HEADERFUNCTION, &OnHeader);
  Set(CURLOPT_HEADERDATA, this);
  Set(CURLOPT_WRITEFUNCTION, &OnBody);
  Set(CURLOPT_WRITEDATA, this);
  Set(CURLOPT_NOPROGRESS, 0L);
  Set(CURLOPT_XFERINFOFUNCTION, &OnProgress);
  Set(CURLOPT_XFERINFODATA, this);
  Set(CURLOPT_PRIVATE, this);
  SetMethod();
  if (!(request_.StorageRegion.empty() ? SetHeaders() : Sign())) return nullptr;
  if (request_.Resume && !request_.File.empty()) {
    std::error_code none;
    auto length = std::filesystem::file_size(request_.File, none);
    if (!none && length > 0) {
      resumedAt_ = static_cast<std::int64_t>(length);
      Set(CURLOPT_RANGE, fmt::format("{}-", length).c_str());
    }
  }
  return handle_.get();
}

void Exchange::SetMethod() {
  const std::string& method = request_.Method;
  if (method == "HEAD") {
    Set(CURLOPT_NOBODY, 1L);
  } else if (method == "POST" || !request_.Body.empty()) {
    Set(CURLOPT_POST, 1L);
    Set(CURLOPT_POSTFIELDS, request_.Body.data());
    Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request_.Body.size()));
  }
  // Only for other methods: curl keeps a custom method through redirections, but changes POST to GET as browsers do.
  if (method != "GET" && method != "HEAD" && method != "POST") Set(CURLOPT_CUSTOMREQUEST, method.c_str());
}

bool Exchange::AddHeader(const std::string& line) {
  curl_slist* longer = curl_slist_append(headers_.get(), line.c_str());
  if (!longer) return false;
  headers_.release();
  headers_.reset(longer);
  return true;
}

bool Exchange::SetHeaders() {
  bool hasType = false;
  for (auto& [name, value] : request_.Headers) {
    // A line break would let a value add headers of its own.
    if ((name + value).find_first_of(std::string_view("\r\n\0", 3)) != std::string::npos || name.empty()) {
      return Refuse("The header " + name + " is not valid.");
    }
    hasType |= Ascii::AreSame(name, "Content-Type");
    if (!AddHeader(value.empty() ? name + ";" : name + ": " + value)) return false;
  }
  // Without these lines, curl adds a default content type, and waits for the server's consent before it sends a long
  // body.
  if (!hasType && !AddHeader("Content-Type:")) return false;
  if (!AddHeader("Expect:")) return false;
  Set(CURLOPT_HTTPHEADER, headers_.get());
  return true;
}

// Has curl sign the request for a cloud storage: its address and these headers.
bool Exchange::Sign() {
  const StorageCredentials& credentials = request_.Credentials;
  if (!request_.Body.empty() || !request_.Headers.empty() || request_.Method != "GET") {
    return Refuse("Only a plain question can be signed.");
  }
  if (credentials.SessionToken.find_first_of("\r\n") != std::string::npos) return Refuse("The token is not valid.");
  std::string time = fmt::format("{:%Y%m%dT%H%M%SZ}", fmt::gmtime(std::time(nullptr) + storageTime));
  if (!AddHeader("X-Amz-Content-Sha256: " + Hash::ToHex(Hash::Sha256(""))) || !AddHeader("X-Amz-Date: " + time) ||
      !AddHeader("X-Amz-Security-Token: " + credentials.SessionToken)) {
    return false;
  }
  Set(CURLOPT_HTTPHEADER, headers_.get());
  std::string scheme = fmt::format("aws:amz:{}:s3", request_.StorageRegion);
  // A curl that cannot sign would send the key itself.
  if (curl_easy_setopt(handle_.get(), CURLOPT_AWS_SIGV4, scheme.c_str()) != CURLE_OK) return false;
  Set(CURLOPT_USERNAME, credentials.AccessKeyId.c_str());
  Set(CURLOPT_PASSWORD, credentials.SecretKey.c_str());
  // The signature is valid for this address only, so redirections are not followed.
  Set(CURLOPT_FOLLOWLOCATION, 0L);
  return true;
}

std::size_t Exchange::OnHeader(char* bytes, std::size_t, std::size_t length, void* self) {
  HttpAnswer& answer = static_cast<Exchange*>(self)->answer_;
  std::string_view line(bytes, length);
  while (!line.empty() && std::isspace(static_cast<unsigned char>(line.back()))) line.remove_suffix(1);
  std::size_t colon = line.find(':');
  if (line.starts_with("HTTP/")) {
    answer.Headers.clear();  // a new answer begins, for example after a redirection
  } else if (colon != line.npos) {
    std::string_view value = line.substr(colon + 1);
    while (!value.empty() && std::isspace(static_cast<unsigned char>(value.front()))) value.remove_prefix(1);
    answer.Headers.emplace_back(line.substr(0, colon), value);
  }
  return length;
}

std::size_t Exchange::OnBody(char* bytes, std::size_t, std::size_t length, void* self) {
  // Any return value other than `length` ends the transfer.
  return static_cast<Exchange*>(self)->Take({bytes, length}) ? length : length + 1;
}

int Exchange::OnProgress(void* self, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t) {
  auto* exchange = static_cast<Exchange*>(self);
  Transfer::State& state = *exchange->transfer_.Shared();
  state.Received = exchange->resumedAt_ + received;
  state.Total = total > 0 ? exchange->resumedAt_ + total : 0;
  return state.Cancelled ? 1 : 0;
}

bool Exchange::OpenFile() {
  long status = 0;
  curl_easy_getinfo(handle_.get(), CURLINFO_RESPONSE_CODE, &status);
  if (status == 206) {
    std::string start = fmt::format("bytes {}-", resumedAt_);
    if (!answer_.Header("Content-Range").starts_with(start)) return Refuse("The server sent another part of the file.");
  } else {
    resumedAt_ = 0;
  }
  file_.reset(std::fopen(request_.File.c_str(), resumedAt_ > 0 ? "ab" : "wb"));
  if (!file_) return Refuse(fmt::format("Cannot write {}: {}", request_.File, std::strerror(errno)));
  return true;
}

bool Exchange::Take(std::string_view bytes) {
  long status = 0;
  curl_easy_getinfo(handle_.get(), CURLINFO_RESPONSE_CODE, &status);
  if (!request_.File.empty() && status >= 200 && status < 300) {
    if (!file_ && !OpenFile()) return false;
    written_ += static_cast<std::int64_t>(bytes.size());
    if (resumedAt_ + written_ > request_.MaxFileLength) {
      std::remove(request_.File.c_str());
      return Refuse("The file is too long.");
    }
    if (std::fwrite(bytes.data(), 1, bytes.size(), file_.get()) == bytes.size()) return true;
    return Refuse(fmt::format("Cannot write {}: {}", request_.File, std::strerror(errno)));
  }
  if (static_cast<std::int64_t>(answer_.Body.size() + bytes.size()) > request_.MaxLength) {
    return Refuse("The answer is too long.");
  }
  answer_.Body += bytes;
  return true;
}

void Exchange::End(CURLcode result) {
  long status = 0;
  const char* url = nullptr;
  curl_easy_getinfo(handle_.get(), CURLINFO_RESPONSE_CODE, &status);
  curl_easy_getinfo(handle_.get(), CURLINFO_EFFECTIVE_URL, &url);
  answer_.Status = static_cast<int>(status);
  if (url) answer_.Url = url;
  if (std::string date(answer_.Header("Date")); !request_.StorageRegion.empty() && !date.empty()) {
    std::time_t told = curl_getdate(date.c_str(), nullptr);
    if (told >= 0) storageTime = told - std::time(nullptr);
  }
  // The file is created with the first byte of the body, so for an empty body it must be created here.
  if (result == CURLE_OK && !request_.File.empty() && status >= 200 && status < 300 && !file_) OpenFile();
  if (file_ && std::fclose(file_.release()) != 0) {
    Refuse(fmt::format("Cannot write {}: {}", request_.File, std::strerror(errno)));
  }
  End(result == CURLE_OK ? std::string() : std::string(error_[0] ? error_ : curl_easy_strerror(result)));
}

void Exchange::End(std::string error) {
  answer_.Error = refusal_.empty() ? std::move(error) : refusal_;
  MainThread::Post([done = std::move(done_), answer = std::move(answer_), state = transfer_.Shared()]() mutable {
    if (!state->Cancelled && done) done(std::move(answer));
  });
}

// The network thread, which runs all exchanges side by side.
class HttpThread {
 public:
  static HttpThread& Instance() {
    // Stopped when the process ends, before the encryption library is cleaned up. Never destroyed, because that would
    // wait for name lookups, which cannot be cancelled.
    static HttpThread& network = *new HttpThread;
    static const struct Stopper {
      ~Stopper() { network.Stop(); }
    } stopper;
    return network;
  }

  void Add(std::unique_ptr<Exchange> exchange) {
    {
      std::lock_guard guard(lock_);
      arrived_.push_back(std::move(exchange));
    }
    Wake();
  }

  void SetAuthorities(const std::string& file) {
    std::lock_guard guard(lock_);
    authorities_ = file;
  }

  void Wake() { curl_multi_wakeup(multi_); }

 private:
  HttpThread() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi_ = curl_multi_init();
    thread_ = std::thread([this] { Work(); });
  }

  void Stop() {
    ending_ = true;
    Wake();
    thread_.join();
  }

  void Work() {
    // Blocks SIGPIPE, so that a server that closes the connection while we write only fails that exchange and does not
    // end the process.
    sigset_t broken;
    sigemptyset(&broken);
    sigaddset(&broken, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &broken, nullptr);
    while (!ending_) {
      BeginArrived();
      int running = 0;
      curl_multi_perform(multi_, &running);
      EndFinished();
      EndCancelled();
      curl_multi_poll(multi_, nullptr, 0, 1000, nullptr);
    }
  }

  void BeginArrived() {
    std::list<std::unique_ptr<Exchange>> arrived;
    std::string authorities;
    {
      std::lock_guard guard(lock_);
      arrived.swap(arrived_);
      authorities = authorities_;
    }
    while (!arrived.empty()) {
      if (CURL* handle = arrived.front()->Begin(authorities)) {
        curl_multi_add_handle(multi_, handle);
        exchanges_.splice(exchanges_.end(), arrived, arrived.begin());
      } else {
        arrived.front()->End(std::string("The request could not be made."));
        arrived.pop_front();
      }
    }
  }

  void EndFinished() {
    int left = 0;
    while (CURLMsg* message = curl_multi_info_read(multi_, &left)) {
      if (message->msg != CURLMSG_DONE) continue;
      CURL* handle = message->easy_handle;
      CURLcode result = message->data.result;
      Exchange* exchange = nullptr;
      curl_easy_getinfo(handle, CURLINFO_PRIVATE, &exchange);
      exchange->End(result);
      Remove(*exchange);
    }
  }

  void EndCancelled() {
    for (auto i = exchanges_.begin(); i != exchanges_.end();) {
      Exchange& exchange = **i++;
      if (!exchange.IsCancelled()) continue;
      exchange.End(CURLE_ABORTED_BY_CALLBACK);
      Remove(exchange);
    }
  }

  void Remove(Exchange& exchange) {
    curl_multi_remove_handle(multi_, exchange.Handle());
    exchanges_.remove_if([&](auto& other) { return other.get() == &exchange; });
  }

  CURLM* multi_ = nullptr;
  std::atomic<bool> ending_ = false;
  std::mutex lock_;
  std::list<std::unique_ptr<Exchange>> arrived_;
  std::string authorities_;
  // Only the network thread uses this list.
  std::list<std::unique_ptr<Exchange>> exchanges_;
  std::thread thread_;
};

}  // namespace

void Transfer::Cancel() {
  state_->Cancelled = true;
  HttpThread::Instance().Wake();
}

float Transfer::Progress() const {
  std::int64_t total = state_->Total;
  return total > 0 ? std::min(1.0f, static_cast<float>(state_->Received) / static_cast<float>(total)) : 0;
}

std::string_view HttpAnswer::Header(std::string_view name) const {
  for (auto& [key, value] : Headers) {
    if (Ascii::AreSame(key, name)) return value;
  }
  return {};
}

Transfer Http::Send(HttpRequest request, std::function<void(HttpAnswer)> done, Transfer transfer) {
  HttpThread::Instance().Add(std::make_unique<Exchange>(std::move(request), std::move(done), transfer));
  return transfer;
}

void Http::SetAuthorities(const std::string& file) { HttpThread::Instance().SetAuthorities(file); }

}  // namespace engine
