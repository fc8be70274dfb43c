/*
 * Runs one throw of dice, from the shake to the landing. A shake asks for the answer and starts a
 * timer; Thrown brings the faces, while silence leads to GiveUp, which makes the window ready
 * again. `isThrown` blocks further shakes and late failures.
 */
#include "ThrowWindow.h"

#include "MessageTip.h"
#include "View.h"

using namespace std;

namespace Rivu {
void ThrowWindow::OnStart()
{
	SumWindow::OnStart();
	btn_yaoshai->SetActive(false);
	throwing->landed.Add({this, &ThrowWindow::OnLanded});
}

void ThrowWindow::OnBtnYaoShai()
{
	constexpr float PATIENCE = 15;
	if(isThrown || !answer.Begin())
		return;
	btn_yaoshai->SetActive(false);
	isShaken = true;
	throwing->Shake();
	CallIn(&ThrowWindow::Silent, PATIENCE);
	Ask();
}

void ThrowWindow::Silent()
{
	MessageTip::Tell("string_fail_exception");
	GiveUp();
}

void ThrowWindow::GiveUp()
{
	Cancel(&ThrowWindow::Silent);
	answer.End();
	// Once thrown, the dice must not be calmed; without a shake there is nothing to undo.
	if(isThrown || !exchange(isShaken, false))
		return;
	throwing->Calm();
	Ready();
}

void ThrowWindow::Thrown(const vector<int32_t> &faces, const Rewards &paid, const vector<Line> &lines)
{
	// A repeated answer must not throw or book again.
	if(exchange(isThrown, true))
		return;
	Cancel(&ThrowWindow::Silent);
	Keep(paid, lines);
	btn_yaoshai->SetActive(false);
	// It has come after all.
	if(!isShaken)
		throwing->Shake();
	throwing->Throw(faces);
}

REFLECT(ThrowWindow, SumWindow)
{
	FIELDS(throwing, btn_yaoshai);
	METHODS(OnBtnYaoShai);
}
}
