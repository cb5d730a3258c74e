/*
 * Fits a player's picture to the width of the symbol's "face" holder and puts it in place of
 * whatever was there.
 */
#include "launcher/edition/HeadPicture.h"

#include "launcher/edition/HeadPictures.h"
#include "platform/foundation/Numbers.h"
#include "platform/layout/Controls.h"

using namespace platform;

void HeadPicture::showIn(Sprite& head) const {
    Holder& face = head.get<Holder>("face");
    face.removeChildren();
    face.addChild(PlatformManager::getHeadpicById(userId, wholePartInt(face.size().width), platformAddress));
}
