/*
 * Runs a small web server on a thread of its own, which takes one connection at a time, reads one
 * request from it and writes what the handler returns. A Stream hides whether the connection uses
 * TLS and closes it when destroyed. Streams with an empty answer move to silent_, which keeps them
 * open until the server itself goes. The constructor starts the thread last, when the listener,
 * port and certificate are ready.
 */
#include "tests/support/HttpServer.h"

#include "engine/platform/formats/Ascii.h"
#include "tests/support/TestCertificate.h"

#include <fmt/format.h>
#include <openssl/ssl.h>

#include <csignal>
#include <stdexcept>

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

struct HttpServer::Stream {
  int Socket;
  SSL* Cipher = nullptr;

  Stream(int socket, TestCertificate* tls) : Socket(socket) {
    if (!tls) return;
    Cipher = SSL_new(tls->Context);
    SSL_set_fd(Cipher, socket);
  }
  ~Stream() {
    // The peer is told of the end of TLS while the socket is still open. SSL_free accepts the null
    // of a plain connection.
    if (Cipher) SSL_shutdown(Cipher);
    SSL_free(Cipher);
    ::close(Socket);
  }

  bool Begin() { return !Cipher || SSL_accept(Cipher) == 1; }
  bool Read(std::string& text) {
    char bytes[4096];
    auto length = Cipher ? SSL_read(Cipher, bytes, sizeof bytes) : ::recv(Socket, bytes, sizeof bytes, 0);
    if (length > 0) text.append(bytes, static_cast<std::size_t>(length));
    return length > 0;
  }
  void Write(std::string_view text) {
    // One call may take only part of the text, so the rest is sent until nothing is left or the
    // connection fails.
    while (!text.empty()) {
      auto length = Cipher ? SSL_write(Cipher, text.data(), static_cast<int>(text.size()))
                           : ::send(Socket, text.data(), text.size(), MSG_NOSIGNAL);
      if (length <= 0) return;
      text.remove_prefix(static_cast<std::size_t>(length));
    }
  }
};

HttpServer::HttpServer(Handler handler, bool isProtected) : handler_(std::move(handler)) {
  if (isProtected) {
    tls_ = std::make_unique<TestCertificate>();
    certificate_ = tls_->Text();
  }
  // The port stays 0, so the system picks a free one, and getsockname then reports which.
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t length = sizeof address;
  listener_ = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  if (::bind(listener_, reinterpret_cast<sockaddr*>(&address), length) != 0 || ::listen(listener_, 16) != 0 ||
      ::getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &length) != 0) {
    throw std::runtime_error("The test's web server cannot listen.");
  }
  port_ = ntohs(address.sin_port);
  thread_ = std::thread([this] { Serve(); });
}

HttpServer::~HttpServer() {
  ::shutdown(listener_, SHUT_RDWR);  // ends the wait for the next connection
  // The listener may be closed only after the thread has stopped using it.
  thread_.join();
  ::close(listener_);
}

std::string HttpServer::Url(const std::string& path) const {
  return fmt::format("{}://127.0.0.1:{}{}", tls_ ? "https" : "http", port_, path);
}

std::string HttpServer::Answer(int status, const std::string& body, const std::string& headers) {
  return fmt::format("HTTP/1.1 {} Text\r\nContent-Length: {}\r\nConnection: close\r\n{}\r\n{}", status, body.size(),
                     headers, body);
}

void HttpServer::Serve() {
  // SSL_write has no counterpart to MSG_NOSIGNAL, so a client that hangs up early could otherwise
  // end the test program with SIGPIPE.
  sigset_t broken;
  sigemptyset(&broken);
  sigaddset(&broken, SIGPIPE);
  pthread_sigmask(SIG_BLOCK, &broken, nullptr);
  for (int socket; (socket = ::accept(listener_, nullptr, nullptr)) >= 0;) {
    auto stream = std::make_unique<Stream>(socket, tls_.get());
    if (stream->Begin() && !Serve(*stream)) silent_.push_back(std::move(stream));
  }
}

bool HttpServer::Serve(Stream& stream) {
  std::string text;
  std::size_t end = 0;
  while ((end = text.find("\r\n\r\n")) == text.npos) {
    if (!stream.Read(text)) return true;
  }
  Request request;
  request.Method = text.substr(0, text.find(' '));
  // In "GET /a?b=1 HTTP/1.1" the path starts at 4 and the next space is at 10, which gives 10 - 3
  // - 1 = 6 characters.
  request.Path =
      text.substr(request.Method.size() + 1, text.find(' ', request.Method.size() + 1) - request.Method.size() - 1);
  // The last header's line break starts at `end`, so a request without headers begins at end + 2
  // and skips the loop.
  for (std::size_t start = text.find("\r\n") + 2; start < end + 2;) {
    std::size_t next = text.find("\r\n", start), colon = text.find(':', start);
    std::string name = engine::Ascii::ToLower(text.substr(start, colon - start));
    std::size_t value = text.find_first_not_of(' ', colon + 1);
    request.Headers[name] = text.substr(value, next - value);
    start = next + 2;
  }
  std::size_t length = request.Headers.contains("content-length") ? std::stoul(request.Headers["content-length"]) : 0;
  while (text.size() < end + 4 + length) {
    if (!stream.Read(text)) return true;
  }
  request.Body = text.substr(end + 4, length);
  std::string answer = handler_(request);
  count_++;  // after the handler, whose results a test may expect as soon as the count rises
  stream.Write(answer);
  return !answer.empty();
}
