// The rules of a machine, page by page.
#pragma once

#include "WindowBase.h"

namespace NS_SLOTS {
using namespace Rivu;

// The root of a machine's template "Rule". Each of its children is a page.
class GameRule : public Component {
public:
	void TurnPages(int by);
	int Page() const { return index + 1; }

private:
	int index = 0;
};

// The window around these pages, with its arrows.
class SlotsGameRule : public WindowBase {
public:
	void OnStart() override;
	void OnBtnExit();
	void OnBtnLeft() { TurnPages(-1); }
	void OnBtnRight() { TurnPages(1); }

	// The parent of the machine's pages.
	Ref<Node> ruleIntro;
	Ref<LabelBase> number;

private:
	void TurnPages(int by);

	Ref<GameRule> pages;
};
}
