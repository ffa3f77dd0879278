/*
 * Turns a text with variable references into values in two passes. Parse() lets the scanner cut
 * the text into tokens, one list for each nesting depth, and ResolveVariableRef() then asks the
 * blackboard for the values, deepest list first. The functions that return results read depth 0
 * and have to come after both. Tokens hold positions instead of text, so the same text must be
 * passed in again. In $Math.Add($apples[$kind], 1), `kind` is looked up first, then `apples` with
 * that index, and last the call.
 */
#include "game/npc/behaviortree/VariableExprParser.h"

#include "game/foundation/Debug.h"
#include "game/npc/behaviortree/Blackboard.h"

#include <algorithm>
#include <optional>
#include <utility>

namespace BehaviorTree {
namespace {

// Limits how many token lists one text can create. A dollar sign at this depth stays part of the
// argument.
constexpr std::size_t kDeepestReference = 32;

struct Entity {
  std::string_view name;
  char character;
};
constexpr Entity kEntities[] = {{"&quot;", '"'}, {"&amp;", '&'}, {"&apos;", '\''}, {"&lt;", '<'}, {"&gt;", '>'}};

const Entity* EntityAt(std::string_view text) {
  auto found = std::ranges::find_if(kEntities, [&](const Entity& entity) { return text.starts_with(entity.name); });
  return found == std::end(kEntities) ? nullptr : found;
}

std::string DecodeEntities(std::string_view text) {
  std::string decoded;
  // Decoded characters are not read again, so &amp;lt; gives &lt; and not a less-than sign.
  while (!text.empty()) {
    const Entity* entity = EntityAt(text);
    decoded += entity ? entity->character : text[0];
    text.remove_prefix(entity ? entity->name.size() : 1);
  }
  return decoded;
}

bool IsNameCharacter(char c) {
  return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
}

// Relies on the order of Token: the kinds from Index to IndirectParam can follow a name.
bool IsStep(Token token) { return token >= Token::Index && token <= Token::IndirectParam; }

}  // namespace

// Splits a text into tokens in one pass. `state_` is the kind of the token that is being read.
class VariableExprParser::Scanner {
 public:
  Scanner(std::string_view text, bool escapes, std::vector<std::vector<TokenData>>& tokens)
      : text_(text), escapes_(escapes), tokens_(tokens) {
    if (tokens_.empty()) tokens_.emplace_back();
  }

  void Run() {
    for (; at_ < text_.size(); at_++) Read(text_[at_]);
    // An index without its closing bracket is dropped, while an unfinished name, property or
    // parameter is kept up to the end of the text.
    bool unclosed = state_ == Token::Index || state_ == Token::IndirectIndex;
    if (unclosed || start_ >= text_.size()) return;
    at_ = text_.size();
    Save(state_);
  }

 private:
  void Read(char c) {
    switch (state_) {
      case Token::Text:
        return ReadText(c);
      case Token::Name:
      case Token::Property:
        return ReadSymbol(c);
      case Token::Index:
      case Token::Param:
        return ReadArgument(c);
      default:
        return ReadAfterNested(c);
    }
  }

  void ReadText(char c) {
    bool escaped = std::exchange(escaped_, false);
    if (c == '\\') {
      // A second backslash cancels the first, so a dollar sign after two of them starts a
      // reference. The backslashes stay in the text token.
      escaped_ = escapes_ && !inBraces_ && !escaped;
    } else if (escaped) {
      return;
    } else if (c == '$') {
      Save(Token::Text);
      Enter(Token::Name);
    } else if (c == '{') {
      Save(Token::Text);
      inBraces_ = true;
      Enter(Token::Text);
    } else if (c == '}' && inBraces_) {
      LeaveBraces();
    }
  }

  void ReadSymbol(char c) {
    if (IsNameCharacter(c) || (c == '}' && !inBraces_)) return;
    if (c == '(' && state_ == Token::Property) {
      Save(Token::Method);
      return EnterAfterBlanks(Token::Param);
    }
    Save(state_);
    if (c == '.') {
      Enter(Token::Property);
    } else if (c == '[') {
      EnterAfterBlanks(Token::Index);
    } else if (c == ',') {
      // Steps back so that LookAhead() sees the comma as the next character and can close a nested
      // reference before the next parameter starts.
      at_--;
      LookAhead();
    } else if (c == '}') {
      LeaveBraces();
    } else if ((c == ']' || c == ')') && depth_ > 0) {
      CloseNested(at_);
      LookAhead();
    } else {
      // The character that ended the name is the first of the plain text. In "$$5" the first
      // dollar sign gives an empty name, which Save() drops, and the text is "$5".
      state_ = Token::Text;
      start_ = at_;
    }
  }

