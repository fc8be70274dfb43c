/*
 * Runs the coin-holding game on single-cell reels and, when it was won in free games, lets one big
 * symbol stand for the nine cells in the middle. OnCreate hides the reels behind that symbol, and
 * the overrides treat its cells as held and paid once. At the end one event makes both classes
 * here react, the titles and the coins, and a second event starts the payout, in which bolts fly
 * from the coins to the title.
 */
#include "VaziravurBonusGame.h"

#include "VaziravurModel.h"
#include "client/View.h"
#include "client/slots/framework/MachineSounds.h"

using namespace std;

namespace NS_VAZIRAVUR {
void VaziravurBonusAnim::OnBonusFrameEffect()
{
	title_remaining->SetActive(false);
	title_complete->SetActive(true);
}

// The bolt ends at title_complete, which OnBonusFrameEffect has made visible before the payout.
void VaziravurBonusAnim::Strike(Ref<Node> coin) { lightning->Strike(coin->WorldPos(), title_complete->WorldPos()); }

void VaziravurBonusGame::OnCreate()
{
	constexpr float SECONDS_BETWEEN_COLUMNS = 0.3f;
	HoldGame::OnCreate();
	StopByColumns(SECONDS_BETWEEN_COLUMNS);
	for(int cell = 0; cell < CellCount(); ++cell) {
		if(IsUnderBigSymbol(cell))
			cellReels->ColumnsObjects.At(cell)->SetActive(false);
	}
	// Outside a bonus from free games no cell is under the big symbol, so this hides it.
	bigSymbol->node->SetActive(IsUnderBigSymbol(CENTRE_CELL));
	bigSymbol->Refresh(ResultView(CENTRE_CELL));
}

void VaziravurBonusGame::OnBonusFrameEffect()
{
	constexpr float LIGHTNING_SECONDS = 1.2f;
	MachineSounds::Play("EFFECT_LIGHTNING_FRAME");
	sum->Set(0);
	for(int cell = 0; cell < CellCount(); ++cell) {
		if(CoinsAt(cell))
			Coin(cell)->Play("win");
	}
	Run(&VaziravurBonusGame::PauseBeforeNextAction, LIGHTNING_SECONDS);
}

// Cells behind the big symbol count as held whatever their code.
bool VaziravurBonusGame::IsHeld(int cell) const { return IsUnderBigSymbol(cell) || VaziravurModel::IsCoin(CodeOf(cell)); }

MachineModel::CellView VaziravurBonusGame::WithoutGate(MachineModel::CellView view)
{
	return view.code == VaziravurModel::SYMBOL_SCATTER ? MachineModel::CellView{VaziravurModel::SYMBOL_WILD} : view;
}

void VaziravurBonusGame::OnCatch(int cell)
{
	Symbol(cell)->Play("drop");
	MachineSounds::Play("EFFECT_COIN_STAY", Column(cell) + 1);
}

// The nine covered cells show one coin, so the centre, cell 7, reports its amount and the other
// eight give 0. Otherwise the sum would hold it nine times.
int64_t VaziravurBonusGame::CoinsAt(int cell) { return IsUnderBigSymbol(cell) && cell != CENTRE_CELL ? 0 : HoldGame::CoinsAt(cell); }

void VaziravurBonusGame::SendToSum(int cell, float)
{
	MachineSounds::Play("EFFECT_LIGHTNING_FLY");
	Coin(cell)->Play("paid");
	anim->Strike(Coin(cell)->node);
}

// The grand jackpot has been shown before the payout.
optional<Jackpot> VaziravurBonusGame::JackpotAt(int cell) const
{
	// An empty optional is unequal to GRAND and is returned as it is.
	const optional<Jackpot> jackpot = VaziravurModel::JackpotOf(CodeOf(cell));
	return jackpot == Jackpot::GRAND ? nullopt : jackpot;
}

// The explicit Ref gives both branches of the conditional the same type.
Ref<ReelSymbol> VaziravurBonusGame::Coin(int cell) const { return IsUnderBigSymbol(cell) ? Ref<ReelSymbol>(bigSymbol) : Symbol(cell); }

REFLECT(VaziravurBonusAnim, Component)
{
	FIELDS(title_remaining, title_complete, lightning);
	ON_EVENT("evt_bonus_frame_effect", OnBonusFrameEffect);
}

REFLECT(VaziravurBonusGame, HoldGame)
{
	FIELDS(anim, bigSymbol);
	ON_EVENT("evt_bonus_frame_effect", OnBonusFrameEffect);
	ON_EVENT("evt_bonus_lightning_effect", OnBonusLightningEffect);
}
}
