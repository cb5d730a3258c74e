#pragma once

#include <string>

/// Gives the base a new name. With a rename card, the operator's web service renames, and then the card is spent.
class Renaming {
public:
    /// Tells the player what is wrong with the name, or else how the request has ended. While one is under way, another
    /// is ignored. `cardRecord` is the card's record in the bag.
    static void request(const std::string& name, int cardRecord);
    /// Renames to the player's nickname on the platform or the social network, without a card and without a word.
    static void takePlatformName();
    /// Takes over a name that the operator has accepted.
    static void showNewName(const std::string& name);

private:
    static void finish(bool isRenamed, const std::string& name, int cardRecord);

    static inline bool _isUnderWay = false;
};

namespace GLOBAL {

inline std::string renameStr; ///< the base's new name, shown after the next load

} // namespace GLOBAL
