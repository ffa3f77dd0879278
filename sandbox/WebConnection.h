#pragma once

#include "sandbox/Connection.h"
#include "sandbox/Mischief.h"

#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

namespace sandbox {

struct WebRequest {
  std::string Method;
  // Query is the part of the address after the '?'.
  std::string Path, Query;
  // The names are in lower case.
  std::map<std::string, std::string> Headers;
  std::string Body;
};

struct WebAnswer {
  int Status = 200;
  std::string Body;
  std::vector<std::pair<std::string, std::string>> Headers;
  sandbox::Mischief Mischief;
};

// A web client's connection. It ends after one request and its answer.
class WebConnection final : public Connection {
 public:
  using Handler = std::function<WebAnswer(const WebRequest&)>;

  // `handler` must outlive the connection.
  WebConnection(asio::ip::tcp::socket socket, const Handler& handler)
      : Connection(std::move(socket)), handler_(handler) {}

  void Start() override;

 protected:
  std::size_t Take(std::string_view bytes) override;

 private:
  void Answer(const WebRequest& request, WebAnswer answer);

  const Handler& handler_;
  bool isAnswered_ = false;
};

}  // namespace sandbox
