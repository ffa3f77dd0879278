#pragma once

// Brings something into the town that stands on its ground. (The beginning of it.)
class OutdoorGridObjectController {
 public:
  virtual ~OutdoorGridObjectController() = default;
};
