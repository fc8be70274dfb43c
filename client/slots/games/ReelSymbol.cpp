/*
 * Switches a reel cell to the picture for a symbol code and plays animation states of that
 * picture.
 */
#include "ReelSymbol.h"

#include "client/View.h"
#include "client/slots/framework/SlotsUtils.h"
#include "engine/anim/Animator.h"

using namespace std;

namespace NS_SLOTS {
void ReelSymbol::Refresh(MachineModel::CellView view)
{
	// The pictures are switched only when the code changes. The steps after this run at each call,
	// since the same code can come with another tall part or number.
	if(code != view.code) {
		code = view.code;
		const Text name = to_string(PictureCode(view.code));
		shownArt = nullptr;
		for(Ref<Node> art : arts) {
			art->SetActive(art->name == name);
			if(art->name == name)
				shownArt = art;
		}
	}
	if(!shownArt)
		return;

	// Moves a tall picture so that only the part for this cell is visible.
	if(Ref<Node> tall = shownArt->Find("tall"); tall && view.IsTall())
		tall->localPos.y = (float(*view.tallPart) - float(MachineModel::Current().RowCount() - 1) / 2) * node->size.y;
	if(Ref<Node> worth = shownArt->Find("worth"))
		worth->Get<LabelBase>()->text = view.number ? SlotsUtils::FormatNum(view.number) : "";
}

bool ReelSymbol::Play(const Text &state)
{
	Ref<Animator> anim = shownArt ? shownArt->Get<Animator>() : nullptr;
	// A code without a picture also ends here, so a caller can animate something else instead.
	if(!anim || anim->ClipLength(state) <= 0)
		return false;
	anim->Play(state);
	return true;
}

REFLECT(ReelSymbol, Component) { FIELDS(arts); }
}
