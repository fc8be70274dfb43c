// The draw that bonus fish have earned: what there is to win, then six cards to choose one from.
#pragma once

#include "Lottery.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// Face down until the player chooses. At the end, another such card carries the prize to the seat.
class LotteryCard : public Component {
public:
	// Which card it is: the one that the player has chosen, or one of those that show what else there was.
	enum Role { OTHER, CHOSEN };

	void OnClick();
	// Whether the card can't be chosen.
	void Lock(bool isLocked) { isTouch = isLocked; }
	// Turns the card over, and shows its face. `prize` is the number of the prize in its grade, from 1 on.
	void SetCardButtonInfo(int grade, int prize, Role role);
	// Shows the prize, and flies to the seat. Until then, the balance does not count the prize.
	void SetCardData(int grade, int prize, int heldEvtId);

	// The card's place, from 1 on.
	int cardIndex = 0;
	Ref<Animator> ani;
	Ref<LabelBase> num, pName, sum;
	Ref<Image> icon;
	Ref<Button> cardBtn;

private:
	// `isGreat`: the prize is worth a big win's show.
	void ShowCardFlip(Role role, bool isGreat);
	void ReleasePrize();
	void ReportEnd() { EventCenter::Trigger("lottery_result_end"); }

	// True while the card can't be chosen.
	bool isTouch = true;
	// The wallet event that holds the prize back.
	int evtId = 0;
};

// The grades and their prizes, then the draw.
class LotteryWindow : public WindowBase {
public:
	void OnStart() override;
	void OnBtnMain();
	void OnBtnContinue();
	void OnLotteryResult(const LotteryDrawn &drawn);
	void OnDrawn(Args);
	void OnCardBtn(Args args);

	// A tab for each grade.
	List<Ref<Toggle>> toggles;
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
	List<Ref<Node>> cardArr;
	// A ground of red and gold for the highest grade.
	Ref<Node> palace;
	// The cards to choose from.
	List<Ref<LotteryCard>> cardBtnArr;
	Ref<LabelBase> lotteryCount;
	Ref<Node> choose, btnContinue;
	Ref<Animator> animator;

private:
	// The actions of the main button.
	enum Action { SHOW_FISH, GO_TO_DRAW, DRAW };
	static constexpr int CHOICE_SECONDS = 10;

	// The prize that the server has drawn.
	struct Prize {
		// Its grade, and its number there, both from 1 on.
		int luckyGrade, luckyPrize;
		// The id of its hold in the wallet.
		int evtId;
	};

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
