// The rules of a machine, page by page.
#pragma once

#include "WindowBase.h"

namespace NS_SLOTS {
using namespace Rivu;

// The pages themselves: the children of a machine's template "Rule", which it is the root of.
class GameRule : public Component {
public:
	void Turn(int by);
	int Page() const { return index + 1; }

private:
	int index = 0;
};

class SlotsGameRule : public WindowBase {
public:
	void OnStart() override;
	void OnBtnExit();
	void OnBtnLeft() { Turn(-1); }
	void OnBtnRight() { Turn(1); }

	// The machine's own pages are put there.
	Ref<Node> ruleIntro;
	Ref<Lettering> number;

private:
	void Turn(int by);

	Ref<GameRule> pages;
};
}
