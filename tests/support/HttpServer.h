#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <thread>
#include <vector>

class TestCertificate;

// A web server on this machine. A test makes up the bytes of each answer, after which the server closes the connection.
class HttpServer {
 public:
  struct Request {
    std::string Method;
    std::string Path;
    // The headers' values by their names in lower case.
    std::map<std::string, std::string> Headers;
    std::string Body;
  };
  // Makes the answer to a request. Runs on the server's thread. If it returns an empty string, the server sends nothing
  // and keeps the connection open.
  using Handler = std::function<std::string(const Request&)>;

  // If `isProtected`, the server speaks TLS with a self-signed certificate.
  explicit HttpServer(Handler handler, bool isProtected = false);
  ~HttpServer();

  std::string Url(const std::string& path) const;
  int RequestCount() const { return count_; }
  // The server's certificate as PEM; empty for a server without TLS.
  const std::string& Certificate() const { return certificate_; }

  // Returns a complete HTTP answer. Each line of `headers` must end with a line break.
  static std::string Answer(int status, const std::string& body, const std::string& headers = "");

 private:
  struct Stream;

  void Serve();
  // Returns false if the handler gave an empty answer, so that the connection has to stay open.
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
