#pragma once

// One item of a list that can be long. Each screen derives its own, with what its cells show.
struct IReuseCellData {
  virtual ~IReuseCellData() = default;

  // Its place in the list, as of the last time that it was seen.
  int Index = 0;
};
