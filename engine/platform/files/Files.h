#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The application's folders and the files in them. Paths are UTF-8 with '/'. A function that fails throws
// std::runtime_error with the path and the reason in its text. Any thread may call these functions.
namespace engine::Files {

// The folder for files that the player would miss: preferences, secrets, saved games. Taken from KIVRA_DATA, else below
// the user's data folder.
std::string DataFolder();
// The folder for files that can be downloaded again. Taken from KIVRA_CACHE, else below the user's cache folder.
std::string CacheFolder();
// The folder of the assets that come with the application. Taken from KIVRA_ASSETS, else `assets` beside the program or
// one folder above it.
std::string AssetFolder();
// Sets other folders, for tests and for clients that run side by side. An empty string leaves that folder as it is.
// Call this before preferences or archives are used.
void SetFolders(const std::string& data, const std::string& cache, const std::string& assets);

// Returns the whole file, or an empty optional if there is none.
std::optional<std::string> Read(const std::string& path);
// Replaces the whole file, or creates it and the folders above it. After a crash the file holds either the old bytes or
// the new ones. Only its owner can read a private file.
void Write(const std::string& path, std::string_view bytes, bool isPrivate = false);
// Overwrites the file in place; `bytes` must be at least as long as the file. This also works on a full device if the
// file does not grow, but the file can be lost if the power fails meanwhile.
void Overwrite(const std::string& path, std::string_view bytes);
bool Exists(const std::string& path);
// Removes a file, or a folder with its contents. Returns false if there was none.
bool Remove(const std::string& path);
// Returns a path that is still free, such as "secrets.damaged2", under which a damaged file can be kept.
std::string NameForDamaged(const std::string& path);
// Creates the folder and those above it, unless they exist.
void MakeFolder(const std::string& path);
// Returns the files in the folder and in all folders below it, as sorted paths relative to `folder`. The list is empty
// if there is no such folder.
std::vector<std::string> List(const std::string& folder);

std::string_view WithoutExtension(std::string_view path);
// Returns the path of `name` in the folder, for a name that comes from outside. Throws if the name is empty or could
// lead out of the folder.
std::string Join(const std::string& folder, std::string_view name);

}  // namespace engine::Files
