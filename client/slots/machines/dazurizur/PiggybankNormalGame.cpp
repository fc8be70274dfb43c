/*
 * Gives landing pigs their sound and, in free games, slides big wilds over their reels before the
 * spin ends. The slide is a routine that moves the reels in groups, puts coins on each group
 * through the effect layer, and then ends the spin itself. While wins are shown, the same layer
 * hears which reels have a tall symbol on a line, and it hears again when the lines go.
 */
#include "PiggybankNormalGame.h"

#include "PiggybankModel.h"
#include "View.h"

using namespace std;

namespace NS_PIGGYBANK {
namespace {
	// The time per cell, and the pause before the next big wild.
	constexpr float SLIDE_SECONDS = 0.3f, SLIDE_PAUSE = 0.45f;
}

void PiggybankNormalGame::OnColumnBounce(int column)
{
	ReelGame::OnColumnBounce(column);
	if(PlaysLandingSound(PiggybankModel::SYMBOL_BONUS, column))
		MachineSound("EFFECT_PIG");
}

void PiggybankNormalGame::OnShowGetBonusGameEffect(Args) { ShowSymbolReward(PiggybankModel::SYMBOL_BONUS, "EFFECT_SCATTER_REWARD"); }

float PiggybankFreeGame::ShowAfterStop()
{
	// How long the slides take depends on the reels, so no time is given back; the routine calls
	// EndSpin when it is through.
	Run(&PiggybankFreeGame::SlideBigWilds);
	return -1;
}

Routine PiggybankFreeGame::SlideBigWilds()
{
	// One bounce has one distance and one direction for all its reels, so each pass takes those
	// that move alike. With moves of 2, 0 and -1, the first reel slides down for 0.6 seconds, then
	// the third up for 0.3; the second is in no pass.
	for(int by : {1, 2, -1, -2}) {
		vector<int> moved;
		for(int column = 0; column < reels->ColumnCount(); ++column) {
			if(PiggybankModel::Inst().getBigWildMove(column) == by)
				moved.push_back(column);
		}
		if(moved.empty())
			continue;

		float cells = float(abs(by));
		reels->PlayCustomBounce(nullptr, nullptr, SLIDE_SECONDS * cells, cells, moved,
			by > 0 ? ESlotsBounceDirection::FromTopToBottom : ESlotsBounceDirection::FromBottomToTop);
		// The coins belong over a wild that has come to rest, and the next group must not start
		// before.
		co_await Until([reels = reels] { return reels->SlotsStates() == SlotsController::Idle; });

		for(int column : moved)
			nearWin->node->Get<PiggybankEffectLayer>()->OnMoveBigWildInFreeGame(column, by > 0);
		MachineSound("EFFECT_BIG_WILD");
		SlotsEffect::ShakeFor(0.3f, 8);
		co_await Seconds(SLIDE_PAUSE);
	}

	EndSpin();
}

void PiggybankWinLines::ShowWins(MachineModel &model, const vector<MachineModel::Win> &lines)
{
	LineEffectMgr::ShowWins(model, lines);
	for(const MachineModel::Win &line : lines) {
		for(WinSymbolWrapper1 at : line.cells) {
			if(model.GetFinalSymbol(at.ColumnIndex, at.RowIndex).IsTall())
				layer->OnBigWildWinLine(at.ColumnIndex);
		}
	}
}

void PiggybankWinLines::HideWinEffect()
{
	LineEffectMgr::HideWinEffect();
	layer->OnLinesHidden();
}

REFLECT(PiggybankNormalGame, ReelGame) { ON_EVENT("evt_get_bonus_game_effect", OnShowGetBonusGameEffect); }
REFLECT(PiggybankFreeGame, PiggybankNormalGame) {}
REFLECT(PiggybankColumn, SlotsController) {}
REFLECT(PiggybankCell, ReelSymbol) {}
REFLECT(PiggybankRollConfig, SlotsRollConfig) {}
REFLECT(PiggybankWinLines, LineEffectMgr) { FIELDS(layer); }
}