  void ReadArgument(char c) {
    bool index = state_ == Token::Index;
    // Between quotes, brackets, commas and dollar signs are plain: $a["x]y"] has the index x]y.
    // The place of the closing quote is kept because blanks may follow it before the bracket.
    if (c == '"') {
      quoted_ = !quoted_;
      if (quoted_) {
        start_ = at_ + 1;
        closingQuote_.reset();
      } else {
        closingQuote_ = at_;
      }
    } else if (quoted_) {
      if (c == '&' && EntityAt(text_.substr(at_))) hasEntity_ = true;
    } else if (c == (index ? ']' : ')')) {
      Save(state_);
      LookAhead();
    } else if (c == ',' && !index) {
      Save(Token::Param);
      EnterAfterBlanks(Token::Param);
    } else if (c == '$' && depth_ < kDeepestReference) {
      Save(index ? Token::IndirectIndex : Token::IndirectParam);
      if (++depth_ == tokens_.size()) tokens_.emplace_back();
      Enter(Token::Name);
    }
  }

  void ReadAfterNested(char c) {
    bool closes = c == (state_ == Token::IndirectIndex ? ']' : ')');
    if (!LookAhead() && !closes) start_ = at_;
  }

  // Reads on after a name or a bracket. If the outermost reference ends there, plain text begins and this returns
  // false.
  bool LookAhead() {
    char next = at_ + 1 < text_.size() ? text_[at_ + 1] : '\0';
    bool endsOuter = next == ']' || next == ')';
    if ((endsOuter || next == ',') && depth_ > 0) {
      // The nested reference ends before the next character. A bracket is left for
      // ReadAfterNested(), while a comma is consumed below and starts the next parameter.
      CloseNested(at_ + 1);
      if (endsOuter) return true;
    }
    if (next != '.' && next != '[' && next != '(' && next != ',') {
      Enter(Token::Text);
      return false;
    }
    at_++;
    if (next == ',') {
      EnterAfterBlanks(Token::Param);
    } else {
      Enter(next == '.' ? Token::Property : next == '[' ? Token::Index : Token::Param);
    }
    return true;
  }

  void Save(Token kind) {
    std::size_t end = std::max(start_, std::exchange(closingQuote_, std::nullopt).value_or(at_));
    bool hasEntity = std::exchange(hasEntity_, false);
    // A call with nothing in its brackets gets no parameter, but empty index brackets still give
    // an index. Indirect tokens can be empty here, as CloseNested() sets their end later.
    bool mayBeEmpty = kind == Token::Index || kind == Token::IndirectIndex || kind == Token::IndirectParam;
    // Text inside braces is dropped: "a{ $c }d" gives a, the value of c, and d.
    if ((end == start_ && !mayBeEmpty) || (kind == Token::Text && inBraces_)) return;
    tokens_[depth_].push_back({kind, start_, end, hasEntity});
  }

  void Enter(Token state) {
    state_ = state;
    start_ = at_ + 1;
  }

  void EnterAfterBlanks(Token state) {
    while (at_ + 1 < text_.size() && text_[at_ + 1] == ' ') at_++;
    Enter(state);
  }

  void LeaveBraces() {
    inBraces_ = false;
    Enter(Token::Text);
  }

  void CloseNested(std::size_t end) {
    // Nothing is added at the outer depth while a nested reference is read, so the last token
    // there is the one that stands for it.
    TokenData& place = tokens_[--depth_].back();
    place.endIndex = end;
    state_ = place.token;
    start_ = place.startIndex;
  }

