#pragma once

#include <string>

// Of a page on this machine that nobody serves but this test: "http://127.0.0.1:20000".
std::string FreeAddress();

// A browser for tests, which sees no more of a page than its links.
class Browser {
 public:
  // Loads the page, and follows where it sends on.
  void Open(const std::string& address);
  // Touches the link with this text on it. Throws when the page has none.
  void Follow(const std::string& text);

  // Where it is now. A page that nobody serves is one, too: to it, a sign-in comes back.
  const std::string& Address() const { return address_; }
  const std::string& Page() const { return page_; }

 private:
  std::string address_, page_;
};
