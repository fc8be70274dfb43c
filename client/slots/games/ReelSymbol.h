#pragma once

#include "client/slots/framework/MachineModel.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// One cell of a reel. Shows the picture named after the symbol's code; its child "worth" shows the number written on the symbol.
class ReelSymbol : public Component {
public:
	virtual void Refresh(MachineModel::CellView view);
	// Plays a state of the picture: "drop" when it lands, "win" when it wins. False when there is none.
	bool Play(const Text &state);
	Ref<Node> Art() const { return shownArt; }
	int Code() const { return code.value_or(0); }

	// Several symbols may share a picture.
	virtual int PictureCode(int symbol) const { return symbol; }

	SharedList<Ref<Node>> arts;

private:
	// The one of `arts` that is visible.
	Ref<Node> shownArt;
	// None before the first picture.
	std::optional<int> code;
};
}
