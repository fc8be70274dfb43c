/*
 * Runs the reels of the normal game and, in free games, a separate big reel beside them. The free
 * game passes each stage of a spin first to the base class and then to the big reel: create,
 * frame, start, stop and result. The normal game ends a spin with the smiles, the free game by
 * waiting for the big reel. The middle reels behind it stay silent, and its own bounce stands in
 * for theirs.
 */
#include "VaziravurNormalGame.h"

#include "VaziravurSymbol.h"
#include "client/View.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/slots/framework/SlotsEffect.h"

using namespace std;

namespace NS_VAZIRAVUR {
Routine VaziravurNormalGame::ShowAfterStop()
{
	// Without smiles the effect returns 0 seconds.
	co_await Seconds(smiles->RunSmileEffect(VaziravurModel::Inst().GetSmileEffectList(), *reels));
}

void VaziravurNormalGame::OnShowGetBonusGameEffect()
{
	CelebrateSymbols([](int code, int) { return VaziravurModel::IsCoin(code); }, "EFFECT_SCATTER_REWARD");
}

// Each reel with coins rings higher than the one before it.
void VaziravurNormalGame::OnColumnBounce(int column)
{
	ReelGame::OnColumnBounce(column);
	// The third reel with coins plays number 3; a reel without coins gives 0 and plays nothing.
	if(int reelsWithCoins = VaziravurModel::Inst().GetCoinColumnEffect(column))
		MachineSounds::Play("EFFECT_COIN_STAY", reelsWithCoins);
}

void VaziravurFreeGame::OnCreate()
{
	VaziravurNormalGame::OnCreate();
	bigReel->CreateController(nullptr, {this, &VaziravurFreeGame::OnBigSymbolUpdate}, {this, &VaziravurFreeGame::OnBigBounce});
}

void VaziravurFreeGame::OnFrame()
{
	VaziravurNormalGame::OnFrame();
	// The big reel is no part of `reels`, so it has to be given the frame time here.
	bigReel->UpdateController(SlotsController::FrameSeconds());
}

void VaziravurFreeGame::OnStartSpin()
{
	VaziravurNormalGame::OnStartSpin();
	bigReel->PlayRolling();
}

void VaziravurFreeGame::OnStopSpin()
{
	VaziravurNormalGame::OnStopSpin();
	if(reels->IsStoppedEarly())
		bigReel->StopRollingImmediately();
}

void VaziravurFreeGame::SetupResult()
{
	VaziravurNormalGame::SetupResult();
	// The big reel rolls on for the time left to the others plus the delay of the middle column.
	// This is set before the result is released to it.
	bigReel->LengthenRollingTime(RollingSecondsLeft() + reels->DelayOf(VaziravurModel::MIDDLE_COLUMN));
	bigReel->SetupResultDataOK();
}

void VaziravurFreeGame::StopWithoutResult()
{
	VaziravurNormalGame::StopWithoutResult();
	bigReel->SetupResultDataOK();
	bigReel->StopRolling();
}

// The big reel stops after the others.
Routine VaziravurFreeGame::ShowAfterStop()
{
	// The condition holds its own copy of the Ref. Smiles aren't run here, as the model finds them
	// in the normal game alone.
	co_await Until([reel = bigReel] { return reel->SlotsStates() == SlotsController::Idle; });
}

// The reels behind the big symbol stop without a sound.
void VaziravurFreeGame::OnColumnBounce(int column)
{
	if(!VaziravurModel::IsUnderBigSymbol(column))
		VaziravurNormalGame::OnColumnBounce(column);
}

void VaziravurFreeGame::OnBigSymbolUpdate(SymbolInfo info)
{
	// The big reel has one result row, 0, which shows the centre of the covered cells: middle
	// column, row 1. Other rows are passing symbols.
	const bool isResult = info.ResultRowIndex == 0;
	MachineModel::CellView view = isResult
		? Model().ResultSymbol(VaziravurModel::MIDDLE_COLUMN, 1)
		: Model().NextSymbol(VaziravurModel::MIDDLE_COLUMN);
	info.SymbolObj->Get<VaziravurBigSymbol>()->Refresh(view);
}

void VaziravurFreeGame::OnBigBounce(int)
{
	// Names the base version on purpose: the override above ignores the middle column, and the
	// coins would make no sound.
	VaziravurNormalGame::OnColumnBounce(VaziravurModel::MIDDLE_COLUMN);
	bigReel->GetSlotViewSymbol<ReelSymbol>(0, 0)->Play("drop");
	SlotsEffect::ShakeFor({.seconds = 0.25f, .strength = 7});
}

REFLECT(VaziravurBaseColumn, SlotsController) {}
REFLECT(VaziravurNormalColumn, VaziravurBaseColumn) {}
REFLECT(VaziravurFreeColumn, VaziravurBaseColumn) {}
REFLECT(VaziravurBonusColumn, VaziravurBaseColumn) {}
REFLECT(VaziravurRollConfig, SlotsRollConfig) {}

REFLECT(VaziravurNormalGame, ReelGame)
{
	FIELDS(smiles);
	ON_EVENT("evt_get_bonus_game_effect", OnShowGetBonusGameEffect);
}

REFLECT(VaziravurFreeGame, VaziravurNormalGame) { FIELDS(bigReel); }
}
