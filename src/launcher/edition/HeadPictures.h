#pragma once

#include "launcher/PlatformManager.h"
#include "platform/display/DisplayObject.h"

#include <string>

/// Players' pictures.
namespace PlatformManager {

/// A square that fills when the image has come.
platform::DisplayObjectPtr getHeadpicById(const std::string& userId, int size = 100,
                                          const std::string& platformAddress = {});
void setUploadPicComfn(platform::Owner owner, Callback onUploaded);
void uploadHeadPic(const platform::Image& picture);

} // namespace PlatformManager
