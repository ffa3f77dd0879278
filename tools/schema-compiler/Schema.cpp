/*
 * Turns the schema files into declarations that point to each other. The constructor first parses
 * each file and registers the declared names by space, then resolves bases and field types against
 * these names and checks the members. The second pass has to wait for the first, because a
 * declaration may name one from a later file or space. The parser throws at the first syntax
 * fault, whereas the faults found by the constructor, Resolve and Check gather in errors_ and are
 * thrown together at the end. Declarations are held by unique_ptr, so pointers to them stay valid
 * while the vectors grow.
 */
#include "tools/schema-compiler/Schema.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <fstream>
#include <iterator>
#include <set>

namespace {

constexpr std::string_view kScalarNames[] = {"bool", "byte",   "ubyte", "i16",      "i32",      "u32",
                                             "i64",  "double", "float", "datetime", "timespan", "string"};
// Keywords followed by a name and a plain body of fields; ReadDeclaration reads them alike and
// keeps the keyword to tell them apart.
constexpr std::string_view kRecords[] = {"record", "request", "answer", "notification", "route"};

// Names that a generated class uses itself, so that no field can have them.
constexpr std::string_view kTaken[] = {"Read", "Write", "GetRecordType", "isset", "Isset", "kRecordType", "kFields"};

// Check refuses these for fields and enumeration members alike. NULL and EOF are macros rather
// than keywords, but would spoil a declaration just the same.
constexpr std::string_view kWords[] = {
    "alignas",  "alignof",   "and",      "asm",       "auto",     "bool",     "break",  "case",    "catch",    "char",
    "class",    "concept",   "const",    "continue",  "default",  "delete",   "do",     "double",  "else",     "enum",
    "explicit", "export",    "extern",   "false",     "float",    "for",      "friend", "goto",    "if",       "inline",
    "int",      "long",      "mutable",  "namespace", "new",      "noexcept", "not",    "nullptr", "operator", "or",
    "private",  "protected", "public",   "register",  "requires", "return",   "short",  "signed",  "sizeof",   "static",
    "struct",   "switch",    "template", "this",      "throw",    "true",     "try",    "typedef", "typename", "union",
    "unsigned", "using",     "virtual",  "void",      "volatile", "while",    "xor",    "NULL",    "EOF"};

template <class List>
bool Has(const List& list, std::string_view word) {
  return std::find(std::begin(list), std::end(list), word) != std::end(list);
}

// Reads by recursive descent with one token of lookahead: token_ is the next token not yet
// consumed, and an empty token_ means the end of the text. File and text are held by reference and
// must outlive the parser.
class Parser {
 public:
  Parser(SchemaFile& file, const std::string& text) : file_(file), text_(text) { Next(); }

  void ReadAll() {
    while (!token_.empty()) ReadDeclaration();
  }

 private:
  [[noreturn]] void Fail(const std::string& message) const { throw SchemaError(Place() + ": " + message); }
  std::string Place() const { return file_.path + ":" + std::to_string(line_); }

  void Next() {
    while (at_ < text_.size()) {
      char c = text_[at_];
      if (c == '\n') ++nextLine_;
      if (c == '#' || text_.compare(at_, 2, "//") == 0) {
        // Stops at the line break and not behind it, so that the next turn of the loop counts the
        // line.
        at_ = std::min(text_.find('\n', at_), text_.size());
      } else if (std::isspace(static_cast<unsigned char>(c))) {
        ++at_;
      } else {
        break;
      }
    }
    line_ = nextLine_;
    std::size_t start = at_;
    auto isWord = [&](std::size_t i) {
      return i < text_.size() &&
             (std::isalnum(static_cast<unsigned char>(text_[i])) || text_[i] == '_' || text_[i] == '.');
    };
    // A word may contain dots, so Blueprint.Crop is one token, and a minus directly before a word
    // belongs to it, as in -5. The minus of -> has no word character behind it, so the branch
    // below takes both characters. At the end of the text, text_[at_] is the null that closes the
    // string; neither branch applies and the token stays empty.
    if (isWord(at_) || (text_[at_] == '-' && isWord(at_ + 1))) {
      for (++at_; isWord(at_);) ++at_;
    } else if (at_ < text_.size()) {
      at_ += text_.compare(at_, 2, "->") == 0 ? 2 : 1;
    }
    token_ = text_.substr(start, at_ - start);
  }

  std::string Take() {
    std::string token = token_;
    Next();
    return token;
  }
  void Expect(std::string_view token) {
    if (token_ != token) Fail("expected '" + std::string(token) + "', found '" + token_ + "'");
    Next();
  }
  std::string Name() {
    if (token_.empty() || !(std::isalpha(static_cast<unsigned char>(token_[0])) || token_[0] == '_')) {
      Fail("expected a name, found '" + token_ + "'");
    }
    return Take();
  }
  // The whole token has to be a number that fits an int: 12x and 1.5 leave characters over and
  // 3000000000 overflows, so all three fail. Negative numbers pass here.
  int Number() {
    int value = 0;
    auto [end, error] = std::from_chars(token_.data(), token_.data() + token_.size(), value);
    if (error != std::errc() || end != token_.data() + token_.size()) Fail("expected a number, found '" + token_ + "'");
    Next();
    return value;
  }

