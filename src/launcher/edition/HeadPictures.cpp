/*
 * Finds the address of a player's picture and gets it drawn through PictureAssetManager, and sends
 * the player's own picture to the server as base64 text. One upload listener is held at a time,
 * together with the owner whose life limits it. After a good reply the picture's address goes to
 * PictureAssetManager first, then the listener runs, then the player sees a tip.
 */
#include "launcher/edition/HeadPictures.h"

#include "core/global/Player.h"
#include "core/text/Locales.h"
#include "launcher/PlatformManager.h"
#include "launcher/operator/PictureAssetManager.h"
#include "launcher/web/AccountServer.h"
#include "launcher/web/HttpRequest.h"
#include "platform/foundation/Crypto.h"
#include "platform/foundation/Strings.h"
#include "platform/network/Url.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

Owner uploadWatcher = Owner::none();
PlatformManager::Callback uploadPicComfn;

std::string addressOf(const std::string& userId) {
    return GLOBAL::headPicUrl() + Url::encode(userId) + ".png";
}

void onUploadReply(const std::string& userId, const std::string& reply) {
    // An empty reply lands here too, and the listener is not called.
    if (!contains(reply, "ok"))
        return TextTipManager::getInstance().addTip(Locales::Get("uploadPic_fail"));
    PictureAssetManager::getInstance().setBitdataOnUrl(addressOf(userId));
    if (uploadPicComfn && uploadWatcher.isAlive())
        uploadPicComfn();
    TextTipManager::getInstance().addTip(Locales::Get("uploadPic_success"));
}

} // namespace

DisplayObjectPtr PlatformManager::getHeadpicById(const std::string& userId, int size,
                                                 const std::string& platformAddress) {
    // A platform address that is empty or no web address falls back to the game's own picture of
    // that user.
    const bool fromPlatform = suportPlatHeadPic() && Url::isWeb(platformAddress);
    return PictureAssetManager::getInstance().getPicture(fromPlatform ? platformAddress : addressOf(userId), size,
                                                         size);
}

void PlatformManager::setUploadPicComfn(Owner owner, Callback onUploaded) {
    uploadWatcher = owner;
    uploadPicComfn = std::move(onUploaded);
}

void PlatformManager::uploadHeadPic(const Image& picture) {
    const Json sender{{"uid", BASE::_loginID}, {"u", BASE::_myOnlyUid}};
    // The login id is bound when the upload starts, so the reply concerns that account even if the
    // login has changed since.
    HttpRequest::realyPostRequest(Url::withQuery(GLOBAL::uploadPicUrl(), Url::query(sender)),
                                  {{"image", toBase64(picture.encodePng())}}, Owner::none(),
                                  std::bind_front(onUploadReply, BASE::_loginID));
}
