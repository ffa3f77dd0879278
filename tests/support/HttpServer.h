#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <thread>
#include <vector>

class TestCertificate;

// A web server on this machine that answers with whatever bytes a test makes up, and then hangs up.
class HttpServer {
 public:
  struct Request {
    std::string Method;
    std::string Path;
    // Under their names in lower case.
    std::map<std::string, std::string> Headers;
    std::string Body;
  };
  // Runs on the server's thread. An empty answer means none: the connection stays open and silent.
  using Handler = std::function<std::string(const Request&)>;

  // A protected server speaks TLS, with a certificate that it has signed itself.
  explicit HttpServer(Handler handler, bool isProtected = false);
  ~HttpServer();

  std::string Url(const std::string& path) const;
  int RequestCount() const { return count_; }
  // As PEM; empty for an open server.
  const std::string& Certificate() const { return certificate_; }

  // A whole answer. Each of the further headers ends with a line break.
  static std::string Answer(int status, const std::string& body, const std::string& headers = "");

 private:
  struct Stream;

  void Serve();
  // False when it was given no answer.
  bool Serve(Stream& stream);

  Handler handler_;
  int listener_ = -1;
  int port_ = 0;
  std::atomic<int> count_ = 0;
  std::string certificate_;
  std::unique_ptr<TestCertificate> tls_;
  std::vector<std::unique_ptr<Stream>> silent_;
  std::thread thread_;
};
