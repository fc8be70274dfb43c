/*
 * Fills the text of one window as it starts and announces the closing of another through an event,
 * then registers the window classes with their bases.
 */
#include "VudozOdiduduWindows.h"

#include "VudozOdiduduModel.h"
#include "client/View.h"

using namespace std;

namespace NS_SLOTS {
void VudozOdiduduFreeTransWindow::OnStart()
{
	SlotsActionWindow::OnStart();
	const int step = VudozOdiduduModel::Inst().AddNumber();
	// A step of 2 gives "x2  x4  x6".
	addNum->text = "x" + to_string(step) + "  x" + to_string(2 * step) + "  x" + to_string(3 * step);
}

void VudozOdiduduFreeAddWindow::OnHide() { EventCenter::Trigger(FRUIT_MACHINE_EVENT_TYPE::EVT_FREE_ADD_VIEW_HIDE); }

REFLECT(VudozOdiduduFreeTransWindow, SlotsActionWindow) { FIELDS(addNum); }
REFLECT(VudozOdiduduFreeAddWindow, SlotsActionWindow) {}
REFLECT(VudozOdiduduFreeResultWindow, SlotsActionWindow) {}
REFLECT(VudozOdiduduRule, GameRule) {}
}
