/*
 * Reads the table of generals once, at first use, keeps it until the program ends, and looks up
 * names and descriptions by the general's id.
 */
#include "features/generals/AdmiralBaseData.h"

#include "core/tables/AssetManager.h"
#include "core/text/Locales.h"

const AdmiralTables& admiralTables() {
    // A table that cannot be loaded is read as empty text.
    static const AdmiralTables tables([](std::string_view name) { return AssetManager::getDat(name).value_or(""); });
    return tables;
}

const AdmiralBaseData* AdmiralBaseData::getAdmriaDataById(int id) {
    const auto& all = getAllAdmiralList();
    const auto row = std::ranges::find(all, id, &AdmiralRow::id);
    return row == all.end() ? nullptr : &*row;
}

const std::vector<AdmiralBaseData>& AdmiralBaseData::getAllAdmiralList() {
    // Filled once and never changed afterwards, so the pointers that `getAdmriaDataById` hands out
    // stay valid.
    static const auto all = [] {
        std::vector<AdmiralBaseData> rows;
        for (const AdmiralRow& row : admiralTables().generals())
            rows.push_back({row});
        return rows;
    }();
    return all;
}

std::string AdmiralBaseData::getName() const {
    return Locales::Get("general_name_" + std::to_string(id));
}

std::string AdmiralBaseData::getDesc() const {
    return Locales::Get("general_desc_" + std::to_string(id));
}
