#pragma once

#include <string>
#include <string_view>

// The files of the town maps, as the map tool writes them. The placeholder in a file name is the map's number.
namespace MapToolConfig {

inline constexpr int GridTextureWidth = 256;
inline constexpr int GridTextureHeight = 256;
inline constexpr std::string_view DataPath = "ABs/GameData/Maps";
inline constexpr std::string_view FilenameMaterial = "Map{:02}.Mat.bytes";
inline constexpr std::string_view FileNameElement = "Map{:02}.Element.bytes";
inline constexpr std::string_view FilenameRegions[] = {
    "Map{:02}.Walkable.bytes",  "Map{:02}.Estate.bytes",  "Map{:02}.Estate2.bytes",
    "Map{:02}.Droppable.bytes", "Map{:02}.Estate3.bytes",
};
inline constexpr int MaxMaterialUndoAction = 100;
inline constexpr int MaxRegionUndoAction = 100;
inline constexpr int MaxElementUndoAction = 100;

std::string GetFilePath(std::string_view nameFormat, int mapNumber);
std::string GetOutputFilePath(std::string_view nameFormat, int mapNumber);

}  // namespace MapToolConfig
