#include "VaziravurBonusGame.h"

#include "SlotsAudio.h"
#include "VaziravurModel.h"
#include "View.h"

using namespace std;

namespace NS_VAZIRAVUR {
namespace {
	constexpr float FRAMED = 1.2f;
}

// Column by column.
void VaziravurBonusGame::OnCreate()
{
	HoldGame::OnCreate();
	vector<float> delays;
	for(int reel = 0; reel < reels->ColumnCount(); ++reel) {
		delays.push_back(0.15f + 0.3f * float(Column(reel)));
		if(IsInBlock(reel))
			reels->ColumnsObjects.At(reel)->SetActive(false);
	}
	reels->SetupDelayStopTimeList(delays, false);
	bigSymbol->node->SetActive(IsInBlock(CENTRE));
	bigSymbol->Refresh(Landed(CENTRE));
}

bool VaziravurBonusGame::IsHeld(int reel) const { return IsInBlock(reel) || VaziravurModel::IsCoin(Model().GetResultSymbol(Column(reel), Row(reel)).code); }
MachineModel::View VaziravurBonusGame::WithoutGate(MachineModel::View view) { return view.code == VaziravurModel::SYMBOL_SCATTER ? MachineModel::View{VaziravurModel::SYMBOL_WILD} : view; }
int64_t VaziravurBonusGame::Worth(int reel) { return IsInBlock(reel) && reel != CENTRE ? 0 : HoldGame::Worth(reel); }
Ref<ReelSymbol> VaziravurBonusGame::Coin(int reel) const { return IsInBlock(reel) ? Ref<ReelSymbol>(bigSymbol) : Symbol(reel); }

void VaziravurBonusGame::OnCatch(int reel)
{
	Symbol(reel)->Play("drop");
	SlotsAudio::PlayMachineEffect(Model().GetAudioFile("EFFECT_COIN_STAY") + to_string(Column(reel) + 1));
}

void VaziravurBonusGame::OnBonusFrameEffect(Args)
{
	Sound("EFFECT_LIGHTNING_FRAME");
	Remain->SetActive(false);
	Score->SetActive(true);
	sum->Set(0);
	for(int reel = 0; reel < reels->ColumnCount(); ++reel)
		if(Worth(reel))
			Coin(reel)->Play("win");
	CallIn(&VaziravurBonusGame::RefreshAction, FRAMED);
}

void VaziravurBonusGame::Strike(int reel, float)
{
	Sound("EFFECT_LIGHTNING_FLY");
	Coin(reel)->Play("paid");
	bolt->Strike(Coin(reel)->node->WorldPos(), sum->node->WorldPos());
}

Routine VaziravurBonusGame::PayCoins()
{
	co_await PayOut();
	RefreshAction();
}

REFLECT(VaziravurBonusColumn, SlotsController) {}
REFLECT(VaziravurBonusGame, HoldGame)
{
	FIELDS(Remain, Score, bolt, bigSymbol);
	HEARS("evt_bonus_frame_effect", OnBonusFrameEffect);
	HEARS("evt_bonus_lightning_effect", OnBonusLightningEffect);
}
}
