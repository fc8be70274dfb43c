// The rules of a machine, page by page.
#pragma once

#include "WindowBase.h"

namespace NS_SLOTS {
using namespace Rivu;

class SlotsGameRule : public WindowBase {
public:
	void OnStart() override;
	void OnBtnExit();
	void OnBtnLeft() { Turn(-1); }
	void OnBtnRight() { Turn(1); }

	// The machine's own pages are put there: the children of its template "Rule".
	Ref<Node> ruleIntro;
	Ref<Lettering> number;

private:
	void Turn(int by);

	Ref<Node> pages;
	int index = 0;
};
}
