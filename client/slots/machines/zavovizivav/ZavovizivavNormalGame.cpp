/*
 * Runs this machine's reels in normal and free games. When a reel game is created it writes the
 * number of ways; when the reels stop, the wilds in view go to the bowl. The free game resizes its
 * reels first and then goes through the same creation.
 */
#include "ZavovizivavNormalGame.h"

#include "Numbers.h"
#include "View.h"
#include "ZavovizivavModel.h"

using namespace std;

namespace NS_SLOTS {
void ZavovizivavNormalGame::OnCreate()
{
	ReelGame::OnCreate();
	for(Ref<Lettering> ways : tongpai)
		ways->text = Numbers::Grouped(int64_t(pow(reels->SymbolViewCount, reels->ColumnCount())));
}

// The coins fly while the win is told.
float ZavovizivavNormalGame::ShowAfterStop()
{
	// Places are taken in world space, since the bowl does not lie under the reels' nodes. Without
	// a wild the bowl is not called.
	vector<Vec3> wilds;
	for(int column = 0; column < reels->ColumnCount(); ++column)
		for(Ref<ReelSymbol> symbol : reels->GetSlotViewSymbols<ReelSymbol>(column))
			if(symbol->Code() == ZavovizivavModel::WILD)
				wilds.push_back(symbol->node->WorldPos());
	if(!wilds.empty())
		bowl->Collect(std::move(wilds));
	// No extra wait is asked for, so the flight holds nothing up.
	return 0;
}

void ZavovizivavNormalGame::OnShowGetFreeGameEffect(Args)
{
	ShowSymbolReward([](int code, int column) { return ZavovizivavModel::Inst().IsInTrigger(code, column); }, "EFFECT_SCATTER_REWARD");
}

// More rows in the same height.
void ZavovizivavFreeGame::OnCreate()
{
	int rows = ZavovizivavModel::Inst().freeColumnType;
	float scale = float(ZavovizivavModel::COLUMN_3) / float(rows);
	reels->ModifySymbolPoolAndViewCount(rows, rows + 2);
	reels->ModifySymbolTemplateScale(scale);
	reels->SymbolTemplate->Find("arts")->localScale = Vec3{1, 1, 1} * scale;
	// This comes after the resizing, because the number of ways is worked out from the rows in
	// view: three rows on five reels give 243, five rows 3125.
	ZavovizivavNormalGame::OnCreate();
}

REFLECT(ZavovizivavNormalSymbol, ReelSymbol) {}
REFLECT(ZavovizivavNormalGame, ReelGame) { FIELDS(bowl, tongpai); }
REFLECT(ZavovizivavFreeGame, ZavovizivavNormalGame) {}
}
