#pragma once

#include "platform/network/Http.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/TextFieldScroll.h"

/// The operator's news: the text of the announcements page, and a button that shows the page itself in the browser.
/// It is opened with nothing, or with the address (a `std::string`) of another page.
class Wnd_Announcement : public Wnd_Base {
public:
    Wnd_Announcement();

private:
    void excuteBeforeOpen() override;
    void onPage(const platform::Http::Result& page);

    std::string _address;
    TextFieldScroll& _content = TextFieldScroll::InitPage(field("content_tf"));
};
