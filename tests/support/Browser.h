#pragma once

#include <string>

// Returns the address of a page on this machine that only this test can serve, such as "http://127.0.0.1:20000".
std::string FreeAddress();

// A minimal browser for tests. It loads pages and follows their links.
class Browser {
 public:
  // Loads the page and follows redirects.
  void Open(const std::string& address);
  // Touches the link with this text on it. Throws when the page has none.
  void Follow(const std::string& text);

  // The address of the current page. It may be one that nobody serves, such as the address to which a sign-in returns.
  const std::string& Address() const { return address_; }
  const std::string& Page() const { return page_; }

 private:
  std::string address_, page_;
};
