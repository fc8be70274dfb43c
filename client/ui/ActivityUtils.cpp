#include "ActivityUtils.h"

#include "Activity.h"
#include "MessageTip.h"
#include "Middle.h"
#include "Popup.h"
#include "Res.h"
#include "View.h"

namespace Rivu {
namespace {
	// What is not there yet says so.
	void Open(const Text &bundle, const Text &view, bool isPanel)
	{
		if(view.empty() || !Asset::Find(bundle, view))
			return MessageTip::Tell("string_coming_soon");
		if(isPanel)
			Middle::Show(bundle, view);
		else
			Popup::Show(bundle, view);
	}

	// Only who gets there is led to the page.
	struct Opener : Shared {
		void OnFinish(bool success)
		{
			if(!success)
				return;
			Activity::showTab = tab;
			Open("ui_activity", "activity", true);
		}
		Text tab;
	};
}

void ActivityUtils::PopActivity(const Text &tab)
{
	Service<Opener>().tab = tab;
	Res::SyncGroups(nullptr, {&Service<Opener>(), &Opener::OnFinish}, {"activity"});
}

void PopupButton::OnClick() { Open(bundle, view, isPanel); }

REFLECT(ActivityButton, Component) { FIELDS(tab); METHODS(OnClick); }
REFLECT(PopupButton, Component) { FIELDS(bundle, view, isPanel); METHODS(OnClick); }
}
