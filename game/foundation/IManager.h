#pragma once

// A part of the game that lives as long as the process and is told when scenes begin and end. It is registered once,
// together with the scenes in which it is needed.
class IManager {
 public:
  virtual ~IManager() = default;

  virtual void Awake() {}  // called when a scene has been loaded
  virtual void Start() {}  // called before the scene's first frame
  virtual void UnloadIndoor() {}
  virtual void UnloadOutdoor() {}
  virtual void UnloadTown(bool switchTown) { (void)switchTown; }
  virtual void UnloadGame() {}
};

// A manager that is updated in every frame.
class IUpdatable {
 public:
  virtual ~IUpdatable() = default;
  virtual void Update() = 0;
};
