// One cell of a reel. Of the pictures in its template it shows the one that bears the symbol's number; a child "worth" of
// it tells what that is worth.
#pragma once

#include "Component.h"
#include "MachineModel.h"

namespace NS_SLOTS {
class ReelSymbol : public Component {
public:
	virtual void Refresh(MachineModel::View view);
	// A picture may have states of its own: "drop" when it lands, "win" when it wins. False when it has not.
	bool Play(const Text &state);
	Ref<Node> Art() const { return shown; }
	int Code() const { return code; }

	// Several symbols may share a picture.
	virtual int Picture(int symbol) const { return symbol; }

	List<Ref<Node>> arts;

private:
	Ref<Node> shown;
	int code = -1;
};
}
