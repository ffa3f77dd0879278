/*
 * Carries links from a newly started process to the running game through a datagram socket in the
 * data folder. PassOn sends one datagram per link; the Letterbox's thread receives it and posts
 * Arrive to the main thread, where OnArrive is raised.
 */
#include "engine/platform/services/DeepLink.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/net/Url.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/scene/Event.h"

#include <asio.hpp>

#include <array>
#include <filesystem>
#include <thread>

namespace engine::DeepLink {

using Protocol = asio::local::datagram_protocol;

// The socket is in the data folder, which other users cannot access.
static std::string SocketIn(const std::string& folder) { return folder + "/links"; }

Event& OnArrive() {
  static Event event;
  return event;
}

void Arrive(const std::string& address) {
  Log("A link has arrived: {}", Url::WithoutQuery(address));
  OnArrive().Raise(address);
}

bool PassOn(const std::string& folder, const std::string& address) {
  try {
    asio::io_context context;
    Protocol::socket socket(context, Protocol());
    // Throws if there is no socket file or no process has it open, which gives false.
    return socket.send_to(asio::buffer(address), SocketIn(folder)) == address.size();
  } catch (const std::system_error&) {
    return false;
  }
}

struct Letterbox::Receiver {
  explicit Receiver(const std::string& path) : Path(path), Socket(Context, Protocol::endpoint(path)) {
    // Must come before the thread starts, because run returns as soon as no work is queued. For
    // the same reason each receipt queues the next.
    Receive();
    Thread = std::thread([this] { Context.run(); });
  }
  ~Receiver() {
    // The thread uses the socket and the buffer, so it must have ended before they are destroyed.
    Context.stop();
    Thread.join();
    std::error_code ignored;
    std::filesystem::remove(Path, ignored);
  }

  void Receive() {
    Socket.async_receive(asio::buffer(Bytes), [this](const std::error_code& error, std::size_t length) {
      if (error) return;
      // Copies the address, since the next receipt overwrites the buffer.
      MainThread::Post([address = std::string(Bytes.data(), length)] { Arrive(address); });
      Receive();
    });
  }

  std::string Path;
  asio::io_context Context{1};
  Protocol::socket Socket;
  std::array<char, 8 << 10> Bytes;
  std::thread Thread;
};

Letterbox::Letterbox(const std::string& folder) {
  std::string path = SocketIn(folder);
  std::error_code ignored;
  std::filesystem::remove(path, ignored);  // left behind by a process that was killed
  try {
    receiver_ = std::make_unique<Receiver>(path);
  } catch (const std::exception& error) {
    LogWarning("No links can be passed on to this game: {}", error.what());
  }
}

// Defined here because unique_ptr needs the complete Receiver to delete it.
Letterbox::~Letterbox() = default;

}  // namespace engine::DeepLink
