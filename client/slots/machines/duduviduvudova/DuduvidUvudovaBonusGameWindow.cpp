/*
 * Shows the hold game from the stop of its columns to the payout of its coins. The result in the
 * model decides which cells are held. At the end the frame event collects these cells and creates
 * their lightning, and SendToSum later fires it cell by cell, so the frame event must come before
 * the payout.
 */
#include "DuduvidUvudovaBonusGameWindow.h"

#include "DuduvidUvudovaModel.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// How long the frames are shown before the next action begins.
	constexpr float FRAME_SECONDS = 1.2f;
}

void DuduvidUvudovaBonusGameWindow::OnCreate()
{
	HoldGame::OnCreate();
	StopByColumns(0.3f);
	// Each cell is a reel of its own here, so this loop visits all cells, not just the visible
	// columns.
	for(int reel = 0; reel < reels->ColumnCount(); ++reel)
		if(IsHeld(reel))
			Symbol(reel)->Play("held");
}

bool DuduvidUvudovaBonusGameWindow::IsHeld(int reel) const
{
	// The index of the reel is turned into a column and a row, because the model stores its result
	// that way.
	return DuduvidUvudovaDefine::IsHeld(Model().GetResultSymbol(Column(reel), Row(reel)).code);
}

void DuduvidUvudovaBonusGameWindow::OnCatch(int reel)
{
	Symbol(reel)->Play("caught");
	// The sound's number is the column counted from 1.
	MachineSound("EFFECT_COIN_STAY", Column(reel) + 1);
}

Routine DuduvidUvudovaBonusGameWindow::ShowAfterStop()
{
	Remain->SetActive(Model().IsBonusGame());
	Complete->SetActive(!Model().IsBonusGame());
	co_return;
}

void DuduvidUvudovaBonusGameWindow::OnBonusFrameEffect(Args)
{
	MachineSound("EFFECT_LIGHTNING_FRAME");
	Remain->SetActive(false);
	Complete->SetActive(false);
	Score->SetActive(true);
	// The sum starts at 0, so that it can grow as the coins are paid.
	sum->Set(0);
	vector<int> coins;
	for(int reel = 0; reel < reels->ColumnCount(); ++reel)
		if(IsHeld(reel))
			coins.push_back(reel);
	// Only the cells in this list get a bolt.
	lightnings->Create(reels, coins);
	Run(&DuduvidUvudovaBonusGameWindow::PauseAndGoOn, FRAME_SECONDS);
}

void DuduvidUvudovaBonusGameWindow::SendToSum(int reel, float)
{
	MachineSound("EFFECT_LIGHTNING_FLY");
	Symbol(reel)->Play("paid");
	lightnings->StrikeFrom(reel);
}

REFLECT(DuduvidUvudovaBonusGameWindow, HoldGame)
{
	FIELDS(Remain, Complete, Score, lightnings);
	ON_EVENT(EASTERN_FORTUNE_EVENT_TYPE::EVT_BONUS_FRAME_EFFECT, OnBonusFrameEffect);
	ON_EVENT(EASTERN_FORTUNE_EVENT_TYPE::EVT_BONUS_LIGHTNING_EFFECT, OnBonusLightningEffect);
}
}
