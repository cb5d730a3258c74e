/*
 * Holds the accounts in memory and on record, and checks passwords and tokens against salted
 * hashes. The constructor fills a list, whose elements stay in place, so the pointers in
 * `_changed` stay good. `enrol` and `bind` write a changed copy through `replace` before memory
 * follows, while `change` only marks an account for `changes` to turn into a row later. The
 * lookups all run through `findBy`.
 */
#include "server/accounts/Accounts.h"

#include "platform/foundation/Crypto.h"
#include "platform/foundation/Json.h"
#include "platform/foundation/Strings.h"

#include <openssl/evp.h>

using namespace platform;

namespace server {

// The members' names are the JSON keys, so renaming a member loses its stored value. An absent key
// leaves the default.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Account, id, deviceDigest, name, passwordHash, socialId,
                                                socialTokenHash, hasLiked, players, lastRealm)

namespace {

std::string newAccountId() {
    return toHex(secureRandomBytes(16));
}

Records::Rows::value_type rowOf(const Account& account) {
    return {"accounts/" + account.id, nlohmann::json(account).dump(2)};
}

/// "SALT:KEY", by scrypt with the usual costs for a login.
std::string hashPassword(const std::string& password, const std::string& salt = toHex(secureRandomBytes(16))) {
    // The salt goes in as its hex text, so `isPassword` can pass on what stands before the colon.
    // The hash does not record the costs: with other numbers here, no stored hash would match
    // again.
    std::string key(32, '\0');
    if (!EVP_PBE_scrypt(password.data(), password.size(), reinterpret_cast<const unsigned char*>(salt.data()),
                        salt.size(), 1 << 14, 8, 1, 0, reinterpret_cast<unsigned char*>(key.data()), key.size()))
        throw std::runtime_error("a password could not be hashed");
    return salt + ":" + toHex(key);
}

bool isPassword(const std::string& password, const std::string& hash) {
    return isSameSecret(hashPassword(password, split(hash, ":").front()), hash);
}

} // namespace

// Bad syntax and values of a wrong type both throw a `json::exception`. Keys other than the three
// tested may be absent.
std::optional<Account> readAccount(const std::string& record) {
    try {
        const auto stored = nlohmann::json::parse(record);
        const bool isWhole = stored.contains("id") && stored.contains("deviceDigest") && stored.contains("players");
        return isWhole ? std::optional(stored.get<Account>()) : std::nullopt;
    } catch (const nlohmann::json::exception&) {
        return std::nullopt;
    }
}

Accounts::Accounts(Records& records) : _records(records) {
    for (const auto& [name, record] : records.all("accounts/"))
        _accounts.push_back(readAccount(record).value());
}

Account& Accounts::ofGuest(const std::string& localId) {
    const std::string digest = sha256(localId);
    if (Account* known = findBy(&Account::deviceDigest, digest))
        return *known;
    return change(_accounts.emplace_back(Account{.id = newAccountId(), .deviceDigest = digest}));
}

Account* Accounts::logIn(const std::string& name, const std::string& password) {
    Account* account = named(name);
    return account && isPassword(password, account->passwordHash) ? account : nullptr;
}

Account* Accounts::logInSocially(const std::string& socialId, const std::string& token) {
    if (Account* known = withSocialId(socialId))
        return isPassword(token, known->socialTokenHash) ? known : nullptr;
    // The account joins the list only once `bind` has written it, so a failed write leaves nothing
    // behind and gives null.
    Account account{.id = newAccountId()};
    if (bind(account, socialId, token))
        return &_accounts.emplace_back(std::move(account));
    return nullptr;
}

Account* Accounts::withSocialId(const std::string& socialId) {
    return findBy(&Account::socialId, socialId);
}

Account* Accounts::withId(const std::string& id) {
    return findBy(&Account::id, id);
}

Account* Accounts::named(const std::string& name) {
    return findBy(&Account::name, name);
}

bool Accounts::enrol(Account& account, const std::string& name, const std::string& password) {
    Account enrolled = account;
    enrolled.name = name;
    enrolled.passwordHash = hashPassword(password);
    return replace(account, std::move(enrolled));
}

bool Accounts::bind(Account& account, const std::string& socialId, const std::string& token) {
    Account bound = account;
    bound.socialId = socialId;
    bound.socialTokenHash = hashPassword(token);
    return replace(account, std::move(bound));
}

bool Accounts::replace(Account& account, Account changed) {
    // The write comes first, so that memory never shows a name or token that the records lack.
    if (!_records.write({rowOf(changed)}))
        return false;
    account = std::move(changed);
    return true;
}

Account& Accounts::change(Account& account) {
    // The row is made when `changes` runs, so fields may still be set after this call.
    // `confirmChanges` drops every mark, so nothing may be marked between those two.
    _changed.insert(&account);
    return account;
}

Records::Rows Accounts::changes() const {
    Records::Rows rows;
    std::ranges::transform(_changed, std::inserter(rows, rows.end()),
                           [](const Account* changed) { return rowOf(*changed); });
    return rows;
}

// Capitals are ignored on both sides, so "Ann" finds "ANN". An empty value finds nothing;
// otherwise it would match a guest, whose name and social id are still empty.
Account* Accounts::findBy(std::string Account::*field, const std::string& value) {
    const auto found = std::ranges::find_if(_accounts, [field, wanted = toLower(value)](const Account& account) {
        return !wanted.empty() && toLower(account.*field) == wanted;
    });
    return found == _accounts.end() ? nullptr : &*found;
}

} // namespace server
