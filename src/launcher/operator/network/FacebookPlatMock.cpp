/*
 * Answers login and share requests without any network. A login keeps its callbacks in one outcome
 * and lays a page over the game; the page then ends that outcome, by success on submit or by
 * failure on cancel. Either way the page pointer is emptied, which lets the next login build a
 * page again.
 */
#include "launcher/operator/network/FacebookPlatMock.h"

#include "core/global/Screen.h"
#include "core/text/Locales.h"
#include "launcher/GMainLoader.h"
#include "platform/display/Shape.h"
#include "platform/foundation/Random.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Layouts.h"
#include "ui/ScaleManager.h"
#include "ui/controls/FormParts.h"
#include "ui/controls/OnTap.h"

using namespace platform;

void FacebookPlatMock::login(LoggedIn onComplete, Callback onFailure) {
    // While the page is open, a second login only replaces the callbacks, so the page answers the
    // latest request.
    _login = {this, [this, onComplete] { onComplete(_account); }, std::move(onFailure)};
    if (!_page)
        showPage();
}

void FacebookPlatMock::share(const FeedEntry&, Callback onComplete, Callback onFailure) {
    if (Random::shared().below(1000) % 2 == 0)
        onFailure();
    else
        onComplete();
}

void FacebookPlatMock::showPage() {
    Sprite& cover = GLOBAL::_mainLoader->add<Sprite>();
    cover.add<Shape>().drawRect(GLOBAL::_gameSize, {.fill = Color(0x000000, 0.7)});
    Sprite& page = cover.addChild(Layouts::make("standInLogin"));
    ScaleManager::getInstance().centre(page, page.bounds().size());
    _page = &page;

    onSubmit(page, "sure", [this] { submit(); });
    onTap(page.get("cancel"), [this] {
        // The page's parent is the dark cover, so removing that takes both off the screen.
        std::exchange(_page, nullptr)->parent()->removeFromParent();
        _login.fail();
    });
    page.get<TextField>("zhanghu").takeFocus();
}

void FacebookPlatMock::submit() {
    const std::string name = trim(typedIn(*_page, "zhanghu")), password = typedIn(*_page, "mima");
    if (name.empty() || password.empty())
        return _page->get<TextField>("error_tf").setText(Locales::Get("standIn_incomplete"));
    // Must be filled before the outcome succeeds, because the success callback reads it.
    _account = {.openId = name, .name = name, .token = password};
    std::exchange(_page, nullptr)->parent()->removeFromParent();
    _login.succeed();
}
