/*
 * Collects the server's files in the order of their arrival and unpacks one each time it is asked
 * for; nothing is removed or cached.
 */
#include "core/tables/DataManager.h"

#include "net/Transport.h"
#include "platform/foundation/Log.h"
#include "platform/storage/Zip.h"
#include "session.pb.h"

using namespace platform;

namespace {
constexpr int packedFlag = 1;
}

DataManager& DataManager::getInstance() {
    static DataManager instance;
    return instance;
}

void DataManager::initData() {
    if (!dataInit)
        Transport::Send(wire::RceDownloadFile());
}

void DataManager::setData(const wire::RseDownLoadFileNew& answer) {
    // The name ends before the first dot, so "a.b.c" is kept as "a"; without a dot it is kept
    // whole. The flag holds for every file of the answer.
    for (const wire::DownLoadFileStu& file : answer.context())
        _files.push_back({.name = file.filename().substr(0, file.filename().find('.')),
                          .content = file.filecontext(),
                          .isPacked = answer.flag() == packedFlag});
}

std::optional<std::string> DataManager::getData(std::string_view serverName) const {
    const auto file = std::ranges::find(_files, serverName, &File::name);
    if (file == _files.end())
        return std::nullopt;
    if (!file->isPacked)
        return file->content;
    // Only the first entry of the archive is used.
    const auto entries = Zip::unpack(file->content);
    if (entries && !entries->empty())
        return entries->front().content;
    warn("the server's table \"" + file->name + "\" is damaged or too large");
    return std::nullopt;
}
