// The session: data tables, init, heartbeat, and the small reports that the client makes of itself.

#include "core/rules/EmbeddedTables.h"
#include "platform/storage/Files.h"
#include "platform/storage/Zip.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/accounts/Verification.h"
#include "server/defence/Runs.h"
#include "server/players/Goods.h"
#include "server/ranks/Career.h"
#include "server/social/Members.h"
#include "server/tutorial/Targets.h"
#include "server/world/Arena.h"
#include "server/world/Siege.h"
#include "session.pb.h"

using namespace platform;

namespace server {
namespace {

/// One message for each table, zipped, since a frame holds no more than 64 KiB.
std::vector<wire::RseDownLoadFileNew> packTables(const std::filesystem::path& folder) {
    // Each file of the folder becomes one message with one archive in it. The flag tells the
    // client that the content is packed.
    constexpr int zipped = 1;
    std::vector<wire::RseDownLoadFileNew> messages;
    // With an error code the iterator does not throw for a folder that is missing or cannot be
    // opened. It is then already at its end, and the list stays empty.
    std::error_code noTables;
    for (const auto& entry : std::filesystem::directory_iterator(folder, noTables)) {
        const auto text = Files::read(entry.path());
        const std::string table = entry.path().stem();
        // A file that cannot be read is left out and the others still go. The README is known by
        // its stem, so its extension does not matter.
        if (!text || table == "README")
            continue;
        wire::RseDownLoadFileNew& message = messages.emplace_back();
        message.set_flag(zipped);
        wire::DownLoadFileStu& file = *message.add_context();
        file.set_filename(std::string(EmbeddedTables::serverNameOf(table)) + entry.path().extension().string());
        // The archive's single entry takes its name from the message, so the file name has to be
        // set before this line.
        file.set_filecontext(Zip::pack({{file.filename(), *text}}));
    }
    return messages;
}

/// Everything is open on this server.
void setSwitches(wire::MiscLock& switches) {
    constexpr int wholeDamage = 0; ///< the bosses' health is measured for attackers of whom nothing is taken off

    switches.set_rankadmiral(1);
    switches.set_rankadmiralinuse(1);
    switches.set_rankcombatval(1);
    switches.set_rankguild(1);
    switches.set_rankguildhonor(1);

    switches.set_selectall(1);
    switches.set_selectbase(1);
    switches.set_selectnpc(1);
    switches.set_selectarmygroup(1);
    switches.set_selectplayer(1);

    switches.set_switcharena(true);
    // The levels, the minutes and the prices come from constants that are defined elsewhere.
    // Numbers written out here as well could drift away from them.
    switches.set_arenaneedlevel(arenaNeedLevel);
    switches.set_bossneedlevel(bossNeedLevel);
    switches.set_coefattack(wholeDamage);
    switches.set_coefattack1(wholeDamage);
    switches.set_bherodisplay(true);
    switches.set_opennewstore(true);
    switches.set_chooseverificationoption(minutesToAnswer);

    switches.set_chargepowerdistance(300);
    switches.set_lighttoweradddamageper(50);
    switches.set_resetcostmoney(combinationExploit);
    switches.set_resetcostcredit(combinationCredits);
    switches.set_opencost(marshalSlotCredits);
}

// Copies the player's record into one large answer. Balances, level and ids travel as text, so
// they need no narrowing to 32 bits as the creation time does.
void answerInit(Session& session, const wire::RceInit&) {
    const Player& player = session.player();
    wire::RseInit answer;
    // Player and base share one number. Session::goTo relies on the same when it looks for the
    // owner of a base under the base's id.
    answer.set_userid(std::to_string(player.id()));
    answer.set_baseid(std::to_string(player.id()));
    answer.set_username(player.name());
    answer.set_picsquare(player.picture());
    answer.set_createtime(static_cast<std::int32_t>(player.created()));
    answer.set_lvl(std::to_string(player.level()));
    answer.set_basevalue(std::to_string(player.base_value()));
    answer.set_basepoints(std::to_string(player.points()));
    answer.set_credits(std::to_string(player.credits()));
    answer.set_r1(std::to_string(player.metal()));
    answer.set_r2(std::to_string(player.oil()));
    answer.set_tutorialstage(player.tutorial_stage());
    answer.set_newtaskover(areTargetsOver(player));
    answer.mutable_record()->set_value1(player.stance());
    answer.set_maxdefence(lastDefenceWave);
    answer.set_flag1(todaysRun(player).is_bought_back());
    setSwitches(*answer.mutable_misclock());
    // These two depend on what the server currently offers. setSwitches has no access to the
    // server, so they are added after it.
    answer.mutable_misclock()->set_drelkwenhuashu(session.server().offers.takeAlternativeForm);
    answer.mutable_misclock()->set_wenhuashuswitch(session.server().offers.bringExtras);

    wire::ChatMainCtlCfg& chat = *answer.mutable_chatmainctlcfg();
    chat.set_mainswitch(true);
    chat.set_systemmsgswitch(true);
    chat.set_worldswitch(true);
    chat.set_guildswitch(true);

    wire::DrelkShardglowCtlCfg& membership = *answer.mutable_drelksgctlcfg();
    membership.set_mainswitch(true);
    membership.set_storediscountswitch(true);
    membership.set_storediscountvalue(membersShare);
    session.send(answer);
    // The hooks run after the answer has been sent, so whatever they push comes behind it. One of
    // them is pushHonours: exploit and prestige are not in the answer above.
    session.server().answers().run(&Hooks::login, session);
}

// This answer leaves the player's record alone. Unless catching up before it has changed
// something, the session does not write the player's own record for a heartbeat.
void answerHeartbeat(Session& session, const wire::RceHeartbeat&) {
    wire::RseHeartbeat answer;
    answer.set_servertime(static_cast<std::int32_t>(unixTime()));
    session.send(answer);
}

/// The client hears only of a refusal: by the time of an answer it may have chosen another.
void keepStance(Session& session, const wire::RceRecord& request) {
    // Accepted are 0 to 2. A request with 2 is stored without an answer; one with 3 or -1 changes
    // nothing and gets back the stance that still holds.
    constexpr int standGround = 2;
    if (request.value1() >= 0 && request.value1() <= standGround)
        return session.player().set_stance(request.value1());
    wire::RseRecord answer;
    answer.set_value1(session.player().stance());
    session.send(answer);
}

// Sends nothing back. The session compares the record before and after, so a report that repeats
// the stored figure is no reason for a write.
void keepHousing(Session& session, const wire::RceUpdatePeople& report) {
    session.player().set_housing_used(report.people());
}

} // namespace

// The plain functions name their request in their parameter, but a generic lambda does not, so the
// request for the tables is given as a template argument.
void addSessionAnswers(Answers& answers) {
    answers.set<wire::RceDownloadFile>(
        [packed = std::vector<wire::RseDownLoadFileNew>()](auto& session, auto&) mutable {
            // The tables are packed at the first request, and the handler keeps them for the later
            // ones. Changes in the folder therefore go unnoticed once something was packed. An
            // empty result is not kept: the next request reads the folder again.
            if (packed.empty())
                packed = packTables(session.server().options().tables);
            for (const auto& table : packed)
                session.send(table);
        });
    answers.add(answerInit, answerHeartbeat, keepStance, keepHousing);
    answers.hook({.login = pushHonours});
}

} // namespace server
