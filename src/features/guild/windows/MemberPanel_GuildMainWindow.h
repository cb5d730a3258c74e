#pragma once

#include "ui/BasePanel.h"
#include "ui/controls/PagedStrip.h"
#include "ui/controls/Tabs.h"

/// The guild's members or its join requests, ten to a page. A tap on a row opens the dialog about that player.
class MemberPanel_GuildMainWindow : public BasePanel {
public:
    MemberPanel_GuildMainWindow() : BasePanel("MemberPanel_GuildMain") {}

    /// From the first page.
    void updateShow();

private:
    void registerEvent() override;
    void setShow() override;

    template <class Record>
    void showRows(const std::vector<Record>& records, std::string symbol);

    Tabs _channels{material(), {"curMember_btn", "applyMember_btn"}, [this](int) { updateShow(); }};
    PagedStrip& _rows = PagedStrip::Init(part("rows"));
};
