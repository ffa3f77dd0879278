#pragma once

#include <functional>
#include <string>

// Tells which rows of the tables below the folder of the assets name something that the program itself lacks: a lesson,
// or a role of the townsfolk; which faces would never be shown, and what nobody could put down. "file:line: what".
void CheckTables(const std::string& assets, const std::function<void(const std::string&)>& tell);
