#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// Prepares the lines of scripts and tables for the dialogue box and for bubbles.
namespace DialogText {

// Returns the line with this key in the table Dialog, in the player's language. Empty optional if there is none.
std::optional<std::string> Find(const std::string& key);
// Returns the line with the key `text`, or `text` itself if there is no such line.
std::string Lookup(const std::string& text);

// Scripts and tables write a line break as \n. Replaces it with a real one.
std::string Unescape(std::string_view text);

enum class InlineTags { Emotion, FacialExpr, Action };

// A tag in a text: [E:Smile], [F:Sleepy] or [A:InputName]. It is for the speaker, or for the player's character if it
// has ";" in place of ":".
struct InlineTag {
  InlineTags kind;
  std::size_t pos;  // number of characters before the tag
  std::string content;
  bool listener;
};

struct Tagged {
  std::string plain;
  std::vector<InlineTag> tags;
};

// Takes the tags out of the text. Tags without a kind ("[:") are searched for first, then emotions, faces and actions.
// A tag stays in the text if one that is searched for earlier follows it.
Tagged TakeTags(std::string_view text);

// Replaces {0}, {1} and so on with the arguments, and {{ and }} with single braces. Returns a line with any other
// braces as it is.
std::string Fill(std::string_view line, std::span<const std::string> arguments);

// Splits the text into pages of `pageSize` lines. Each line ends with a line break. If there are arguments, Fill() is
// applied to each line.
std::vector<std::string> Paginate(std::string_view text, int pageSize, std::span<const std::string> arguments = {});

}  // namespace DialogText
