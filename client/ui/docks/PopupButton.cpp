#include "PopupButton.h"

#include "client/View.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Middle.h"
#include "client/ui/windows/Popup.h"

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
