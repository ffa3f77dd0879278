#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Addresses on the web, and what travels in them.
namespace engine::Url {

struct Parts {
  // In small letters. The host may be empty, in the links of applications.
  std::string Scheme, Host;
  int Port = 0;  // 0 when the address names none
  std::string Path, Query;

  // Whether it leads to this machine.
  bool IsLoopback() const { return Host == "127.0.0.1" || Host == "localhost"; }
};
// Nothing for what is no whole address, or one that browsers might read in another way: with a name and a password,
// say.
std::optional<Parts> Parse(std::string_view address);
// For the log: what follows a '?' or a '#' may hold secrets.
std::string_view WithoutQuery(std::string_view address);

// "a b" as "a%20b", and the same as forms are sent: "a+b".
std::string Escape(std::string_view text);
std::string EscapeForm(std::string_view text);

// A form, or what follows a '?' in an address: "a=1&b=2".
using Fields = std::vector<std::pair<std::string, std::string>>;
std::string WriteForm(const Fields& fields);
Fields ReadForm(std::string_view text);
// The first value under this name, as it stands there. Nothing when there is none.
std::optional<std::string_view> FindRaw(std::string_view form, std::string_view name);

}  // namespace engine::Url
