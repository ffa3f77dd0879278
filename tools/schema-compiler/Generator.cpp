/*
 * Writes C++ code for a parsed schema: a header and a source for each schema file, a Forward.h for
 * each namespace, and the roles and the registry that they share. Generate drives this through one
 * Output, which remembers what it wrote so that leftovers can be removed at the end. Header and
 * Source walk the same declarations and must agree on names, because the source defines what the
 * header declares. The descriptions for run time refer to each other by name, and the registry
 * gathers them through one list per schema file.
 */
#include "tools/schema-compiler/Generator.h"

#include "engine/thrift/MessageId.h"
#include "tools/schema-compiler/Schema.h"

#include <fmt/format.h>

#include <algorithm>
#include <fstream>
#include <iterator>
#include <map>
#include <set>

namespace {

// One row of the table below: the type's name in a schema, its C++ type, and the enumerator of
// thrift::Kind that describes it. ScalarOf searches by `name`; CppType and Maps::Describe read the
// other two.
struct Scalar {
  std::string_view name, cpp, kind;
};
constexpr Scalar kScalars[] = {
    {"bool", "bool", "Bool"},
    {"byte", "std::int8_t", "Byte"},
    {"ubyte", "std::uint8_t", "UByte"},
    {"i16", "std::int16_t", "I16"},
    {"i32", "std::int32_t", "I32"},
    {"u32", "std::uint32_t", "U32"},
    {"i64", "std::int64_t", "I64"},
    {"double", "double", "Double"},
    {"float", "float", "Float"},
    {"datetime", "engine::DateTime", "DateTime"},
    {"timespan", "engine::TimeSpan", "TimeSpan"},
    {"string", "std::string", "String"},
};

// Returns null for lists, maps, enumerations and records, and callers use that as the test for a
// scalar.
const Scalar* ScalarOf(const Type& type) {
  auto found =
      std::find_if(std::begin(kScalars), std::end(kScalars), [&](auto& scalar) { return scalar.name == type.name; });
  return found == std::end(kScalars) ? nullptr : found;
}

// Returns the type's name with its namespace, because a field may have the same name as a type.
std::string FullName(const Declaration& declaration) {
  return "::" + declaration.file->space->cpp + "::" + declaration.name;
}

bool IsRecord(const Type& type) { return type.declaration && !type.declaration->IsEnum(); }

// Tells which types are returned by value and set inline. So it also holds for bool, datetime,
// timespan and enumerations.
bool IsNumber(const Type& type) {
  return ScalarOf(type) ? type.name != "string" : type.declaration && type.declaration->IsEnum();
}

// Builds nested types from the inside out: a map from i32 to a list of string becomes
// engine::OrderedMap<std::int32_t, std::vector<std::string>>. A name that is neither a scalar, a
// list nor a map must have its declaration set, because that is followed without a test.
std::string CppType(const Type& type) {
  if (const Scalar* scalar = ScalarOf(type)) return std::string(scalar->cpp);
  if (type.name == "list") return "std::vector<" + CppType(type.arguments[0]) + ">";
  if (type.name == "map")
    return "engine::OrderedMap<" + CppType(type.arguments[0]) + ", " + CppType(type.arguments[1]) + ">";
  std::string name = FullName(*type.declaration);
  return IsRecord(type) ? "std::shared_ptr<" + name + ">" : name;
}

// Calls the visitor for the type and then for its arguments at every depth, so a record in a list
// in a map is found, too.
void Visit(const Type& type, const auto& visitor) {
  visitor(type);
  for (const Type& argument : type.arguments) Visit(argument, visitor);
}

void VisitTypes(const SchemaFile& file, const auto& visitor) {
  for (const auto& declaration : file.declarations) {
    if (declaration->IsEnum()) continue;
    for (const Member& field : declaration->members) Visit(field.type, visitor);
  }
}

std::string Opening(const Space& space) { return "namespace " + space.cpp + " {\n"; }
std::string Closing(const Space& space) { return "}  // namespace " + space.cpp + "\n"; }
// Has no extension. The names of written files and the #include lines both come from here, so they
// cannot drift apart.
std::string PathOf(const SchemaFile& file) { return "schema/" + file.space->folder + "/" + file.stem; }
std::string HeaderOf(const SchemaFile& file) { return PathOf(file) + ".h"; }

// The underlying type must be the one that EnumHeader writes, or the compiler rejects the later
// definition.
std::string Forward(const Declaration& declaration) {
  return declaration.IsEnum() ? "enum class " + declaration.name + " : std::int32_t;\n"
                              : "class " + declaration.name + ";\n";
}

using Declarations = std::map<std::string, const Declaration*>;

// Returns the declarations of all enumerations and records that the file's fields use, sorted into their namespaces.
// `declare` writes each of them.
std::string Declared(const SchemaFile& file, const auto& declare) {
  // The keys are addresses, so a file's `space` must point into Schema::kSpaces itself: a copy
  // would not be found below. The names are sorted, so the same schema gives the same text on each
  // run.
  std::map<const Space*, Declarations> used;
  VisitTypes(file, [&](const Type& type) {
    if (type.declaration) used[type.declaration->file->space][type.declaration->name] = type.declaration;
  });
  std::string text;
  for (const Space& space : Schema::kSpaces) {
    if (!used.contains(&space)) continue;
    text += Opening(space);
    for (auto& [name, declaration] : used[&space]) text += declare(*declaration);
    text += Closing(space) + "\n";
  }
  return text;
}

// -- headers -------------------------------------------------------------------------------------

std::string EnumHeader(const Declaration& declaration) {
  std::string text = fmt::format("enum class {} : std::int32_t {{\n", declaration.name);
  for (const Member& member : declaration.members) text += fmt::format("  {} = {},\n", member.name, member.number);
  return text + fmt::format(
                    "}};\nstd::string_view NameOf({0} value);\nbool Parse(std::string_view name, {0}& value);\n"
                    "extern const engine::thrift::EnumNames k{0}Names;\n\n",
                    declaration.name);
}

// A base named in the schema wins over the keyword. The role classes are those of the text kRoles
// below, and records and tables without a base get the plain Record.
std::string BaseOf(const Declaration& declaration) {
  if (declaration.base) return FullName(*declaration.base);
  if (declaration.keyword == "request") return "::Kivra::ReqBase";
  if (declaration.keyword == "answer") return "::Kivra::AckBase";
  if (declaration.keyword == "notification") return "::Kivra::NotiBase";
  if (declaration.keyword == "route") return "::Kivra::RouteBase";
  return "engine::thrift::Record";
}

std::string FieldHeader(const Declaration& declaration, const Member& field) {
  std::string type = CppType(field.type);
  // Strings, containers and records count as references: their getter returns a const reference,
  // and their setter is only declared here, for RecordSource to define.
  bool isContainer = !field.type.arguments.empty(), isReference = !IsNumber(field.type);
  // A getter with the name of its class would be a constructor.
  std::string getter = field.name == declaration.name ? "Get" + field.name : field.name;
  std::string text = isReference ? fmt::format("  const {}& {}() const {{ return {}_; }}\n", type, getter, field.name)
                                 : fmt::format("  {} {}() const {{ return {}_; }}\n", type, getter, field.name);
  // Lets callers fill the container in place. Only the setter marks the field in `isset`; this
  // getter leaves the mark as it is.
  if (isContainer) text += fmt::format("  {}& {}() {{ return {}_; }}\n", type, getter, field.name);
  std::string setter = fmt::format("  void Set{}({} value)", field.name, type);
  return text + setter + (isReference ? ";\n" : fmt::format(" {{ {0}_ = value, isset.{0} = true; }}\n", field.name));
}

std::string RecordHeader(const Declaration& declaration, bool isBase) {
  // `final` is left out when another record derives from this one. The destructor is only
  // declared, and RecordSource defines it.
  std::string text = fmt::format(
      "extern const engine::thrift::RecordType k{0}Type;\nclass {0}{1} : public {2} {{\n public:\n  ~{0}() override;\n",
      declaration.name, isBase ? "" : " final", BaseOf(declaration));
  for (const Member& field : declaration.members) text += "\n" + FieldHeader(declaration, field);
  if (declaration.IsTable()) {
    // The first member of a table must be a map, and it must be called Records, because the Item
    // that RecordSource writes looks into Records_. A string key is taken as a string_view, so
    // that callers need not build a string to look something up.
    const Type& map = declaration.members[0].type;
    bool isText = map.arguments[0].name == "string";
    text += fmt::format("  // The record under the key, or null.\n  {} Item({} key) const;\n",
                        CppType(map.arguments[1]), isText ? "std::string_view" : CppType(map.arguments[0]));
  }
  // A record without fields gets neither `isset` nor kFields. RecordSource makes the same
  // distinction and writes "0, {}" in their place, so the two conditions must change together.
  if (!declaration.members.empty()) {
    text += "\n  struct Isset {\n";
    for (const Member& field : declaration.members) text += fmt::format("    bool {} = false;\n", field.name);
    text += "  } isset;\n";
  }
  text +=
      "\n  const engine::thrift::RecordType& GetRecordType() const override;\n"
      "  static constexpr const engine::thrift::RecordType& kRecordType = k" +
      declaration.name + "Type;\n";
  if (!declaration.members.empty()) text += "  static const engine::thrift::Field kFields[];\n\n private:\n";
  for (const Member& field : declaration.members) {
    // Numbers and enumerations would start with random values without the braces. Strings,
    // containers and pointers start empty by themselves.
    text += fmt::format("  {} {}_{};\n", CppType(field.type), field.name, IsNumber(field.type) ? "{}" : "");
  }
  return text + "};\n\n";
}

std::string Header(const SchemaFile& file, const std::set<const Declaration*>& bases) {
  // Sets keep the includes sorted and free of duplicates. The loops below add to them while they
  // write the body, so the lines with #include can be put together only after the body is
  // complete.
  std::set<std::string> standard = {"<cstdint>"}, own;
  auto uses = [&](const Type& type) {
    if (type.name == "string") standard.insert("<string>");
    if (type.name == "list") standard.insert("<vector>");
    if (type.name == "map") own.insert("\"engine/thrift/OrderedMap.h\"");
    if (type.name == "datetime" || type.name == "timespan") own.insert("\"engine/platform/time/DateTime.h\"");
    if (IsRecord(type)) standard.insert("<memory>");
  };
  VisitTypes(file, uses);
  // The forward declarations let a record refer to one that is defined later or in another file,
  // without including its header.
  std::string body = Declared(file, Forward) + Opening(*file.space) + "\n";
  for (const auto& declaration : file.declarations) {
    if (declaration->IsEnum()) standard.insert("<string_view>");
    if (declaration->IsEnum()) body += EnumHeader(*declaration);
  }
  for (const auto& declaration : file.declarations) {
    if (declaration->IsEnum()) continue;
    if (declaration->IsTable()) standard.insert("<string_view>");
    own.insert(declaration->IsMessage() ? "\"schema/wire/Roles.h\"" : "\"engine/thrift/Record.h\"");
    // To derive from a class the compiler needs its whole definition, so a forward declaration is
    // not enough here. A base from the same file needs no include, but must come earlier in
    // `declarations`, because the records are written in that order.
    if (declaration->base && declaration->base->file != &file)
      own.insert('"' + HeaderOf(*declaration->base->file) + '"');
    body += RecordHeader(*declaration, bases.contains(declaration.get()));
  }
  std::string text = "// Made from schema/" + file.space->folder + "/" + file.name + ".\n#pragma once\n\n";
  for (auto& header : own) text += "#include " + header + "\n";
  text += own.empty() ? "" : "\n";
  for (auto& header : standard) text += "#include " + header + "\n";
  return text +
         "\nnamespace engine::thrift {\nstruct EnumNames;\nstruct Field;\nstruct RecordType;\n}  // namespace "
         "engine::thrift\n\n" +
         body + Closing(*file.space);
}

// -- sources -------------------------------------------------------------------------------------

std::string EnumSource(const Declaration& declaration) {
  std::string text = fmt::format("static constexpr thrift::EnumNames::Member k{}Members[] = {{\n", declaration.name);
  for (const Member& member : declaration.members)
    text += fmt::format("    {{{}, \"{}\"}},\n", member.number, member.name);
  // The written Parse assigns `value` only when the name is known: && stops before the assignment
  // otherwise, and the comma makes the whole expression true after it.
  return text +
         fmt::format(
             "}};\nconstinit const thrift::EnumNames k{0}Names = {{\"{1}.{0}\", k{0}Members}};\n"
             "std::string_view NameOf({0} value) {{ return k{0}Names.NameOf(static_cast<std::int32_t>(value)); }}\n"
             "bool Parse(std::string_view name, {0}& value) {{\n  std::int32_t number;\n"
             "  return k{0}Names.Parse(name, number) && (value = static_cast<{0}>(number), true);\n}}\n\n",
             declaration.name, declaration.file->space->full);
}

// Returns the name of the constant that describes an enumeration or a record at run time.
std::string DescriptionOf(const Declaration& declaration) {
  return "k" + declaration.name + (declaration.IsEnum() ? "Names" : "Type");
}

// Writes the descriptions of the fields' types. A map type that a file uses several times is described once.
class Maps {
 public:
  explicit Maps(std::string stem) : stem_(std::move(stem)) {}

