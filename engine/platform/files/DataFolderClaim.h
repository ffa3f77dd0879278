#pragma once

#include <string>

namespace engine {

// The sole right to a data folder, for as long as this lives: two clients on one folder would write over each other's
// guest id. Makes the folder, and closes it to the machine's other users. A killed process leaves no claim behind.
class DataFolderClaim {
 public:
  // Throws std::runtime_error when somebody else has it, but waits for one who is leaving. A folder that cannot be
  // written is nobody's.
  explicit DataFolderClaim(const std::string& folder);
  ~DataFolderClaim();
  DataFolderClaim(const DataFolderClaim&) = delete;

  // This client is ending. The folder stays its own until it has.
  void BeginToLeave() const;

 private:
  int folder_ = -1;
};

}  // namespace engine
