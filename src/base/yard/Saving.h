#pragma once

#include <cstdint>

struct SaveAnswer;
struct UpdateSaveAnswer;

/// When and what the server hears of the own base.
namespace BASE {

enum class Urgency { WhenDue, AtOnce };
/// Counts a request; the second tick decides when to send. `over` is 1 for the last save of an attack.
void Save(int over = 0, Urgency urgency = Urgency::WhenDue);
void Tick();
/// True if a save went out.
bool SaveB();
void saveProcess(const SaveAnswer& answer);
/// The save was refused or got no answer: it is due again.
void saveFailed();
void updateSaveProcess(const UpdateSaveAnswer& answer);
bool CanSave();
/// Whether the server is to hear of the own base's changed units and buildings: not before it stands, and not in the
/// tutorial, a drill or the defence event, whose losses are only played.
bool reportsChanges();

inline int _saveCounterA = 0; ///< requests made
inline int _saveCounterB = 0; ///< of them, sent or dropped

inline bool isSaveDue() {
    return _saveCounterA != _saveCounterB;
}
inline bool _saving = false; ///< sent and not yet answered
inline bool isSaved() {
    return !isSaveDue() && !_saving;
}
inline bool _blockSave = false;
inline int _saveOver = 0;
inline std::int64_t _lastSaved = 0; ///< by the game clock

} // namespace BASE

namespace GLOBAL {

inline int _timePlayed = 0; ///< seconds since the last save
inline int _whatsnewid = 0;

} // namespace GLOBAL
