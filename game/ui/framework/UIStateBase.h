#pragma once

// What the player is doing, and what touches mean meanwhile. (The beginning of it.)
class UIStateBase {
 public:
  virtual ~UIStateBase() = default;
};
