#pragma once

#include "tools/table-compiler/LinedJson.h"

#include <functional>
#include <string>
#include <string_view>

// Which number names a row of which design table. That is declared once, in References.cpp, for the tables themselves
// and for the sandbox's world.
namespace references {

// The number, the name of the field that has it, and the table.
using Visitor =
    std::function<void(const nlohmann::ordered_json& number, const std::string& field, std::string_view table)>;

// Tells all numbers of a file that name a row; 0 names none. The file's name decides where a field's does not.
void Visit(const std::string& fileName, const nlohmann::ordered_json& file, const Visitor& visitor);

// The table that a field's numbers belong to, wherever it stands; empty when that depends, or when they name no rows.
std::string_view TableOf(const std::string& field);

// A table's rows by their numbers: "Stuff", or "en/Stuff" for its texts. Null when nobody can tell, for the file is
// broken.
using FindRows = std::function<const nlohmann::ordered_json*(const std::string& table)>;

// A line "file:line: what is wrong" for each row that the file names and its table lacks.
std::string FaultsOf(const std::string& fileName, const LinedJson& file, const FindRows& findRows);

// The same for the rows of its number that a row needs in other tables: a crop its goods, and most things their names.
std::string MissingBeside(const std::string& table, const LinedJson& file, const FindRows& findRows);

}  // namespace references
