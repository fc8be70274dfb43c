/*
 * Marks the winning cells of the reels with frames or spines, and tall figures with a rim around
 * the whole. ShowWins, ShowSymbols and Celebrate turn their input into a grid of marks, and
 * ShowCells clears the previous effect and draws that grid. Create has to run first, since it sets
 * the reels and the templates that all of this uses. Frames, rims and spines are pooled and reused
 * from win to win, while the celebration is loaded anew and destroyed.
 */
#include "WinEffects.h"

#include "Skeleton.h"
#include "SlotsUtils.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
void WinEffects::Copies::Create(Ref<Node> of)
{
	original = of;
	// Serves only as a template and stays hidden, so Next has to activate each node that it hands
	// out.
	original->SetActive(false);
}

Ref<Node> WinEffects::Copies::Next()
{
	// Grows only when all copies are in use: after a win with 5 frames, one with 3 creates none
	// and one with 7 creates 2.
	if(used == nodes.size())
		nodes.push_back(Instantiate(original, original->Parent()));
	nodes[used]->SetActive(true);
	return nodes[used++];
}

void WinEffects::Copies::Hide()
{
	for(Ref<Node> node : nodes)
		node->SetActive(false);
	// The nodes stay in the list, and the next effect takes them again from the start.
	used = 0;
}

void WinEffects::Create(Ref<SlotsController> of)
{
	reels = of;
	// Done before the pools make copies, so that these have the size of a symbol.
	for(Ref<Node> sized : {cell, rim})
		sized->size = reels->SymbolTemplate->size;
	Instantiate(reels->SymbolTemplate, cell->Find("symbol"))->SetActive(true);
	cells.Create(cell);
	rims.Create(rim);
}

void WinEffects::HideWinEffect()
{
	Destroy(celebration);
	cells.Hide();
	rims.Hide();
	for(auto &[name, copies] : spines)
		copies.Hide();
}

// Loaded when the symbol wins for the first time.
Ref<Node> WinEffects::ShowSpine(MachineModel::View view)
{
	Spine spine = SpineFor(view.code);
	if(spine.name.empty())
		return nullptr;
	// The entry remains even when loading fails, so a missing spine is tried once and gives null
	// from then on.
	auto [found, isNew] = spines.try_emplace(spine.name);
	if(Ref<Node> loaded = isNew ? Asset::LoadPrefab(node, spine.bundle, spine.name) : nullptr)
		found->second.Create(loaded);
	if(!found->second)
		return nullptr;
	Ref<Node> shown = found->second.Next();
	shown->localScale = Vec3{1, 1, 1} * spineScale;
	if(!spine.animation.empty())
		shown->Get<Skeleton>()->Set(0, spine.animation, true);
	if(Ref<Node> number = shown->Find("number"))
		number->Get<LabelBase>()->text = view.worth ? SlotsUtils::FormatNum(view.worth) : "";
	return shown;
}

void WinEffects::ShowWins(MachineModel &model, const vector<MachineModel::Win> &wins)
{
	Cells marked(size_t(reels->ColumnCount()), vector<int>(size_t(reels->SymbolViewCount)));
	// Wins may share cells. The grid holds each cell once, so none gets two frames. A position
	// outside the grid makes at() throw.
	for(const MachineModel::Win &win : wins)
		for(WinSymbolWrapper1 at : win.cells)
			marked.at(size_t(at.ColumnIndex)).at(size_t(at.RowIndex)) = 1;
	ShowCells(model, marked);
}

void WinEffects::ShowSymbols(MachineModel &model, const function<bool(int, int)> &isShown)
{
	Cells marked(size_t(reels->ColumnCount()), vector<int>(size_t(reels->SymbolViewCount)));
	for(size_t column = 0; column < marked.size(); ++column)
		for(size_t row = 0; row < marked[column].size(); ++row)
			marked[column][row] = isShown(model.GetFinalSymbol(int(column), int(row)).code, int(column));
	ShowCells(model, marked);
}

void WinEffects::Celebrate(MachineModel &model, const function<bool(int, int)> &isShown)
{
	// Has to come before the celebration is loaded, because ShowCells calls HideWinEffect, which
	// destroys the current one.
	ShowSymbols(model, isShown);
	if((celebration = Asset::LoadPrefab(node, "slots_common_reward_template", "celebration"))) {
		celebration->size = reels->node->size;
		celebration->SetSiblingIndex(0);
		Ref<Node> late = celebration->Find("late"), burst = late->Child(0);
		Vec3 all;
		for(int column = 0; column < reels->ColumnCount(); ++column)
			for(int row = 0; row < reels->SymbolViewCount; ++row)
				if(isShown(model.GetFinalSymbol(column, row).code, column)) {
					Vec3 place = reels->CellPlace(column, row);
					Instantiate(burst, late)->localPos = place;
					all = all + place;
				}
		// The rays start at the average place of the bursts. The template burst is still a child
		// of late, hence the -1: 3 copies make 4 children and a divisor of 3. Without copies max
		// keeps the divisor at 1.
		celebration->Find("rays")->localPos = all * (1.f / float(max(late->ChildCount() - 1, 1)));
		Destroy(burst);
	}
}

void WinEffects::ShowCells(MachineModel &model, const Cells &marked)
{
	HideWinEffect();
	for(int column = 0; column < int(marked.size()); ++column)
		for(int row = 0, rows = int(marked[size_t(column)].size()); row < rows; ++row) {
			auto isMarked = [&](int r) { return r < rows && marked[size_t(column)][size_t(r)]; };
			auto isTall = [&](int r) { return model.GetFinalSymbol(column, r).IsTall(); };
			if(!isMarked(row))
				continue;
			if(!isTall(row)) {
				Ref<Node> framed = cells.Next();
				framed->localPos = reels->CellPlace(column, row);
				Ref<Node> place = framed->Find("symbol");
				Ref<Node> spine = ShowSpine(model.GetFinalSymbol(column, row));
				// Set either way, because a reused frame may still have its symbol hidden from an
				// earlier spine.
				place->SetActive(!spine);
				if(spine) {
					spine->localPos = framed->localPos;
					continue;
				}
				Ref<ReelSymbol> symbol = place->Child(0)->Get<ReelSymbol>();
				symbol->Refresh(model.GetFinalSymbol(column, row));
				// A symbol without a win animation uses that of its frame.
				place->Get<Animator>()->Play(symbol->Play("win") ? "rest" : "win");
				continue;
			}
			// All of the figure, whichever of its cells have won.
			int top = row - model.GetFinalSymbol(column, row).part, first = max(top, 0);
			// Takes in the cells below that continue this figure, marked or not; the check of part
			// stops at another figure. If part 1 lies in row 0, top is -1, first is 0, and row 1
			// belongs to it with part 2. Moving row also moves the outer loop on, so the figure
			// gets a single rim.
			while(row + 1 < rows && isTall(row + 1) && model.GetFinalSymbol(column, row + 1).part == row + 1 - top)
				++row;
			Ref<Node> around = rims.Next();
			// Midway between the first and the last visible cell: rows 0 to 2 give a rim 3 symbols
			// high.
			around->localPos = (reels->CellPlace(column, first) + reels->CellPlace(column, row)) * 0.5f;
			around->size.y = float(row - first + 1) * reels->SymbolSize();
		}
}

REFLECT(WinEffects, Component) { FIELDS(cell, rim); }
}
