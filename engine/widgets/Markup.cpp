#include "engine/widgets/Markup.h"

#include "engine/platform/formats/Unicode.h"
#include "engine/render/shapes/Vertex.h"

#include <fmt/format.h>

#include <algorithm>

namespace engine::Markup {
namespace {

constexpr std::string_view kLink = "url=";

// The style at the current place in the text. Each piece of markup changes it.
class State {
 public:
  // Takes the text between two brackets. Returns false if it is no markup.
  bool Take(std::string_view inside) {
    if (inside == "-") {
      if (!colors_.empty()) colors_.pop_back();
      TakeLastColor();
      return true;
    }
    if (auto color = Color::FromHex(inside)) {
      colors_.push_back(*color);
      TakeLastColor();
      return true;
    }
    // "[/c]" ends the colours that began after its "[c]" and are still open.
    if (inside == "c") {
      groups_.push_back(colors_.size());
      return true;
    }
    if (inside == "/c") {
      if (groups_.empty()) return true;
      colors_.resize(std::min(colors_.size(), groups_.back()));
      groups_.pop_back();
      TakeLastColor();
      return true;
    }
    if (inside.starts_with(kLink)) {
      now.link = inside.substr(kLink.size());
      return true;
    }
    if (inside == "/url") {
      now.link.clear();
      return true;
    }
    bool isStart = !inside.starts_with('/');
    if (!isStart) inside.remove_prefix(1);
    bool* flag = inside == "b"   ? &now.isBold
                 : inside == "i" ? &now.isSlanted
                 : inside == "u" ? &now.isUnderlined
                 : inside == "s" ? &now.isStruck
                                 : nullptr;
    if (flag) *flag = isStart;
    return flag != nullptr;
  }

  Style now;

 private:
  void TakeLastColor() {
    now.hasColor = !colors_.empty();
    now.color = colors_.empty() ? Color() : colors_.back();
  }

  std::vector<Color> colors_;
  std::vector<std::size_t> groups_;  // how many colours were open at each "[c]"
};

// Calls `piece` with each stretch of text between the markup, and with its style.
template <class Piece>
void Walk(std::string_view text, State& state, Piece piece) {
  std::size_t start = 0;
  for (std::size_t i = 0; i < text.size();) {
    std::size_t end = text[i] == '[' ? text.find(']', i) : text.npos;
    if (end == text.npos) {
      i++;
      continue;
    }
    Style before = state.now;
    if (!state.Take(text.substr(i + 1, end - i - 1))) {
      i++;
      continue;
    }
    if (i > start) piece(text.substr(start, i - start), before);
    start = i = end + 1;
  }
  if (start < text.size()) piece(text.substr(start), state.now);
}

}  // namespace

std::string Strip(std::string_view text) {
  std::string plain;
  State state;
  Walk(text, state, [&](std::string_view piece, const Style&) { plain += piece; });
  return plain;
}

std::string ColorCode(const Color& color) {
  std::uint32_t packed = PackColor(color);
  return fmt::format("{:02X}{:02X}{:02X}", packed & 0xFF, packed >> 8 & 0xFF, packed >> 16 & 0xFF);
}

Text Read(std::string_view text) {
  Text read;
  State state;
  Walk(text, state, [&](std::string_view piece, const Style& style) {
    read.characters += Unicode::Decode(piece);
    if (read.allStyles.empty() || read.allStyles.back() != style) read.allStyles.push_back(style);
    read.styles.resize(read.characters.size(), static_cast<std::uint16_t>(read.allStyles.size() - 1));
  });
  return read;
}

Text ReadPlain(std::string_view text) {
  Text read;
  read.characters = Unicode::Decode(text);
  read.styles.resize(read.characters.size());
  read.allStyles.resize(1);
  return read;
}

}  // namespace engine::Markup
