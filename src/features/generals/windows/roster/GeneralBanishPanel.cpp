/*
 * Collects generals of low quality by switch, shows them on pages of cards with the soul they
 * would bring, and sends one request for all of them after a confirmation. The chosen generals and
 * the qualities switched on are the shared state; each change to either ends in setShow(), which
 * rebuilds texts and cards from both. resetPanel() empties the two together, so that no switch
 * stays on without its generals.
 */
#include "features/generals/windows/roster/GeneralBanishPanel.h"

#include "core/functions/FieldTexts.h"
#include "features/generals/AdmiralResLogic.h"
#include "features/generals/AdmiralStaff.h"
#include "features/generals/AdmiralValues.h"
#include "features/generals/GeneralExchanges.h"
#include "platform/layout/Controls.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"
#include "ui/controls/PagedStrip.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;
using generals::numbered;

namespace {

constexpr int banishedQualities[] = {GeneralQuality::white, GeneralQuality::green, GeneralQuality::blue};

int tableQualityOf(const AdmiralOptData& general) {
    return general.dataBase->quality;
}

} // namespace

void GeneralBanishPanel::resetPanel() {
    _qualities.clear();
    _chosen.clear();
    setShow();
}

void GeneralBanishPanel::registerEvent() {
    for (const int quality : banishedQualities)
        onClick(numbered("quality_", quality), [this, quality] { toggleQuality(quality); });
    onClick("banishBtn", &GeneralBanishPanel::askToBanish);
}

void GeneralBanishPanel::setShow() {
    for (const int quality : banishedQualities) {
        const char* action = _qualities.contains(quality) ? "general_banish_out_" : "general_banish_in_";
        field(numbered("quality_", quality) + ".caption").setText(Locales::Get(numbered(action, quality)));
    }
    GlobalFunction::setTextByKey(&field("banishNum_txt"), "general_banish_num", _chosen.size());
    GlobalFunction::setTextByKey(&field("getSoulNum_txt"), "general_banish_get", soulOfChosen());

    // Highest quality first, equals in their former order. The sort must come before the cards are
    // set, because fill and connect find a general by his index in _chosen.
    std::ranges::stable_sort(_chosen, std::greater(), tableQualityOf);
    const auto fill = [this](MovieClip& cell, int index) {
        const AdmiralOptData& general = _chosen[index];
        RemotePicture::show(cell.get<Holder>("imgContainer"), general.dataBase->portrait());
        cell.get<TextField>("name_txt").setHtmlText(AdmiralResLogic::getNameDesc(general));
        cell.get<TextField>("level_txt").setText(generals::levelLabel(general));
    };
    const auto connect = [this](MovieClip& cell, int index) {
        // The card keeps the id and not the index, since each removal shifts the places in
        // _chosen.
        addTargetEvent(cell, MouseEvent::click, [this, id = _chosen[index].id()] { removeGeneral(id); });
    };
    _pages.setCards({.symbol = "General_banishListItem",
                     .count = int(_chosen.size()),
                     .gap = {6, 6},
                     .fill = fill,
                     .connect = connect});
    _pages.showPage(1);
}

// Sparing one general by a tap leaves the switch of his quality on, so the first erase drops
// whoever is left of it. If the set's erase() then returns 0, the switch was off: it goes on, and
// the unposted generals of that quality are copied in. Off and on again thus brings a spared one
// back.
void GeneralBanishPanel::toggleQuality(int quality) {
    const auto isOfQuality = [quality](const AdmiralOptData& general) { return tableQualityOf(general) == quality; };
    std::erase_if(_chosen, isOfQuality);
    if (_qualities.erase(quality) == 0) {
        _qualities.insert(quality);
        std::ranges::copy_if(AdmiralSystem::getAdmiralListWithOutPos(), std::back_inserter(_chosen), isOfQuality);
    }
    setShow();
}

void GeneralBanishPanel::removeGeneral(int id) {
    std::erase_if(_chosen, [id](const AdmiralOptData& general) { return general.id() == id; });
    setShow();
}

void GeneralBanishPanel::askToBanish() {
    if (_chosen.empty())
        return;

    // The ids are copied before the question is shown, so the request carries just those counted
    // in its text, even if the choice changes meanwhile.
    std::vector<int> ids;
    std::ranges::transform(_chosen, std::back_inserter(ids), &AdmiralOptData::id);
    const auto banish = [ids] {
        CommunicateWatcher::sendBanishSeveral(ids);
        POPUPS::Next();
    };
    POPUPS::DisplayZerlbot(Locales::Get("general_MyGeneralTab_4"),
                           Locales::Get("general_banishSure", positional(ids.size(), soulOfChosen())),
                           {.button = Locales::Get("btn_ok"), .action = banish});
}

std::int64_t GeneralBanishPanel::soulOfChosen() const {
    std::int64_t soul = 0;
    for (const AdmiralOptData& general : _chosen)
        soul += AdmiralSystem::calcuSoulDel(general);
    return soul;
}
