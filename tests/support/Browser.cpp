#include "tests/support/Browser.h"

#include "engine/platform/net/Http.h"
#include "tests/support/RunUntil.h"

#include <asio.hpp>

#include <cstdint>
#include <stdexcept>

namespace {

// Returns a port that no other test process uses, even while nothing listens on it. The system assigns only higher
// ports by itself, and the datagram socket that stays bound here keeps other tests from taking this one.
int OwnPort() {
  static asio::io_context context;
  static asio::ip::udp::socket sign(context, asio::ip::udp::v4());
  for (int port = 20000; port < 30000; port++) {
    auto number = static_cast<std::uint16_t>(port);
    std::error_code taken;
    sign.bind({asio::ip::address_v4::loopback(), number}, taken);
    if (taken) continue;
    asio::ip::tcp::acceptor page(context, asio::ip::tcp::v4());
    page.set_option(asio::socket_base::reuse_address(true));
    page.bind({asio::ip::address_v4::loopback(), number}, taken);
    if (!taken) return port;
    sign = asio::ip::udp::socket(context, asio::ip::udp::v4());
  }
  throw std::runtime_error("No port is free");
}

}  // namespace

std::string FreeAddress() {
  static const int port = OwnPort();
  return "http://127.0.0.1:" + std::to_string(port);
}

void Browser::Open(const std::string& address) {
  bool isLoaded = false;
  engine::Http::Send({.Url = address}, [&](engine::HttpAnswer answer) {
    // If the page redirects to a link of an application, the device would have to open it: the browser only notes its
    // address.
    std::string_view next = answer.Header("Location");
    address_ = answer.Error.empty() || next.empty() ? answer.Url : std::string(next);
    page_ = answer.Body;
    isLoaded = true;
  });
  if (!RunUntil([&] { return isLoaded; })) throw std::runtime_error("The page does not load: " + address);
}

void Browser::Follow(const std::string& text) {
  std::size_t end = page_.find('>' + text + "</a>"), start = page_.rfind("<a href=\"", end);
  if (end == page_.npos || start == page_.npos) throw std::runtime_error("There is no link " + text);
  start += 9;
  std::string link = page_.substr(start, page_.find('"', start) - start);
  for (std::size_t i = 0; (i = link.find("&amp;", i)) != link.npos; i++) link.replace(i, 5, "&");
  std::size_t root = address_.find('/', address_.find("://") + 3);
  Open(link.starts_with('/') ? address_.substr(0, root) + link : link);
}
