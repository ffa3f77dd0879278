#pragma once

// A part of the game that lives as long as the process and follows the scenes as they come and go. Registered once,
// with the scenes that concern it.
class IManager {
 public:
  virtual ~IManager() = default;

  virtual void Awake() {}  // a scene has begun to live
  virtual void Start() {}  // and is about to run its first frame
  virtual void UnloadIndoor() {}
  virtual void UnloadOutdoor() {}
  virtual void UnloadTown(bool switchTown) { (void)switchTown; }
  virtual void UnloadGame() {}
};

// A manager that also has work in each frame.
class IUpdatable {
 public:
  virtual ~IUpdatable() = default;
  virtual void Update() = 0;
};
