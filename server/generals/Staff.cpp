/*
 * Keeps a player's generals as records inside the player and works out everything else from them
 * and the tables when asked. A general arrives through `welcome`, which adds a record with a first
 * skill, trains the one that is there, or reports that soul is due instead. `describe` joins a
 * record with its table row into final abilities, and the line-up and its score are built from
 * such described copies of the posted generals. A record whose id the table does not know is
 * passed over by the lookups, and `rowOf` depends on that because it dereferences without a check.
 */
#include "server/generals/Staff.h"

#include "server/Tables.h"

namespace server {
namespace {

// The count is not reset when a level is gained, so the table's number is compared with the
// running total. If it is 3 for the present level, the third training raises the level. One call
// gives one level at most, and callers rule out a fully trained general first.
void train(wire::AdmiralData& general) {
    wire::AdmiralTrainSkill& training = *general.mutable_trainskill();
    training.set_count(training.count() + 1);
    if (training.count() >= admiralTables().getMaxCountByNextLevel(training.level()))
        training.set_level(training.level() + 1);
}

/// In the order of their slots.
std::vector<const wire::AdmiralData*> postedGenerals(const Player& player) {
    // The pointers lead to the player's own records, not to copies, so they must not outlive them.
    const auto& generals = player.staff().generals();
    std::vector<const wire::AdmiralData*> posted;
    for (const int id : player.staff().posted()) {
        const auto general = std::ranges::find(generals, id, &wire::AdmiralData::admiralid);
        if (general != generals.end() && admiralTables().general(id))
            posted.push_back(&*general);
    }
    return posted;
}

} // namespace

const AdmiralTables& admiralTables() {
    // A local static is built once, even if two threads ask at the same moment, and the reference
    // stays good from then on.
    static const AdmiralTables tables(tableText);
    return tables;
}

wire::AdmiralData* findGeneral(Player& player, int id) {
    auto& generals = *player.mutable_staff()->mutable_generals();
    const auto general = std::ranges::find(generals, id, &wire::AdmiralData::admiralid);
    return general != generals.end() && admiralTables().general(id) ? &*general : nullptr;
}

const AdmiralRow& rowOf(const wire::AdmiralData& general) {
    return *admiralTables().general(general.admiralid());
}

bool isPosted(const Player& player, int id) {
    return std::ranges::count(player.staff().posted(), id) > 0;
}

// ---- For the client ----

/// Training raises what the general has by nature and by level; bought points come on top.
wire::AdmiralData describe(const Player& player, const wire::AdmiralData& general) {
    const AdmiralRow& row = rowOf(general);
    const int percent = 100 + admiralTables().getAddByLevel(general.trainskill().level());
    // A general with 100 by nature and a growth of 10 has 100 + 10 * 4 = 140 at level 5. With 20
    // percent from training that is 140 * 120 / 100 = 168, and 15 bought points make it 183. The
    // division drops fractions, and level 1 adds no growth.
    const auto finalOf = [&](BattleAbility ability) {
        const int grown = row.abilities()[ability] + row.growth()[ability] * (general.level() - 1);
        return grown * percent / 100 + addedAbilities(general)[ability];
    };
    // The final values go into a copy, so the stored record never holds numbers that could grow
    // stale.
    wire::AdmiralData described = general;
    described.set_usetype(isPosted(player, row.id));
    described.set_finalatk(finalOf(AdmiralTypes::ABILITY_ATK));
    described.set_finalcrt(finalOf(AdmiralTypes::ABILITY_CRT));
    described.set_finaldef(finalOf(AdmiralTypes::ABILITY_DEF));
    described.set_finalhp(finalOf(AdmiralTypes::ABILITY_HP));
    return described;
}

std::vector<wire::AdmiralData> describeStaff(const Player& player) {
    std::vector<wire::AdmiralData> staff;
    for (const wire::AdmiralData& general : player.staff().generals()) {
        if (admiralTables().general(general.admiralid()))
            staff.push_back(describe(player, general));
    }
    return staff;
}

wire::AdmiralInuse lineUpOf(const Player& player) {
    wire::AdmiralInuse lineUp;
    for (const wire::AdmiralData* general : postedGenerals(player))
        *lineUp.add_admiral() = describe(player, *general);
    return lineUp;
}

std::vector<PostedSkill> skillsThatCount(const Player& player) {
    std::vector<PostedSkill> all;
    for (const wire::AdmiralData* general : postedGenerals(player)) {
        for (const wire::AdmiralSkill& skill : general->skill())
            if (const SkillInfoData* row = admiralTables().getSkillDataById(skill.skillid()))
                all.push_back({row, skill.level()});
    }
    // The leading `::` names the function outside this namespace. This one only gathers the skills
    // that the table knows, together with their levels.
    return ::skillsThatCount(std::move(all));
}

int scoreOfLineUp(const Player& player, const ByAbility& bookAdds) {
    const wire::AdmiralInuse lineUp = lineUpOf(player);
    int score = 0;
    for (const wire::AdmiralData& general : lineUp.admiral())
        score += scoreOf(admiralTables(), rowOf(general), &general, bookAdds);
    return score;
}

// ---- Arriving ----

Arrival welcome(Player& player, const AdmiralRow& row) {
    if (wire::AdmiralData* serving = findGeneral(player, row.id)) {
        // This check has to come before `train`, which knows no upper limit of its own.
        if (isFullyTrained(*serving))
            return Arrival::BecameSoul;
        train(*serving);
        return Arrival::Trained;
    }
    Staff& staff = *player.mutable_staff();
    wire::AdmiralData& general = *staff.add_generals();
    general.set_admiralid(row.id);
    general.set_level(1);
    // The first skill comes from the table row and is marked, which sets it apart from skills that
    // are taught later.
    teach(player, general, row.skillId, 1).set_initskill(true);
    // An id stands in the collection only once, so a general who is listed there already can join
    // without a second entry.
    if (std::ranges::count(staff.collection(), row.id) == 0)
        staff.add_collection(row.id);
    return Arrival::Joined;
}

bool isFullyTrained(const wire::AdmiralData& general) {
    // A general whose row allows no training counts as fully trained at any level, so a second
    // copy turns into soul at once.
    return !rowOf(general).canTrain() || admiralTables().checkIsMaxLv(general.trainskill().level());
}

int presentGeneral(Player& player, int id) {
    const AdmiralRow* row = admiralTables().general(id);
    if (!row)
        throw std::invalid_argument("server: a reward names a general who does not exist");
    const Arrival arrival = welcome(player, *row);
    // Only a newcomer is put on the list; training or soul leaves it as it is.
    if (arrival == Arrival::Joined)
        player.mutable_staff()->add_unannounced(id);
    return arrival == Arrival::BecameSoul ? row->soul : 0;
}

// ---- Growing ----

bool hasAllExperience(const wire::AdmiralData& general) {
    return general.exp() >= admiralTables().greatestExp();
}

void gainExperience(wire::AdmiralData& general, int exp) {
    // The total is cut off at the table's greatest value, and the level is then derived from the
    // total. Experience and level therefore agree only as long as both are set together.
    general.set_exp(std::min(general.exp() + exp, admiralTables().greatestExp()));
    general.set_level(admiralTables().levelReachedWith(general.exp()));
}

void addPoints(wire::AdmiralData& general, BattleAbility ability, int points) {
    using Record = wire::AdmiralData;
    // The ability serves as the index, so the setters must stand in the order of the
    // `BattleAbility` values.
    constexpr std::array setters{&Record::set_addatk, &Record::set_addcrt, &Record::set_adddef, &Record::set_addhp};
    const int already = addedAbilities(general)[ability];
    (general.*setters[ability])(already + points);
    // The cost depends on the points held before, which is why `already` is read before the setter
    // runs. The soul is only added up on the record here; nothing is charged.
    general.set_usesoulcnt(general.usesoulcnt() + admiralTables().getSoulCostByAdd(already, points).value());
}

wire::AdmiralSkill& teach(Player& player, wire::AdmiralData& general, int skillId, int level) {
    Staff& staff = *player.mutable_staff();
    // The counter belongs to the player and only goes up here, so an id is not given twice, not
    // even to skills of different generals. The returned reference leads into the record, which
    // lets `welcome` mark the skill afterwards.
    staff.set_last_skill_id(staff.last_skill_id() + 1);
    wire::AdmiralSkill& skill = *general.add_skill();
    skill.set_id(staff.last_skill_id());
    skill.set_skillid(skillId);
    skill.set_level(level);
    return skill;
}

} // namespace server
