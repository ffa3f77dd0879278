#include "tests/support/Browser.h"

#include "engine/platform/net/Http.h"
#include "tests/support/RunUntil.h"

#include <asio.hpp>

#include <stdexcept>

std::string FreeAddress() {
  asio::io_context context;
  asio::ip::tcp::acceptor acceptor(context, {asio::ip::address_v4::loopback(), 0});
  return "http://127.0.0.1:" + std::to_string(acceptor.local_endpoint().port());
}

void Browser::Open(const std::string& address) {
  bool isLoaded = false;
  engine::Http::Send({.Url = address}, [&](engine::HttpAnswer answer) {
    // An application's own link is for the device to follow.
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
