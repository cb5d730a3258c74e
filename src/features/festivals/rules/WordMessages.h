#pragma once

#include "features/festivals/rules/FestivalRules.h"

// The wire has a field for each word.

/// Of an `RseGetRewardList` or an `RseExchangeWord`.
WordCounts wordsHeld(const auto& answer) {
    return {answer.exchangeword1(), answer.exchangeword2(), answer.exchangeword3(), answer.exchangeword4()};
}

void setWordsHeld(auto& answer, const WordCounts& words) {
    answer.set_exchangeword1(words[0]);
    answer.set_exchangeword2(words[1]);
    answer.set_exchangeword3(words[2]);
    answer.set_exchangeword4(words[3]);
}

/// Those that a `WordRewardInfo` takes, or that an `RseAttack` brings.
WordCounts wordNums(const auto& message) {
    return {message.word1num(), message.word2num(), message.word3num(), message.word4num()};
}

void setWordNums(auto& message, const WordCounts& words) {
    message.set_word1num(words[0]);
    message.set_word2num(words[1]);
    message.set_word3num(words[2]);
    message.set_word4num(words[3]);
}
