/*
 * Shows a large caption over the battle, with an optional picture that slides in. The manager puts
 * a Caption on the top layer unless the last one is still on stage, and from there the caption
 * runs itself. Its constructor lays the words out hidden, then starts them at once or waits for
 * the picture; showWords sets the timers, and leave fades everything and takes the caption off the
 * layer.
 */
#include "features/defence/FightSayManager.h"

#include "core/GameSystemData.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Controls.h"
#include "platform/layout/Layouts.h"
#include "platform/network/Http.h"
#include "platform/network/Url.h"
#include "platform/time/Tween.h"
#include "ui/Layers.h"
#include "ui/controls/HudSheet.h"

using namespace platform;

namespace {

constexpr double IMAGE_WIDTH = 512;
constexpr Duration wordPeriod = 200ms;
constexpr Duration leavingTime = 500ms;

/// It lies on the top layer from its start to its end.
class Caption : public HudSheet {
public:
    Caption(const std::string& text, const CaptionOptions& options)
        : HudSheet("battleCaption"), _options(options), _words(add<Sprite>()) {
        // The caption covers part of the battle, and must not catch the clicks meant for it.
        setMouseEnabled(false);
        setMouseChildren(false);
        if (!text.empty())
            layOutWords(split(text, " "));
        // With a picture, nothing is seen until the download ends. If it fails or cannot be
        // decoded, showPicture gets null and removes the caption, words included.
        if (options.picture.empty())
            showWords(screen().height / 2 - 20, 1300ms);
        else
            Http::get(
                GameSystemData::addressOf("assets/fight/" + Url::encode(options.picture) + ".png"), this,
                [this](const Http::Result& file) { showPicture(file.isOk() ? Image::decode(file.body) : nullptr); });
    }

private:
    /// A word that is wider than its room pushes the next ones along.
    void layOutWords(const std::vector<std::string>& words) {
        double width = 0;
        for (const std::string& word : words) {
            Sprite& holder = _words.addChild(Layouts::make("captionWord"));
            TextField& field = holder.get<TextField>("tf");
            field.setFontSize(_options.unitWidth);
            field.setText(word);
            // Measured only after size and text are set. At a unitWidth of 50, a word 30 wide gets
            // a room of 50 and one 80 wide gets 92.5.
            const double room = std::max(_options.unitWidth, field.textWidth() + _options.unitWidth / 4);
            field.setX((room - field.textWidth()) / 2);
            holder.setX(width);
            holder.setVisible(false);
            width += room;
        }
        _words.setX((screen().width - width) / 2);
    }

    void showPicture(const ImagePtr& image) {
        if (!image)
            return removeFromParent();
        // Keeps the proportions: an image of 1024 by 256 is shown at 512 by 128.
        const Size size{IMAGE_WIDTH, IMAGE_WIDTH * image->height() / image->width()};
        _picture = &add<Picture>(image, size);
        _picture->setPosition({screen().width + 100, (screen().height - size.height) / 2});
        Tween::to(this, _picture, 0.6s).x((screen().width - size.width) / 2).ease(Ease::out(Ease::Strong));
        showWords(_picture->y(), _words.numChildren() == 0 ? 1600ms : 1000ms);
    }

    /// The caption lasts for `hold`, and a little more for each word.
    void showWords(double baseline, Duration hold) {
        _words.setY(baseline - _options.unitWidth);
        for (int index = 0; index < _words.numChildren(); ++index)
            Clock::after((index + 2) * wordPeriod, this, [this, index] { popIn(*_words.children()[index]); });
        // Three words start at 400, 600 and 800 ms, and with a hold of 1300 ms the caption leaves
        // at 1900 ms.
        Clock::after(_words.numChildren() * wordPeriod + hold, this, [this] { leave(); });
    }

    void popIn(DisplayObject& word) {
        word.setVisible(true);
        word.setAlpha(0.1);
        word.setScale(3);
        Tween::to(this, &word, 0.3s).alpha(1).scale(1).ease(Ease::in(Ease::Strong));
    }

    void leave() {
        Tween::to(this, &_words, _options.fadeTime).alpha(0).ease(Ease::in(Ease::Strong));
        if (_picture)
            Tween::to(this, _picture, leavingTime).alpha(0).x(-IMAGE_WIDTH).ease(Ease::in(Ease::Strong));
        // Waits as long as the picture takes to slide out, so a fadeTime above 500 ms is cut
        // short.
        Clock::after(leavingTime, this, [this] { removeFromParent(); });
    }

    // A copy, since the picture may arrive long after the caller's options are gone.
    const CaptionOptions _options;
    Sprite& _words;
    DisplayObject* _picture = nullptr;
};

} // namespace

FightSayManager& FightSayManager::getInstance() {
    static FightSayManager manager;
    return manager;
}

void FightSayManager::addTip(const std::string& text, const CaptionOptions& options) {
    if (!_caption || !_caption->stage())
        _caption = &GLOBAL::_layerTop->add<Caption>(text, options);
}
