#include "DiceWindow.h"

#include "MessageTip.h"
#include "View.h"

using namespace std;

namespace Rivu {
void DiceWindow::OnStart()
{
	PrizeSumWindow::OnStart();
	btn_yaoshai->SetActive(false);
	throwing->landed.Add({this, &DiceWindow::OnLanded});
}

void DiceWindow::OnBtnYaoShai()
{
	if(!isThrown && !isShaken)
		Run(&DiceWindow::Throw);
}

Routine DiceWindow::Throw()
{
	btn_yaoshai->SetActive(false);
	isShaken = true;
	throwing->Shake();
	answer.Send([this] { SendRequest(); });
	co_await Until([this] { return !answer.IsPending(); });
	if(isThrown || !isShaken)
		co_return;
	MessageTip::Tell("string_fail_exception");
	GiveUp();
}

void DiceWindow::GiveUp()
{
	if(isThrown || !exchange(isShaken, false))
		return;
	throwing->Calm();
	Ready();
}

void DiceWindow::Thrown(const vector<int32_t> &faces, const Rewards &paid, const vector<Line> &lines)
{
	if(exchange(isThrown, true))
		return;
	Keep(paid, lines);
	btn_yaoshai->SetActive(false);
	// The answer has arrived after a timeout.
	if(!isShaken)
		throwing->Shake();
	throwing->Throw(faces);
}

REFLECT(DiceWindow, PrizeSumWindow)
{
	FIELDS(throwing, btn_yaoshai);
	METHODS(OnBtnYaoShai);
}
}
