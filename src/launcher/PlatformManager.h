#pragma once

#include "launcher/edition/IPlatform.h"
#include "launcher/edition/IplatConfig.h"
#include "platform/display/DisplayObject.h"
#include "platform/display/InputEvents.h"

/// The game's one door to its edition, and what all editions do alike. Each topic's code is in the file named.
class PlatformManager {
public:
    using Callback = std::function<void()>;

    // ---- Identity, login and account (PlatformManager.cpp) ----

    static IPlatform& platformObj();
    /// For a test edition, in place of this build's.
    static void setPlatformObj(std::unique_ptr<IPlatform> edition);
    /// Throws `std::logic_error` if the edition object and the edition's configuration disagree on it.
    static std::string getPlatName();
    static std::string getPlatCode() { return platformObj().platCode(); }
    /// One of `PlatExtrFlag`.
    static bool getFlagByAttr(const std::string& flag) { return platformObj().ExtrFlagObj().contains(flag); }

    static void init() { platformObj().init(); }
    /// The launcher's own login, for an edition that has none.
    static void setNomalLoagin(Callback login) { nomalLogin = std::move(login); }
    static inline Callback nomalLogin;
    static void startLogin(IPlatform::LoginDone done, Callback retry);
    /// Reads the first-login flag and the platform friends from the items of a socket-address reply.
    static void processOtherArg(const std::vector<std::string>& fields);
    /// Dispatched on `events` when that is done.
    static constexpr platform::EventType<> complete{"complete"};
    static inline platform::EventDispatcher events;

    /// The current account, as the settings show it.
    static std::string getName();
    static bool suportPlatUserNickname();
    static bool suportPlatHeadPic();
    static bool suportPlatFriend();
    /// Null in an edition without social information.
    static PlatformUserInfo* getPlatUserInfo();
    static bool suportQiehuan() { return platformObj().suportQiehuan(); }
    static void zhanghaoQiehuan() { platformObj().zhanghaoQiehuan(); }
    static std::string getKefu1() { return platformObj().getPlatKefu1(); }
    static std::string getKefu2() { return platformObj().getPlatKefu2(); }
    /// After a social logout: saves, takes no more input, and leaves two seconds later.
    static void showWaitAfterLogout();

    // ---- Sharing and buying (PlatformManager.cpp). A callback replaces the one given before. ----

    static bool suportShare() { return platformObj().suportShare(); }
    static void share(const std::string& comment, const std::string& summary, Callback onSuccess = {},
                      Callback onFailure = {});
    /// Opens the top-up screen.
    static void showChongzhi();
    static void getDetailItems(platform::Owner owner, std::function<void(const TopUpCatalogue&)> callback);
    static std::string getMoneyType() { return platformObj().moneyType(); }
    /// The credits come from the server, if the purchase goes through.
    static void buy(const std::string& productId) { platformObj().buyItem(productId); }
    /// Dispatched on `events` when the store is done with a product, bought or not.
    static constexpr platform::EventType<> buyEnded{"buyEnded"};

    // ---- Head pictures (edition/HeadPictures.cpp) ----

    /// A square that fills when the image has come.
    static platform::DisplayObjectPtr getHeadpicById(const std::string& userId, int size = 100,
                                                     const std::string& platformAddress = {});
    static void setUploadPicComfn(platform::Owner owner, Callback onUploaded);
    static void uploadHeadPic(const platform::Image& picture);

    // ---- Listening to the mouse where there is one, and else to fingers. `handler` takes no event. ----

    static void addMouseClickListener(platform::DisplayObject& target, auto* owner, auto handler) {
        target.addEventListener(Mouse::mouseDown, owner, handler);
    }
    static void addMouseDownListener(platform::DisplayObject& target, auto* owner, auto handler) {
        target.addEventListener(byDevice(Mouse::mouseDown, Touch::touchBegin), owner, handler);
    }
    static void addMouseUpListener(platform::DisplayObject& target, auto* owner, auto handler) {
        target.addEventListener(byDevice(Mouse::mouseUp, Touch::touchEnd), owner, handler);
    }
    static void addMouseMoveListener(platform::DisplayObject& target, auto* owner, auto handler) {
        target.addEventListener(byDevice(Mouse::mouseMove, Touch::touchMove), owner, handler);
    }
    static void removeMouseClickListener(platform::DisplayObject& target, auto* owner, auto method) {
        target.removeEventListener(Mouse::mouseDown, owner, method);
    }
    static void removeMouseDownListener(platform::DisplayObject& target, auto* owner, auto method) {
        target.removeEventListener(byDevice(Mouse::mouseDown, Touch::touchBegin), owner, method);
    }
    static void removeMouseUpListener(platform::DisplayObject& target, auto* owner, auto method) {
        target.removeEventListener(byDevice(Mouse::mouseUp, Touch::touchEnd), owner, method);
    }
    static void removeMouseMoveListener(platform::DisplayObject& target, auto* owner, auto method) {
        target.removeEventListener(byDevice(Mouse::mouseMove, Touch::touchMove), owner, method);
    }

private:
    using Mouse = platform::MouseEvent;
    using Touch = platform::TouchEvent;

    static platform::EventType<> byDevice(platform::EventType<Mouse> mouse, platform::EventType<Touch> touch);
};
