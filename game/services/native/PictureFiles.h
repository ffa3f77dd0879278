#pragma once

#include <string>
#include <string_view>

// Where the pictures go that the player takes.
namespace PictureFiles {

// The prefix, "_" and the time.
std::string NewName(std::string_view prefix);
// The game's own folder in a phone's external storage, which is made if need be. What fails is written to the event
// log under that origin; empty when the phone does not tell where its storage is.
std::string MakeExternalFolder(std::string_view origin);

}  // namespace PictureFiles
