/*
 * Checks that Markup::Strip takes out hex colours of six or eight digits, [-] and letter tags such
 * as [b], and leaves other brackets and empty text untouched.
 */
#include "engine/widgets/Markup.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Markup, IsStrippedFromTexts) {
  struct {
    std::string_view text, plain;
  } cases[] = {{"[FC321D]3[-]/5", "3/5"},
               {"[ff9900CC]a[b]b[/b][i]c[/i]", "abc"},
               {"[12] [GG0000] [] [x] [/-] [", "[12] [GG0000] [] [x] [/-] ["},
               {"[[-]b[-]]", "[b]"},
               {"", ""}};
  for (auto& c : cases) EXPECT_EQ(Markup::Strip(c.text), c.plain);
}

}  // namespace
}  // namespace engine
