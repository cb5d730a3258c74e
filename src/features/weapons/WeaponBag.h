#pragma once

#include "features/weapons/rules/Weapons.h"
#include "platform/events/EventDispatcher.h"

/// The weapons of one kind: every player's line-up, the own bag, and what the player is doing with it in its tab.
/// Bag and line-up change only with the server's word.
class WeaponBag : public platform::EventDispatcher, public WeaponPositions {
public:
    using Entry = std::optional<WeaponItemEntry>;
    using Copies = std::vector<WeaponCopy>;
    enum class Slot { Main, Second };
    /// Where in its tab a weapon shows.
    enum class Cell { Equipped, Compose, Bag };
    enum class Menu { None, ForEquipped, ForBag };

    /// The answer to an operation.
    struct Result {
        int ret = 0;
        int type = 0;
        int baseType = 0;
        std::optional<WeaponCopy> copy;
    };

    /// Something that the tab shows is different.
    static constexpr platform::EventType<> changed{"weaponsChanged"};
    /// The second part has gone into the main part. The tab shows it, and then calls `showBuildTip`.
    static constexpr platform::EventType<> composed{"weaponsComposed"};

    static WeaponBag& of(WeaponKind kind);
    WeaponKind kind() const { return _kind; }

    // ---- What the server says. A copy that the tables do not know is passed over. ----

    void setLineUp(const std::string& playerId, const ByPosition<Copies>& lineUp);
    void setOpenSlots(const ByPosition<int>& counts);
    void setBag(const Copies& copies);
    void processOpt(const Result& result);
    /// Forgets every line-up but the own.
    void clearComInUseData();

    // ---- What there is ----

    using LineUp = ByPosition<std::vector<WeaponItemEntry>>;
    /// Null for a player who is unknown.
    const LineUp* getInUseById(const std::string& playerId) const;
    /// In the order of their slots; none for a player or a position that is unknown.
    WeaponEntries getInUseOptData(const std::string& playerId, int position) const;
    /// The best first. Nothing until the server has listed it for the window that is open.
    const std::optional<std::vector<WeaponItemEntry>>& bag() const { return _bag; }

    /// On the position that is chosen.
    WeaponEntries getCurrentEquipComList() const { return getInUseOptData({}, _position); }
    /// The open slots there, once the server has told them.
    std::optional<int> getCurrentComCount() const;

    const Entry& currentPickCom() const { return _pick; }
    const Entry& mainPart() const { return _main; }
    const Entry& secondPart() const { return _second; }
    bool canCompose() const { return _offer == WeaponOperation::Compose; }
    bool canComposeAll() const { return _offer == WeaponOperation::ComposeAll; }

    // ---- What the player does (WeaponHandling.cpp) ----

    void selectLabelByIndex(int position);
    void dragItem(const WeaponItemEntry& entry);
    void dropItem();

    /// These two place what is picked, if the rules allow it.
    void equipItem();
    void setCompose(Slot slot);
    void unEquipItem(const WeaponItemEntry& entry);
    /// The second part never stays without the main part.
    void cleanCompose(Slot slot);

    void sendCompose();
    /// Asks first.
    void sendComposeAll();
    void showBuildTip();

    /// For a window that has gone.
    void clearAll();

    // ---- What no tab offers in this edition ----

    /// Locks it, or unlocks it. Nothing that is locked is used up in composing.
    void sendIsLock(const WeaponItemEntry& entry, Cell cell);
    /// Picks it if so.
    bool checkCanDrag(const Entry& entry, Cell cell);
    static Menu checkCanMenu(const Entry& entry, Cell cell);

private:
    explicit WeaponBag(WeaponKind kind) : _kind(kind) {}

    std::vector<WeaponItemEntry> entriesOf(const Copies& copies) const;
    void refuse(int code);
    void updateComInfo(int position, const WeaponCopy& copy);
    /// The experience that it has gained; nothing if the copy is not the main part.
    std::optional<int> raiseMainPart(const std::optional<WeaponCopy>& copy);
    void showComposeResult(const std::string& text);

    bool mayRaise(const WeaponItemEntry& entry) const;
    void send(WeaponOperation operation, int position, int id, int secondId = 0);
    void startComposing(WeaponOperation operation, int mainId, int secondId);
    void updateComposeBtn();

    const WeaponKind _kind;
    std::optional<std::vector<WeaponItemEntry>> _bag;
    std::optional<ByPosition<int>> _openSlots;

    int _position = WeaponRules::of(_kind).firstPosition;
    Entry _pick, _main, _second;
    const WeaponRow* _mainBefore = nullptr; ///< a signet's name changes with its level
    std::string _composeResult;             ///< is told once the second part has reached the main part
    std::optional<WeaponOperation> _offer;  ///< which of the two compose buttons can be pressed
};
