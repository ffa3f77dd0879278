#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Reads and writes web addresses and the forms that are sent with them.
namespace engine::Url {

struct Parts {
  // In lower case. `Host` can be empty in links that open an application.
  std::string Scheme, Host;
  int Port = 0;  // 0 if the address names none
  std::string Path, Query;

  // Whether the address leads to this machine.
  bool IsLoopback() const { return Host == "127.0.0.1" || Host == "localhost"; }
};
// Returns an empty optional if the address is incomplete, or if browsers might read it differently, for example with a
// user name and password in it.
std::optional<Parts> Parse(std::string_view address);
// Returns the address up to its '?' or '#', for the log: the rest may hold secrets.
std::string_view WithoutQuery(std::string_view address);

// Escape turns "a b" into "a%20b"; EscapeForm turns it into "a+b", as in forms.
std::string Escape(std::string_view text);
std::string EscapeForm(std::string_view text);

// The fields of a form or of an address's query, such as "a=1&b=2".
using Fields = std::vector<std::pair<std::string, std::string>>;
std::string WriteForm(const Fields& fields);
Fields ReadForm(std::string_view text);
// Returns the first value under this name without unescaping it; an empty optional if there is none.
std::optional<std::string_view> FindRaw(std::string_view form, std::string_view name);

}  // namespace engine::Url
