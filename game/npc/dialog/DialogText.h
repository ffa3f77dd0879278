#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// What is said, on its way from a script into a box or a bubble.
namespace DialogText {

// The line of that key in the table Dialog, in the player's language.
std::optional<std::string> Find(const std::string& key);
// The same; a text that is no key stands for itself.
std::string Lookup(const std::string& text);

// Scripts and tables write a line break as \n.
std::string Unescape(std::string_view text);

enum class InlineTags { Emotion, FacialExpr, Action };

// [E:Smile], [F:Sleepy] and [A:InputName]; with ";" in place of ":" it is the player who smiles.
struct InlineTag {
  InlineTags kind;
  std::size_t pos;  // so many characters stand before it
  std::string content;
  bool listener;
};

struct Tagged {
  std::string plain;
  std::vector<InlineTag> tags;
};

// An emotion is looked for before a face, and a face before an action: one that stands before it stays in the text.
Tagged TakeTags(std::string_view text);

// Puts the arguments in for {0}, {1} and so on. A line with other braces stays as it is.
std::string Fill(std::string_view line, std::span<const std::string> arguments);

// So many lines a page, each with its break. Lines are filled in when there are arguments.
std::vector<std::string> Paginate(std::string_view text, int pageSize, std::span<const std::string> arguments = {});

}  // namespace DialogText