  Type ReadType() {
    Type type{Name(), {}};
    if (token_ == "<") {
      do {
        // Skips the < on the first turn and a comma on each further one. Arguments may nest here
        // to any depth; Resolve refuses that later.
        Next();
        type.arguments.push_back(ReadType());
      } while (token_ == ",");
      Expect(">");
    }
    return type;
  }

  Declaration& Add(std::string keyword, std::string name, std::string place) {
    auto& added = file_.declarations.emplace_back(std::make_unique<Declaration>());
    added->keyword = std::move(keyword);
    added->name = std::move(name);
    added->place = std::move(place);
    added->file = &file_;
    return *added;
  }

  void ReadDeclaration() {
    // The place is taken before Name() moves on, since line_ belongs to the waiting token, which
    // may already be on another line.
    std::string place = Place(), keyword = Name();
    if (keyword == "enum") {
      Declaration& declaration = Add(keyword, Name(), place);
      for (Expect("{"); token_ != "}";) {
        Member member{Name(), Place(), 0, {}};
        Expect("=");
        member.number = Number();
        declaration.members.push_back(std::move(member));
        // A comma has to stand between two members and may also follow the last.
        if (token_ != "}") Expect(",");
      }
      Expect("}");
    } else if (keyword == "table") {
      std::string name = Name();
      Expect(":");
      Type key = ReadType();
      Expect("->");
      AddTable(name, place, std::move(key), ReadType());
    } else if (keyword == "text") {
      // Makes two declarations: "text Crop: i32 { ... }" gives the record Crop and the table
      // CropTable, whose field Records is a map<i32, Crop>.
      std::string name = Name();
      Expect(":");
      Type key = ReadType();
      ReadFields(Add("record", name, place));
      AddTable(name + "Table", place, std::move(key), Type{name, {}});
    } else if (Has(kRecords, keyword)) {
      ReadFields(Add(keyword, Name(), place));
    } else {
      Fail("'" + keyword + "' declares nothing");
    }
  }

  // A table becomes a declaration with the single field Records, id 1, so that Resolve and Check
  // need no case of their own for it.
  void AddTable(const std::string& name, const std::string& place, Type key, Type record) {
    Type map{"map", {std::move(key), std::move(record)}};
    Add("table", name, place).members.push_back({"Records", place, 1, std::move(map)});
  }

  void ReadFields(Declaration& declaration) {
    Expect("{");
    // No field can be mistaken for this, as each begins with its id.
    if (token_ == "is") {
      Next();
      declaration.baseName = Name();
    }
    while (token_ != "}") {
      Member field;
      field.place = Place();
      field.number = Number();
      Expect(":");
      field.type = ReadType();
      field.name = Name();
      declaration.members.push_back(std::move(field));
    }
    Expect("}");
  }

  SchemaFile& file_;
  const std::string& text_;
  std::size_t at_ = 0;
  int line_ = 1, nextLine_ = 1;
  std::string token_;
};

// Returns the name of the files that are generated for a schema file: "FarmCrop" for farm_crop.schema.
std::string StemOf(const std::filesystem::path& path) {
  std::string stem;
  bool start = true;
  for (char c : path.stem().string()) {
    if (c != '_') stem += start ? static_cast<char>(std::toupper(static_cast<unsigned char>(c))) : c;
    start = c == '_';
  }
  return stem;
}

}  // namespace

// The order matters: Find takes index 0 for wire and index 1 for design. Through the last member,
// a text falls back to design and then to wire, but a map goes straight to wire.
const Space Schema::kSpaces[4] = {{"wire", "Kivra", "Kivra", nullptr},
                                  {"design", "Kivra::Blueprint", "Kivra.Blueprint", &kSpaces[0]},
                                  {"text", "Kivra::Blueprint::L10N", "Kivra.Blueprint.L10N", &kSpaces[1]},
                                  {"map", "CData", "CData", &kSpaces[0]}};

