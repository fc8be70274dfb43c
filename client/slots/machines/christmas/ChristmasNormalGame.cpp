#include "ChristmasNormalGame.h"

#include "ChristmasModel.h"
#include "Popup.h"
#include "SlotsGameUITotalWin.h"
#include "SlotsWinActionsHandler.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr float SHAKES = 1, APART = 0.2f, FLIGHT = 0.4f;
}

void ChristmasNormalGame::OnCreate()
{
	LineNormalGame::OnCreate();
	CandyRoot->Create();
	CandyRoot->RefreshCandy(true, true);
}

// They hang there for the eye, unless they have won.
void ChristmasNormalGame::SetupResult()
{
	CandyRoot->RefreshCandy(!ChristmasModel::Inst().CandyWin, false);
	LineNormalGame::SetupResult();
}

float ChristmasNormalGame::ShowAfterStop()
{
	if(!ChristmasModel::Inst().CandyWin)
		return 0;
	Run(&ChristmasNormalGame::ShakeDown);
	return -1;
}

Routine ChristmasNormalGame::ShakeDown()
{
	const ChristmasModel &model = ChristmasModel::Inst();
	const int64_t all = accumulate(model.CandyResult.begin(), model.CandyResult.end(), int64_t(0), [](int64_t sum, int candy) { return sum + max(candy, 0); });
	effects->ShowSymbol(Model(), ChristmasModel::BONUS);
	SlotsEffect::ShakeFor(SHAKES, 6);
	Sound("EFFECT_CANDY_SHAKE");
	co_await Seconds(SHAKES);
	for(Ref<ChristmasCandySymbol> candy : CandyRoot->Hanging()) {
		candy->PlayHideAnim();
		SlotsEffect::Fly(trail, Popup::Root(), candy->node->WorldPos(), SlotsGameUITotalWin::totalWinPos, FLIGHT);
		Sound("EFFECT_CANDY_FALL");
		co_await Seconds(APART);
		SlotsWinActionsHandler::TriggerCustomizeRefreshEffect(model.CandyWin / max<int64_t>(all, 1) * candy->Multiply(), APART);
	}
	co_await Seconds(FLIGHT + APART);
	effects->HideWinEffect();
	ShowReward();
}

REFLECT(ChristmasNormalGame, LineNormalGame) { FIELDS(CandyRoot, trail); }
}
