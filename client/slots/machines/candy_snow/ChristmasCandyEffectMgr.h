// The candies above the reels of Candy Snow are mere decoration: each result brings new ones, and free games bring more.
#pragma once

#include "client/slots/messages/Slots.h"
#include "engine/scene/Component.h"

namespace NS_CHRISTMAS {
using namespace NS_SLOTS;

// A candy with its number.
class ChristmasCandySymbol : public Component {
public:
	void Refresh(int multiply);
	void Reset() { node->SetActive(false); }
	void PlayShowAnim();
	void PlayHideAnim();

	Ref<Image> Img_candy;
	Ref<LabelBase> Text_multiply;
	Ref<Animator> anim;
};

// The row of candies.
class ChristmasCandyEffectMgr : public Component {
public:
	// When new candies appear: the first ones at once, the next ones when the old ones have gone.
	enum class Arrival { AT_ONCE, AFTER_OLD_ONES };

	void Create();
	// Draws new candies.
	void RefreshCandy(Arrival arrival);
	// The number on the candy in each place; 0 for an empty place.
	static std::vector<int> ProduceCandyRes();

	SharedList<Ref<Node>> CandyParentList;
	Text candyTemplateName = "CandySymbol";

private:
	static int ProduceCandy();
	void ShowCandies(const std::vector<int> &numbers);

	std::vector<Ref<ChristmasCandySymbol>> candySymbols;
};
}
