#pragma once

#include "activities.pb.h"
#include "features/activities/windows/ActivityPanel.h"
#include "features/activities/windows/ActivityParts.h"

#include <deque>

/// A sheet of nine scratch cards. The first card pays for the sheet, and the last tells what it has won.
/// The server names every amount beforehand, so a card opens under the finger without waiting for its answer.
class LotteryPanel : public ActivityPanel {
public:
    LotteryPanel();

    bool isPlaying() const override { return !_scratches.empty() || part("result").visible(); }
    void updatePanel(const wire::Message& answer) override;
    void showResult(const wire::Message& answer) override;
    void abortPlay() override;

private:
    struct Card {
        platform::MovieClip* artwork = nullptr;
        bool takesInput = false;
    };
    /// One that waits for its answer.
    struct Scratch {
        int card = 0;
        bool startsSheet = false;
    };

    void initActivityOther() override;
    void requestActivityInfo() override;
    void enter(const wire::RseLotteryEnter& sheet);
    void takeAmounts(const google::protobuf::RepeatedPtrField<wire::LotteryInfo>& cards);
    void showPrice();

    void tryScratch(int card);
    void askToBuy(int card);
    void scratch(int card);
    void takeBack(const Scratch& failed);
    void finishSheet(const wire::RseLotteryDo& last);
    void resetCard();
    void coverCard(int card);
    void openCard(int card, int amount);

    void takeWin(const wire::LotteryWinner& winner);
    void showWinners();
    void showHistory();

    std::vector<Card> _cards;
    ActivityBuyDialog _buyDialog{part<platform::Sprite>("buyDialog")};
    std::deque<Scratch> _scratches;
    std::map<int, int> _refectObj; ///< the amount under each card
    int _curMoney = 0;             ///< the sheet's price; 0 for a free one
    int _freeNum = 0;
    int _opencardCount = 0;
    bool _isFirstcard = true;
    bool _hasScrapedCards = false; ///< from then on a new sheet is bought without asking
    bool _isFirst = true;          ///< no paid sheet has been agreed to yet
    bool _isMousedown = false;

    std::vector<int> _cashAry;                   ///< all prizes, the two top ones last
    std::deque<wire::LotteryWinner> _winAry;     ///< newest first
    std::deque<wire::LotteryWinner> _historyAry; ///< the own sheets, newest first
};
