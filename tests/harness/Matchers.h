#pragma once

#include <gmock/gmock.h>

// The tests of a folder are one unit, so a `using namespace testing` in one of them would reach the game's headers in
// the next, and both have an `Action`.
using testing::_, testing::AllOf, testing::AnyOf, testing::Contains, testing::ContainsRegex, testing::Each,
    testing::ElementsAre, testing::EndsWith, testing::Eq, testing::Field, testing::FieldsAre, testing::Ge, testing::Gt,
    testing::HasSubstr, testing::IsEmpty, testing::IsSupersetOf, testing::Le, testing::Lt, testing::MatchesRegex,
    testing::Ne, testing::Not, testing::Optional, testing::Pair, testing::Pointee, testing::SizeIs, testing::StartsWith;
