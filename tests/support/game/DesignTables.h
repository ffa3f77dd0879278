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

// Design tables that a test writes itself, in the form of the files in assets/data. All other tables are empty, but for
// the constants that every game needs and a town with the ladder game. The game uses these tables until this object is
// destroyed.
//
//   DesignTables tables{{"Crop", R"({"50001": {"CoolTime": 2}})"},           // game rules
//                       {"L10N.Crop", R"({"50001": {"ExtName": "Carrot"}})"},   // the texts that go with them
//                       {"L10N.SystemString", R"({"Offline": "..."})"}};     // also the application's own texts
class DesignTables {
 public:
  DesignTables(std::initializer_list<std::pair<std::string_view, std::string_view>> tables = {});
  ~DesignTables();
  DesignTables(const DesignTables&) = delete;
  DesignTables& operator=(const DesignTables&) = delete;

  // Adds a table or replaces it.
  void Set(std::string_view table, std::string_view json);

  // Opens the compiled tables of assets/data. They can stand in for the downloaded archive, and for the tables that
  // ship with the application.
  static std::shared_ptr<engine::AssetSource> OpenWorld();

 private:
  void Use() const;

  std::map<std::string, std::string, std::less<>> tables_;
};
