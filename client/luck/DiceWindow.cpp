/*
 * Leads a throw of dice through its states: READY lets the player throw, SHAKING waits for the
 * answer, and THROWN is final. A subclass asks for the faces in OnShake and hands them to
 * ShowResult, or calls GiveUp, which makes the window READY again. The prize is held from the
 * answer on and counted up when the dice have landed.
 */
#include "DiceWindow.h"

#include "client/View.h"
#include "client/ui/tips/MessageTip.h"

using namespace std;

namespace Rivu {
void DiceWindow::OnStart()
{
	PrizeSumWindow::OnStart();
	btn_yaoshai->SetActive(false);
	cup->landed.Add({this, &DiceWindow::OnLanded});
}

void DiceWindow::Throw()
{
	if(state == READY)
		Run(&DiceWindow::RequestThrow);
}

void DiceWindow::ShowResult(const vector<int> &faces, const Rewards &paid, const vector<Line> &lines)
{
	// THROWN is set at once, so a repeated answer stops at the next check and does not hold the
	// prize again.
	const State before = exchange(state, THROWN);
	if(before == THROWN)
		return;
	HoldPrize(paid, lines);
	btn_yaoshai->SetActive(false);
	// The answer comes after a timeout, which has let the cup come to rest.
	if(before == READY)
		cup->Shake();
	cup->Throw(faces);
}

void DiceWindow::GiveUp()
{
	if(state != SHAKING)
		return;
	state = READY;
	cup->StopShaking();
	UpdateButton();
}

Routine DiceWindow::RequestThrow()
{
	btn_yaoshai->SetActive(false);
	state = SHAKING;
	cup->Shake();
	throwRequest.Send([this] { OnShake(); });
	co_await Until([this] { return !throwRequest.IsPending(); });
	// An answer has made the state THROWN by now, and a refusal READY. Only a cup that still
	// shakes has got neither.
	if(state != SHAKING)
		co_return;
	MessageTip::ShowText("string_fail_exception");
	GiveUp();
}

REFLECT(DiceWindow, PrizeSumWindow)
{
	FIELDS(cup, btn_yaoshai);
	METHODS(OnBtnYaoShai);
}
}
