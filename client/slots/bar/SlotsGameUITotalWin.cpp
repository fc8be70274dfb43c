#include "SlotsGameUITotalWin.h"

#include "client/View.h"
#include "client/models/SlotsLevelModel.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/slots/framework/SlotsWinActionsHandler.h"
#include "client/sound/SlotsAudio.h"

using namespace std;

namespace NS_SLOTS {
void SlotsGameUITotalWin::OnStart()
{
	totalWinPos = Text_totalWin->node;
	ModifyTotalWinNum(SlotsModel::Inst().lastResult().win_chip);
}

void SlotsGameUITotalWin::OnEvtBigWinRefreshEffect(int64_t coins) { CountWin(coins); }

void SlotsGameUITotalWin::OnEvtSmallWinRefreshEffect(int64_t coins)
{
	if(CountWin(coins)) {
		totalWinEffect->SetActive(true);
		SlotsAudio::PlayEffect("coin_spray");
		CoverMachine();
	}
	SlotsActionMgr::Inst().refreshActionArray();
}

void SlotsGameUITotalWin::OnEvtMinimumWinRefreshEffect(int64_t coins)
{
	if(CountWin(coins))
		SlotsAudio::PlayEffect("nomal_coin");
	SlotsActionMgr::Inst().refreshActionArray();
}

void SlotsGameUITotalWin::OnEvtCustomizeRefreshEffect(const WinAdded &win)
{
	CountUpTo(Text_totalWin->Amount() + win.coins, win.seconds);
	SlotsAudio::PlayEffect("nomal_coin");
}

void SlotsGameUITotalWin::OnEvtModifyShowZero(const ZeroWinShown &zeroWin)
{
	showZero = zeroWin.isShown;
	if(zeroWin.refreshes)
		ModifyTotalWinNum(Text_totalWin->Amount());
}

// A spin in the normal game clears the amount, and so does a new level, whose words want its place. Spins of a feature add to it.
void SlotsGameUITotalWin::OnEventGameStatusChanged()
{
	constexpr float CLEAR_DELAY_SECONDS = 0.3f, READ_SECONDS = 2.5f;
	const SlotsModel &model = SlotsModel::Inst();
	// Nobody else's win stands here while the reels show the player's own.
	if(model.GetGameStatus() == SHOW_REWARD && model.lastResult().win_chip > Text_totalWin->Amount())
		news->SetActive(false);
	if(model.GetGameType() != NORMAL_GAME)
		return;
	if(model.GetGameStatus() == READY && SlotsLevelModel::HasLevelUp())
		CallOnceIn(&SlotsGameUITotalWin::Clear, READ_SECONDS);
	if(model.GetGameStatus() != STARTED)
		return;
	Finish();
	CallOnceIn(&SlotsGameUITotalWin::Clear, CLEAR_DELAY_SECONDS);
}

// A feature starts at 0. Free games that were interrupted by another feature keep their sum.
void SlotsGameUITotalWin::OnGameTypeChanged(SLOTS_GAME_TYPES type)
{
	if(type == BONUS_GAME || (type == FREE_GAME && SlotsModel::Inst().IsBeforeFreeGames()))
		Clear();
}

// News is shown while the amount is 0, except in features that keep a sum.
void SlotsGameUITotalWin::ModifyTotalWinNum(int64_t coins)
{
	Text_totalWin->Set(coins);
	news->SetActive(!coins && !showZero);
}

bool SlotsGameUITotalWin::CountUpTo(int64_t target, float seconds)
{
	constexpr float BELOW_BET_SECONDS = 0.6f;
	Cancel(&SlotsGameUITotalWin::Clear);
	if(target <= Text_totalWin->Amount())
		return false;
	news->SetActive(false);

	// A payout below the bet is no win, except in free games, which cost nothing.
	const SlotsModel &model = SlotsModel::Inst();
	const bool isBelowBet = model.GetGameType() == NORMAL_GAME && target < model.GetBetPower();
	if(isBelowBet)
		seconds = min(seconds, BELOW_BET_SECONDS);

	Text_totalWin->Roll(target, seconds);
	anim->Play(isBelowBet ? "part" : "win");
	CallOnceIn(&SlotsGameUITotalWin::DoAfterRefreshEnd, seconds);
	return true;
}

bool SlotsGameUITotalWin::CountWin(int64_t win)
{
	return CountUpTo(SlotsModel::Inst().lastResult().win_chip, SlotsWinActionsHandler::CountUpSeconds(win));
}

// A tap on the machine ends the count; the bar below it stays free for the next spin.
void SlotsGameUITotalWin::CoverMachine()
{
	Ref<Node> machine = FindByTag("View");
	if(!mask && machine)
		mask = Asset::LoadPrefab(machine->Parent(), "slots_common_game_ui", "mask");
	if(mask)
		mask->SetSiblingIndex(machine->SiblingIndex() + 1);
}

void SlotsGameUITotalWin::Finish()
{
	if(IsPending(&SlotsGameUITotalWin::DoAfterRefreshEnd))
		DoAfterRefreshEnd();
}

void SlotsGameUITotalWin::DoAfterRefreshEnd()
{
	Cancel(&SlotsGameUITotalWin::DoAfterRefreshEnd);
	Text_totalWin->Finish();
	Destroy(mask);
	EventCenter::Trigger("evt_update_total_win_end");
}

void SlotsGameUITotalWin::Clear()
{
	ModifyTotalWinNum(0);
	anim->Play("rest");
}

void SlotsGameMask::OnBtnScreen()
{
	if(!exchange(isClicked, true))
		EventCenter::Trigger("evt_touch_screen");
}

REFLECT(SlotsGameUITotalWin, Component)
{
	FIELDS(Text_totalWin, totalWinEffect, anim, news);
	ON_EVENT("evt_big_win_effect", OnEvtBigWinRefreshEffect);
	ON_EVENT("evt_small_win_effect", OnEvtSmallWinRefreshEffect);
	ON_EVENT("evt_minimum_win_effect", OnEvtMinimumWinRefreshEffect);
	HEARS(WinAdded, OnEvtCustomizeRefreshEffect);
	ON_EVENT("evt_big_win_end", OnEvtBigWinEnd);
	ON_EVENT("evt_touch_screen", OnEventQuickSettlement);
	HEARS(ZeroWinShown, OnEvtModifyShowZero);
	ON_EVENT("evt_status_changed", OnEventGameStatusChanged);
	ON_EVENT("evt_game_type_changed", OnGameTypeChanged);
}

REFLECT(SlotsGameMask, Component) { METHODS(OnBtnScreen); }
}
