#pragma once

#include <initializer_list>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>

namespace engine {
class AssetSource;
}

// Design tables that a test writes itself, as they are written in assets/data; those that it does not write are empty.
// They are in the stores until this is destroyed.
//
//   DesignTables tables{{"Crop", R"({"50001": {"CoolTime": 2}})"},           // game rules
//                       {"L10N.Crop", R"({"50001": {"ExtName": "Carrot"}})"},   // the texts that go with them
//                       {"L10N.SystemString", R"({"Offline": "..."})"}};     // also what ships inside the application
//
// The constants that every game needs, and a town with the ladder game, are there already.
class DesignTables {
 public:
  DesignTables(std::initializer_list<std::pair<std::string_view, std::string_view>> tables = {});
  ~DesignTables();
  DesignTables(const DesignTables&) = delete;
  DesignTables& operator=(const DesignTables&) = delete;

  // Writes a table, or another one in its place.
  void Set(std::string_view table, std::string_view json);

  // The tables of assets/data, as the client finds them: in place of the downloaded archive, and of what the
  // application brings along.
  static std::shared_ptr<engine::AssetSource> OpenWorld();

 private:
  void Use() const;

  std::map<std::string, std::string, std::less<>> tables_;
};
