#pragma once

namespace NetworkHelper {

// Returns whether any request still waits for its answer.
bool IsAnswerAwaited();

}  // namespace NetworkHelper
