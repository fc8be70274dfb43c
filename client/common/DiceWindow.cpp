/*
 * Drives one paid throw through READY, SHAKING and THROWN. A tap starts the Throw routine, which
 * shakes the cup and waits for the request; Thrown brings the result, and GiveUp returns to READY.
 */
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
	if(state == READY)
		Run(&DiceWindow::Throw);
}

Routine DiceWindow::Throw()
{
	btn_yaoshai->SetActive(false);
	// Set before sending, so that an answer arriving during Send finds the right state.
	state = SHAKING;
	throwing->Shake();
	answer.Send([this] { SendRequest(); });
	co_await Until([this] { return !answer.IsPending(); });
	// Thrown or GiveUp has already dealt with the answer.
	if(state != SHAKING)
		co_return;
	MessageTip::Tell("string_fail_exception");
	GiveUp();
}

void DiceWindow::GiveUp()
{
	if(state != SHAKING)
		return;
	state = READY;
	throwing->Calm();
	Ready();
}

void DiceWindow::Thrown(const vector<int32_t> &faces, const Rewards &paid, const vector<Line> &lines)
{
	const State before = exchange(state, THROWN);
	if(before == THROWN)
		return;
	Keep(paid, lines);
	btn_yaoshai->SetActive(false);
	// The answer has arrived after a timeout.
	if(before == READY)
		throwing->Shake();
	throwing->Throw(faces);
}

REFLECT(DiceWindow, PrizeSumWindow)
{
	FIELDS(throwing, btn_yaoshai);
	METHODS(OnBtnYaoShai);
}
}
