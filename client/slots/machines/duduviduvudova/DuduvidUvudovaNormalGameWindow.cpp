/*
 * Runs the reels of the normal window, with a sound for each reel that brings coins and a dragon
 * scene before free games. OnShowGetFreeGameEffect notes in bringsBoss whether the scene is due,
 * AfterSymbolReward uses up that note and schedules the fire and the end, and EndBoss goes on to
 * the next action, either in time or when the player stops the scene.
 */
#include "DuduvidUvudovaNormalGameWindow.h"

#include "DuduvidUvudovaModel.h"
#include "SlotsAudio.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// It swims by and rises, then it breathes fire.
	constexpr float FIRE = 2.6f, BOSS = 4.6f;
}

void DuduvidUvudovaNormalGameWindow::OnStartSpin(Args args)
{
	coinReels = 0;
	ReelGame::OnStartSpin(args);
}

// Each reel with coins rings higher than the one before it.
void DuduvidUvudovaNormalGameWindow::OnColumnBounce(int column)
{
	using M = DuduvidUvudovaModel;
	ReelGame::OnColumnBounce(column);
	// The count grows only if this reel has brought coins. If just columns 1 and 3 do, their
	// sounds end in 1 and 2.
	if(Model().CountSymbols(M::COIN, M::GRAND, column) > Model().CountSymbols(M::COIN, M::GRAND, column - 1))
		SlotsAudio::PlayMachineEffect(Model().GetAudioFile("EFFECT_COIN_STAY") + to_string(++coinReels));
}

void DuduvidUvudovaNormalGameWindow::OnShowGetFreeGameEffect(Args)
{
	bringsBoss = SlotsModel::Inst().GetGameType() == NORMAL_GAME;
	ShowSymbolReward(DuduvidUvudovaModel::SCATTER, "EFFECT_SCATTER_REWARD");
}

void DuduvidUvudovaNormalGameWindow::OnShowGetBonusGameEffect(Args)
{
	ShowSymbolReward([](int code, int) { return DuduvidUvudovaModel::IsHeld(code); }, "EFFECT_SCATTER_REWARD");
}

void DuduvidUvudovaNormalGameWindow::AfterSymbolReward()
{
	// Reading the flag also clears it, so a later reward, such as that of the coins, goes the
	// usual way.
	if(!exchange(bringsBoss, false))
		return ReelGame::AfterSymbolReward();
	effects->HideWinEffect();
	boss = Asset::LoadPrefab(node, Slots::Bundle("effect"), "1510_LongBoss");
	Sound("EFFECT_BOSS_COMES");
	// If the prefab does not load, both waits are 0 and the game is not held up by a scene that
	// nobody sees.
	CallIn(&DuduvidUvudovaNormalGameWindow::ShowGetFeeGameBossEffect, boss ? FIRE : 0);
	CallIn(&DuduvidUvudovaNormalGameWindow::EndBoss, boss ? BOSS : 0);
	OfferStop(true);
}

void DuduvidUvudovaNormalGameWindow::ShowGetFeeGameBossEffect()
{
	Sound("EFFECT_BOSS_FIRE");
	SlotsEffect::ShakeFor(1.6f, 9);
}

void DuduvidUvudovaNormalGameWindow::OnStopSpin(Args args)
{
	if(!IsPending(&DuduvidUvudovaNormalGameWindow::EndBoss))
		return ReelGame::OnStopSpin(args);
	// The planned call is cancelled first, or EndBoss would run a second time and refresh the
	// action again.
	Cancel(&DuduvidUvudovaNormalGameWindow::EndBoss);
	EndBoss();
}

void DuduvidUvudovaNormalGameWindow::EndBoss()
{
	// When the scene is stopped before FIRE seconds, the shout and the shaking must not follow it.
	Cancel(&DuduvidUvudovaNormalGameWindow::ShowGetFeeGameBossEffect);
	if(boss)
		Destroy(boss);
	RefreshAction();
}

REFLECT(DuduvidUvudovaNormalGameWindow, ReelGame)
{
	HEARS("EF-EVT_GET_FREE_GAME_EFFECT", OnShowGetFreeGameEffect);
	HEARS("EF-EVT_GET_BONUS_GAME_EFFECT", OnShowGetBonusGameEffect);
}
}
