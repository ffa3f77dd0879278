#include "engine/platform/formats/Json.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>

namespace engine::Json {
namespace {

// Writing and comparing values uses one more call for each level, so a text with too many levels could end the process.
constexpr int kDeepest = 500;

std::string Place(std::string_view text, std::size_t offset) {
  std::string_view before = text.substr(0, std::min(offset, text.size()));
  std::size_t line = static_cast<std::size_t>(std::count(before.begin(), before.end(), '\n')) + 1;
  std::size_t lineStart = before.rfind('\n') + 1;  // 0 in the first line
  return fmt::format("line {}, column {}", line, before.size() - lineStart + 1);
}

// Returns the index at which the text is nested too deeply, or the length of the text.
std::size_t TooDeep(std::string_view text) {
  int depth = 0;
  bool quoted = false;
  for (std::size_t i = 0; i < text.size(); i++) {
    char c = text[i];
    if (quoted) {
      if (c == '\\') i++;
      if (c == '"') quoted = false;
    } else if (c == '"') {
      quoted = true;
    } else if (c == '[' || c == '{') {
      if (++depth > kDeepest) return i;
    } else if (c == ']' || c == '}') {
      depth--;
    }
  }
  return text.size();
}

template <class Value>
Value ParseAs(std::string_view text, std::string* error, bool withComments) {
  std::string reason;
  try {
    std::size_t deep = TooDeep(text);
    if (deep == text.size()) return Value::parse(text, nullptr, true, withComments);
    reason = Place(text, deep) + ": nested too deeply";
  } catch (const typename Value::parse_error& e) {
    // Removes the error number and the place, with which the library's message begins.
    std::string_view what = e.what();
    std::size_t start = what.find(": ");
    if (start != what.npos) what.remove_prefix(start + 2);
    // Removes the end of the message, which quotes the text: that may be a password.
    what = what.substr(0, what.find("; last read"));
    reason = Place(text, e.byte > 0 ? e.byte - 1 : 0) + ": " + std::string(what);
  } catch (const typename Value::out_of_range&) {
    reason = "a number is too large";
  } catch (const std::exception& e) {
    reason = e.what();
  }
  if (error) *error = reason;
  return Value(Value::value_t::discarded);
}

}  // namespace

nlohmann::json Parse(std::string_view text, std::string* error, bool withComments) {
  return ParseAs<nlohmann::json>(text, error, withComments);
}

nlohmann::ordered_json ParseInOrder(std::string_view text) {
  return ParseAs<nlohmann::ordered_json>(text, nullptr, false);
}

}  // namespace engine::Json
