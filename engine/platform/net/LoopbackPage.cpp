/*
 * Runs a small HTTP server on the loopback interface that waits for a browser to open one address.
 * A connection passes through Accept, Read, Answer and Tell on the server's own thread, and only a
 * request for the expected host and path gets a 200 answer and is reported. The report crosses to
 * the main thread through MainThread::Post. The port is held from the constructor, which starts
 * the thread, to the destructor, which joins it.
 */
#include "engine/platform/net/LoopbackPage.h"

#include "engine/platform/formats/Ascii.h"
#include "engine/platform/net/Url.h"
#include "engine/platform/threads/MainThread.h"

#include <fmt/format.h>
#include <asio.hpp>

#include <stdexcept>
#include <thread>

namespace engine {

using asio::ip::tcp;

struct LoopbackPage::Server {
  using Handler = std::function<void(const std::string&)>;
  struct Visit {
    explicit Visit(tcp::socket socket) : Socket(std::move(socket)) {}
    tcp::socket Socket;
    // A request whose headers do not end within this limit makes the read fail, which drops the
    // visit without an answer.
    asio::streambuf Question{kLongestQuestion};
    std::string Answer, Reached;
  };
  static constexpr std::size_t kLongestQuestion = 16 << 10;

  Server(const Url::Parts& parts, Handler handler)
      : Host(fmt::format("{}:{}", parts.Host, parts.Port)),
        Path(parts.Path.empty() ? "/" : parts.Path),
        OnVisit(std::make_shared<Handler>(std::move(handler))),
        Acceptor(Context, {asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(parts.Port)}) {
    // Must come before the thread starts, since run() returns at once if nothing is pending.
    Accept();
    Thread = std::thread([this] { Context.run(); });
  }
  ~Server() {
    // Pending handlers hold a plain `this`, so the thread must have ended before the members go.
    Context.stop();
    Thread.join();
  }

  void Accept() {
    Acceptor.async_accept([this](const std::error_code& error, tcp::socket socket) {
      if (error) return;
      Read(std::make_shared<Visit>(std::move(socket)));
      Accept();
    });
  }

  // Does not block, because browsers also open connections in advance, on which no request comes.
  void Read(const std::shared_ptr<Visit>& visit) {
    asio::async_read_until(
        visit->Socket, visit->Question, "\r\n\r\n", [this, visit](const std::error_code& error, auto) {
          if (error) return;
          auto bytes = visit->Question.data();
          Answer(*visit, {asio::buffers_begin(bytes), asio::buffers_end(bytes)});
          asio::async_write(visit->Socket, asio::buffer(visit->Answer), [this, visit](auto...) { Tell(*visit); });
        });
  }

  void Answer(Visit& visit, const std::string& question) const {
    constexpr std::string_view kPage =
        "<!doctype html><meta charset=utf-8><title>Back to the game</title><body style='font:24px sans-serif;"
        "text-align:center;margin-top:20vh;background:#f6f1e4;color:#4a3f30'>Back to the game";
    std::string head = Ascii::ToLower(question);
    // Checks the Host header, so that no website can reach this page under its own name.
    bool isForUs = question.starts_with("GET /") && head.find("\r\nhost: " + Host + "\r\n") != head.npos;
    // For "GET /?code=7 HTTP/1.1" the second space is at 12, so the 8 characters from 4 on give
    // "/?code=7".
    std::string target = isForUs ? question.substr(4, question.find(' ', 4) - 4) : "";
    // The query does not count for the match but stays in the reported address. A request for
    // another path leaves `Reached` empty and gets 404.
    if (Url::WithoutQuery(target) == Path) visit.Reached = "http://" + Host + target;
    visit.Answer = fmt::format(
        "HTTP/1.1 {}\r\nContent-Type: text/html\r\nCache-Control: no-store\r\nContent-Length: {}\r\n"
        "Connection: close\r\n\r\n{}",
        visit.Reached.empty() ? "404 Not Found" : "200 OK", kPage.size(), kPage);
  }

  // Called after the browser has its answer, because the handler may destroy the page.
  void Tell(const Visit& visit) {
    if (visit.Reached.empty()) return;
    MainThread::Post([handler = std::weak_ptr(OnVisit), address = visit.Reached] {
      // Locking keeps the handler alive through its own call, even if it destroys the page that
      // owns it.
      if (auto told = handler.lock()) (*told)(address);
    });
  }

  std::string Host, Path;
  // Called only on the main thread. Visits that are still queued when the page is destroyed are dropped.
  std::shared_ptr<Handler> OnVisit;
  asio::io_context Context{1};
  tcp::acceptor Acceptor;
  std::thread Thread;
};

LoopbackPage::LoopbackPage(const std::string& address, std::function<void(const std::string&)> onVisit) {
  auto parts = Url::Parse(address);
  if (!parts || !parts->IsLoopback() || parts->Scheme != "http" || parts->Port == 0) {
    throw std::runtime_error("No browser comes back to " + address);
  }
  server_ = std::make_unique<Server>(*parts, std::move(onVisit));
}

LoopbackPage::~LoopbackPage() = default;

// Opens the page for a moment to find out. A port that fails to open for another reason counts as
// not taken, while an address that the constructor rejects throws on to the caller.
bool LoopbackPage::IsTaken(const std::string& address) {
  try {
    LoopbackPage trial(address, {});
    return false;
  } catch (const std::system_error& error) {
    return error.code() == asio::error::address_in_use;
  }
}

}  // namespace engine
