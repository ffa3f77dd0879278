#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine::thrift {
class Record;
}

namespace sandbox {

// Counts the requests of the clients, and notes what was wrong with them.
class Journal {
 public:
  // `name` is a request's type without its namespace, or the name of a file.
  void Count(std::string_view name, std::shared_ptr<const engine::thrift::Record> request = nullptr);
  // Adds a complaint. It is logged as well, so `text` must not hold secrets.
  void Complain(std::string text);

  int CountOf(std::string_view name) const;
  std::shared_ptr<const engine::thrift::Record> LastOf(std::string_view name) const;
  const std::vector<std::string>& Complaints() const { return complaints_; }

 private:
  struct Asked {
    int Count = 0;
    std::shared_ptr<const engine::thrift::Record> Last;
  };

  std::map<std::string, Asked, std::less<>> asked_;
  std::vector<std::string> complaints_;
};

}  // namespace sandbox
