// The draw that bonus fish have earned: what there is to win, then six cards to choose one from.
#pragma once

#include "Lottery.h"
#include "LotteryCard.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// The grades and their prizes, then the draw, which is in LotteryDraw.cpp.
class LotteryWindow : public WindowBase {
public:
	void OnStart() override;
	void OnBtnMain();
	void OnBtnContinue();
	void OnLotteryResult(const LotteryDrawn &drawn);
	void OnDrawn();
	void OnCardBtn(int card);

	// A tab for each grade.
	SharedList<Ref<Toggle>> toggles;
	Ref<ScrollView> tabScrollRect;
	// Shown for grades below that of the pool.
	Ref<Node> textHigher;
	// Shown for the pool's grade and above.
	Ref<Node> groupContinue;
	// Shown while the player has caught too few fish.
	Ref<Node> groupUnenough;
	Ref<LabelBase> poolText, curLotteryName, poolSlideText, fishSlideText, mainBtnText;
	Ref<Slider> poolSlide, fishSlide;
	// The prizes of the shown grade.
	SharedList<Ref<Node>> cardArr;
	// A ground of red and gold for the highest grade.
	Ref<Node> palace;
	// The cards to choose from.
	SharedList<Ref<LotteryCard>> cardBtnArr;
	Ref<LabelBase> lotteryCount;
	Ref<Node> choose, btnContinue;
	Ref<Animator> animator;

private:
	// The actions of the main button.
	enum Action { SHOW_FISH, GO_TO_DRAW, DRAW };
	static constexpr int CHOICE_SECONDS = 10;

	// The prize that the server has drawn.
	struct Prize {
		// The prize's grade, and its number there, both from 1 on.
		int luckyGrade, luckyPrize;
		// The id of the prize's hold in the wallet.
		int holdId;
	};

	// A prize of the table, by its grade and its number there; an empty one if there is none.
	static Config::Lottery::Prize PrizeOf(int grade, int prize);
	// Whether the server has sent the prize.
	bool IsDrawn() const { return won.has_value(); }
	bool HasChosen() const { return selectCardIndex.has_value(); }
	// Grades, and the places of cards, count from 1 on.
	Ref<Toggle> TabOf(int grade) const { return toggles.At(grade - 1); }
	Ref<LotteryCard> CardAt(int place) const { return cardBtnArr.At(place - 1); }
	void OnTab(int grade, bool isOn);
	void ShowGrade(int grade);
	void ShowAction(int grade);
	void ShowPool(int grade);
	void ShowPrizes(int grade);
	Routine SlideTabs(float position);
	void Draw();
	void BeginChoice();
	void BeginCountdown();
	void Tick();
	void EndCountdown();
	void SetCardsLocked(bool isLocked);
	void Choose(int index, float lookSeconds);
	void BringForward(Ref<Node> chosen);
	void RevealOthers();
	void Finish();

	Action action = SHOW_FISH;
	// Seconds left to choose, and later to look at the prizes.
	int countTime = CHOICE_SECONDS;
	std::optional<Prize> won;
	// The card that the player has chosen, from 1 on.
	std::optional<int> selectCardIndex;
};
}
