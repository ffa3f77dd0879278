#pragma once

#include <string>

namespace engine {

// The sole right to a data folder, for as long as this object lives: two clients on one folder would overwrite each
// other's guest id. Creates the folder, and closes it to other users of the machine unless it is one for all users,
// such as /tmp. The claim also ends when the process is killed.
class DataFolderClaim {
 public:
  // Throws std::runtime_error if another client has the folder, but first waits up to 15 seconds for a client that is
  // ending. A folder that cannot be opened is not claimed.
  explicit DataFolderClaim(const std::string& folder);
  ~DataFolderClaim();
  DataFolderClaim(const DataFolderClaim&) = delete;

  // Called when this client begins to end. The folder stays claimed, but a new client now waits for it instead of
  // failing at once.
  void BeginToLeave() const;

 private:
  int folder_ = -1;
};

}  // namespace engine
