/*
 * Holds the production buffs by type and turns them into the static factors and time spans of
 * BuildingResource. Changes to the map are followed by applyToProduction, which keeps the two in
 * step. A buff that ends keeps its factor until Tick removes it, so Tick has to be called
 * regularly.
 */
#include "base/QVBuffManager.h"

#include "buildings.pb.h"
#include "buildings/kinds/BuildingResource.h"
#include "core/functions/Calendar.h"

namespace {

// The end second no longer counts: a buff with endTime 100 is over at second 100.
bool hasRunOut(const QVBuff& buff) {
    return buff.endTime <= GlobalFunction::getServerSecond();
}

} // namespace

QVBuffManager& QVBuffManager::self() {
    static QVBuffManager instance;
    return instance;
}

void QVBuffManager::setBuffs(const WireList<wire::AvailableBuff>& buffs) {
    // Without this, AddBuff would refuse a new buff whose type still runs.
    ClearBuff();
    addBuffs(buffs);
}

void QVBuffManager::addBuffs(const WireList<wire::AvailableBuff>& buffs) {
    for (const wire::AvailableBuff& buff : buffs)
        AddBuff({.type = buff.type(),
                 .addPercent = buff.percent(),
                 .startTime = buff.begintime(),
                 .endTime = buff.endtime()});
}

bool QVBuffManager::AddBuff(const QVBuff& buff) {
    // An ended buff that Tick has not removed yet does not block its successor.
    if (const auto present = _buffs.find(buff.type); present != _buffs.end() && !hasRunOut(present->second))
        return false;
    _buffs[buff.type] = buff;
    applyToProduction();
    return true;
}

bool QVBuffManager::RemoveBuffByType(int type) {
    const bool wasThere = _buffs.erase(type) > 0;
    applyToProduction();
    return wasThere;
}

void QVBuffManager::ClearBuff() {
    _buffs.clear();
    applyToProduction();
}

void QVBuffManager::Tick() {
    if (std::erase_if(_buffs, [](const auto& entry) { return hasRunOut(entry.second); }) > 0)
        applyToProduction();
}

/// The factors are worked out afresh, so that without a buff they are exactly 1.
void QVBuffManager::applyToProduction() {
    const auto apply = [this](int type, double& factor, std::int64_t& begin, std::int64_t& end) {
        const QVBuff buff = _buffs.contains(type) ? _buffs.at(type) : QVBuff{};
        // An addPercent of 2500 gives a factor of 1.25. The divisor is a double, as whole-number
        // division would drop the fraction.
        factor = 1 + buff.addPercent / 10'000.0;
        begin = buff.startTime;
        end = buff.endTime;
    };
    using Harvester = BuildingResource;
    apply(QVBuff::TYPE_ACC_METAL, Harvester::s_metalacc, Harvester::s_metalbegin, Harvester::s_metalend);
    apply(QVBuff::TYPE_ACC_OIL, Harvester::s_oilacc, Harvester::s_oilbegin, Harvester::s_oilend);
}
