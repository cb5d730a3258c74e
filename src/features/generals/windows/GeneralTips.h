#pragma once

// The two cards that show a general or a skill in full. `AdmiralResLogic` puts them beside what was tapped.

#include "features/generals/AdmiralResLogic.h"
#include "platform/display/MovieClip.h"

class GeneralToolTip : public platform::MovieClip {
public:
    GeneralToolTip(const AdmiralOptData& general, const AdmiralResLogic::BooksOf& books);
};

/// Its two buttons act on the press, since that also ends the tip.
class GeneralSkillInfoTip : public platform::MovieClip {
public:
    GeneralSkillInfoTip(const AdmiralOptData& general, const AdmiralSkillOptData& skill);

private:
    void upHandler();
    void delHandler();

    const AdmiralOptData _general;
    const AdmiralSkillOptData _skill;
};
