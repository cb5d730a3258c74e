#pragma once

#include "server/records/Records.h"

#include <list>
#include <set>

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

/// An account's record is in JSON. Nothing if that is damaged.
std::optional<Account> readAccount(const std::string& record);

/// All accounts, each with a record. Of passwords and tokens only hashes are kept. A reference to an account stays good
/// for as long as this object.
class Accounts {
public:
    explicit Accounts(Records& records);

    /// A device that is new gets an account.
    Account& ofGuest(const std::string& localId);
    /// Null unless name and password are right.
    Account* logIn(const std::string& name, const std::string& password);
    /// A social id that is new gets an account, and its token counts from then on. Null for a wrong token.
    Account* logInSocially(const std::string& socialId, const std::string& token);
    Account* withSocialId(const std::string& socialId);
    Account* withId(const std::string& id);
    /// Capitals make no difference.
    Account* named(const std::string& name);
    const std::list<Account>& all() const { return _accounts; }

    /// These are written at once. Both are false, and change nothing, if that fails.
    bool enrol(Account& account, const std::string& name, const std::string& password);
    bool bind(Account& account, const std::string& socialId, const std::string& token);

    /// For all other changes: `Server::keep` writes them, and tries again if that fails.
    Account& change(Account& account);
    Records::Rows changes() const;
    void confirmChanges() { _changed.clear(); }

private:
    bool replace(Account& account, Account changed);
    Account* findBy(std::string Account::*field, const std::string& value);

    Records& _records;
    std::list<Account> _accounts;
    std::set<const Account*> _changed;
};

} // namespace server
