#pragma once

#include <string>

// Makes stand-ins for missing art. If the design tables or the program name a model, clip, picture or sound that is not
// among the assets, a simple one of its kind and size is made: a house looks like a house, a carrot like a carrot.
namespace standins {

class Filler;

// Makes all stand-ins from these motifs (Motifs.h): those for the archives in archives/ of the output folder, and the
// application's own in resources/.
void Draw(const std::string& motifs, const std::string& output);
// Draws the banners below "offers/" that the world's images lack. Each shows what its offer holds. The offers are read
// from the world's files and from the tables, the icons of goods from the archives.
void DrawOffers(const std::string& world, const std::string& tables, const std::string& archives,
                const std::string& output);

// Each family of stand-ins has a folder. In it, the file with the folder's name lists which stand-ins are made for
// which rows.

// Adds what players build, plant and put up out of doors, and what lies about there.
void FillTown(Filler& filler);
// Adds the ground of each map, its surroundings, and what stands on it from the start.
void FillLand(Filler& filler);
// Adds interiors with their floors, wallpapers and furniture.
void FillRooms(Filler& filler);
// Adds livestock, pets, wild animals and fish.
void FillAnimals(Filler& filler);
// Adds skeletons, faces, hair, clothes and tools, and the portraits of villagers.
void FillPeople(Filler& filler);
// Adds the sets of clips with which people move.
void FillMotions(Filler& filler);
// Adds sparkles, smoke, splashes and weather.
void FillEffects(Filler& filler);
// Adds the icons and pictures that screens ask for.
void FillPictures(Filler& filler);
// Adds the title music and the small icons that ship with the application.
void FillResources(Filler& filler);
// Return the bytes of a PNG file.
std::string SkinFragmentsIcon();
std::string SignIcon(const char* sign);
// Adds the music, and the sounds of things.
void FillSounds(Filler& filler);
std::string TitleMusic();  // the bytes of a WAV file

}  // namespace standins
