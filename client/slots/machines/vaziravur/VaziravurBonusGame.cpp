/*
 * Runs the game that holds coins, and its payout at the end. When it was won in free games, the
 * three middle columns are one block: their nine reels are hidden, count as held, and one big
 * symbol speaks for them. The frame event changes the title and starts the coins' win show, and
 * the lightning event runs the payout, in which a bolt goes from a coin to the title.
 */
#include "VaziravurBonusGame.h"

#include "VaziravurModel.h"
#include "View.h"

using namespace std;

namespace NS_VAZIRAVUR {
namespace {
	constexpr float FRAME_SECONDS = 1.2f;
}

void VaziravurBonusAnim::OnBonusFrameEffect(Args)
{
	title_remaining->SetActive(false);
	title_complete->SetActive(true);
}

void VaziravurBonusAnim::Strike(Ref<Node> coin) { lightning->Strike(coin->WorldPos(), title_complete->WorldPos()); }

void VaziravurBonusGame::OnCreate()
{
	HoldGame::OnCreate();
	StopByColumns(0.3f);
	for(int reel = 0; reel < reels->ColumnCount(); ++reel)
		if(IsInBlock(reel))
			reels->ColumnsObjects.At(reel)->SetActive(false);
	// The big symbol shows what the centre reel has, since the reels of the block are hidden.
	bigSymbol->node->SetActive(IsInBlock(CENTRE_REEL));
	bigSymbol->Refresh(SymbolAt(CENTRE_REEL));
}

bool VaziravurBonusGame::IsHeld(int reel) const
{
	return IsInBlock(reel) || VaziravurModel::IsCoin(Model().GetResultSymbol(Column(reel), Row(reel)).code);
}

MachineModel::CellView VaziravurBonusGame::WithoutGate(MachineModel::CellView view)
{
	return view.code == VaziravurModel::SYMBOL_SCATTER ? MachineModel::CellView{VaziravurModel::SYMBOL_WILD} : view;
}

// Only the centre reel tells the worth of the block; otherwise one coin would be paid nine times.
int64_t VaziravurBonusGame::CoinsAt(int reel) { return IsInBlock(reel) && reel != CENTRE_REEL ? 0 : HoldGame::CoinsAt(reel); }
Ref<ReelSymbol> VaziravurBonusGame::Coin(int reel) const { return IsInBlock(reel) ? Ref<ReelSymbol>(bigSymbol) : Symbol(reel); }

void VaziravurBonusGame::OnCatch(int reel)
{
	Symbol(reel)->Play("drop");
	MachineSound("EFFECT_COIN_STAY", Column(reel) + 1);
}

void VaziravurBonusGame::OnBonusFrameEffect(Args)
{
	MachineSound("EFFECT_LIGHTNING_FRAME");
	// The sum starts from nothing before the coins are sent to it.
	sum->Set(0);
	for(int reel = 0; reel < reels->ColumnCount(); ++reel)
		if(CoinsAt(reel))
			Coin(reel)->Play("win");
	Run(&VaziravurBonusGame::PauseAndGoOn, FRAME_SECONDS);
}

void VaziravurBonusGame::SendToSum(int reel, float)
{
	MachineSound("EFFECT_LIGHTNING_FLY");
	Coin(reel)->Play("paid");
	anim->Strike(Coin(reel)->node);
}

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
