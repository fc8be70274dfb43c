// The rules of a machine, page by page.
#pragma once

#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// The root of a machine's template "Rule". Each of its children is a page.
class GameRule : public Component {
public:
	// Pages count from 0. The first one follows the last one.
	void ShowPage(int page);
	int Page() const { return shownPage; }

private:
	int shownPage = 0;
};

// The window around these pages, with its arrows.
class SlotsGameRule : public WindowBase {
public:
	void OnStart() override;
	void OnBtnExit();
	void OnBtnLeft() { TurnPage(-1); }
	void OnBtnRight() { TurnPage(1); }

	// The parent of the machine's pages.
	Ref<Node> ruleIntro;
	Ref<LabelBase> number;

private:
	void ShowPage(int page);
	void TurnPage(int step);

	Ref<GameRule> pages;
};
}
