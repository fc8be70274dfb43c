#include "ActivityUtils.h"

#include "Activity.h"
#include "Popup.h"
#include "Res.h"
#include "View.h"

namespace Rivu {
namespace {
	struct Opener : Shared {
		void OnFinish(bool success)
		{
			if(success)
				Middle::Show("ui_activity", "activity");
		}
	};
}

void ActivityUtils::PopActivity(const Text &tab)
{
	Activity::showTab = tab;
	Res::SyncGroups(nullptr, {&Service<Opener>(), &Opener::OnFinish}, {"activity"});
}

void PopupButton::OnClick()
{
	if(isPanel)
		Middle::Show(bundle, view);
	else
		Popup::Show(bundle, view);
}

REFLECT(ActivityButton, Component) { FIELDS(tab); METHODS(OnClick); }
REFLECT(PopupButton, Component) { FIELDS(bundle, view, isPanel); METHODS(OnClick); }
}
