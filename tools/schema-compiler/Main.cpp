/*
 * Turns the schema folder into generated classes; exits with 2 for a wrong number of arguments and
 * with 1 after printing a caught exception.
 */
#include "tools/schema-compiler/Generator.h"
#include "tools/schema-compiler/Schema.h"

#include <cstdio>
#include <exception>

// Usage: schema-compiler SCHEMA-FOLDER OUTPUT-FOLDER
int main(int count, char** arguments) {
  if (count != 3) return std::fputs("schema-compiler SCHEMA-FOLDER OUTPUT-FOLDER\n", stderr), 2;
  try {
    Generate(Schema(arguments[1]), arguments[2]);
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
