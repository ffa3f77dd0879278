#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <nlohmann/json_fwd.hpp>

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <span>
#include <string>
#include <vector>

namespace engine {
struct Image;
}

namespace standins {

// A row of a design table that asks for an asset by name. It has only the columns that say how things look
// (Motifs.cpp); reading any other column throws.
class Row {
 public:
  Row(int id, std::string name, const nlohmann::json& fields) : Id(id), Name(std::move(name)), fields_(fields) {}

  int Id;
  std::string Name;

  // Return the value in the column: 0, false or empty if the row has none.
  int Number(const char* column) const;
  bool Flag(const char* column) const;
  std::string Text(const char* column) const;
  std::vector<std::string> Texts(const char* column) const;
  const nlohmann::json& Fields() const { return fields_; }
  // The cells and the height in the row's "Area"; 2 by 2 cells and 1 high if it has none.
  Cells Area() const;
  float Height() const;

 private:
  const nlohmann::json& fields_;
};

// An archive as the client asks for it: by type and number.
struct Shelf {
  Shelf(const char* type, int number = 0) : Type(type), Number(number) {}
  std::string Type;
  int Number;
};

// Says which column of a table names models, in which type of archive they belong, and which function makes them.
struct Models {
  const char *table, *column, *archive;
  Figure (*make)(const Row& row);
  const char* number = "BundleNumber";  // the column with the archive's number
};

// Makes the files that the archives lack. A file is only made if none of its name exists yet: a real asset replaces a
// stand-in, and of two stand-ins the first one counts.
class Filler {
 public:
  // `motifs` (Motifs.h) is all that stand-ins may be drawn from, because the build keeps the stand-ins for as long as
  // the motifs stay the same.
  explicit Filler(const std::string& motifs);
  ~Filler();

  // Returns the table's rows by their numbers; an empty object if there is no such table.
  const nlohmann::json& Table(const char* table) const;
  // Returns the table's rows that have a text in this column.
  std::vector<Row> Rows(const char* table, const char* column) const;

  // Returns the pictures of all lists in assets/pictures: each name, such as "GUITexItem/Emblem_01", with the word for
  // what it shows.
  std::vector<std::pair<std::string, std::string>> ListedPictures() const;

  // Adds a model with its icon for each row of these tables.
  void AddModels(std::span<const Models> list);
  // Adds the figure's template, and a picture of the figure below "Icons/".
  void AddModel(const Shelf& shelf, const Figure& figure);
  void AddTemplate(const Shelf& shelf, const Figure& figure, const std::string& folder = {});
  // `name` is without ".png". Finish() makes the pictures on several threads, because that takes long.
  void AddIcon(const Shelf& shelf, const std::string& name, const Clay& shape, int side = 128);
  void AddPicture(const Shelf& shelf, const std::string& name, std::function<engine::Image()> paint);
  // Adds any file. `name` includes the extension.
  void AddFile(const Shelf& shelf, const std::string& name, std::function<std::string()> make);

  // Makes all files that were added, in a folder for each archive. Throws if assets/ has a file of the same name in a
  // form that the game does not accept.
  void Finish(const std::string& output);

 private:
  struct Order {
    std::string file;  // "prop_4/Icons/Bell.png"
    std::function<std::string()> make;
  };
  bool Has(const Shelf& shelf, const std::string& name) const;

  const std::unique_ptr<const nlohmann::json> motifs_;
  std::set<std::string> known_;  // files that exist or were added, by KeyOf()
  // Pictures, sounds and other files in assets/, by their names in lower case without extension.
  std::map<std::string, std::string> given_;
  std::string faults_;
  std::vector<Order> orders_;
};

}  // namespace standins
