/*
 * Checks that empty change lists count as no change, and that a later empty Set undoes neither the
 * earlier change nor its start position.
 */
#include "game/data/NonAssetArgs.h"

#include "schema/wire/Mail.h"
#include "schema/wire/Quest.h"

#include <gtest/gtest.h>

namespace {

TEST(NonAssetArgs, KnowWhetherAnythingChanges) {
  using Mails = NonAssetArgs::List<Kivra::MailChangeBase>;
  NonAssetArgs args = NonAssetArgs::New().Set(Mails()).SetCallByDialog();
  EXPECT_TRUE(args.IsEmpty());
  EXPECT_TRUE(args.CallByDialog);
  EXPECT_FALSE(args.MailFxStartAt);

  args.Set({3, 4}, Mails{std::make_shared<Kivra::MailChangeBase>()}).Set(Mails());
  EXPECT_FALSE(args.IsEmpty()) << "a later empty list does not undo it";
  EXPECT_EQ(args.MailFxStartAt, (engine::Vector2{3, 4})) << "nor does it move the place";
  // The list itself is replaced, so IsEmpty cannot be judged by what the lists hold now.
  EXPECT_TRUE(args.Mail.empty());
}

}  // namespace
