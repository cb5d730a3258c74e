#pragma once

/// The operator's notice.
namespace POPUPS {

/// The latest, which then counts as read.
void NoticeWindow();

} // namespace POPUPS
