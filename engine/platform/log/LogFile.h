#pragma once

#include <string>

namespace engine {

// From now on the whole log goes into this file, which begins anew and is its owner's alone; the terminal shows only
// warnings and errors. The log of the run before is kept beside it. Where no file can be written nothing changes.
void LogToFile(const std::string& path);

}  // namespace engine
