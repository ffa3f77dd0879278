/*
 * Splits addresses and form text into pieces and builds such text up again. Parse checks and
 * divides a whole address but leaves the escapes in its path and query, so the query can go on to
 * ReadForm or FindRaw. Both take one field at a time through TakeField; ReadForm also unescapes
 * it. No function here keeps state. WithoutQuery and FindRaw return views into the caller's text,
 * which must outlive them.
 */
#include "engine/platform/net/Url.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/formats/Ascii.h"

#include <algorithm>
#include <charconv>

namespace engine::Url {
namespace {

constexpr std::string_view kLetters = "abcdefghijklmnopqrstuvwxyz", kDigits = "0123456789";

bool IsOneOf(char c, std::string_view others) {
  return kLetters.find(Ascii::ToLower(c)) != kLetters.npos || kDigits.find(c) != kDigits.npos ||
         others.find(c) != others.npos;
}

// Returns `text` in lower case; an empty optional if it has characters other than letters, digits and `others`.
std::optional<std::string> ReadName(std::string_view text, std::string_view others) {
  std::string name;
  for (char c : text) {
    if (!IsOneOf(c, others)) return std::nullopt;
    name += Ascii::ToLower(c);
  }
  return name;
}

// "a%20b+c" becomes "a b c". A '%' with fewer than two characters after it stays as it is.
std::string Unescape(std::string_view text) {
  std::string plain;
  for (std::size_t i = 0; i < text.size(); i++) {
    auto byte = text[i] == '%' && i + 2 < text.size() ? Hash::FromHex(text.substr(i + 1, 2)) : std::nullopt;
    if (byte) i += 2;
    plain += byte ? byte->front() : text[i] == '+' ? ' ' : text[i];
  }
  return plain;
}

// Removes the first "name=value" and the '&' after it from `form`. Returns the name and the value.
std::pair<std::string_view, std::string_view> TakeField(std::string_view& form) {
  // Without a '&' or '=', find returns npos, which min turns into the size. So "a=1&b=2" gives "a"
  // and "1" and leaves "b=2", while "a" alone gives an empty value. A form that is not empty gets
  // shorter with each call, which ends the callers' loops.
  std::size_t end = std::min(form.find('&'), form.size());
  std::string_view field = form.substr(0, end);
  form.remove_prefix(std::min(end + 1, form.size()));
  std::size_t mark = std::min(field.find('='), field.size());
  return {field.substr(0, mark), field.substr(std::min(mark + 1, field.size()))};
}

}  // namespace

std::optional<Parts> Parse(std::string_view address) {
  bool isPlain = std::ranges::all_of(address, [](char c) { return c > ' ' && c != '\\' && c != '\x7F'; });
  std::size_t colon = address.find("://");
  if (!isPlain || colon == address.npos || colon == 0) return std::nullopt;
  auto scheme = ReadName(address.substr(0, colon), "+-.");
  address.remove_prefix(colon + 3);

  // The fragment goes first, so that a '/' or '?' inside it cannot start a path or query.
  address = address.substr(0, address.find('#'));
  std::size_t end = std::min(address.find_first_of("/?"), address.size());
  std::string_view host = address.substr(0, end), rest = address.substr(end);
  Parts parts;
  if (std::size_t mark = host.find(':'); mark != host.npos) {
    std::string_view port = host.substr(mark + 1);
    auto [stop, error] = std::from_chars(port.data(), port.data() + port.size(), parts.Port);
    // "80x" fails because `stop` is not at the end, and an empty port is an error. A written 0 is
    // refused, so 0 in the result means that no port was named.
    if (error != std::errc() || stop != port.data() + port.size() || parts.Port <= 0 || parts.Port > 65535) {
      return std::nullopt;
    }
    host = host.substr(0, mark);
  }
  auto name = ReadName(host, "-.");
  if (!scheme || !name) return std::nullopt;
  parts.Scheme = *scheme;
  parts.Host = *name;
  std::size_t question = rest.find('?');
  parts.Path = rest.substr(0, question);
  if (question != rest.npos) parts.Query = rest.substr(question + 1);
  return parts;
}

std::string_view WithoutQuery(std::string_view address) { return address.substr(0, address.find_first_of("?#")); }

std::string Escape(std::string_view text) {
  std::string escaped;
  for (char c : text) {
    if (IsOneOf(c, "-._~")) {
      escaped += c;
    } else {
      std::string digits = Hash::ToHex({&c, 1});
      std::ranges::transform(digits, digits.begin(), [](char d) { return d >= 'a' ? static_cast<char>(d - 32) : d; });
      escaped += '%' + digits;
    }
  }
  return escaped;
}

std::string EscapeForm(std::string_view text) {
  std::string escaped = Escape(text);
  // Escape has turned '+' into "%2B" and '%' into "%25", so each "%20" here stands for a space.
  for (std::size_t i = 0; (i = escaped.find("%20", i)) != escaped.npos;) escaped.replace(i, 3, "+");
  return escaped;
}

std::string WriteForm(const Fields& fields) {
  std::string text;
  for (auto& [name, value] : fields) {
    // Each field adds at least a '=', so the text is empty only before the first one.
    if (!text.empty()) text += '&';
    text += EscapeForm(name) + '=' + EscapeForm(value);
  }
  return text;
}

Fields ReadForm(std::string_view text) {
  Fields fields;
  while (!text.empty()) {
    auto [name, value] = TakeField(text);
    if (!name.empty()) fields.emplace_back(Unescape(name), Unescape(value));
  }
  return fields;
}

std::optional<std::string_view> FindRaw(std::string_view form, std::string_view name) {
  while (!form.empty()) {
    auto field = TakeField(form);
    // Compares with the name as it stands in the form, still escaped.
    if (field.first == name) return field.second;
  }
  return std::nullopt;
}

}  // namespace engine::Url
