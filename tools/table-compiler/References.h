#pragma once

#include "tools/table-compiler/LinedJson.h"

#include <functional>
#include <string>
#include <string_view>

// Finds the numbers that name rows of design tables. References.cpp lists the fields with such numbers, and the table
// to which each field refers. It does so for the tables themselves and for the sandbox's world.
namespace references {

// Called with a number, the name of its field, and the table whose row it names.
using Visitor =
    std::function<void(const nlohmann::ordered_json& number, const std::string& field, std::string_view table)>;

// Calls the visitor for all numbers of a file that name a row, except 0, which names none. Some fields mean different
// tables in different files, so the file's name is needed, too.
void Visit(const std::string& fileName, const nlohmann::ordered_json& file, const Visitor& visitor);

// Returns the table to whose rows the field refers. Returns an empty string if there is none, or if it depends on what
// stands around the field.
std::string_view TableOf(const std::string& field);

// Returns the rows of a table by their numbers. `table` is the name of its file, such as "Stuff", or "en/Stuff" for its
// texts. nullptr if the file cannot be read.
using FindRows = std::function<const nlohmann::ordered_json*(const std::string& table)>;

// Returns a line "file:line: what is wrong" for each row that the file names and that is missing in its table.
std::string FaultsOf(const std::string& fileName, const LinedJson& file, const FindRows& findRows);

// Returns a line "file:line: what is wrong" for each row of this table whose number is missing in a table that must
// have it, too: a crop needs its goods, and most things need their names.
std::string MissingBeside(const std::string& table, const LinedJson& file, const FindRows& findRows);

}  // namespace references
