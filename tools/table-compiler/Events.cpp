#include "tools/table-compiler/Events.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdio>
#include <optional>
#include <vector>

namespace events {
namespace {

using Json = nlohmann::ordered_json;

// "today-2.00:00:00" and "now+01:00:00" in seconds from the beginning; none for anything else.
std::optional<int> SecondsIn(const Json& value) {
  if (!value.is_string()) return std::nullopt;
  std::string_view text = value.get_ref<const std::string&>();
  std::size_t length = text.starts_with("now") ? 3 : text.starts_with("today") ? 5 : 0;
  if (length == 0) return std::nullopt;
  std::string span(text.substr(length));
  int days = 0, hours = 0, minutes = 0, seconds = 0;
  if (std::sscanf(span.c_str(), "%*c%d.%d:%d:%d", &days, &hours, &minutes, &seconds) != 4) {
    days = 0;
    std::sscanf(span.c_str(), "%*c%d:%d:%d", &hours, &minutes, &seconds);
  }
  int distance = ((days * 24 + hours) * 60 + minutes) * 60 + seconds;
  return span.starts_with('-') ? -distance : distance;
}

class Checker {
 public:
  explicit Checker(const LinedJson& file) : file_(file), offers_(file.Root().value("SaleItemList", Json::array())) {}

  std::string Check() {
    Visit(file_.Root());
    return faults_;
  }

 private:
  void Visit(const Json& json) {
    if (!json.is_structured()) return;
    if (json.is_object()) CheckDates(json);
    for (auto& [name, part] : json.items()) {
      if (name == "SaleItemRef") CheckOffer(part);
      Visit(part);
    }
  }

  // The servers reckon an event's next turn from how long it lasts.
  void CheckDates(const Json& event) {
    std::optional<int> begin, end;
    for (auto& [name, value] : event.items()) {
      std::optional<int> seconds = SecondsIn(value);
      if (!seconds) continue;
      if (name.starts_with("Star")) begin = seconds;
      if (name.find("End") != std::string::npos) end = std::min(end.value_or(*seconds), *seconds);
    }
    if (begin && end && *end <= *begin) Tell(event, "it ends before it begins");
  }

  void CheckOffer(const Json& number) {
    bool isOffered =
        std::ranges::any_of(offers_, [&](const Json& offer) { return offer.value("ID", Json()) == number; });
    if (!isOffered) Tell(number, fmt::format("SaleItemList has no {}, so nobody can buy it", number.dump()));
  }

  void Tell(const Json& where, const std::string& fault) {
    faults_ += fmt::format("{}: {}\n", file_.PlaceOf(where), fault);
  }

  const LinedJson& file_;
  const Json offers_;
  std::string faults_;
};

}  // namespace

std::string FaultsOf(const LinedJson& file) { return Checker(file).Check(); }

}  // namespace events
