#pragma once

#include "platform/foundation/Json.h"

#include <filesystem>
#include <list>
#include <optional>
#include <set>
#include <vector>

namespace server {

/// One person, who may have a player on each realm. Nothing in it lets a reader log in.
struct Account {
    /// Whoever knows it can put a name to the account, so it cannot be guessed.
    std::string id;
    std::string deviceDigest; ///< of the guest's local id
    std::string name;         ///< empty until the guest registers
    std::string passwordHash;
    std::string socialId; ///< empty until an account of the social network is bound to it
    std::string socialTokenHash;
    bool hasLiked = false;
    std::map<int, std::int64_t> players; ///< by realm
    int lastRealm = -1;                  ///< none yet
};

/// All accounts, each in a file of its own. A reference to an account stays good for as long as this object.
class Accounts {
public:
    /// Reads the records that an earlier run left. A damaged one is warned of and left alone.
    explicit Accounts(std::filesystem::path folder);

    /// A device that no account names may be that of a damaged one, and is not to be taken for new. The damaged files
    /// are tried anew each time, since they may have been put right or removed.
    bool mayBeDamaged(const std::string& localId);
    /// A device that is new gets an account.
    Account& ofGuest(const std::string& localId);
    /// Null unless name and password are right.
    Account* logIn(const std::string& name, const std::string& password);
    /// A social id that is new gets an account, and its token counts from then on. Null for a wrong token, and for an
    /// id that may be that of a damaged account.
    Account* logInSocially(const std::string& socialId, const std::string& token);
    Account* withSocialId(const std::string& socialId);
    Account* withId(const std::string& id);
    /// Capitals make no difference.
    Account* named(const std::string& name);
    /// Nothing for a player whom no account has.
    std::optional<int> realmOf(std::int64_t playerId) const;
    /// 0 if no account has a player.
    std::int64_t highestPlayerId() const;

    /// Both are false, and change nothing, if it could not be stored.
    bool enrol(Account& account, const std::string& name, const std::string& password);
    bool bind(Account& account, const std::string& socialId, const std::string& token);
    bool save(const Account& account);
    /// Tries again what could not be stored. False while there is still such an account.
    bool saveWhatIsUnsaved();

private:
    bool hasDamagedFiles();
    bool replace(Account& account, Account changed);
    bool read(const std::filesystem::path& file);
    Account* findBy(std::string Account::*field, const std::string& value);

    std::filesystem::path _folder;
    std::list<Account> _accounts;
    std::set<std::string> _unsavedIds;
    std::vector<std::filesystem::path> _damagedFiles;
};

} // namespace server
