/*
 * A click opens the window that the two reflected fields name, or a toast when its template cannot
 * be found.
 */
#include "PopupButton.h"

#include "client/View.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"

namespace Rivu {
void PopupButton::OnClick()
{
	if(view.empty() || !Asset::FindTemplate(bundle, view))
		MessageTip::ShowText("string_coming_soon");
	else
		Popup::Show(bundle, view);
}

REFLECT(PopupButton, Component)
{
	FIELDS(bundle, view);
	METHODS(OnClick);
}
}
