#pragma once

#include "Component.h"

namespace NS_SLOTS {
// A word on something that was tapped. A second tap on it, or a while, takes the word away.
class FortuneQuestTips : public Component {
public:
	void ShowOrHideTips(Ref<Node> on, const Text &what);
	void Hide() { node->SetActive(false); }

	Ref<Lettering> text;
	// How far from the thing it stands.
	Vec2 away;

private:
	Ref<Node> thing;
};
}
