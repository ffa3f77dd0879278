#pragma once

#include <string>

// What the start downloads before anything else: versions, addresses, notices. (The beginning of it.)
class EntryMetaInfo {
 public:
  // Adds a line for each thing that it tells.
  void FillGameInfo(std::string& text) const;

  // The version of the asset archives that the servers have.
  std::string BundleVersion;
  // The servers are newer than this client: what it does not know is passed over.
  bool CompatibilityMode = false;
};
