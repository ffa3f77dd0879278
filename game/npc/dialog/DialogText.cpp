/*
 * Turns raw dialogue text into what is displayed: keys are looked up, escaped line breaks become
 * real ones, tags are taken out, placeholders are filled and lines are grouped into pages. The
 * functions keep no state between calls. Lookup builds on Find and Paginate on Fill, while the
 * other steps are left for the caller to combine.
 */
#include "game/npc/dialog/DialogText.h"

#include "engine/platform/formats/Unicode.h"
#include "game/design/BlueprintStorage.h"
#include "schema/text/Quest.h"

#include <algorithm>
#include <ranges>

namespace DialogText {
namespace {

struct Opener {
  std::size_t start = std::string_view::npos, length = 0;
  std::optional<InlineTags> kind;
};

Opener FindOpener(std::string_view text) {
  // A tag without a kind is removed from the text, and plays nothing.
  if (std::size_t at = text.find("[:"); at != text.npos) return {at, 2};
  constexpr std::pair<std::string_view, InlineTags> kOpeners[] = {
      {"[E", InlineTags::Emotion}, {"[F", InlineTags::FacialExpr}, {"[A", InlineTags::Action}};
  for (auto [opener, kind] : kOpeners) {
    std::size_t at = text.find(opener);
    if (at != text.npos && at + 2 < text.size() && (text[at + 2] == ':' || text[at + 2] == ';')) return {at, 3, kind};
  }
  return {};
}

}  // namespace

std::optional<std::string> Find(const std::string& key) {
  const auto& table = Designs().L10N.Dialog;
  auto row = table ? table->Item(key) : nullptr;
  return row ? std::optional(row->Text01()) : std::nullopt;
}

std::string Lookup(const std::string& text) { return Find(text).value_or(text); }

std::string Unescape(std::string_view text) {
  std::string result;
  for (std::size_t at; (at = text.find("\\n")) != text.npos; text.remove_prefix(at + 2)) {
    result += text.substr(0, at);
    // If a real line break follows the escaped one, it stands for both, so the pair gives a single
    // break.
    if (!text.substr(at + 2).starts_with('\n')) result += '\n';
  }
  return result.append(text);
}

// In "Hi [E:Smile]you" the tag opens at 3 and its content runs from 6 up to the bracket at 11. The
// result is the plain text "Hi you" and an Emotion tag with pos 3.
Tagged TakeTags(std::string_view text) {
  Tagged result;
  for (Opener opener; (opener = FindOpener(text)).start != text.npos;) {
    std::size_t inside = opener.start + opener.length, end = text.find(']', inside);
    // Without a closing bracket the rest of the text is kept as it is, opener included.
    if (end == text.npos) break;
    result.plain += text.substr(0, opener.start);
    if (opener.kind) {
      std::string_view content = text.substr(inside, end - inside);
      if (opener.kind == InlineTags::FacialExpr) content = content.substr(0, content.find(','));
      result.tags.push_back(
          {*opener.kind, engine::Unicode::Decode(result.plain).size(), std::string(content), text[inside - 1] == ';'});
    }
    text.remove_prefix(end + 1);
  }
  result.plain += text;
  return result;
}

// With the argument x, "{{{0}}}" becomes "{x}", because double braces are taken before
// placeholders. An index is a single character, so "{10}" makes the whole line come back unfilled.
std::string Fill(std::string_view line, std::span<const std::string> arguments) {
  std::string filled;
  for (std::size_t i = 0; i < line.size(); i++) {
    std::string_view rest = line.substr(i);
    if (rest.starts_with("{{") || rest.starts_with("}}")) {
      filled += line[i++];
    } else if (rest[0] != '{' && rest[0] != '}') {
      filled += rest[0];
    } else if (rest.size() > 2 && rest[0] == '{' && rest[2] == '}' &&
               static_cast<std::size_t>(rest[1] - '0') < arguments.size()) {
      filled += arguments[rest[1] - '0'];
      i += 2;
    } else {
      return std::string(line);
    }
  }
  return filled;
}

std::vector<std::string> Paginate(std::string_view text, int pageSize, std::span<const std::string> arguments) {
  std::vector<std::string> pages;
  int count = 0;
  for (auto part : std::views::split(text, '\n')) {
    // With a pageSize of 2 the third line finds count at 2 and opens the second page. A size of 0
    // or less puts everything on one page.
    if (pages.empty() || (pageSize > 0 && count % pageSize == 0)) pages.emplace_back();
    count++;
    std::string_view line(part.begin(), part.end());
    pages.back().append(arguments.empty() ? std::string(line) : Fill(line, arguments)).append("\n");
  }
  // Splitting an empty text gives no parts, but the caller still gets one page.
  if (pages.empty()) pages.emplace_back("\n");
  return pages;
}

}  // namespace DialogText
