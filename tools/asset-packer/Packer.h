#pragma once

#include "engine/platform/files/Archive.h"

#include <string>
#include <vector>

// Packs the files below assets/ into the archives that the client reads, and writes the manifest that lists them.
namespace packer {

struct Source {
  // The archive's file name without its extension: gamedata, prop_3.
  std::string Name;
  std::vector<engine::ArchiveFile> Files;
  // The names of other archives that this one's assets refer to.
  std::vector<std::string> Dependencies;
};

// Returns a source for each folder in this one, with the folder's name. The client looks for an asset under its
// archive's name: prop_3/Misc/Bell.png becomes "Assets/Abs/prop_003/Misc/Bell.png".
std::vector<Source> ReadFolders(const std::string& folder);

// Returns the kind of an asset by its file's extension.
std::string KindOf(std::string_view name);
// Returns the name that a file in the folder of `archive` gets within the archive.
std::string AssetName(const std::string& archive, std::string_view file);

// Writes the file unless it has these bytes already, so that the build does not make anew what depends on it.
void WriteIfChanged(const std::string& path, const std::string& bytes);

// Writes NAME.ttrs for each source, and Meta.json. Sources with the same name are joined in one archive. Archives
// without a source are removed, and unchanged files are left untouched.
void Write(std::vector<Source> sources, const std::string& folder);

}  // namespace packer
