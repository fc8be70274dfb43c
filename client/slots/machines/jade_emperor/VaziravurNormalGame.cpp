#include "VaziravurNormalGame.h"

#include "VaziravurModel.h"
#include "VaziravurSymbol.h"
#include "client/View.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/slots/framework/SlotsEffect.h"

using namespace std;

namespace NS_VAZIRAVUR {
namespace {
	constexpr float SMILE_SECONDS = 0.8f;
	constexpr int MIDDLE_COLUMN = 2;
}

float VaziravurRewardAnimMgr::RunSmileEffect(const vector<VaziravurModel::Smile> &found, const SlotsController &reels)
{
	if(found.empty())
		return 0;

	for(const VaziravurModel::Smile &smile : found) {
		const int lastRow = smile.row + smile.count - 1;
		Ref<Node> picture = pictures.At(smile.column);
		picture->localPos = (reels.CellPosition(smile.column, smile.row) + reels.CellPosition(smile.column, lastRow)) * 0.5f;
		picture->Find("2")->SetActive(smile.count == 2);
		picture->Find("3")->SetActive(smile.count == 3);
		picture->SetActive(true);

		for(int row = smile.row; row <= lastRow; ++row) {
			if(Ref<Node> wild = reels.GetSlotViewSymbol<ReelSymbol>(smile.column, row)->Art()) {
				wild->SetActive(false);
				covered.push_back(wild);
			}
		}
	}

	const bool hasThree = ranges::count(found, 3, &VaziravurModel::Smile::count);
	MachineSounds::Play(hasThree ? "EFFECT_WILD_THREE" : "EFFECT_WILD_TWO");
	return SMILE_SECONDS;
}

void VaziravurRewardAnimMgr::OnStartSpin(Args)
{
	for(Ref<Node> picture : pictures)
		picture->SetActive(false);
	for(Ref<Node> wild : exchange(covered, {})) {
		if(wild)
			wild->SetActive(true);
	}
}

Routine VaziravurNormalGame::ShowAfterStop()
{
	co_await Seconds(smiles->RunSmileEffect(VaziravurModel::Inst().GetSmileEffectList(), *reels));
}

void VaziravurNormalGame::OnShowGetBonusGameEffect(Args)
{
	CelebrateSymbols([](int code, int) { return VaziravurModel::IsCoin(code); }, "EFFECT_SCATTER_REWARD");
}

// Each reel with coins rings higher than the one before it.
void VaziravurNormalGame::OnColumnBounce(int column)
{
	ReelGame::OnColumnBounce(column);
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
	bigReel->UpdateController(SlotsController::FrameSeconds());
}

void VaziravurFreeGame::OnStartSpin(Args args)
{
	VaziravurNormalGame::OnStartSpin(args);
	bigReel->PlayRolling();
}

void VaziravurFreeGame::OnStopSpin(Args args)
{
	VaziravurNormalGame::OnStopSpin(args);
	if(reels->IsStoppedEarly())
		bigReel->StopRollingImmediately();
}

void VaziravurFreeGame::SetupResult()
{
	VaziravurNormalGame::SetupResult();
	bigReel->LengthenRollingTime(RollingSecondsLeft() + reels->DelayOf(MIDDLE_COLUMN));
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
	const bool isResult = info.ResultRowIndex == 0;
	MachineModel::CellView view = isResult ? Model().ResultSymbol(MIDDLE_COLUMN, 1) : Model().NextSymbol(MIDDLE_COLUMN);
	info.SymbolObj->Get<VaziravurBigSymbol>()->Refresh(view);
}

void VaziravurFreeGame::OnBigBounce(int)
{
	VaziravurNormalGame::OnColumnBounce(MIDDLE_COLUMN);
	bigReel->GetSlotViewSymbol<ReelSymbol>(0, 0)->Play("drop");
	SlotsEffect::ShakeFor({.seconds = 0.25f, .strength = 7});
}

void VaziravurRewardLineMgr::HideWinEffect()
{
	LineEffectMgr::HideWinEffect();
	if(!bigReel)
		return;
	bigRim->SetActive(false);
	if(bigReel->ColumnCount())
		bigReel->GetSlotViewSymbol<ReelSymbol>(0, 0)->Play("rest");
}

void VaziravurRewardLineMgr::Celebrate(MachineModel &model, const function<bool(int, int)> &isShown)
{
	LineEffectMgr::Celebrate(model, isShown);
	if(!bigReel || !celebration)
		return;
	Ref<Node> big = bigReel->node->Parent();
	// The dark layer lies behind the big symbol.
	celebration->SetParent(big->Parent());
	celebration->SetSiblingIndex(big->SiblingIndex());
}

void VaziravurRewardLineMgr::ShowCells(MachineModel &model, const Marks &marked)
{
	if(!bigReel)
		return LineEffectMgr::ShowCells(model, marked);

	Marks outer = marked;
	bool hasBigSymbolWon = false;

	for(size_t column = 0; column < outer.size(); ++column) {
		if(VaziravurModel::IsUnderBigSymbol(int(column))) {
			hasBigSymbolWon |= ranges::count(outer[column], 1) > 0;
			ranges::fill(outer[column], 0);
		}
	}

	LineEffectMgr::ShowCells(model, outer);
	if(!hasBigSymbolWon)
		return;
	bigRim->SetActive(true);
	bigReel->GetSlotViewSymbol<ReelSymbol>(0, 0)->Play("win");
	MachineSounds::Play("EFFECT_BIG_SYMBOL");
}

REFLECT(VaziravurBaseColumn, SlotsController) {}
REFLECT(VaziravurNormalColumn, VaziravurBaseColumn) {}
REFLECT(VaziravurFreeColumn, VaziravurBaseColumn) {}
REFLECT(VaziravurBonusColumn, VaziravurBaseColumn) {}
REFLECT(VaziravurRollConfig, SlotsRollConfig) {}

REFLECT(VaziravurRewardAnimMgr, Component)
{
	FIELDS(pictures);
	ON_EVENT("evt_start_spin", OnStartSpin);
}

REFLECT(VaziravurNormalGame, ReelGame)
{
	FIELDS(smiles);
	ON_EVENT("evt_get_bonus_game_effect", OnShowGetBonusGameEffect);
}

REFLECT(VaziravurFreeGame, VaziravurNormalGame) { FIELDS(bigReel); }
REFLECT(VaziravurRewardLineMgr, LineEffectMgr) { FIELDS(bigRim, bigReel); }
}
