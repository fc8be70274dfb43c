/*
 * Highlights cells of the reels with reusable frames. ShowWins and ShowSymbols turn their input
 * into marks by column and row, then ShowCells clears the previous effects and draws the marks. A
 * plain cell gets a frame with a reel symbol or a spine, a tall figure gets one rim around its
 * visible rows. Celebrate calls ShowSymbols and then adds a burst for each matching cell. Create
 * must run before any of this, as it supplies the reels and prepares the templates.
 */
#include "WinEffects.h"

#include "client/View.h"
#include "client/slots/framework/SlotsUtils.h"
#include "engine/anim/Skeleton.h"

using namespace std;

namespace NS_SLOTS {
void WinEffects::Copies::Create(Ref<Node> source)
{
	original = source;
	original->SetActive(false);
}

Ref<Node> WinEffects::Copies::ShowNext()
{
	// A node is made only when all earlier ones are in use. Hide resets the count, so the next
	// round starts again with the first node.
	if(usedCount == nodes.size())
		nodes.push_back(Instantiate(original, original->Parent()));
	nodes[usedCount]->SetActive(true);
	return nodes[usedCount++];
}

void WinEffects::Copies::Hide()
{
	for(Ref<Node> node : nodes)
		node->SetActive(false);
	usedCount = 0;
}

void WinEffects::Create(Ref<SlotsController> controller)
{
	reels = controller;
	for(Ref<Node> sized : {cell, rim})
		sized->size = reels->SymbolTemplate->size;
	// Goes into the template before any copy is made, so each frame has its own symbol, which
	// ShowCell finds as the first child.
	Instantiate(reels->SymbolTemplate, cell->Find("symbol"))->SetActive(true);
	cells.Create(cell);
	rims.Create(rim);
}

void WinEffects::ShowWins(MachineModel &model, const vector<MachineModel::Win> &wins)
{
	Marks marked = NoMarks();
	for(const MachineModel::Win &win : wins) {
		for(ReelCell cell : win.cells)
			marked.at(cell.ColumnIndex).at(cell.RowIndex) = 1;
		if(showsFirstOnly)
			break;
	}
	ShowCells(model, marked);
}

void WinEffects::ShowSymbols(MachineModel &model, const function<bool(int, int)> &isShown)
{
	Marks marked = NoMarks();
	for(size_t column = 0; column < marked.size(); ++column) {
		for(size_t row = 0; row < marked[column].size(); ++row)
			marked[column][row] = isShown(model.FinalSymbol(int(column), int(row)).code, int(column));
	}
	ShowCells(model, marked);
}

void WinEffects::Celebrate(MachineModel &model, const function<bool(int, int)> &isShown)
{
	// Comes first, because its ShowCells calls HideWinEffect, which would destroy a celebration
	// loaded before it.
	ShowSymbols(model, isShown);
	celebration = Asset::LoadPrefab(node, "slots_common_reward_template", "celebration");
	if(!celebration)
		return;

	celebration->size = reels->node->size;
	celebration->SetSiblingIndex(0);

	// A burst in each cell, and rays from the middle of them all.
	Ref<Node> bursts = celebration->Find("late");
	Ref<Node> burst = bursts->Child(0);
	Vec3 sum;

	for(int column = 0; column < reels->ColumnCount(); ++column) {
		for(int row = 0; row < reels->SymbolViewCount; ++row) {
			if(isShown(model.FinalSymbol(column, row).code, column)) {
				const Vec3 point = reels->CellPosition(column, row);
				Instantiate(burst, bursts)->localPos = point;
				sum = sum + point;
			}
		}
	}

	// The template burst is still among the children, hence the minus one: three cells give four
	// children and a division by 3. With no matching cell, max keeps the divisor at 1.
	celebration->Find("rays")->localPos = sum * (1.f / float(max(bursts->ChildCount() - 1, 1)));
	Destroy(burst);
}

void WinEffects::HideWinEffect()
{
	Destroy(celebration);
	cells.Hide();
	rims.Hide();
	for(auto &[name, copies] : spines)
		copies.Hide();
}

void WinEffects::ShowCells(MachineModel &model, const Marks &marked)
{
	HideWinEffect();
	for(int column = 0; column < ssize(marked); ++column) {
		const vector<int> &isMarked = marked[column];
		const int rowCount = int(isMarked.size());
		for(int row = 0; row < rowCount; ++row) {
			if(!isMarked[row])
				continue;

			MachineModel::CellView view = model.FinalSymbol(column, row);
			// Moves on to the figure's last visible row, so that its other marked cells do not get
			// a second rim.
			if(view.IsTall())
				row = ShowTall(model, column, row, rowCount);
			else
				ShowCell(column, row, view);
		}
	}
}

Marks WinEffects::NoMarks() const { return Marks(size_t(reels->ColumnCount()), vector<int>(size_t(reels->SymbolViewCount))); }

// Loaded when the symbol wins for the first time.
Ref<Node> WinEffects::ShowSpine(MachineModel::CellView view)
{
	SpineTemplate spine = SpineFor(view.code);
	if(spine.name.empty())
		return nullptr;
	// The entry stays even if loading fails. It then tests false below, and the load is not tried
	// again.
	auto [found, isNew] = spines.try_emplace(spine.name);
	if(isNew) {
		if(Ref<Node> loaded = Asset::LoadPrefab(node, spine.bundle, spine.name))
			found->second.Create(loaded);
	}
	if(!found->second)
		return nullptr;

	Ref<Node> shown = found->second.ShowNext();
	shown->localScale = Vec3{1, 1, 1} * spineScale;
	if(!spine.animation.empty())
		shown->Get<Skeleton>()->Play(spine.animation, Skeleton::LOOP);
	if(Ref<Node> number = shown->Find("number"))
		number->Get<LabelBase>()->text = view.number ? SlotsUtils::FormatNum(view.number) : "";
	return shown;
}

void WinEffects::ShowCell(int column, int row, MachineModel::CellView view)
{
	Ref<Node> frame = cells.ShowNext();
	frame->localPos = reels->CellPosition(column, row);

	Ref<Node> picture = frame->Find("symbol");
	Ref<Node> spine = ShowSpine(view);
	picture->SetActive(!spine);
	if(spine) {
		spine->localPos = frame->localPos;
		return;
	}

	Ref<ReelSymbol> symbol = picture->Child(0)->Get<ReelSymbol>();
	symbol->Refresh(view);
	// A symbol without a win animation uses that of its frame.
	picture->Get<Animator>()->Play(symbol->Play("win") ? "rest" : "win");
}

int WinEffects::ShowTall(MachineModel &model, int column, int row, int rowCount)
{
	// If row 0 holds part 1, the figure starts above the visible rows: top is -1 and first is 0.
	// Row 1 belongs to it if it holds part 2, as 1 - (-1) = 2.
	const int top = row - model.FinalSymbol(column, row).tallPart.value();
	const int first = max(top, 0);
	auto belongsToFigure = [&](int other) { return model.FinalSymbol(column, other).tallPart == other - top; };

	int last = row;
	while(last + 1 < rowCount && belongsToFigure(last + 1))
		++last;

	Ref<Node> frame = rims.ShowNext();
	frame->localPos = (reels->CellPosition(column, first) + reels->CellPosition(column, last)) * 0.5f;
	frame->size.y = float(last - first + 1) * reels->SymbolSize();
	return last;
}

REFLECT(WinEffects, Component) { FIELDS(cell, rim, showsFirstOnly, spineScale); }
}
