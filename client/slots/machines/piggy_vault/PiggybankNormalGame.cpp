/*
 * Runs the reels of the normal and free games and lights big wilds that win. After a free spin
 * stops, ShowAfterStop slides each partly shown big wild over its reel and has the effect layer
 * lay coins there; PiggybankWinLines switches the shine of the coins along with the paylines.
 */
#include "PiggybankNormalGame.h"

#include "PiggybankModel.h"
#include "client/View.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/slots/framework/SlotsEffect.h"

using namespace std;

namespace NS_PIGGYBANK {
void PiggybankNormalGame::OnShowGetBonusGameEffect() { CelebrateSymbols(PiggybankModel::SYMBOL_BONUS, "EFFECT_SCATTER_REWARD"); }

void PiggybankNormalGame::OnColumnBounce(int column)
{
	ReelGame::OnColumnBounce(column);
	if(PlaysLandingSound(PiggybankModel::SYMBOL_BONUS, column))
		MachineSounds::Play("EFFECT_PIG");
}

Routine PiggybankFreeGame::ShowAfterStop()
{
	constexpr float SLIDE_SECONDS_PER_CELL = 0.3f;
	// The pause before the next big wild slides.
	constexpr float SLIDE_PAUSE_SECONDS = 0.45f;
	// The numbers of cells by which big wilds slide: first down, then up.
	for(int shift : {1, 2, -1, -2}) {
		// Reels with the same shift slide together. A shift that no reel has is skipped without a
		// pause.
		vector<int> moved;
		for(int column = 0; column < reels->ColumnCount(); ++column) {
			if(PiggybankModel::Inst().BigWildShift(column) == shift)
				moved.push_back(column);
		}
		if(moved.empty())
			continue;

		// A shift of -2 becomes 2 cells upwards in 0.6 seconds.
		float cells = float(abs(shift));
		reels->PlayCustomBounce(nullptr, nullptr, SLIDE_SECONDS_PER_CELL * cells, cells, moved,
			shift > 0 ? ESlotsBounceDirection::FromTopToBottom : ESlotsBounceDirection::FromBottomToTop);
		// The coins belong on a reel that stands, so the wait comes before they are loaded.
		co_await Until([reels = reels] { return reels->SlotsStates() == SlotsController::Idle; });

		for(int column : moved)
			nearWin->node->Get<PiggybankEffectLayer>()->OnMoveBigWildInFreeGame(column, shift > 0);
		MachineSounds::Play("EFFECT_BIG_WILD");
		SlotsEffect::ShakeFor({.seconds = 0.3f, .strength = 8});
		co_await Seconds(SLIDE_PAUSE_SECONDS);
	}
}

void PiggybankWinLines::ShowWins(MachineModel &model, const vector<MachineModel::Win> &lines)
{
	LineEffectMgr::ShowWins(model, lines);
	// Several lines may cross one reel; lighting its coins again changes nothing.
	for(const MachineModel::Win &line : lines) {
		for(ReelCell cell : line.cells) {
			if(model.FinalSymbol(cell.ColumnIndex, cell.RowIndex).IsTall())
				layer->OnBigWildWinLine(cell.ColumnIndex);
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
