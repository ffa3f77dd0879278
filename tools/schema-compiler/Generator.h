#pragma once

#include <filesystem>

class Schema;

// Writes the classes into the folder: for schema/wire/farm.schema the files schema/wire/Farm.h and Farm.cpp, for each
// namespace a Forward.h that declares most of its names, and schema/Registry.h with the table of all records. Files
// whose content stays the same are not written, so that only code that uses a changed declaration is built again.
void Generate(const Schema& schema, const std::filesystem::path& folder);
