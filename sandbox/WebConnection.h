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
  // What follows a '?' stands in the query.
  std::string Path, Query;
  // Under their names in lower case.
  std::map<std::string, std::string> Headers;
  std::string Body;
};

struct WebAnswer {
  int Status = 200;
  std::string Body;
  std::vector<std::pair<std::string, std::string>> Headers;
  sandbox::Mischief Mischief;
};

// A web client: one request, one answer, and the connection ends.
class WebConnection final : public Connection {
 public:
  using Handler = std::function<WebAnswer(const WebRequest&)>;

  // The handler outlives the connection.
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
