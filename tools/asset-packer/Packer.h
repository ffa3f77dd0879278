#pragma once

#include "engine/platform/files/Archive.h"

#include <string>
#include <vector>

// Packs what stands below assets/ into the archives that the client reads, with the manifest that lists them.
namespace packer {

struct Source {
  // The archive's file name without its extension: gamedata, prop_3.
  std::string Name;
  std::vector<engine::ArchiveFile> Files;
  // The names of other archives that its assets refer to.
  std::vector<std::string> Dependencies;
};

// One source for each folder in this one, named after it. prop_3/Misc/Bell.png becomes the asset
// "Assets/Abs/prop_003/Misc/Bell.png": under such names the client looks.
std::vector<Source> ReadFolders(const std::string& folder);

// What an asset is, by its file's extension.
std::string KindOf(std::string_view name);
// The name of a file of an archive's folder within the archive.
std::string AssetName(const std::string& archive, std::string_view file);

// Leaves a file alone that has these bytes already, so that nothing that is made from it is made anew.
void WriteIfChanged(const std::string& path, const std::string& bytes);

// Writes NAME.ttrs for each source and Meta.json. Sources of one name make one archive. Archives from an earlier run
// that have no source any more are removed; what has not changed is left untouched.
void Write(std::vector<Source> sources, const std::string& folder);

}  // namespace packer
