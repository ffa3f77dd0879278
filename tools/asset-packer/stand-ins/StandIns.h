#pragma once

#include <string>

// What nobody has drawn yet. For every model, clip, picture and sound that the design tables and the program ask for by
// name, and that is not among the assets, a simple one of its kind and size is made: a house looks like a house, a
// carrot like a carrot.
namespace standins {

class Filler;

// Makes all of them after these motifs (Motifs.h): those of the archives below archives/ of the output, and those of
// the application itself in resources/.
void Draw(const std::string& motifs, const std::string& output);
// Draws the banners that offers name in "offers/" and that the world's images lack, each with what its offer holds. The
// offers stand in the world's files and in the tables, the icons of goods in the archives.
void DrawOffers(const std::string& world, const std::string& tables, const std::string& archives,
                const std::string& output);

// Each family has a folder, and in it a file of its own name with the list of what is made for whom.

// What a player builds, plants and puts up out of doors, and what lies about there.
void FillTown(Filler& filler);
// The ground of each map, what surrounds it, and what stands on it from the start.
void FillLand(Filler& filler);
// Interiors, with their floors, wallpapers and furniture.
void FillRooms(Filler& filler);
// Livestock, pets, wild animals and fish.
void FillAnimals(Filler& filler);
// Skeletons, faces, hair, clothes and tools, and the portraits of villagers.
void FillPeople(Filler& filler);
// The sets of clips that people move by.
void FillMotions(Filler& filler);
// Sparkles, smoke, splashes and weather.
void FillEffects(Filler& filler);
// Icons and pictures that screens ask for.
void FillPictures(Filler& filler);
// What the application shows before anything has been downloaded, and the signs of its lists.
void FillResources(Filler& filler);
// The bytes of PNG files.
std::string SkinFragmentsIcon();
std::string SignIcon(const char* sign);
// Music and the sounds of things.
void FillSounds(Filler& filler);
std::string TitleMusic();  // the bytes of a WAV file

}  // namespace standins
