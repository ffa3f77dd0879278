#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The application's folders and the files in them. Paths are UTF-8 with '/'. What fails throws std::runtime_error with
// the path and the reason in its text. Any thread may call.
namespace engine::Files {

// What the player would miss: preferences, secrets, saved games. From KIVRA_DATA, else below the user's data folder.
std::string DataFolder();
// What can be fetched again. From KIVRA_CACHE, else below the user's cache folder.
std::string CacheFolder();
// The assets that come with the application. From KIVRA_ASSETS, else `assets` beside the program or one folder above
// it.
std::string AssetFolder();
// Clients side by side and tests use folders of their own. An empty text leaves that folder as it is. To be called
// before anybody has asked for preferences or archives.
void SetFolders(const std::string& data, const std::string& cache, const std::string& assets);

// The whole file, or nothing when there is none.
std::optional<std::string> Read(const std::string& path);
// Replaces the whole file, or makes it and the folders above it. Whatever happens in the middle, the file holds the old
// bytes or the new ones. A private file can be read by its owner only.
void Write(const std::string& path, std::string_view bytes, bool isPrivate = false);
// Writes over the file's own bytes, of which there are as many. A full device takes this, too, but losing power in the
// middle can cost the file.
void Overwrite(const std::string& path, std::string_view bytes);
bool Exists(const std::string& path);
// Removes a file, or a folder with all it holds. False when there was none.
bool Remove(const std::string& path);
// Makes a folder and those above it, where they are not there yet.
void MakeFolder(const std::string& path);
// The files in a folder and in all folders below it, as paths from there, in order. None when there is no such folder.
std::vector<std::string> List(const std::string& folder);

// The path of something in a folder whose name comes from outside. Throws when the name would lead out of the folder.
std::string Join(const std::string& folder, std::string_view name);

}  // namespace engine::Files
