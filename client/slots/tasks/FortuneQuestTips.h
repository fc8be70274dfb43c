#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// Explains a node that was tapped. The text closes after a second tap, or after a while.
class FortuneQuestTips : public Component {
public:
	void ShowOrHideTips(Ref<Node> target, const Text &explanation);
	void Hide() { node->SetActive(false); }

	Ref<LabelBase> text;
	// From the node to the middle of the text.
	Vec2 offset;

private:
	Ref<Node> explained;
};
}
