/*
 * Sets up the reels for the normal and the free games and answers the events that concern their
 * symbols. The free game resizes the reels from the model's row count before it runs the shared
 * setup, so that count has to be known when the game is created. Wilds are gathered here, but
 * their coins belong to the bowl.
 */
#include "ZavovizivavNormalGame.h"

#include "ZavovizivavModel.h"
#include "client/View.h"
#include "client/core/Numbers.h"

using namespace std;

namespace NS_SLOTS {
void ZavovizivavNormalGame::OnCreate()
{
	ReelGame::OnCreate();
	// Each reel offers one of its rows, so three rows on five reels make 243 ways.
	for(Ref<LabelBase> ways : wayNumbers)
		ways->text = Numbers::Format(int64_t(pow(reels->SymbolViewCount, reels->ColumnCount())));
}

void ZavovizivavNormalGame::OnShowGetFreeGameEffect()
{
	CelebrateSymbols([](int code, int column) { return ZavovizivavModel::Inst().HasHelpedWin(code, column); }, "EFFECT_SCATTER_REWARD");
}

void ZavovizivavNormalGame::OnEventFlyCoinToJuBaoPen()
{
	vector<Vec3> wilds;
	for(Ref<ReelSymbol> wild : SymbolsWith(ZavovizivavDefine::SYMBOL_WILD)) {
		wilds.push_back(wild->node->WorldPos());
		wild->Play("throw");
	}
	bowl->ThrowCoins(std::move(wilds));
	// Starts the next action without waiting for the coins to land.
	StartNextAction();
}

// More rows share the same height, so the symbols are smaller. A cell stays as wide as its reel.
void ZavovizivavFreeGame::OnCreate()
{
	const ZavovizivavModel &model = ZavovizivavModel::Inst();
	reels->ModifySymbolPoolAndViewCount(model.freeViewCount(), model.freePoolSize());
	// Kept aside because scaling the template changes its size, and the width is put back
	// afterwards.
	const float cellWidth = reels->SymbolTemplate->size.x;
	reels->ModifySymbolTemplateScale(model.freeScale());
	reels->SymbolTemplate->size.x = cellWidth;
	// The power shrinks the pictures a little less than the rows: with five rows the scale is 0.6,
	// but the pictures get about 0.63.
	effects->spineScale = pow(model.freeScale(), 0.9f);
	reels->SymbolTemplate->Find("arts")->localScale = Vec3{1, 1, 1} * effects->spineScale;
	// Runs last, since it works out the number of ways from the rows set above.
	ZavovizivavNormalGame::OnCreate();
}

REFLECT(ZavovizivavNormalSymbol, ReelSymbol) {}

REFLECT(ZavovizivavNormalGame, ReelGame)
{
	FIELDS(bowl, wayNumbers);
	ON_EVENT(ZAVOVIZIVAV_EVENT_TYPE::EVT_FORTUNE_FLY_COIN, OnEventFlyCoinToJuBaoPen);
}

REFLECT(ZavovizivavFreeGame, ZavovizivavNormalGame) {}
}