  const std::string_view text_;
  const bool escapes_;
  std::vector<std::vector<TokenData>>& tokens_;
  Token state_ = Token::Text;
  std::size_t depth_ = 0, at_ = 0, start_ = 0;
  std::optional<std::size_t> closingQuote_;
  bool inBraces_ = false, escaped_ = false, quoted_ = false, hasEntity_ = false;
};

void VariableExprParser::Reset() {
  for (auto& list : tokens_) list.clear();
  for (auto& list : values_) list.clear();
}

void VariableExprParser::Parse(std::string_view text, bool escapeString) {
  Reset();
  Scanner(text, escapeString, tokens_).Run();
}

VariableExprParser& VariableExprParser::Resolve(Blackboard& blackboard, std::string_view text, bool escapeString) {
  Parse(text, escapeString);
  ResolveVariableRef(blackboard, text);
  return *this;
}

void VariableExprParser::ResolveVariableRef(Blackboard& blackboard, std::string_view text) {
  values_.resize(tokens_.size());
  // Each depth takes the values of its indirect tokens from the next one, which must be complete
  // by then.
  for (std::size_t depth = tokens_.size(); depth-- > 0;) ResolveDepth(blackboard, text, depth);
}

ValuePtr VariableExprParser::NestedValue(std::size_t depth, std::size_t index) const {
  return depth < values_.size() && index < values_[depth].size() ? values_[depth][index] : Const::Null();
}

void VariableExprParser::ResolveDepth(Blackboard& blackboard, std::string_view text, std::size_t depth) {
  const std::vector<TokenData>& tokens = tokens_[depth];
  std::vector<ValuePtr>& values = values_[depth];
  values.clear();
  // Counts the indirect tokens of this depth: the first takes the first value of the next depth,
  // the second takes the second, and so on.
  std::size_t taken = 0;
  auto step = [&](const TokenData& token) -> TokenValue {
    if (token.token == Token::IndirectIndex) return {Token::Index, NestedValue(depth + 1, taken++)};
    if (token.token == Token::IndirectParam) return {Token::Param, NestedValue(depth + 1, taken++)};
    std::string_view written = token.In(text);
    return {token.token, MakeString(token.hasEntityChar ? DecodeEntities(written) : std::string(written))};
  };

  std::vector<TokenValue> chain;
  for (std::size_t i = 0; i < tokens.size(); i++) {
    if (tokens[i].token == Token::Text) values.push_back(std::make_shared<TextValue>(std::string(tokens[i].In(text))));
    if (tokens[i].token != Token::Name) continue;
    std::string_view name = tokens[i].In(text);
    chain.clear();
    while (i + 1 < tokens.size() && IsStep(tokens[i + 1].token)) chain.push_back(step(tokens[++i]));
    ValuePtr value = blackboard.GetValue(name, chain);
    if (!value) Core::Debug::LogWarning(fmt::format("[Blackboard] Expr is invalid: {} [{}]", name, text));
    // A failed lookup still fills its place, otherwise the indirect tokens after it would take the
    // wrong values.
    values.push_back(value ? std::move(value) : Const::Null());
  }
}

std::span<const ValuePtr> VariableExprParser::GetResolvedValues() const {
  if (values_.empty()) return {};
  return values_[0];
}

ValuePtr VariableExprParser::GetResolvedValue() const { return NestedValue(0, 0); }

ValuePtr VariableExprParser::GetResolvedValue(BType kind) const {
  auto values = GetResolvedValues();
  if (kind == BType::String) {
    // A single value is returned as it is: if `n` is the number 5, "$n" gives that number, while
    // "n=$n" gives the text "n=5".
    if (values.size() == 1) return values[0];
    std::string joined;
    for (const ValuePtr& value : values) joined += value->ToString();
    return MakeString(std::move(joined));
  }
  // An expression without values gives zero or False, but a text that is not a number gives
  // nullptr.
  if (kind >= BType::Bool && kind <= BType::Float) return (values.empty() ? Const::Zero() : values[0])->ConvertTo(kind);
  if (values.empty()) return Const::Null();
  if (kind == BType::Reference) return values[0]->ConvertTo(kind);
  return IsRefValue(values[0]) ? values[0] : nullptr;
}

bool VariableExprParser::GetResolvedVariableTokens(std::string_view text, std::string& name,
                                                   std::vector<std::string>& properties) const {
  name.clear();
  properties.clear();
  if (tokens_.empty()) return false;
  std::size_t taken = 0;
  // In $bag[$i][2].x, with 4 as the value of `i`, the name is bag and the properties are 4 and 2.
  // The property x ends the loop.
  for (const TokenData& token : tokens_[0]) {
    bool index = token.token == Token::Index || token.token == Token::IndirectIndex;
    if (name.empty()) {
      if (index) break;
      if (token.token == Token::Name) name = token.In(text);
    } else if (!index) {
      break;
    } else if (token.token == Token::Index) {
      properties.emplace_back(token.In(text));
    } else {
      properties.push_back(NestedValue(1, taken++)->ToString());
    }
  }
  return !name.empty();
}

}  // namespace BehaviorTree
