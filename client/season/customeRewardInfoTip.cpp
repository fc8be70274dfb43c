/*
 * Shows the tip's background first, then waits for a press and closes the tip unless the press hit
 * that background or a part of it.
 */
#include "customeRewardInfoTip.h"

#include "client/View.h"
#include "engine/system/Input.h"
#include "engine/ui/Touch.h"

namespace Rivu {
void customeRewardInfoTip::OnFrame()
{
	if(autoHide)
		return;
	// Returning here leaves a press in this same frame unread, such as the one that opened the
	// tip.
	if(!bg->IsActive())
		return bg->SetActive(true);
	if(!Input::WasPressed())
		return;
	autoHide = !IsPartOf(Touch::NodeAt(Input::Pos()), bg);
	bg->SetActive(!autoHide);
}

REFLECT(customeRewardInfoTip, Component) { FIELDS(bg, bg1, bg2, autoHide); }
}
