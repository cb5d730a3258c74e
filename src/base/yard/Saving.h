#pragma once

#include <vector>

struct ArmyRecord;
struct SaveAnswer;
struct UpdateSaveAnswer;

/// When and what the server hears of the own base.
namespace BASE {

enum class Urgency { WhenDue, AtOnce };
/// Counts a request; the second tick decides when to send.
void Save(Urgency urgency = Urgency::WhenDue);
/// At once, and the last of this fight: no request is counted after it.
void saveEndOfAttack();
void Tick();
/// True if a save went out.
bool SaveB();
void saveProcess(const SaveAnswer& answer);
void updateSaveProcess(const UpdateSaveAnswer& answer);
/// Asks for the server's news, if none has come for a while.
void Page();
/// What is left of the army that the player has taken along, on the map or not.
std::vector<ArmyRecord> AttackerCreaturesExport();
bool CanSave();
/// Whether the server is to hear of the own base's changed units and buildings: not before it stands, and not in the
/// tutorial, a drill or the defence event, whose losses are only played.
bool reportsChanges();
/// The base is not as it should be kept: a building is on the move, or a drill or a raid is being fought.
bool _blockSave();

// ---- What happens to the saving. Only Saving.cpp writes how it stands. ----

/// A base stands from now on, and is saved for the first time.
void beginSaving();
/// It is being left.
void endSaving();
/// The save was refused or got no answer: it is due again.
void saveFailed();
/// So is all that was due or unanswered on the line before.
void lineIsBack();

inline int _saveCounterA = 0; ///< requests made
inline int _saveCounterB = 0; ///< of them, sent or dropped

inline bool isSaveDue() {
    return _saveCounterA != _saveCounterB;
}
inline bool _saving = false; ///< sent and not yet answered
inline bool isSaved() {
    return !isSaveDue() && !_saving;
}

} // namespace BASE

namespace GLOBAL {

inline int _timePlayed = 0; ///< seconds since the last save
inline int _whatsnewid = 0;
inline int _unreadMessages = 0;    ///< of the player's mail, as the server last counted them
inline constexpr int _version = 1; ///< of the record

} // namespace GLOBAL
