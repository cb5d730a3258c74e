/*
 * Shows the player's marshal skill and its combination effect, and asks the server for a new pool
 * or a new combination. Opening the window fills in the prices, draws both parts and connects the
 * buttons. The two update methods read the records of MilitaryRankManager afresh, so they can be
 * called again whenever those have changed.
 */
#include "features/ranks/windows/Wnd_MarshalSkill.h"

#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "features/generals/AdmiralBaseData.h"
#include "features/ranks/MarshalPrices.h"
#include "features/ranks/RankExchanges.h"
#include "features/ranks/RankRecords.h"
#include "features/ranks/RankReplies.h"
#include "features/ranks/windows/RankParts.h"
#include "platform/layout/Controls.h"
#include "ranks.pb.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

namespace {

/// An empty record if the player has none.
const wire::MarshalSkill& ownMarshal() {
    // The default instance lives as long as the program, so the returned reference is valid
    // without a record too, and callers need no null check.
    const wire::MarshalSkill* marshal = MilitaryRankManager::getMarshalData();
    return marshal ? *marshal : wire::MarshalSkill::default_instance();
}

/// Gives the general's name in the colour of a combination's text.
std::string showCombinedGeneral(MovieClip& frame, int id) {
    // An unknown id still gets a frame, with an empty name and no portrait path. Whether the
    // general is posted decides between full and half opacity.
    const AdmiralBaseData* general = AdmiralBaseData::getAdmriaDataById(id);
    const std::string name = general ? general->getName() : "";
    const bool isPosted = MilitaryRankManager::hasPosted(id);
    frame.gotoAndStop(isPosted ? "posted" : "absent");
    frame.get("head").setAlpha(isPosted ? 1 : 0.5);
    frame.get<TextField>("name").setText(name);
    RemotePicture::show(frame.get<Holder>("head"), general ? general->portrait() : "");
    return "<font color = '#66ff66'>" + name + "</font>";
}

} // namespace

void Wnd_MarshalSkill::excuteBeforeOpen() {
    MilitaryRankManager::marShalWindow = this;
    field("byExploit.price").setText(GLOBAL::FormatNumber(GLOBAL::resetCombinaEffectPrice0));
    field("byCredits.price").setText(GLOBAL::FormatNumber(GLOBAL::resetCombinaEffectPrice1));
    updateMarshalSkill();
    updateComEffect();

    offerHelp(material(), "marshal_skill_title", "marshalSkillWenHao");
    onClick("changeBtn", [] { CommunicateWatcher::requestPool(marshalSlot, PoolOrder::Fetch); });
    // The skill id is read at the click, so a skill that was replaced while the window stood open
    // is sent with its new id.
    onClick("byExploit.btn",
            [] { CommunicateWatcher::requestNewCombination(ownMarshal().skillid(), RankCurrency::Exploit); });
    onClick("byCredits.btn",
            [] { CommunicateWatcher::requestNewCombination(ownMarshal().skillid(), RankCurrency::Credits); });
}

void Wnd_MarshalSkill::updateMarshalSkill() {
    showSkill(part<Sprite>("skill"), MarshalSkillData::cardOf(ownMarshal().skillid()));
}

void Wnd_MarshalSkill::updateComEffect() {
    const CombinationRow* effect = MilitaryRankManager::userCombinationEffectData();
    // Without an effect the whole part is hidden, and its old texts and portraits stay in it
    // unseen until there is an effect again.
    part("combination").setVisible(effect != nullptr);
    if (!effect)
        return;
    const std::string first = showCombinedGeneral(part<MovieClip>("combination.general1"), effect->admiral1);
    const std::string second = showCombinedGeneral(part<MovieClip>("combination.general2"), effect->admiral2);
    // The names carry font tags from showCombinedGeneral, so this must be set as HTML text. The
    // description of the buff follows the sentence with both names.
    field("combination.effect")
        .setHtmlText(Locales::Get("marshal_combinaSkill_des", positional(first, second)) + descriptionOf(effect->buff));
}
