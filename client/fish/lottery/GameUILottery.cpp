/*
 * Runs the lottery panel at the table and the button that opens the lottery's window. The pool and
 * the fish count live in Lottery, whose events lead here: a caught fish refreshes the numbers and
 * slides the panel in, while a draw just refreshes them. ShowPanel sets how long the panel stays,
 * and OnFrame counts that time down. Without a time there is no countdown, as for a bankrupt
 * player with a draw left.
 */
#include "GameUILottery.h"

#include "Lottery.h"
#include "client/View.h"
#include "client/fish/panels/TableHints.h"
#include "client/fish/table/Game.h"
#include "client/models/Benefit.h"
#include "client/tables/Readable.h"

using namespace std;

namespace Rivu {
namespace {
	// Amounts with more digits are shortened.
	constexpr int MAX_DIGITS = 6;

	// The panel stays open for a player who has no coins left but a draw.
	bool IsLastHope() { return Benefit::isBankrupt() && Lottery::IsReady(); }
}

void LotteryButton::OnBtnLottery()
{
	Ref<Node> view = FindByTag("View");
	if(view && !view->Find("lottery_window"))
		Asset::LoadPrefab(view, "ui_lottery", "lottery_window");
}

void GameUILottery::OnStart()
{
	// The player may have been about to tap the panel.
	panel->onHidden.Add({lateTapGuard.Get(), &LateTapGuard::Begin});
	// Set before Init, which then sees no growth and shows the amount at once instead of rolling
	// up to it.
	curJackPot = Lottery::lotteryPool();
	Init();
	if(IsLastHope())
		ShowPanel();
}

void GameUILottery::OnFrame()
{
	// The countdown rests while the panel is out of sight, and does not run when the player has
	// opened it.
	if(!panel->IsOpen() || !panel->IsInSight() || panel->IsOpenByPlayer() || !secondsToClosing)
		return;
	*secondsToClosing -= Time::StepTime();
	if(*secondsToClosing >= 0)
		return;
	HidePanel();
	lateTapGuard->Begin();
}

void GameUILottery::OnBtnLottery()
{
	panel->YieldToBosses();
	LotteryButton::OnBtnLottery();
}

void GameUILottery::OnBtnShowLottery()
{
	if(panel->IsOpen() && panel->IsInSight())
		return HidePanel();
	ShowPanel(SHOWN_SECONDS);
	// Has to follow ShowPanel, which marks the panel as opened by itself.
	panel->OpenByPlayer();
}

void GameUILottery::OnBankrupt(int seatId)
{
	if(Game::IsOwnSeat(seatId) && Lottery::IsReady())
		ShowPanel();
}

void GameUILottery::OnGrown()
{
	constexpr float SLIDE_SECONDS = 0.5f;
	Init();
	panel->YieldToBosses();
	ShowPanel(IsLastHope() ? nullopt : optional(SHOWN_SECONDS));
	CallOnceIn(&GameUILottery::Explain, SLIDE_SECONDS);
}

void GameUILottery::Init()
{
	// A roll that is still running would go on writing into the same text.
	StopAll();
	// Takes the old amount and stores the new one in one step. A pool that has not grown, as after
	// a draw, is shown at once.
	if(int64_t from = exchange(curJackPot, Lottery::lotteryPool()); from < curJackPot)
		Run(&GameUILottery::RollNumber, from, curJackPot);
	else
		poolChip->text = Readable::MoneyFormat(curJackPot, MAX_DIGITS);
	group_fish->SetActive(!Lottery::IsReady());
	textLottery->node->SetActive(Lottery::IsReady());
	particle->SetActive(Lottery::IsReady());
	sliderFish->SetValue(float(Lottery::lotteryFishNum()) / Lottery::lotteryNeedFish);
	fishNum->text = to_string(Lottery::lotteryFishNum()) + "/" + to_string(Lottery::lotteryNeedFish);
}

Routine GameUILottery::RollNumber(int64_t from, int64_t to)
{
	constexpr int ROLL_STEPS = 10;
	constexpr float STEP_SECONDS = 1 / 15.f, BEGIN_AFTER_SECONDS = 0.1f;
	co_await Seconds(BEGIN_AFTER_SECONDS);
	for(int i = 1; i <= ROLL_STEPS; ++i) {
		// Whole steps lose the remainder: from 100 to 125, each adds 2, so the ninth shows 118 and
		// the last has to set 125 itself.
		poolChip->text = Readable::MoneyFormat(i == ROLL_STEPS ? to : from + (to - from) / ROLL_STEPS * i, MAX_DIGITS);
		co_await Seconds(STEP_SECONDS);
	}
}

void GameUILottery::ShowPanel(optional<float> seconds)
{
	if(!panel->IsOpen())
		animator->Play("game_ui_lottery_show");
	panel->OpenByItself();
	secondsToClosing = seconds;
}

void GameUILottery::HidePanel()
{
	if(panel->IsOpen())
		animator->Play("game_ui_lottery_hide");
	panel->Close();
}

// The hint may have to wait, while a competition takes the panel's place.
void GameUILottery::Explain()
{
	TableHints::ShowOnce("tips_lottery", [view = Ref<GameUILottery>(this)] { return bool(view); });
}

REFLECT(LotteryButton, Component) { METHODS(OnBtnLottery); }

REFLECT(GameUILottery, LotteryButton)
{
	FIELDS(animator, panel, group_fish, lateTapGuard, sliderFish, fishNum, poolChip, textLottery, particle);
	METHODS(OnBtnShowLottery);
	ON_EVENT("evt_lottery_fish", OnGrown);
	ON_EVENT("bankrupt", OnBankrupt);
	ON_EVENT("evt_lottery_drawn", Init);
}
}