  // Returns an expression for the type and, as a side effect, adds a constant to Text for each new
  // map. So Text is complete only when all records of the file have been described.
  std::string Describe(const Type& type) {
    if (const Scalar* scalar = ScalarOf(type)) return "thrift::Kind::" + std::string(scalar->kind);
    if (type.declaration) return "::" + type.declaration->file->space->cpp + "::" + DescriptionOf(*type.declaration);
    if (type.name == "list") return "thrift::ListOf(" + Describe(type.arguments[0]) + ")";
    std::string map = "{" + Describe(type.arguments[0]) + ", " + Describe(type.arguments[1]) + "}";
    // The description itself is the key, so equal maps share one constant. Inner maps are
    // described first and get the lower number: in a file with the stem Shop, a map from string to
    // a map from i32 to i32 makes the inner one kShopMap1 and the outer one kShopMap2, whose text
    // may then name the first.
    auto [known, isNew] = names_.try_emplace(map, "k" + stem_ + "Map" + std::to_string(names_.size() + 1));
    if (isNew) Text += "constinit const thrift::MapType " + known->second + " = " + map + ";\n";
    return known->second;
  }

  std::string Text;

 private:
  std::map<std::string, std::string> names_;
  std::string stem_;
};

std::string RecordSource(const Declaration& declaration, Maps& maps) {
  // Links the schema's keywords to the enumerators of thrift::Role. The search below is not
  // checked for an end, so a new keyword needs a row here.
  constexpr std::pair<std::string_view, std::string_view> kRoles[] = {
      {"record", "Data"}, {"request", "Request"}, {"answer", "Answer"}, {"notification", "Notification"},
      {"route", "Route"}, {"table", "Table"}};
  auto role =
      std::find_if(std::begin(kRoles), std::end(kRoles), [&](auto& role) { return role.first == declaration.keyword; });
  const std::string& name = declaration.name;
  std::string full = declaration.file->space->full + "." + name;
  std::string text = fmt::format(
      "{0}::~{0}() = default;\n"
      "const thrift::RecordType& {0}::GetRecordType() const {{ return kRecordType; }}\n",
      name);
  for (const Member& field : declaration.members) {
    if (IsNumber(field.type)) continue;
    // The value arrives as the setter's own copy and is swapped in, so its contents are not copied
    // a second time. The old contents go away with the parameter.
    text += fmt::format("void {0}::Set{1}({2} value) {{ {1}_.swap(value), isset.{1} = true; }}\n", name, field.name,
                        CppType(field.type));
  }
  if (!declaration.members.empty()) {
    text += fmt::format("constinit const thrift::Field {}::kFields[] = {{\n", name);
    // The same order of members is used for `isset` in RecordHeader, so the first flag belongs to
    // the first entry of kFields, and so on.
    for (const Member& field : declaration.members) {
      text += fmt::format("    {{\"{1}\", {2}, offsetof({0}, {1}_), {3}}},\n", name, field.name, field.number,
                          maps.Describe(field.type));
    }
    text += "};\n";
  }
  // The hash is worked out now, from the full name, and written as a plain number; renaming a
  // record or its namespace therefore changes it. The written function builds the record in memory
  // that its caller provides, which must have room for sizeof the class.
  text += fmt::format(
      "constinit const thrift::RecordType k{0}Type = {{\n    \"{1}\", {2}, thrift::Role::{3}, sizeof({0}), "
      "{4},\n"
      "    [](void* place) -> thrift::Record* {{ return new (place) {0}; }}}};\n",
      name, full, engine::thrift::HashText(full), role->second,
      declaration.members.empty() ? "0, {}" : fmt::format("offsetof({0}, isset), {0}::kFields", name));
  if (declaration.IsTable()) {
    const Type& map = declaration.members[0].type;
    text += fmt::format(
        "{} {}::Item({} key) const {{\n  auto record = Records_.Find(key);\n  return record ? *record : nullptr;\n}}\n",
        CppType(map.arguments[1]), name,
        map.arguments[0].name == "string" ? "std::string_view" : CppType(map.arguments[0]));
  }
  return text + "\n";
}

std::string Source(const SchemaFile& file) {
  std::string text = "#include \"" + HeaderOf(file) + "\"\n\n#include \"engine/thrift/RecordType.h\"\n";
  // The generated code uses offsetof on records, which have virtual functions. All compilers that we use lay out their
  // fields like those of a plain structure, so the warning is turned off.
  text +=
      "\n#include <cstddef>\n\n#pragma GCC diagnostic ignored \"-Winvalid-offsetof\"\n\nnamespace thrift = "
      "engine::thrift;\n\n" +
      Declared(file,
               [](const Declaration& declaration) {
                 // The descriptions of the types in use are only declared, so the fields can point
                 // to those of other files without including their headers, and records can refer
                 // to each other in a circle.
                 return fmt::format("extern const thrift::{} {};\n", declaration.IsEnum() ? "EnumNames" : "RecordType",
                                    DescriptionOf(declaration));
               }) +
      Opening(*file.space) + "\n";
  Maps maps(file.stem);
  // The body is built before it is added to the text, because describing the fields fills
  // maps.Text, and those constants must stand above the records that use them.
  std::string body, types;
  for (const auto& declaration : file.declarations) {
    body += declaration->IsEnum() ? EnumSource(*declaration) : RecordSource(*declaration, maps);
    if (!declaration->IsEnum()) types += "    &" + DescriptionOf(*declaration) + ",\n";
  }
  if (!maps.Text.empty()) text += "namespace {\n" + maps.Text + "}  // namespace\n\n";
  text += body;
  if (!types.empty()) {
    // The line with `extern` is needed because no header declares the list: a constant in a
    // namespace is otherwise visible in its own file only, and the registry could not be linked to
    // it.
    text += fmt::format(
        "static constexpr const thrift::RecordType* kTypesOf{0}[] = {{\n{1}}};\n"
        "extern const std::span<const thrift::RecordType* const> k{0}Types;\n"
        "constinit const std::span<const thrift::RecordType* const> k{0}Types = kTypesOf{0};\n\n",
        file.stem, types);
  }
  return text + Closing(*file.space);
}

// -- Forward.h and the registry ------------------------------------------------------------------

// Returns the text of Forward.h. Nearly every file includes it, and is built again when a name is added. So it leaves
// out messages and the types of their field Result: the few headers that name one declare it themselves.
std::string ForwardHeader(const Schema& schema, const Space& space) {
  Declarations all;
  // These names are gathered first and removed after the loops, because a type may be declared
  // after the message whose field uses it, or in another file.
  std::set<std::string> results;
  for (const auto& file : schema.Files) {
    if (file->space != &space) continue;
    for (const auto& declaration : file->declarations) {
      if (!declaration->IsMessage()) {
        all[declaration->name] = declaration.get();
        continue;
      }
      for (const Member& field : declaration->members) {
        if (field.name == "Result") results.insert(field.type.name);
      }
    }
  }
  for (const std::string& name : results) all.erase(name);
  std::string text = "#pragma once\n\n#include <cstdint>\n\n" + Opening(space) + "\n";
  for (auto& [name, declaration] : all) text += Forward(*declaration);
  return text + "\n" + Closing(space);
}

// Written out as it stands, so its braces are single. BaseOf names these classes, and must change
// with them.
constexpr std::string_view kRoles = R"(#pragma once

#include "engine/thrift/Record.h"

// The role of a record decides how it is sent and who takes it when it arrives.
namespace Kivra {

// What the client asks a server.
class ReqBase : public engine::thrift::Record {};
// A server's answer to the oldest open request.
class AckBase : public engine::thrift::Record {};
// What a server tells unasked.
class NotiBase : public engine::thrift::Record {};
// What the clients in one town tell each other.
class RouteBase : public engine::thrift::Record {};

}  // namespace Kivra
)";

