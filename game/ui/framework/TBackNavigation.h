#pragma once

// Whom the way back concerns: the topmost of the screens that are open. (The beginning of it.)
namespace TBackNavigation {

void OnPressBackKey();

}  // namespace TBackNavigation
