/*
 * Shows smiling wilds and the win of the big symbol. RunSmileEffect lays a picture over each run
 * of wilds and remembers the nodes it hides, which OnStartSpin brings back. The line effects split
 * the winning marks: the outer reels go to the base class, while the three middle reels become a
 * single win of the big symbol. Where no big reel is set, the base class does all the work.
 */
#include "VaziravurEffects.h"

#include "client/View.h"
#include "client/slots/framework/MachineSounds.h"

using namespace std;

namespace NS_VAZIRAVUR {
float VaziravurRewardAnimMgr::RunSmileEffect(const vector<VaziravurModel::Smile> &found, const SlotsController &reels)
{
	constexpr float SMILE_SECONDS = 0.8f;
	if(found.empty())
		return 0;

	for(const VaziravurModel::Smile &smile : found) {
		const int lastRow = smile.row + smile.count - 1;
		Ref<Node> picture = pictures.At(smile.column);
		// The picture is centred between the first and last wild: three from row 0 are centred on
		// row 1, two from row 0 halfway between rows 0 and 1.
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

	// One run of three is enough for the greater sound, even beside runs of two.
	const bool hasThree = ranges::count(found, 3, &VaziravurModel::Smile::count);
	MachineSounds::Play(hasThree ? "EFFECT_WILD_THREE" : "EFFECT_WILD_TWO");
	return SMILE_SECONDS;
}

void VaziravurRewardAnimMgr::OnStartSpin()
{
	for(Ref<Node> picture : pictures)
		picture->SetActive(false);
	// The exchange empties the list, so the next spin doesn't show these nodes again.
	for(Ref<Node> wild : exchange(covered, {})) {
		if(wild)
			wild->SetActive(true);
	}
}

void VaziravurRewardLineMgr::HideWinEffect()
{
	LineEffectMgr::HideWinEffect();
	if(!bigReel)
		return;
	bigRim->SetActive(false);
	// Without columns there is no cell (0, 0) to ask for.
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
	// The index counts among the children of one parent, so the parent has to be set first.
	celebration->SetSiblingIndex(big->SiblingIndex());
}

void VaziravurRewardLineMgr::ShowCells(MachineModel &model, const Marks &marked)
{
	if(!bigReel)
		return LineEffectMgr::ShowCells(model, marked);

	// A copy, because the middle marks are cleared for the base class. With wins in columns 0, 1
	// and 2, it gets column 0 alone.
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

REFLECT(VaziravurRewardAnimMgr, Component)
{
	FIELDS(pictures);
	ON_EVENT("evt_start_spin", OnStartSpin);
}

REFLECT(VaziravurRewardLineMgr, LineEffectMgr) { FIELDS(bigRim, bigReel); }
}
