// The candies above the reels, for the eye: with every result others hang there, more of them in a free game.
#pragma once

#include "Component.h"
#include "Slots.h"

namespace NS_CHRISTMAS {
using namespace NS_SLOTS;

class ChristmasCandySymbol : public Component {
public:
	void Refresh(int multiply);
	void Reset() { node->SetActive(false); }
	void PlayShowAnim();
	void PlayHideAnim();
	int Multiply() const { return multiply; }

	Ref<Image> Img_candy;
	Ref<Lettering> Text_multiply;
	Ref<Animator> anim;

private:
	int multiply = 0;
};

class ChristmasCandyEffectMgr : public Component {
public:
	void Create();
	// By luck, or as the server says. The first ones are there at once.
	void RefreshCandy(bool random, bool first);
	// What hangs in each place, 0 for nothing.
	static std::vector<int> ProduceCandyRes();

	List<Ref<Node>> CandyParentList;
	Text candyTemplateName = "CandySymbol";

private:
	static int ProduceCandy();
	void ShowCandies();

	std::vector<Ref<ChristmasCandySymbol>> candySymbols;
	std::vector<int> candyRes;
};
}
