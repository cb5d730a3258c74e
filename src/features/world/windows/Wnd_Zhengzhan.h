#pragma once

#include "core/functions/FieldTexts.h"
#include "ui/Wnd_Base.h"

/// The notice of an expedition. No control leads to it, and its button starts nothing.
class Wnd_Zhengzhan : public Wnd_Base {
public:
    Wnd_Zhengzhan() : Wnd_Base({.windowClassName = "zhengzhanWindow"}) {}

private:
    void excuteBeforeOpen() override {
        constexpr int marches = 10;
        GlobalFunction::setTextByKey(&field("supplies"), "zhengzhan_res", marches);
        field("count").setText(std::to_string(marches));
    }
};
