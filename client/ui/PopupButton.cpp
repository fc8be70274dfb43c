/*
 * Opens the view named on the button, as a panel or a popup. An empty name or a missing template
 * gives a message instead.
 */
#include "PopupButton.h"

#include "MessageTip.h"
#include "Middle.h"
#include "Popup.h"
#include "client/View.h"

namespace Rivu {
void PopupButton::OnClick()
{
	if(view.empty() || !Asset::FindTemplate(bundle, view))
		MessageTip::ShowText("string_coming_soon");
	else if(isPanel)
		Middle::Show(bundle, view);
	else
		Popup::Show(bundle, view);
}

REFLECT(PopupButton, Component)
{
	FIELDS(bundle, view, isPanel);
	METHODS(OnClick);
}
}
