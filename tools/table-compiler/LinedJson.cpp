#include "tools/table-compiler/LinedJson.h"

#include <iterator>
#include <set>
#include <utility>
#include <vector>

using Json = nlohmann::ordered_json;

namespace {

// Gives the parser a text character by character and counts the lines.
class CountingIterator {
 public:
  using iterator_category = std::input_iterator_tag;
  using value_type = char;
  using difference_type = std::ptrdiff_t;
  using pointer = const char*;
  using reference = const char&;

  CountingIterator(const char* at, int* line) : at_(at), line_(line) {}
  const char& operator*() const { return *at_; }
  CountingIterator& operator++() {
    // Counts a line break one character late: the parser ends a number only after it has read the line break behind it,
    // and the number belongs to the line before.
    if (std::exchange(hasEnded_, *at_ == '\n')) ++*line_;
    ++at_;
    return *this;
  }
  CountingIterator operator++(int) {
    CountingIterator before = *this;
    ++*this;
    return before;
  }
  bool operator==(const CountingIterator& other) const { return at_ == other.at_; }
  bool operator!=(const CountingIterator& other) const { return at_ != other.at_; }

 private:
  const char* at_;
  int* line_;
  bool hasEnded_ = false;
};

// Calls the visitor for the value and everything in it, in the order of the text.
void VisitAll(const Json& value, auto& visitor) {
  visitor(value);
  if (!value.is_structured()) return;
  for (const Json& part : value) VisitAll(part, visitor);
}

}  // namespace

LinedJson::LinedJson(std::string file, std::string_view text) : file_(std::move(file)) {
  int line = 1, lineOfName = 0;
  auto place = [&] { return file_ + ":" + std::to_string(line); };
  std::vector<int> lines;
  std::vector<std::set<std::string>> names;  // for each open object, the names that it has so far
  std::string errors;
  auto note = [&](int depth, Json::parse_event_t event, Json& parsed) {
    using Event = Json::parse_event_t;
    if (event == Event::key) {
      std::string name = parsed.get<std::string>();
      if (!names[depth].insert(name).second) errors += place() + ": " + name + " is there twice\n";
      lineOfName = line;
    } else if (event != Event::object_end && event != Event::array_end) {
      lines.push_back(lineOfName ? std::exchange(lineOfName, 0) : line);
      if (event != Event::value) names.resize(depth + 1), names.emplace_back();
    }
    return true;
  };
  try {
    root_ = Json::parse(CountingIterator(text.data(), &line), CountingIterator(text.data() + text.size(), &line), note,
                        true, /*ignore_comments=*/true);
  } catch (const Json::parse_error& error) {
    std::string message = error.what();
    throw TableError(place() + ": " + message.substr(message.find("] ") + 2));
  }
  if (!errors.empty()) throw TableError(errors.substr(0, errors.size() - 1));
  auto next = lines.begin();
  auto keep = [&](const Json& value) { lines_[&value] = *next++; };
  VisitAll(root_, keep);
}

std::string LinedJson::PlaceOf(const Json& value) const { return file_ + ":" + std::to_string(lines_.at(&value)); }
