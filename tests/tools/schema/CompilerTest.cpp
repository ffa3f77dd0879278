/*
 * Runs the schema compiler on small schemas in a temporary folder and checks the text of the
 * faults it reports and which generated files it rewrites. Each test declares files below schema_,
 * builds a Schema from that folder, and either reads the message of the SchemaError or passes the
 * schema to Generate, which writes below output_. Files stay there between the steps of a test, so
 * declaring a name again replaces its text while the other files remain part of the schema.
 */
#include "tests/support/TemporaryFolder.h"
#include "tools/schema-compiler/Generator.h"
#include "tools/schema-compiler/Schema.h"

#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <fstream>

namespace {

class SchemaCompiler : public testing::Test {
 protected:
  void Declare(const std::string& file, const std::string& text) {
    std::filesystem::path path = schema_ / file;
    std::filesystem::create_directories(path.parent_path());
    std::ofstream(path) << text;
  }

  // Building the Schema is what throws, so the object itself is not used. An empty result means
  // that no SchemaError came; an exception of another type passes through and fails the test.
  std::string Errors() const {
    try {
      Schema schema(schema_);
      return "";
    } catch (const SchemaError& error) {
      return error.what();
    }
  }

  // This must stay above the two paths, because members are initialised in the order of their
  // declaration and both paths ask folder_ where it is.
  TemporaryFolder folder_;
  std::filesystem::path schema_ = std::filesystem::path(folder_.Path()) / "schema";
  std::filesystem::path output_ = std::filesystem::path(folder_.Path()) / "output";
};

}  // namespace

TEST_F(SchemaCompiler, NamesThePlaceOfAFault) {
  struct {
    const char* text;
    const char* error;
  } cases[] = {
      {"record A {\n  1: i32 X\n  1: i32 Y\n}", ":3: A.Y has an id that another field has"},
      {"record A { 0: i32 X }", ":1: A.X has an id outside"},
      {"record A { 1: i32 Read }", ":1: A.Read clashes"},
      {"record A { 1: i32 X 2: i32 SetX }", ":1: A.SetX clashes"},
      {"record A { 1: i32 class }", ":1: A.class is a word of C++"},
      {"record A { 1: Missing X }", ":1: there is no type Missing"},
      {"record A { 1: list<bool> X }", ":1: a list holds"},
      {"record A { 1: map<A, i32> X }", ":1: only numbers and texts are keys"},
      {"record A { is B 1: i32 X }", ":1: there is no record B"},
      {"record A {}\n# again\nrecord A {}", ":3: A is declared at "},
      {"enum A { X = 1, X = 2 }", ":1: A.X is there twice"},
      {"enum A { X = 1,\n Y }", ":2: expected '=', found '}'"},
      {"structure A {}", ":1: 'structure' declares nothing"},
      {"record A { 1: i32 X", ":1: expected a number, found ''"},
  };
  // The cases share one file name, so each replaces the one before and the folder holds a single
  // faulty schema at a time.
  for (const auto& c : cases) {
    Declare("wire/case.schema", c.text);
    // The expected text begins right after the file's name: ":3: A.Y" has to appear as
    // "case.schema:3: A.Y". The message may have a path before it and more words behind it.
    EXPECT_NE(Errors().find(std::string("case.schema") + c.error), std::string::npos) << c.text << "\n" << Errors();
  }
  // Both unknown types must be named in one message, so the compiler may not stop at the first
  // fault.
  Declare("wire/case.schema", "record A { 1: B X 2: C Y }");
  EXPECT_NE(Errors().find("type B"), std::string::npos);
  EXPECT_NE(Errors().find("type C"), std::string::npos);
}

TEST_F(SchemaCompiler, TouchesOnlyWhatChanges) {
  Declare("wire/farm_crop.schema", "record Crop { 1: i32 ID }");
  Declare("wire/tree.schema", "record Tree { 1: Crop Fruit }");
  Generate(Schema(schema_), output_);
  // Files that Generate leaves alone keep this time, and those it writes get the present one.
  // Without the step back of an hour, two quick runs could be too close to tell apart.
  auto old = std::filesystem::file_time_type::clock::now() - std::chrono::hours(1);
  auto header = [&](const char* name) { return output_ / "schema/wire" / name; };
  for (const char* name : {"FarmCrop.h", "Tree.h", "Tree.cpp", "Forward.h"})
    std::filesystem::last_write_time(header(name), old);

  // The id changes its type and new declarations join the file, so FarmCrop.h has to differ. Tree
  // only refers to Crop by name, and its files must come out the same.
  Declare("wire/farm_crop.schema",
          "record Crop { 1: i64 ID }\n"
          "request CropSowReq { 1: Crop Seed }\n"
          "enum CropResult { Success = 0 }\n"
          "answer CropSowAck { 1: CropResult Result }");
  Generate(Schema(schema_), output_);
  auto later = old + std::chrono::minutes(1);  // a margin, because files store their times less precisely
  EXPECT_GT(std::filesystem::last_write_time(header("FarmCrop.h")), later);
  EXPECT_LT(std::filesystem::last_write_time(header("Tree.h")), later);
  EXPECT_LT(std::filesystem::last_write_time(header("Tree.cpp")), later);
  EXPECT_LT(std::filesystem::last_write_time(header("Forward.h")), later) << "nearly everything reads it";

  // Output whose schema is gone must disappear with the next run.
  std::filesystem::remove(schema_ / "wire/tree.schema");
  Generate(Schema(schema_), output_);
  EXPECT_FALSE(std::filesystem::exists(header("Tree.h")));
}
