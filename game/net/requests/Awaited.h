#pragma once

namespace NetworkHelper {

// Something that was asked for is still on its way.
bool IsAnswerAwaited();

}  // namespace NetworkHelper
