#pragma once

#include "ReelSymbol.h"
#include "client/slots/reels/SlotsController.h"

namespace NS_SLOTS {
// Highlights the winning cells: a frame around each, with the symbol in it.
class WinEffects : public Component {
public:
	virtual void Create(Ref<SlotsController> controller);
	// Shows all wins together, or a single one.
	virtual void ShowWins(MachineModel &model, const std::vector<MachineModel::Win> &wins);
	// Highlights every cell for which `isShown` is true.
	void ShowSymbols(MachineModel &model, const std::function<bool(int code, int column)> &isShown);
	// Highlights symbols that have won a feature, while all others become dark.
	virtual void Celebrate(MachineModel &model, const std::function<bool(int code, int column)> &isShown);
	virtual void HideWinEffect();
	// Animates a landed symbol that can still help to win a feature.
	virtual void ShowDrop(Ref<ReelSymbol> symbol) { symbol->Play("drop"); }

	// The frame of a cell, with a node "symbol".
	Ref<Node> cell;
	// The frame around a tall symbol.
	Ref<Node> rim;
	// Shows the first win alone, where many cells win together.
	bool showsFirstOnly = false;
	// The scale of winning symbols: smaller where the reels have more rows.
	float spineScale = 1;

protected:
	// A template that replaces the symbol in its frame. A child "number" shows the number written on the symbol. Without a name the symbol
	// itself plays its win.
	struct SpineTemplate {
		Text bundle, name;
		// For a template that has several.
		Text animation = "";
	};

	virtual SpineTemplate SpineFor(int) const { return {}; }
	virtual void ShowCells(MachineModel &model, const Marks &marked);

	// Copies of a node, made on demand and reused.
	struct Copies {
		void Create(Ref<Node> source);
		Ref<Node> ShowNext();
		void Hide();
		explicit operator bool() const { return bool(original); }

	private:
		Ref<Node> original;
		std::vector<Ref<Node>> nodes;
		size_t usedCount = 0;
	};

	Ref<SlotsController> reels;
	// The dark layer behind the symbols that have won a feature.
	Ref<Node> celebration;

private:
	Marks NoMarks() const;
	Ref<Node> ShowSpine(MachineModel::CellView view);
	void ShowCell(int column, int row, MachineModel::CellView view);
	// Frames the whole figure, whichever of its cells have won. Returns its last row.
	int ShowTall(MachineModel &model, int column, int row, int rowCount);

	// Copies of `cell` and of `rim`.
	Copies cells, rims;
	// Copies of the templates that replace symbols, by name.
	std::map<Text, Copies> spines;
};
}
