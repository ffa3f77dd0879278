/*
 * Walks a JSON tree once and collects its faults as lines of text. Dates are compared within each
 * object, and offers are looked up wherever a SaleItemRef stands, at any depth. Tell() finds a
 * line by the value's address in the file's own tree, so a copy, such as an element of offers_,
 * must not be passed to it.
 */
#include "tools/table-compiler/Events.h"

#include "engine/platform/time/RelativeDate.h"

#include <fmt/format.h>

#include <algorithm>
#include <optional>

namespace events {
namespace {

using Json = nlohmann::ordered_json;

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

  // Reports an event that does not end after it begins. The servers use an event's length to find its next dates.
  void CheckDates(const Json& event) {
    std::optional<engine::DateTime> begin, end;
    for (auto& [name, value] : event.items()) {
      if (!value.is_string()) continue;
      auto date = engine::ReadRelativeDate(value.get_ref<const std::string&>(), {});
      if (!date) continue;
      if (name.starts_with("Star")) begin = date;
      // Of several end dates in one object, the earliest counts: with a start on day 4 and ends on
      // days 5 and 3, the end becomes day 3 and the event is reported.
      if (name.find("End") != std::string::npos) end = std::min(end.value_or(*date), *date);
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
