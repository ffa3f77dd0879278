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

// What the clients asked, and what was wrong with it.
class Journal {
 public:
  // The name is a request's type without its namespace, or a file's.
  void Count(std::string_view name, std::shared_ptr<const engine::thrift::Record> request = nullptr);
  // Goes to the log as well, so nothing secret may stand in it.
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
