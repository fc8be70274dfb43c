// The draw in the lottery's window: the player chooses one of six cards.
#include "LotteryWindow.h"
#include "client/View.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/rewards/GameReward.h"
#include "client/ui/windows/UI.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	// The key of a prize in messages and in the table.
	Text PrizeKey(int prize) { return "prize" + to_string(prize); }

	// The number of the prize with that key, from 1 on; 0 for an unknown one.
	int PrizeWithKey(const Text &key)
	{
		int prize = Config::Lottery::PRIZES;
		while(prize > 0 && PrizeKey(prize) != key)
			--prize;
		return prize;
	}
}

void LotteryWindow::OnBtnContinue() { Finish(); }

void LotteryWindow::OnLotteryResult(const LotteryDrawn &drawn)
{
	const Obj<LotteryTask::Reward> reward = drawn.reward;
	const int grade = reward->level + 1, prize = PrizeWithKey(reward->prize);
	const Config::Lottery::Prize row = PrizeOf(grade, prize);
	const MsgGiftItem paid = BookForOwnShow(row.id, row.number);
	won = {.luckyGrade = grade, .luckyPrize = prize, .holdId = paid._evtId.HoldId()};
	GameReward::ShowAfter(node, {paid});

	tabScrollRect->node->SetActive(false);
	animator->Play("lottery_play2");
	SetCardsLocked(true);
	CallIn(&LotteryWindow::BeginChoice, animator->ClipLength("lottery_play2"));
}

void LotteryWindow::OnCardBtn(int card)
{
	constexpr float LOOK_SECONDS = 1;
	Choose(card, LOOK_SECONDS);
}

Config::Lottery::Prize LotteryWindow::PrizeOf(int grade, int prize)
{
	Obj<Config::Lottery> row = Config::GetLottery(grade);
	return row ? row->GetPrize(PrizeKey(prize)) : Config::Lottery::Prize();
}

void LotteryWindow::BeginChoice()
{
	SetCardsLocked(false);
	BeginCountdown();
}

void LotteryWindow::BeginCountdown()
{
	countTime = CHOICE_SECONDS;
	lotteryCount->text = to_string(countTime);
	lotteryCount->node->SetActive(true);
	CallEvery(&LotteryWindow::Tick, 1);
}

// Chooses a card for a player who does not choose in time.
void LotteryWindow::Tick()
{
	constexpr float LOOK_SECONDS = 3;
	if(countTime > 1)
		lotteryCount->text = to_string(--countTime);
	else if(HasChosen())
		Finish();
	else
		Choose(Random::Range(1, cardBtnArr.Size() + 1), LOOK_SECONDS);
}

void LotteryWindow::EndCountdown()
{
	Cancel(&LotteryWindow::Tick);
	lotteryCount->node->SetActive(false);
}

void LotteryWindow::SetCardsLocked(bool isLocked)
{
	for(Ref<LotteryCard> card : cardBtnArr)
		card->Lock(isLocked);
}

void LotteryWindow::Choose(int index, float lookSeconds)
{
	if(!IsDrawn() || HasChosen())
		return;

	SetCardsLocked(true);
	EndCountdown();
	choose->SetActive(false);
	selectCardIndex = index;
	Ref<LotteryCard> card = CardAt(index);
	card->SetCardButtonInfo(PrizeOf(won->luckyGrade, won->luckyPrize), LotteryCard::CHOSEN);
	BringForward(card->node);
	CallIn(&LotteryWindow::RevealOthers, lookSeconds);
}

// The other cards make a row below the chosen one, before its light.
void LotteryWindow::BringForward(Ref<Node> chosen)
{
	constexpr float MOVE_SECONDS = 0.35f;
	constexpr float CARD_WIDTH = 166;
	constexpr Vec2 CHOSEN_PLACE{0, 59};
	Vec2 inRow{-2 * CARD_WIDTH, -143};
	chosen->ToFirst();
	for(Ref<LotteryCard> card : cardBtnArr) {
		const bool isChosen = card->node == chosen;
		RunAction(card->node, GAction::MoveTo(MOVE_SECONDS, isChosen ? CHOSEN_PLACE : inRow)->Ease(EaseType::CubicOut));
		if(!isChosen)
			inRow.x += CARD_WIDTH;
	}
}

// The other cards show the rest of the prizes. The won prize swaps places with that of the chosen card.
void LotteryWindow::RevealOthers()
{
	for(int index = 1; index <= cardBtnArr.Size(); ++index) {
		if(index != selectCardIndex) {
			Ref<LotteryCard> card = CardAt(index);
			card->SetCardButtonInfo(PrizeOf(won->luckyGrade, index == won->luckyPrize ? *selectCardIndex : index), LotteryCard::OTHER);
		}
	}
	btnContinue->SetActive(true);
	// The clock is now a badge on the button, which it will press.
	constexpr float BADGE_X = 100, BADGE_Y = 4, BADGE_SCALE = 0.44f;
	lotteryCount->node->localPos = {btnContinue->localPos.x + BADGE_X, btnContinue->localPos.y + BADGE_Y, 0};
	lotteryCount->node->localScale = {BADGE_SCALE, BADGE_SCALE, 1};
	BeginCountdown();
}

void LotteryWindow::Finish()
{
	EndCountdown();
	if(UI::view()) {
		if(Ref<LotteryCard> card = Asset::LoadPrefab<LotteryCard>(UI::view(), "ui_lottery", "lottery_card"))
			card->SetCardData(PrizeOf(won->luckyGrade, won->luckyPrize), won->holdId);
	}
	CloseWindow();
}
}
