#include "ActivityUtils.h"

#include "Activity.h"
#include "MessageTip.h"
#include "Middle.h"
#include "Popup.h"
#include "Res.h"
#include "SyncOne.h"
#include "View.h"
#include "Wish.h"

namespace Rivu {
namespace {
	// A missing view shows a "coming soon" toast.
	void Open(const Text &bundle, const Text &view, bool isPanel)
	{
		if(view.empty() || !Asset::Find(bundle, view))
			return MessageTip::Tell("string_coming_soon");
		if(isPanel)
			Middle::Show(bundle, view);
		else
			Popup::Show(bundle, view);
	}

	// Nothing opens when the player has gone elsewhere during the download.
	struct Fetcher : Shared {
		void OnFinish(bool success)
		{
			Callback<void()> then = std::exchange(open, nullptr);
			if(!then || !wish.Holds())
				return;
			if(success || Res::CanPlayWithout({"activity"}))
				then();
			else
				MessageTip::Tell(SyncOne::isFull ? "string_devicefull" : "string_networkconnfail");
		}
		Callback<void()> open;
		Wish wish;
	};

	// Sets the page only when the window really opens.
	struct Opener : Shared {
		void Show()
		{
			Activity::showTab = tab;
			Open("ui_activity", "activity", true);
		}
		Text tab;
	};
}

void ActivityUtils::Fetch(const Callback<void()> &open)
{
	auto &fetcher = Service<Fetcher>();
	fetcher.open = open;
	fetcher.wish = Wish::Take();
	if(Res::SyncGroups(nullptr, {&fetcher, &Fetcher::OnFinish}, {"activity"}) > 0 && fetcher.open)
		MessageTip::Tell("正在为您下载更新资源包");
}

void ActivityUtils::PopActivity(const Text &tab)
{
	Service<Opener>().tab = tab;
	Fetch({&Service<Opener>(), &Opener::Show});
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
