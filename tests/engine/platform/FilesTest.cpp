/*
 * Checks that files are written whole or not at all, that missing files differ from failures, and
 * that names from outside cannot leave their folder.
 */
#include "engine/platform/files/Files.h"

#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <csignal>

#include <sys/resource.h>

namespace engine {
namespace {

TEST(Files, WritesReadsListsAndRemoves) {
  TemporaryFolder folder;
  std::string path = folder.Path() + "/towns/1/map";
  EXPECT_EQ(Files::Read(path), std::nullopt);
  // The length is given because the text contains a zero byte, where a plain literal would end.
  // The shorter second write must replace all of it.
  Files::Write(path, std::string("a\0b", 3));
  Files::Write(path, std::string("\0\n", 2));
  Files::Write(folder.Path() + "/avatar", "");
  EXPECT_EQ(Files::Read(path), std::string("\0\n", 2));
  EXPECT_EQ(Files::List(folder.Path()), (std::vector<std::string>{"avatar", "towns/1/map"}));
  EXPECT_TRUE(Files::Remove(folder.Path() + "/towns"));
  EXPECT_FALSE(Files::Remove(folder.Path() + "/towns"));
  EXPECT_EQ(Files::List(folder.Path() + "/towns"), std::vector<std::string>());
  // A missing file is an ordinary answer, nullopt, but a folder in its place is an error.
  EXPECT_THROW(Files::Read(folder.Path()), std::runtime_error);
  EXPECT_THROW(Files::Write(folder.Path() + "/avatar/below", "x"), std::runtime_error);
}

TEST(Files, AFullDeviceLeavesTheOldFile) {
  TemporaryFolder folder;
  std::string path = folder.Path() + "/save";
  Files::Write(path, "old");
  // Exceeding the size limit would normally end the process with this signal; ignored, it lets the
  // write fail with an error instead, much as on a full device.
  auto before = std::signal(SIGXFSZ, SIG_IGN);
  rlimit usual{};
  getrlimit(RLIMIT_FSIZE, &usual);
  // Only the soft limit is lowered, since a lowered hard limit could not be raised again without
  // privileges.
  rlimit small{1000, usual.rlim_max};
  setrlimit(RLIMIT_FSIZE, &small);
  EXPECT_THROW(Files::Write(path, std::string(5000, 'x')), std::runtime_error);
  setrlimit(RLIMIT_FSIZE, &usual);
  std::signal(SIGXFSZ, before);
  EXPECT_EQ(Files::Read(path), "old");
  // The failed attempt must not leave an unfinished file beside the old one.
  EXPECT_EQ(Files::List(folder.Path()).size(), 1u);
}

TEST(Files, NamesFromOutsideStayInTheirFolder) {
  EXPECT_EQ(Files::Join("/a", "b/c..d/.e"), "/a/b/c..d/.e");
  // Even "b/..", which would stay inside, is refused, as are backslashes and zero bytes. Dots
  // within a name, as in "c..d", are fine.
  std::string_view names[] = {"", "..", "../b", "b/../../c", "b/..", "/b", "b\\..\\c", {"b\0c", 3}};
  for (auto name : names) EXPECT_THROW(Files::Join("/a", name), std::runtime_error) << name;
}

}  // namespace
}  // namespace engine
