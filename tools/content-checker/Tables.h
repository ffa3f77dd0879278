#pragma once

#include <functional>
#include <string>

// Checks the tables below the folder of the assets, and reports what is wrong with them: "file:line: what". It finds
// lessons and roles of the townsfolk that the program lacks, faces whose own drawing would not be shown, things that
// nobody could put down, and buildings that would grow over their neighbours.
void CheckTables(const std::string& assets, const std::function<void(const std::string&)>& tell);
