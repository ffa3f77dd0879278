#pragma once

#include <string>
#include <string_view>

// Names and folders for the pictures that the player takes.
namespace PictureFiles {

// Returns a name for a new PNG file, made of the prefix and the time.
std::string NewName(std::string_view prefix);
// Creates the game's folder in a phone's external storage if it is missing, and returns its path. Errors are written to
// the event log under `origin`. Returns an empty string if the phone does not tell where its storage is.
std::string MakeExternalFolder(std::string_view origin);

}  // namespace PictureFiles
