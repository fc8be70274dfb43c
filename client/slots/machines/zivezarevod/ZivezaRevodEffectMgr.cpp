/*
 * Shows wins on the dragons' reels on top of what the common line effects do. Marked cells lose
 * their reel symbols while skeletons play in their place, and a single line also gets tinted
 * frames. HideWinEffect puts away the frames and brings the symbols back.
 */
#include "ZivezaRevodEffectMgr.h"

#include "View.h"

using namespace std;

namespace NS_DRAGON_DANCE {
void ZivezaRevodEffectMgr::Create(Ref<SlotsController> of)
{
	LineEffectMgr::Create(of);
	frames.Create(frame);
}

void ZivezaRevodEffectMgr::HideWinEffect()
{
	LineEffectMgr::HideWinEffect();
	frames.Hide();
	// An empty list hides nothing, so every symbol in view is shown again.
	ShowReelSymbols({});
}

void ZivezaRevodEffectMgr::ShowWins(MachineModel &model, const vector<MachineModel::Win> &lines)
{
	LineEffectMgr::ShowWins(model, lines);
	if(lines.size() != 1)
		return;
	for(WinSymbolWrapper1 at : lines[0].cells) {
		Ref<Node> round = frames.Next();
		round->localPos = reels->CellPlace(at.ColumnIndex, at.RowIndex);
		round->Get<Image>()->color = TintOf(lines[0]);
	}
}

// A skeleton stands in the place of each.
void ZivezaRevodEffectMgr::ShowCells(MachineModel &model, const Cells &marked)
{
	LineEffectMgr::ShowCells(model, marked);
	ShowReelSymbols(marked);
}

// Sets every cell in view both ways, so symbols hidden for one line return when the next is shown.
// A list that is not empty must cover all columns and rows, since it is read without a check.
void ZivezaRevodEffectMgr::ShowReelSymbols(const Cells &hidden)
{
	for(int column = 0; column < reels->ColumnCount(); ++column)
		for(int row = 0; row < reels->SymbolViewCount; ++row)
			reels->GetSlotViewSymbol<ReelSymbol>(column, row)->node->SetActive(hidden.empty() || !hidden[size_t(column)][size_t(row)]);
}

REFLECT(ZivezaRevodEffectMgr, LineEffectMgr) { FIELDS(frame); }
}
