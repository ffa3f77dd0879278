#pragma once

#include <string>

namespace engine {

// From now on writes the whole log to this file, and only warnings and errors to the terminal. The file begins empty,
// and only its owner can read it; the log of the last run is kept beside it. If the file cannot be written, the log
// goes to the terminal as before.
void LogToFile(const std::string& path);

}  // namespace engine
