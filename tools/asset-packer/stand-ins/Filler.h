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

// A row of a design table that asks for something by name. It has the columns that tell of looks (Motifs.cpp); to ask
// for another one throws.
class Row {
 public:
  Row(int id, std::string name, const nlohmann::json& fields) : Id(id), Name(std::move(name)), fields_(fields) {}

  int Id;
  std::string Name;

  // What the row lacks is 0, false or empty.
  int Number(const char* column) const;
  bool Flag(const char* column) const;
  std::string Text(const char* column) const;
  std::vector<std::string> Texts(const char* column) const;
  const nlohmann::json& Fields() const { return fields_; }
  // Of its "Area"; 2 by 2 and 1 high where that says nothing.
  Cells Area() const;
  float Height() const;

 private:
  const nlohmann::json& fields_;
};

// An archive, as the client asks for it: by its type and its number.
struct Shelf {
  Shelf(const char* type, int number = 0) : Type(type), Number(number) {}
  std::string Type;
  int Number;
};

// Which column of which table names the models of which type of archive, and who makes them.
struct Models {
  const char *table, *column, *archive;
  Figure (*make)(const Row& row);
  const char* number = "BundleNumber";  // the column with the archive's number
};

// Makes the files that the archives lack, each only where nothing of its name is yet: a real asset wins, and of two
// stand-ins the first.
class Filler {
 public:
  // Nothing else may be looked at: the build keeps what was made as long as the motifs (Motifs.h) stay the same.
  explicit Filler(const std::string& motifs);
  ~Filler();

  // Its rows by their numbers; none when there is no such table.
  const nlohmann::json& Table(const char* table) const;
  // Those that have something in the column.
  std::vector<Row> Rows(const char* table, const char* column) const;

  // Of all lists in assets/pictures: "GUITexItem/Emblem_01" and the word for what it shows.
  std::vector<std::pair<std::string, std::string>> ListedPictures() const;

  // For each row a model with its icon.
  void AddModels(std::span<const Models> list);
  // The template, and a picture of it below "Icons/".
  void AddModel(const Shelf& shelf, const Figure& figure);
  void AddTemplate(const Shelf& shelf, const Figure& figure, const std::string& folder = {});
  // Names without ".png". Pictures take their time: they are made at the end, side by side on several threads.
  void AddIcon(const Shelf& shelf, const std::string& name, const Clay& shape, int side = 128);
  void AddPicture(const Shelf& shelf, const std::string& name, std::function<engine::Image()> paint);
  // Any file, by its name with the extension.
  void AddFile(const Shelf& shelf, const std::string& name, std::function<std::string()> make);

  // Makes what was added, in a folder for each archive. Throws when somebody has given a file of that name in a form
  // that the game does not take.
  void Finish(const std::string& output);

 private:
  struct Order {
    std::string file;  // "prop_4/Icons/Bell.png"
    std::function<std::string()> make;
  };
  bool Has(const Shelf& shelf, const std::string& name) const;

  const std::unique_ptr<const nlohmann::json> motifs_;
  std::set<std::string> known_;  // whole names, in lower case and without their extensions, each with its kind
  std::map<std::string, std::string> given_;  // pictures, sounds and whatever has no kind, by their names alike
  std::string faults_;
  std::vector<Order> orders_;
};

}  // namespace standins