constexpr std::string_view kRegistryHeader = R"(#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace engine::thrift {
struct RecordType;
}

namespace Kivra {

// Every record and table there is.
std::span<const engine::thrift::RecordType* const> AllRecordTypes();

// By its full name, as in "Kivra.FarmCropAddReq" or "Kivra.Blueprint.L10N.CropTable"; null when there is none.
const engine::thrift::RecordType* FindRecordType(std::string_view name);

// The answers, notifications and routes: what can arrive from a server.
std::span<const engine::thrift::RecordType* const> ArrivingTypes();

}  // namespace Kivra
)";

// Writes the source that joins the lists of all schema files. Its two pieces are gathered in one
// pass: `declarations` makes the lists known in their namespaces, and `lists` names their
// addresses.
std::string Registry(const Schema& schema) {
  std::string declarations, lists;
  for (const Space& space : Schema::kSpaces) {
    declarations += Opening(space);
    for (const auto& file : schema.Files) {
      // Source writes no list for a file that has only enumerations. This test must agree with
      // that, or the registry would name a list that does not exist and fail to link.
      bool hasRecords =
          std::any_of(file->declarations.begin(), file->declarations.end(), [](auto& d) { return !d->IsEnum(); });
      if (file->space != &space || !hasRecords) continue;
      declarations +=
          fmt::format("extern const std::span<const engine::thrift::RecordType* const> k{}Types;\n", file->stem);
      // The address is taken, not the span: the contents are defined in another source, so a
      // constexpr array could not hold them, but addresses of such objects are constants.
      lists += fmt::format("    &{}::k{}Types,\n", space.cpp, file->stem);
    }
    declarations += Closing(space);
  }
  // This text goes through fmt, so braces meant for the C++ code are doubled. The written
  // AllRecordTypes sorts by name, and FindRecordType depends on it, because it searches by halves.
  return fmt::format(R"(#include "schema/Registry.h"

#include "engine/thrift/RecordType.h"

#include <algorithm>
#include <vector>

{}
namespace Kivra {{

using engine::thrift::RecordType;
using engine::thrift::Role;
using Types = std::vector<const RecordType*>;

static constexpr const std::span<const RecordType* const>* kLists[] = {{
{}}};

std::span<const RecordType* const> AllRecordTypes() {{
  static const Types all = [] {{
    Types types;
    for (auto* list : kLists) types.insert(types.end(), list->begin(), list->end());
    std::sort(types.begin(), types.end(), [](auto* a, auto* b) {{ return a->name < b->name; }});
    return types;
  }}();
  return all;
}}

const RecordType* FindRecordType(std::string_view name) {{
  auto all = AllRecordTypes();
  auto found = std::lower_bound(all.begin(), all.end(), name, [](auto* type, auto& name) {{ return type->name < name; }});
  return found != all.end() && (*found)->name == name ? *found : nullptr;
}}

std::span<const RecordType* const> ArrivingTypes() {{
  static const Types arriving = [] {{
    Types types;
    for (auto* type : AllRecordTypes()) {{
      if (type->role == Role::Answer || type->role == Role::Notification || type->role == Role::Route) types.push_back(type);
    }}
    return types;
  }}();
  return arriving;
}}

}}  // namespace Kivra
)",
                     declarations, lists);
}

