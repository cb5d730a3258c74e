#include "server/accounts/Accounts.h"

#include "platform/foundation/Crypto.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Strings.h"
#include "platform/storage/Files.h"

#include <openssl/evp.h>

using namespace platform;

namespace server {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Account, id, deviceDigest, name, passwordHash, socialId,
                                                socialTokenHash, hasLiked, players, lastRealm)

namespace {

constexpr const char* fileEnding = ".account";

/// "SALT:KEY", by scrypt with the usual costs for a login.
std::string hashOf(const std::string& password, const std::string& salt) {
    std::string key(32, '\0');
    if (!EVP_PBE_scrypt(password.data(), password.size(), reinterpret_cast<const unsigned char*>(salt.data()),
                        salt.size(), 1 << 14, 8, 1, 0, reinterpret_cast<unsigned char*>(key.data()), key.size()))
        throw std::runtime_error("a password could not be hashed");
    return salt + ":" + toHex(key);
}

std::string newHashOf(const std::string& password) {
    return hashOf(password, toHex(secureRandomBytes(16)));
}

bool fitsHash(const std::string& password, const std::string& hash) {
    return isSameSecret(hashOf(password, split(hash, ":").front()), hash);
}

std::string newAccountId() {
    return toHex(secureRandomBytes(16));
}

} // namespace

Accounts::Accounts(std::filesystem::path folder) : _folder(std::move(folder)) {
    std::error_code noFolderYet;
    for (const auto& entry : std::filesystem::directory_iterator(_folder, noFolderYet)) {
        if (entry.path().extension() != fileEnding || read(entry.path()))
            continue;
        warn("server: cannot read the account in " + entry.path().string());
        _damagedFiles.push_back(entry.path());
    }
}

bool Accounts::mayBeDamaged(const std::string& localId) {
    return hasDamagedFiles() && !findBy(&Account::deviceDigest, sha256(localId));
}

bool Accounts::hasDamagedFiles() {
    std::error_code noSuchFile;
    std::erase_if(_damagedFiles,
                  [&](const auto& file) { return !std::filesystem::exists(file, noSuchFile) || read(file); });
    return !_damagedFiles.empty();
}

Account& Accounts::ofGuest(const std::string& localId) {
    const std::string digest = sha256(localId);
    if (Account* known = findBy(&Account::deviceDigest, digest))
        return *known;
    Account& account = _accounts.emplace_back(Account{.id = newAccountId(), .deviceDigest = digest});
    save(account);
    return account;
}

Account* Accounts::logIn(const std::string& name, const std::string& password) {
    Account* account = named(name);
    return account && fitsHash(password, account->passwordHash) ? account : nullptr;
}

Account* Accounts::logInSocially(const std::string& socialId, const std::string& token) {
    const bool mayHideIt = hasDamagedFiles();
    if (Account* known = withSocialId(socialId))
        return fitsHash(token, known->socialTokenHash) ? known : nullptr;
    Account account{.id = newAccountId()};
    if (!mayHideIt && bind(account, socialId, token))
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

std::optional<int> Accounts::realmOf(std::int64_t playerId) const {
    for (const Account& account : _accounts) {
        for (const auto& [realm, id] : account.players) {
            if (id == playerId)
                return realm;
        }
    }
    return std::nullopt;
}

std::int64_t Accounts::highestPlayerId() const {
    std::int64_t highest = 0;
    for (const Account& account : _accounts) {
        for (const auto& [realm, player] : account.players)
            highest = std::max(highest, player);
    }
    return highest;
}

bool Accounts::enrol(Account& account, const std::string& name, const std::string& password) {
    Account enrolled = account;
    enrolled.name = name;
    enrolled.passwordHash = newHashOf(password);
    return replace(account, std::move(enrolled));
}

bool Accounts::bind(Account& account, const std::string& socialId, const std::string& token) {
    Account bound = account;
    bound.socialId = socialId;
    bound.socialTokenHash = newHashOf(token);
    return replace(account, std::move(bound));
}

bool Accounts::replace(Account& account, Account changed) {
    if (!save(changed))
        return false;
    account = std::move(changed);
    return true;
}

bool Accounts::save(const Account& account) {
    const bool isSaved = Files::write(_folder / (account.id + fileEnding), nlohmann::json(account).dump(2));
    if (isSaved)
        _unsavedIds.erase(account.id);
    else
        _unsavedIds.insert(account.id);
    return isSaved;
}

bool Accounts::saveWhatIsUnsaved() {
    std::erase_if(_unsavedIds, [this](const std::string& id) { return !withId(id); }); // it never came to be
    for (const std::string& id : std::set(_unsavedIds))
        save(*withId(id));
    return _unsavedIds.empty();
}

bool Accounts::read(const std::filesystem::path& file) {
    try {
        const auto stored = nlohmann::json::parse(Files::read(file).value_or(""));
        if (!stored.contains("id") || !stored.contains("deviceDigest") || !stored.contains("players"))
            return false;
        _accounts.push_back(stored);
        return true;
    } catch (const nlohmann::json::exception&) {
        return false;
    }
}

Account* Accounts::findBy(std::string Account::*field, const std::string& value) {
    const auto found = std::ranges::find_if(_accounts, [field, wanted = toLower(value)](const Account& account) {
        return !wanted.empty() && toLower(account.*field) == wanted;
    });
    return found == _accounts.end() ? nullptr : &*found;
}

} // namespace server
