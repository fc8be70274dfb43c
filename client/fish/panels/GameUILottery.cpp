/*
 * Counts the player's catches toward a draw, and shows their number and the pool in a panel that
 * slides in. A bonus fish counts at once, while the share of a boss waits in bossChipDic until
 * boss_end. Grow changes the numbers in Lottery, Init then redraws from them, and ShowPanel brings
 * them into sight. A lottery_result for this player sets both numbers back to zero.
 */
#include "GameUILottery.h"

#include "Benefit.h"
#include "Events.h"
#include "FishTables.h"
#include "Game.h"
#include "GameView.h"
#include "Lottery.h"
#include "Me.h"
#include "Readable.h"
#include "TableEvents.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	bool IsReady() { return Lottery::lotteryFishNum >= Lottery::lotteryNeedFish; }
	// Whoever has nothing left but a draw keeps it in sight.
	bool IsLastHope() { return Benefit::isBankrupt() && IsReady(); }

	// Two LASER1 and 500,000 coins make 3,500,000. Counts are held between 0 and 1,000,000, so
	// that even the dearest laser yields 10^13 at most, far within 64 bits.
	int64_t ValueOf(const List<Obj<MsgCommonItem>> &caught)
	{
		static const map<int, int64_t> lasers{{ItemId::LASER1, 1'500'000}, {ItemId::LASER2, 2'500'000}, {ItemId::LASER3, 5'000'000}, {ItemId::LASER4, 10'000'000}};
		int64_t value = 0, coins = 0;
		for(const Obj<MsgCommonItem> &item : caught)
			if(auto laser = lasers.find(item->itemId); laser != lasers.end())
				value += clamp<int64_t>(item->itemCount, 0, 1'000'000) * laser->second;
			else if(item->itemId == ItemId::COIN)
				coins = max<int64_t>(item->itemCount, 0);
		return value + coins;
	}
}

void GameUILottery::OnStart()
{
	// Set before Init, which then sees no rise and writes the pool without rolling.
	curJackPot = Lottery::lotteryPool;
	Init();
	if(IsLastHope())
		ShowPanel(false);
}

void GameUILottery::OnDestroy()
{
	// Shares of bosses whose end has not been told yet would otherwise be lost with this
	// component.
	for(auto [fishId, share] : bossChipDic)
		Grow(share);
}

void GameUILottery::Grow(int64_t share)
{
	++Lottery::lotteryFishNum;
	Lottery::lotteryPool += share;
}

void GameUILottery::Init()
{
	// A roll still under way would go on writing its older numbers over the new ones.
	StopAll();
	// Only a rise rolls. A fall, as to 0 after a draw, shows at once.
	if(int64_t from = exchange(curJackPot, Lottery::lotteryPool); from < curJackPot)
		Run(&GameUILottery::RollNumber, from, curJackPot);
	else
		poolChip->text = Readable::MoneyFormat(curJackPot, 6);
	group_fish->SetActive(!IsReady());
	textLottery->node->SetActive(IsReady());
	particle->SetActive(IsReady());
	sliderFish->SetValue(float(Lottery::lotteryFishNum) / Lottery::lotteryNeedFish);
	fishNum->text = to_string(Lottery::lotteryFishNum) + "/" + to_string(Lottery::lotteryNeedFish);
}

Routine GameUILottery::RollNumber(int64_t from, int64_t dest)
{
	constexpr int STEPS = 10;
	co_await Seconds(0.1f);
	for(int i = 1; i <= STEPS; ++i) {
		// The last step shows the target itself, because the division drops a remainder: from 100
		// to 205 the steps are 10 each, the ninth shows 190, and the tenth 205.
		poolChip->text = Readable::MoneyFormat(i == STEPS ? dest : from + (dest - from) / STEPS * i, 6);
		co_await Seconds(1 / 15.f);
	}
}

void GameUILottery::ShowPanel(bool autoHide)
{
	if(!exchange(isShow, true))
		animator->Play("game_ui_lottery_show");
	// Each call starts the three seconds anew, and a call without autoHide lets the panel stay.
	Cancel(&GameUILottery::HidePanel);
	if(autoHide)
		CallIn(&GameUILottery::HidePanel, 3);
}

void GameUILottery::HidePanel()
{
	Cancel(&GameUILottery::HidePanel);
	if(exchange(isShow, false))
		animator->Play("game_ui_lottery_hide");
}

void GameUILottery::OnBtnShowLottery() { isShow ? HidePanel() : ShowPanel(true); }

void GameUILottery::OnBtnLottery()
{
	Ref<Node> view = FindByTag("View");
	if(view && !view->Find("lottery_window"))
		Asset::LoadPrefab(view, "ui_lottery", "lottery_window");
}

// The share of a catch, or nothing if it does not count: it must be the player's own, of a fish
// still known to the view, with items in it and of the wanted type. The same fish told twice in a
// row counts once.
template <class Caught> optional<int64_t> GameUILottery::Share(const Caught &caught, int fishType)
{
	constexpr int PARTS = 9;
	Ref<FishView> fish = GameView::inst ? GameView::inst->GetFishByFishId(caught.fishId) : nullptr;
	if(caught.reason != DieReason::CATCH || caught.seatId != Game::seatId || !fish || caught.fishId == lastFishId || !caught.items.Size())
		return nullopt;
	if(Config::fishes.Get(fish->fishResId, &Config::Fish::fishType) != fishType)
		return nullopt;
	// Noted only after the type has matched, so that a handler for another type does not use up
	// the fish.
	lastFishId = caught.fishId;
	return ValueOf(caught.items) / PARTS;
}

void GameUILottery::OnCatchSuccess(Args args)
{
	optional<int64_t> share = Share(Told<FishCaught>(args), Config::Fish::BONUS);
	if(!share)
		return;
	Grow(*share);
	Init();
	ShowPanel(!IsLastHope());
}

void GameUILottery::OnCatchBoss(Args args)
{
	// Share has just set lastFishId to this boss. A share already waiting for it is kept.
	if(optional<int64_t> share = Share(Told<BossCaught>(args), Config::Fish::BOSS))
		bossChipDic.try_emplace(lastFishId, *share);
}

void GameUILottery::OnBossEnd(Args args)
{
	// The event may come without a fish, and then ends nothing here.
	auto boss = args.Size() ? bossChipDic.find(args.At(0).As<int>()) : bossChipDic.end();
	if(boss == bossChipDic.end())
		return;
	Grow(boss->second);
	bossChipDic.erase(boss);
	Init();
	ShowPanel(!IsLastHope());
}

void GameUILottery::OnBankrupt(Args args)
{
	if(args.At(0).As<int>() == Game::seatId && IsReady())
		ShowPanel(false);
}

void GameUILottery::OnLotteryResult(Args args)
{
	if(args.At(2).As<int64_t>() != Me::userId)
		return;
	Lottery::lotteryPool = 0;
	Lottery::lotteryFishNum = 0;
	Init();
}

REFLECT(GameUILottery, Component)
{
	FIELDS(animator, group_fish, sliderFish, fishNum, poolChip, textLottery, particle);
	METHODS(OnBtnLottery, OnBtnShowLottery);
	HEARS("catch_success", OnCatchSuccess);
	HEARS("catch_boss", OnCatchBoss);
	HEARS("boss_end", OnBossEnd);
	HEARS("bankrupt", OnBankrupt);
	HEARS("lottery_result", OnLotteryResult);
}
}