// Writes files below one folder and remembers their paths. RemoveOthers deletes what is not among
// them, so it may be called only after the last Write.
class Output {
 public:
  explicit Output(const std::filesystem::path& folder) : folder_(folder) {}

  void Write(const std::string& name, std::string_view text) {
    std::filesystem::path path = folder_ / name;
    // Must happen before the return below: otherwise RemoveOthers would delete the files whose
    // text has not changed.
    written_.insert(path);
    std::ifstream old(path, std::ios::binary);
    // A file with the same text is left alone and keeps its time of change, so that the build does
    // not compile again whatever includes it. Both streams are binary, so that the comparison sees
    // exactly the bytes that were written.
    if (old && std::string(std::istreambuf_iterator<char>(old), {}) == text) return;
    std::filesystem::create_directories(path.parent_path());
    std::ofstream stream(path, std::ios::binary);
    stream << text;
    // A stream that could not be opened fails here as well. The exception leaves Generate before
    // RemoveOthers, so nothing is deleted after a failed write.
    if (!stream.flush()) throw std::runtime_error("Cannot write " + path.string());
  }

  // Removes the files that were made from schema files that no longer exist. Otherwise code could still include them.
  void RemoveOthers() {
    // The paths are collected first, because removing files while the iterator walks through their
    // folders could upset it. The folder "schema" belongs to the generator alone: a file put there
    // by hand is deleted, too.
    std::vector<std::filesystem::path> others;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder_ / "schema")) {
      if (entry.is_regular_file() && !written_.contains(entry.path())) others.push_back(entry.path());
    }
    for (const auto& path : others) std::filesystem::remove(path);
  }

 private:
  std::filesystem::path folder_;
  std::set<std::filesystem::path> written_;
};

}  // namespace

void Generate(const Schema& schema, const std::filesystem::path& folder) {
  // Must be complete before the first header is written, because a record may be extended in a
  // later file and must not be `final` then. Records without a base add a null here, which does no
  // harm: Header looks up only real declarations.
  std::set<const Declaration*> bases;
  for (const auto& file : schema.Files) {
    for (const auto& declaration : file->declarations) bases.insert(declaration->base);
  }
  Output output(folder);
  for (const auto& file : schema.Files) {
    output.Write(PathOf(*file) + ".h", Header(*file, bases));
    output.Write(PathOf(*file) + ".cpp", Source(*file));
  }
  for (const Space& space : Schema::kSpaces) {
    output.Write("schema/" + space.folder + "/Forward.h", ForwardHeader(schema, space));
  }
  output.Write("schema/wire/Roles.h", kRoles);
  output.Write("schema/Registry.h", kRegistryHeader);
  output.Write("schema/Registry.cpp", Registry(schema));
  output.RemoveOthers();
}
