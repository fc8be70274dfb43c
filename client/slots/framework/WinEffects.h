// Shows which cells win: a frame round each, with its symbol in it. A family may join them.
#pragma once

#include "ReelSymbol.h"
#include "SlotsController.h"

namespace NS_SLOTS {
class WinEffects : public Component {
public:
	virtual void Create(Ref<SlotsController> reels);
	// All of them, or a single one.
	virtual void ShowWins(MachineModel &model, const std::vector<MachineModel::Win> &wins);
	// Every cell with such a symbol.
	void ShowSymbols(MachineModel &model, const std::function<bool(int code, int column)> &isShown);
	// The same for those that bring a feature: all others step back.
	virtual void Celebrate(MachineModel &model, const std::function<bool(int code, int column)> &isShown);
	virtual void HideWinEffect();
	// A symbol lands that may still bring something.
	virtual void ShowDrop(Ref<ReelSymbol> symbol) { symbol->Play("drop"); }

	// A frame with a place for a symbol in it, and a rim round what wins of a tall one.
	Ref<Node> cell, rim;
	// How large a symbol is that wins: smaller on higher reels.
	float spineScale = 1;

protected:
	// What plays in the frame in place of a symbol: a template, and which of its animations when it has several. A child
	// "number" tells what the symbol is worth. Without a name the symbol itself shows how it wins.
	struct Spine { Text bundle, name, animation; };
	virtual Spine SpineFor(int) const { return {}; }

	// Made when they are needed first, and kept.
	struct Copies {
		void Create(Ref<Node> of);
		Ref<Node> Next();
		void Hide();
		explicit operator bool() const { return bool(original); }

	private:
		Ref<Node> original;
		std::vector<Ref<Node>> nodes;
		size_t used = 0;
	};

	Ref<SlotsController> reels;
	// What grows dark behind the symbols that bring a feature.
	Ref<Node> celebration;
	virtual void ShowCells(MachineModel &model, const Cells &marked);

private:
	Ref<Node> ShowSpine(MachineModel::View view);

	Copies cells, rims;
	std::map<Text, Copies> spines;
};
}
