#pragma once

// An item of a long list. Each screen derives its own class, with the data that its cells show.
struct IReuseCellData {
  virtual ~IReuseCellData() = default;

  // Index in the list, set by UIReuseGrid::Fill() and when the item is shown.
  int Index = 0;
};
