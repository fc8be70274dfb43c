#pragma once

#include "engine/anim/Tween.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// Scrolls the shelf until a part of it stands at the left edge.
class SlotsStoreNevigation : public Component {
public:
	float Nevigate(Ref<Node> item) const;
	// Locks manual scrolling until the movement ends.
	void NevigateMove(Ref<Node> item);
	// Adds free space at the end, so that this last line can stand at the left edge, too.
	void LeaveRoomAfter(Ref<Node> lastLine);
	void OnArrived();
	bool IsMoving() const { return bool(scrolling); }

	Ref<ScrollView> scrollRect;

private:
	// How far the content has to move until the item stands at the left edge.
	float DistanceTo(Ref<Node> item) const;

	Obj<Tween> scrolling;
};
}
