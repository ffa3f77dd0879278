#pragma once

// Flags for the parts of the HUD that have to be updated. Code that changes something which the HUD shows sets the flag
// of that part, even if there is no HUD at the moment. The HUD checks the flags every frame, so many changes at once
// cost one update.
//
//   HudNews::NewIcon = true;
struct HudNews {
  static inline bool View = false;     // the whole HUD
  static inline bool NewIcon = false;  // the marks for new content
  static inline bool SubMenu = false;  // the menu in the lower right corner
  static inline bool MultiTown = false;
  static inline bool Vip = false;
  static inline bool Compass = false;   // after the camera has turned
  static inline bool Chat = false;      // after a new chat message
  static inline bool StockBox = false;  // purchases that wait to be collected
  static inline bool PaymentFirst = false;
  static inline bool HotBanner = false;
  static inline bool FameRanking = false;  // after the player has got a new fame title
};
