/*
 * Chooses the skeleton that plays over a winning symbol, and adds a looping multiplier to winning
 * wilds worth more than x1. ShowCells puts these multipliers on top of the base effects, and
 * HideWinEffect hides both together.
 */
#include "DuduvidUvudovaEffectMgr.h"

#include "DuduvidUvudovaDefine.h"
#include "client/View.h"
#include "engine/anim/Skeleton.h"

using namespace std;

namespace NS_SLOTS {
using Define = DuduvidUvudovaDefine;

void DuduvidUvudovaEffectMgr::HideWinEffect()
{
	WaysEffectMgr::HideWinEffect();
	multiples.Hide();
}

WinEffects::SpineTemplate DuduvidUvudovaEffectMgr::SpineFor(int code) const
{
	static const map<int, Text> SPINES{
		{Define::SYMBOL_H1, "qilin"},
		{Define::SYMBOL_H2, "longgui"},
		{Define::SYMBOL_H3, "jinchan"},
		{Define::SYMBOL_H4, "shuangyu"},
		{Define::SYMBOL_SCATTER, "longzi"},
	};

	// Letters share one skeleton and differ by animation, which is named after the code: 1005
	// plays "1005".
	if(Define::IsSimpleSymbol(code))
		return {.bundle = Slots::Bundle("spine"), .name = "zimu", .animation = to_string(code)};
	if(Define::IsDragonSymbol(code))
		return {.bundle = Slots::Bundle("spine"), .name = "longtou"};
	auto found = SPINES.find(code);
	// A code outside the table, such as a coin, gets an empty template.
	return found == SPINES.end() ? SpineTemplate() : SpineTemplate{.bundle = Slots::Bundle("spine"), .name = found->second};
}

void DuduvidUvudovaEffectMgr::ShowCells(MachineModel &model, const Marks &marked)
{
	WaysEffectMgr::ShowCells(model, marked);
	for(int column = 0; column < ssize(marked); ++column) {
		for(int row = 0; row < ssize(marked[column]); ++row) {
			// Code 1102 gives 2. The plain wild 1101 and symbols that are not wild give 1 and are
			// skipped.
			int multiple = Define::GetWildMultiple(model.FinalSymbol(column, row).code);
			if(multiple == 1 || !marked[column][row])
				continue;

			// The prefab is loaded when the first multiplier is needed, and its copies serve later
			// wins. If loading fails, multiples stays empty and the next win tries again.
			if(!multiples) {
				Ref<Node> loaded = Asset::LoadPrefab(node, Slots::Bundle("spine"), "long_x");
				if(!loaded)
					return;
				multiples.Create(loaded);
			}

			Ref<Node> shown = multiples.ShowNext();
			shown->localPos = reels->CellPosition(column, row);
			shown->Get<Skeleton>()->Play(to_string(multiple), Skeleton::LOOP);
		}
	}
}

REFLECT(DuduvidUvudovaEffectMgr, WaysEffectMgr) {}
}
