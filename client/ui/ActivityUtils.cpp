/*
 * Opens windows for buttons, for activities only after their files have been synced. PopActivity
 * hands Fetch a callback, which waits in the one shared Fetcher until OnFinish runs it or drops
 * it.
 */
#include "ActivityUtils.h"

#include "Activity.h"
#include "Intent.h"
#include "MessageTip.h"
#include "Middle.h"
#include "Popup.h"
#include "Res.h"
#include "SyncOne.h"
#include "View.h"

namespace Rivu {
namespace {
	// A missing view shows a "coming soon" toast.
	void Open(const Text &bundle, const Text &view, bool isPanel)
	{
		if(view.empty() || !Asset::Find(bundle, view))
			return MessageTip::ShowText("string_coming_soon");
		if(isPanel)
			Middle::Show(bundle, view);
		else
			Popup::Show(bundle, view);
	}

	// Nothing opens when the player has gone elsewhere during the download.
	struct Fetcher : Shared {
		void OnFinish(bool success)
		{
			// Emptied before it is called, so that a new Fetch from within the callback is not
			// wiped out.
			Callback<void()> openWindow = std::exchange(open, nullptr);
			if(!openWindow || !intent.IsCurrent())
				return;
			// A failed download still opens the window if the game can do without the group.
			if(success || Res::CanPlayWithout({"activity"}))
				openWindow();
			else
				MessageTip::ShowText(SyncOne::IsDiskFull() ? "string_devicefull" : "string_networkconnfail");
		}

		Callback<void()> open;
		Intent intent;
	};
}

void ActivityUtils::Fetch(const Callback<void()> &open)
{
	auto &fetcher = Service<Fetcher>();
	// Both are set before the sync starts, as it may finish within the call; `open` is then empty
	// again and the toast is left out.
	fetcher.open = open;
	fetcher.intent = Intent::Begin();
	if(Res::SyncGroups(nullptr, {&fetcher, &Fetcher::OnFinish}, {"activity"}) > 0 && fetcher.open)
		MessageTip::ShowText("正在为您下载更新资源包");
}

void ActivityUtils::PopActivity(const Text &tab)
{
	Fetch([tab] {
		Activity::RequestPage(tab);
		Open("ui_activity", "activity", true);
	});
}

void PopupButton::OnClick() { Open(bundle, view, isPanel); }

REFLECT(ActivityButton, Component)
{
	FIELDS(tab);
	METHODS(OnClick);
}

REFLECT(PopupButton, Component)
{
	FIELDS(bundle, view, isPanel);
	METHODS(OnClick);
}
}
