/*
 * Writes the multiplier's step on the window before the free games, so that a step of 2 reads +2x.
 */
#include "VudozOdiduduWindows.h"

#include "View.h"
#include "VudozOdiduduModel.h"

namespace NS_SLOTS {
void VudozOdiduduFreeTransWindow::OnStart()
{
	SlotsActionWindow::OnStart();
	addNum->text = "+" + std::to_string(VudozOdiduduModel::Inst().AddNumber) + "x";
}

REFLECT(VudozOdiduduFreeTransWindow, SlotsActionWindow) { FIELDS(addNum); }
REFLECT(VudozOdiduduFreeAddWindow, SlotsActionWindow) {}
REFLECT(VudozOdiduduFreeResultWindow, SlotsActionWindow) {}
}
