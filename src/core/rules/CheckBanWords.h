#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Words that are looked for anywhere in a text, letter for letter and case for case.
class WordList {
public:
    /// One word a line.
    explicit WordList(std::string_view lines);

    bool isFoundIn(std::string_view text) const;
    /// Word after word, in the order of the list, each becomes as many asterisks as it is long.
    std::string starOut(std::string text) const;

private:
    std::vector<std::string> _words;
};

/// Keeps the words of `assets/banned-words.txt` out of chat, guild texts and names.
class CheckBanWords {
public:
    static std::string check(std::string text) { return words().starOut(std::move(text)); }
    static bool isBad(std::string_view text) { return words().isFoundIn(text); }

private:
    static const WordList& words();
};
