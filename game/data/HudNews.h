#pragma once

// What the HUD has yet to draw anew. It sums up most of the player's affairs: whoever changes one of them says here
// which part shows it, whether there is a HUD or not. It looks with each frame, so a burst of changes costs one redraw.
//
//   HudNews::NewIcon = true;
struct HudNews {
  static inline bool View = false;     // all of it
  static inline bool NewIcon = false;  // the marks for new content
  static inline bool SubMenu = false;  // the two rows of slots
  static inline bool MultiTown = false;
  static inline bool Vip = false;
  static inline bool Compass = false;   // the camera has turned
  static inline bool Chat = false;      // somebody has written
  static inline bool StockBox = false;  // what waits to be collected
  static inline bool PaymentFirst = false;
  static inline bool HotBanner = false;
  static inline bool FameRanking = false;  // the player's fame has a new title
};
