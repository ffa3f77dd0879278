/*
 * Reads one HTTP request from a connection, gives it to the handler and sends the answer. Take
 * looks at the bytes from their beginning at each call and returns 0 until head and body are
 * complete. Errors in the request are answered here without asking the handler. Answer cuts the
 * body down to a requested part, writes the head, and lets mischief replace the result.
 */
#include "sandbox/WebConnection.h"

#include "engine/platform/formats/Ascii.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <optional>

namespace sandbox {
namespace {

// This is 16384 bytes, and the blank line that ends the head must lie within them.
constexpr std::size_t kLongestHead = 16 << 10;
constexpr std::size_t kLongestBody = 8 << 20;
constexpr double kSecondsToAsk = 30;

std::optional<std::size_t> ParseSize(std::string_view text) {
  std::size_t size = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), size);
  // from_chars stops at the first character that is no digit, so the check of `end` is what
  // refuses "12x". An empty text is an error as well.
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return size;
}

std::string_view Trim(std::string_view text) {
  while (!text.empty() && (text.front() == ' ' || text.front() == '\t')) text.remove_prefix(1);
  while (!text.empty() && (text.back() == ' ' || text.back() == '\t')) text.remove_suffix(1);
  return text;
}

// Moves the text before `mark` into `part`, and removes the mark. Returns false if there is no mark.
bool TakeUpTo(std::string_view& text, std::string_view mark, std::string_view& part) {
  std::size_t end = text.find(mark);
  if (end == text.npos) return false;
  part = text.substr(0, end);
  text.remove_prefix(end + mark.size());
  return true;
}

// Returns false if this is no request. `head` ends with the line break of its last line.
bool ParseHead(std::string_view head, WebRequest& request) {
  std::string_view method, target, version, line, name;
  if (!TakeUpTo(head, " ", method) || !TakeUpTo(head, " ", target) || !TakeUpTo(head, "\r\n", version)) return false;
  if (!version.starts_with("HTTP/1.") || !target.starts_with('/')) return false;
  request.Method = method;
  std::size_t question = std::min(target.find('?'), target.size());
  request.Path = target.substr(0, question);
  // For "/a?b=1" the question mark is at 2, which gives the path "/a" and the query "b=1". Without
  // one, the inner min keeps substr from starting past the end, where it would throw.
  request.Query = target.substr(std::min(question + 1, target.size()));
  while (TakeUpTo(head, "\r\n", line)) {
    if (!TakeUpTo(line, ":", name)) return false;
    // Lower case lets the code look names up whichever way the client wrote them. A repeated name
    // keeps its last value.
    request.Headers[engine::Ascii::ToLower(name)] = Trim(line);
  }
  return true;
}

// If the request asks for the rest of a file, leaves only that part in the answer.
void TakePart(WebAnswer& answer, const WebRequest& request) {
  auto range = request.Headers.find("range");
  if (answer.Status != 200 || range == request.Headers.end()) return;
  std::string_view text = range->second;
  if (!text.starts_with("bytes=") || !text.ends_with('-')) return;
  // Takes off the 6 characters of "bytes=" and the final '-', so "bytes=100-" leaves "100". Both
  // checks above together ensure at least 7 characters. Other forms of range get the whole file.
  auto start = ParseSize(text.substr(6, text.size() - 7));
  std::size_t size = answer.Body.size();
  if (!start) return;
  // The first byte is number 0, so a start equal to the size is already past the end.
  if (*start >= size) {
    answer = {.Status = 416, .Headers = {{"Content-Range", fmt::format("bytes */{}", size)}}};
    return;
  }
  answer.Status = 206;
  // With 10 bytes and a start of 4, this says "bytes 4-9/10" and 6 bytes remain.
  answer.Headers.emplace_back("Content-Range", fmt::format("bytes {}-{}/{}", *start, size - 1, size));
  answer.Body.erase(0, *start);
}

}  // namespace

void WebConnection::Start() {
  Limit(kSecondsToAsk);
  Connection::Start();
}

std::size_t WebConnection::Take(std::string_view bytes) {
  // One answer per connection: whatever comes after it is taken and dropped.
  if (isAnswered_) return bytes.size();
  WebRequest request;
  std::size_t head = bytes.substr(0, kLongestHead).find("\r\n\r\n");
  if (head == bytes.npos) {
    if (bytes.size() >= kLongestHead) Answer(request, {.Status = 431});
    return 0;
  }
  // The 2 keeps the line break of the last header line, without which ParseHead would miss that
  // line.
  if (!ParseHead(bytes.substr(0, head + 2), request)) return Answer(request, {.Status = 400}), 0;
  // Such a body does not state its length beforehand, and this reader needs a Content-Length.
  if (request.Headers.contains("transfer-encoding")) return Answer(request, {.Status = 411}), 0;
  auto length = request.Headers.find("content-length");
  // A missing length counts as 0, while one that cannot be read gives an empty optional and so a
  // 400.
  std::optional<std::size_t> size = length == request.Headers.end() ? 0 : ParseSize(length->second);
  if (!size) return Answer(request, {.Status = 400}), 0;
  if (*size > kLongestBody) return Answer(request, {.Status = 413}), 0;
  bytes.remove_prefix(head + 4);
  if (bytes.size() < *size) return 0;
  request.Body = bytes.substr(0, *size);
  Answer(request, handler_(request));
  return head + 4 + *size;
}

void WebConnection::Answer(const WebRequest& request, WebAnswer answer) {
  isAnswered_ = true;
  LiftLimit();
  // Must come before the head is written, since Content-Length has to be that of the part.
  TakePart(answer, request);
  std::string text = fmt::format("HTTP/1.1 {} {}\r\nContent-Length: {}\r\nConnection: close\r\n", answer.Status,
                                 answer.Status < 400 ? "OK" : "No", answer.Body.size());
  for (auto& [name, value] : answer.Headers) text += fmt::format("{}: {}\r\n", name, value);
  text += "\r\n";
  // The answer to HEAD still states the length of the body that it leaves out.
  if (request.Method != "HEAD") text += answer.Body;
  // These bytes replace the head as well, so they go out exactly as ordered.
  if (!answer.Mischief.Bytes.empty()) text = answer.Mischief.Bytes;
  Send(std::move(text), answer.Mischief, true);
}

}  // namespace sandbox
