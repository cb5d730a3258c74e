/*
 * Loads a list of words on first use, keeps it for the rest of the run, and searches or masks
 * texts with it.
 */
#include "core/rules/CheckBanWords.h"

#include "platform/foundation/Strings.h"
#include "platform/storage/Folders.h"

using namespace platform;

WordList::WordList(std::string_view lines) {
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    // Left in place, the mark would become part of the first word, which would then not be found.
    if (lines.starts_with(byteOrderMark))
        lines.remove_prefix(byteOrderMark.size());
    // A repeated word keeps its first place, which sets its turn in `starOut`.
    for (std::string& word : split(replaceAll(lines, "\r", ""), "\n"))
        if (!word.empty() && std::ranges::find(_words, word) == _words.end())
            _words.push_back(std::move(word));
}

bool WordList::isFoundIn(std::string_view text) const {
    return std::ranges::any_of(_words, [text](const std::string& word) { return contains(text, word); });
}

std::string WordList::starOut(std::string text) const {
    // An earlier word can break up a later one: with "ab" before "abc" in the list, the text "abc"
    // becomes "**c".
    for (const std::string& word : _words)
        if (contains(text, word))
            text = replaceAll(text, word, std::string(utf16Length(word), '*'));
    return text;
}

const WordList& CheckBanWords::words() {
    // A file that cannot be read gives an empty list, which finds nothing and leaves texts
    // unchanged.
    static const WordList list(Folders::readInstalled("assets/banned-words.txt").value_or(""));
    return list;
}
