/*
 * Checks how the server publishes a module: the configuration names its version, size and number
 * of parts, and the parts and a signature are then fetched under that version. The first test
 * follows this path as a client would, over HTTP and through ConfigDecoder. The second looks after
 * the key in the server's folder, on which the signatures of all releases from that folder depend.
 */
#include "launcher/config/ConfigDecoder.h"
#include "platform/foundation/Crypto.h"
#include "platform/foundation/Signature.h"
#include "platform/network/Http.h"
#include "platform/storage/Files.h"
#include "server/web/ModuleEndpoints.h"
#include "support/WithServer.h"

using namespace platform;
using server::ModuleRelease;

namespace {

class ModuleOnServer : public WithServer {
protected:
    std::string fetch(const std::string& path) {
        std::string body;
        // The handler writes to a local variable, so the wait must finish before the function
        // returns. A request that fails gives whatever body its result has.
        Http::get(server.assetAddress() + path, Owner::none(), [&](const Http::Result& result) { body = result.body; });
        wait();
        return body;
    }

    const std::filesystem::path folder = server.options().folder;
};

} // namespace

TEST_F(ModuleOnServer, TheConfigurationLeadsToPartsThatJoinToTheSignedModule) {
    const std::string module = "twenty-three bytes long";
    // 23 bytes do not divide evenly into 4 parts, so a rounding error would lose or repeat bytes
    // when they are joined.
    const ModuleRelease release(folder, module, 4);
    addModuleEndpoints(server.endpoints(), release);

    const auto cfg = ConfigDecoder::decode(fetch("config_global_EnRs.xml"));
    ASSERT_TRUE(cfg);
    EXPECT_TRUE(cfg->isPhp) << "it is the game's configuration too";
    EXPECT_EQ(cfg->getLanguage("totalSize"), "23");
    ASSERT_EQ(cfg->getLanguage("partNum"), "4");

    const std::string path = "modules/" + cfg->version + "/main.so";
    EXPECT_EQ(fetch(path + ".part0") + fetch(path + ".part1") + fetch(path + ".part2") + fetch(path + ".part3"),
              module);
    // One signature covers the joined module, not the single parts.
    EXPECT_TRUE(Signature::fits(fetch(path + ".sig"), module, *fromBase64(release.publicKey())));
}

TEST_F(ModuleOnServer, TheKeyIsMadeOnceKeptPrivateAndNeverReplaced) {
    using std::filesystem::perms;
    const std::string key = ModuleRelease(folder, "one").publicKey();
    EXPECT_EQ(ModuleRelease(folder, "two").publicKey(), key);
    EXPECT_NE(ModuleRelease(folder / "other", "one").publicKey(), key);
    EXPECT_EQ(status(folder / "module.key").permissions(), perms::owner_read | perms::owner_write);

    // A key that cannot be read must stop the release. A new one in its place would not fit the
    // public key given out before.
    Files::write(folder / "module.key", "damaged");
    EXPECT_THROW(ModuleRelease(folder, "three"), std::runtime_error);
}
