#pragma once

#include <filesystem>

class Schema;

// Writes the classes: for schema/wire/farm.schema the files schema/wire/Farm.h and Farm.cpp below the folder, for each
// namespace a Forward.h with all names but those of messages, and schema/Registry.h with the table of all records. A
// file whose content would be the same is left alone, so that only what uses a changed declaration is built again.
void Generate(const Schema& schema, const std::filesystem::path& folder);
