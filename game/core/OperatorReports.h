#pragma once

#include <string>

namespace GameObservable {
void SendToLark(std::string text);
}
