/*
 * Switches the dark layer that lies around marked symbols. ShowCells turns it on whenever cells
 * are marked; hiding, the celebration and the waiting stars turn it off again, each after its
 * other work, because marking cells on the way would bring it back.
 */
#include "VudozOdiduduEffectMgr.h"

#include "VudozOdiduduDefine.h"
#include "client/View.h"

using namespace std;

namespace NS_SLOTS {
void VudozOdiduduEffectMgr::HideWinEffect()
{
	WaysEffectMgr::HideWinEffect();
	mask->SetActive(false);
}

// The celebration has a dark layer of its own.
void VudozOdiduduEffectMgr::Celebrate(MachineModel &model, const function<bool(int, int)> &isShown)
{
	WaysEffectMgr::Celebrate(model, isShown);
	mask->SetActive(false);
}

void VudozOdiduduEffectMgr::ShowStars(MachineModel &model)
{
	ShowSymbols(model, [](int code, int column) {
		// Only columns 0 to 3 count, since the last reel is still turning and its stars haven't
		// landed.
		return code == VudozOdiduduDefine::SYMBOL_SCATTER && column < VudozOdiduduDefine::kNearWinScatterCount;
	});
	mask->SetActive(false);
}

WinEffects::SpineTemplate VudozOdiduduEffectMgr::SpineFor(int code) const
{
	// A star loads "scatter_1201", a wild "spine_1101".
	const Text kind = code == VudozOdiduduDefine::SYMBOL_SCATTER ? "scatter_" : "spine_";
	return {.bundle = Slots::Bundle("spine"), .name = kind + to_string(code)};
}

void VudozOdiduduEffectMgr::ShowCells(MachineModel &model, const Marks &marked)
{
	WaysEffectMgr::ShowCells(model, marked);
	mask->SetActive(true);
}

REFLECT(VudozOdiduduEffectMgr, WaysEffectMgr) { FIELDS(mask); }
}