Schema::Schema(const std::filesystem::path& folder) {
  for (const Space& space : kSpaces) {
    if (!std::filesystem::is_directory(folder / space.folder)) continue;
    // A directory is listed in no particular order; the set sorts the paths, so that Files and the
    // reported faults come in the same order on each run.
    std::set<std::filesystem::path> paths;
    for (const auto& entry : std::filesystem::directory_iterator(folder / space.folder)) {
      if (entry.path().extension() == ".schema") paths.insert(entry.path());
    }
    for (const auto& path : paths) {
      auto& file = *Files.emplace_back(std::make_unique<SchemaFile>());
      file.path = (folder / space.folder / path.filename()).string();
      file.name = path.filename().string();
      file.stem = StemOf(path);
      file.space = &space;
      std::ifstream stream(path);
      std::string text(std::istreambuf_iterator<char>(stream), {});
      Parser(file, text).ReadAll();
      for (const auto& declaration : file.declarations) {
        // Names have to be unique within a space, not just within a file. On a duplicate,
        // try_emplace keeps the first declaration, whose place the message then quotes.
        auto [known, isNew] = names_.try_emplace({&space, declaration->name}, declaration.get());
        if (!isNew) {
          Report(declaration->place, declaration->name + " is declared at " + known->second->place + " already");
        }
      }
    }
  }
  for (const auto& file : Files) {
    for (const auto& declaration : file->declarations) {
      if (!declaration->baseName.empty()) {
        declaration->base = Find(file->space, declaration->baseName);
        if (!declaration->base || declaration->base->IsEnum())
          Report(declaration->place, "there is no record " + declaration->baseName);
      }
      // The members of an enumeration have an empty type, which Resolve would report as unknown.
      if (!declaration->IsEnum()) {
        for (Member& field : declaration->members) Resolve(file->space, field.type, field.place);
      }
      Check(*declaration);
    }
  }
  if (!errors_.empty()) throw SchemaError(errors_);
}

void Schema::Report(const std::string& place, const std::string& message) {
  errors_ += (errors_.empty() ? "" : "\n") + place + ": " + message;
}

// Returns the declaration with this name, or nullptr. Looks in `space` first and then in those around it: a text may
// name a design record, and a design record a wire record. A wire record may name a design record, too; if both have
// the name, "Blueprint." before it selects the design record.
const Declaration* Schema::Find(const Space* space, const std::string& name) const {
  // Cuts off the ten characters of the prefix. The search then starts in design, but still goes on
  // to wire if design lacks the name.
  if (name.starts_with("Blueprint.")) return Find(&kSpaces[1], name.substr(10));
  for (const Space* at = space; at; at = at->outer) {
    auto found = names_.find(std::pair(at, name));
    if (found != names_.end()) return found->second;
  }
  // Only a search that began in wire tries design as well. That second search begins elsewhere, so
  // it ends here with nullptr instead of going round in a circle.
  return space == &kSpaces[0] ? Find(&kSpaces[1], name) : nullptr;
}

void Schema::Resolve(const Space* space, Type& type, const std::string& place) {
  auto fail = [&](const std::string& message) { Report(place, message); };
  // The arguments come first, because the check of a map's key below reads the declaration that
  // this sets.
  for (Type& argument : type.arguments) Resolve(space, argument, place);
  if (type.name == "list" || type.name == "map") {
    // Has to return at once, as the code below reads arguments[0] of a map.
    if (type.arguments.size() != (type.name == "list" ? 1 : 2)) return fail("a " + type.name + " has other arguments");
    for (const Type& argument : type.arguments) {
      // An argument with arguments of its own is a nested list or map, such as list<list<i32>>.
      if (!argument.arguments.empty() || argument.name == "bool")
        fail("a " + type.name + " holds numbers, texts or records");
    }
    if (type.name == "map") {
      const Type& key = type.arguments[0];
      // The declaration is also nullptr for an unknown key type, which was already reported when
      // the argument was resolved.
      if (key.declaration && !key.declaration->IsEnum()) fail("only numbers and texts are keys");
    }
  } else if (!type.arguments.empty()) {
    fail(type.name + " has no arguments");
  } else if (!Has(kScalarNames, type.name)) {
    type.declaration = Find(space, type.name);
    if (!type.declaration) fail("there is no type " + type.name);
  }
}

void Schema::Check(const Declaration& declaration) {
  std::set<std::string> names;
  // Enumeration members skip these names; only fields have to avoid what a generated class uses
  // itself.
  if (!declaration.IsEnum()) names.insert(std::begin(kTaken), std::end(kTaken));
  std::set<int> ids;
  for (const Member& member : declaration.members) {
    auto fail = [&](const std::string& message) {
      Report(member.place, declaration.name + "." + member.name + " " + message);
    };
    if (Has(kWords, member.name)) fail("is a word of C++");
    if (declaration.IsEnum()) {
      if (!names.insert(member.name).second) fail("is there twice");
      // Values of an enumeration may repeat, be zero or be negative, so the checks of ids do not
      // apply.
      continue;
    }
    if (member.number < 1 || member.number > 32767) fail("has an id outside 1 to 32767");
    if (!ids.insert(member.number).second) fail("has an id that another field has");
    // Each field reserves three names: Crop takes Crop, SetCrop and Crop_, so a second field
    // called SetCrop is refused even though the two names differ.
    for (const std::string& name : {member.name, "Set" + member.name, member.name + "_"}) {
      if (!names.insert(name).second) fail("clashes with another field or with what every record has");
    }
  }
}
