#pragma once

#include <algorithm>

/// The attacks for which revenge is due, after one more battle between the same two. Each answer settles one of them,
/// and none in advance.
constexpr int unansweredAfter(int unanswered, bool isAnswer) {
    return std::max(unanswered + (isAnswer ? -1 : 1), 0);
}
