/*
 * Shows the free games' reels and counts the numbers of purses into two labels. Red purses that
 * won the games go to label1 once, before the first free game, and green ones go to label2 after a
 * stop. Both ways lead through SetLabelMultiple, which visits the visible cells column by column
 * and lets one number land before the next one flies.
 */
#include "ViroFreeGame.h"

#include "ViroModel.h"
#include "client/View.h"
#include "client/slots/framework/MachineEffects.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr float CURTAIN_SECONDS = 1.2f;
	// The number of a purse flies to its counter, which adds it.
	constexpr float NUMBER_SECONDS = 0.3f, COUNT_SECONDS = 0.15f;
	constexpr float END_PAUSE_SECONDS = 0.5f;
	constexpr float PULSE_SCALE = 1.3f;
}

void ViroFreeGame::OnCreate()
{
	ReelGame::OnCreate();
	const ViroModel &viro = ViroModel::Inst();
	// The labels start with the model's sums, so a window opened in the middle of the free games
	// shows what has been collected.
	label1->Set(viro.fg_basic_score());
	label2->Set(viro.fg_total_score());
	// Before the first free game the reels still show the purses that have won them.
	if(SlotsModel::Inst().IsBeforeFreeGames() && viro.WinsChoice())
		Run(&ViroFreeGame::CountFirstPurses);
}

Routine ViroFreeGame::ShowAfterStop()
{
	if(Model().CountSymbols(ViroDefine::SYMBOL_SCATTER_GREEN))
		co_await SetLabelMultiple(ViroDefine::SYMBOL_SCATTER_GREEN, label2);
}

Routine ViroFreeGame::CountFirstPurses()
{
	{
		// The lock ends with this inner block, so it is gone before StartNextAction is called.
		const ActionLock lock;
		// OnCreate has already shown the full sum. Without this reset the purses would be added on
		// top of it, and 30 would become 60.
		label1->Set(0);
		co_await Seconds(CURTAIN_SECONDS);
		co_await SetLabelMultiple(ViroDefine::SYMBOL_SCATTER, label1);
	}
	StartNextAction();
}

// Counts one purse after the other.
Routine ViroFreeGame::SetLabelMultiple(int code, Ref<CountUpLabel> label)
{
	for(int column = 0; column < reels->ColumnCount(); ++column) {
		for(int row = 0; row < reels->SymbolViewCount; ++row) {
			MachineModel::CellView view = Model().ResultSymbol(column, row);
			if(view.code != code)
				continue;

			Ref<ReelSymbol> symbol = reels->GetSlotViewSymbol<ReelSymbol>(column, row);
			symbol->Play("drop");
			MachineSounds::Play("EFFECT_NUMBER_FLY");
			MachineEffects::Fly(trail, node, symbol->node->WorldPos(), MachineEffects::PositionBelow(label->node), NUMBER_SECONDS);
			co_await Seconds(NUMBER_SECONDS);

			MachineSounds::Play("EFFECT_NUMBER_LANDS");
			MachineEffects::Burst("+1spin_end", node, MachineEffects::PositionBelow(label->node));
			// Each purse adds to the amount reached before it: from 10, purses of 5 and 3 lead to
			// 15 and then 18. The wait below lasts as long as this roll.
			label->Roll(label->Amount() + view.number, COUNT_SECONDS);
			// Two loops of half the time, there and back, bring the label to 1.3 and back to its
			// size within COUNT_SECONDS.
			Tween::Scale(label->node, PULSE_SCALE, COUNT_SECONDS / 2)->Loops(2)->PingPong();
			co_await Seconds(COUNT_SECONDS);
		}
	}

	co_await Seconds(END_PAUSE_SECONDS);
}

REFLECT(ViroFreeGame, ReelGame)
{
	FIELDS(label1, label2, trail);
	ON_EVENT(VIRO_EVENT_TYPE::EVT_SCATTER_WIN_EFFECT, OnEventShowWinScatterAnim);
}
}
