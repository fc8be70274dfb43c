/*
 * Brings the activities' files up to date before a window that needs them opens. OpenAfterDownload
 * hands the callback to one shared ActivityDownload, which runs it when the files are there and
 * the player has not gone elsewhere.
 */
#include "ActivityUtils.h"

#include "client/View.h"
#include "client/downloads/Res.h"
#include "client/downloads/SyncOne.h"
#include "client/models/Activity.h"
#include "client/net/Intent.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Middle.h"

using namespace std;

namespace Rivu {
namespace {
	// Nothing opens when the player has gone elsewhere during the download.
	class ActivityDownload : public Shared {
	public:
		void Start(const Callback<void()> &openWindow)
		{
			// Stored before the download starts, so that OnFinish finds it even if it is called at
			// once.
			open = openWindow;
			intent = Intent::Begin();
			Res::SyncGroups(nullptr, {this, &ActivityDownload::OnFinish}, {"activity"});
		}

		bool IsUnderWay() const { return bool(open); }

	private:
		void OnFinish(bool success)
		{
			// Taken out before it runs, so it runs once at most. After two calls to Start, the
			// first finish takes the second callback, and the later finish finds none.
			Callback<void()> openWindow = exchange(open, nullptr);
			if(!openWindow || !intent.IsCurrent())
				return;
			if(success || Res::CanPlayWithout({"activity"}))
				openWindow();
			else
				MessageTip::ShowText(SyncOne::IsDiskFull() ? "string_devicefull" : "string_networkconnfail");
		}

		Callback<void()> open;
		Intent intent;
	};
}

void ActivityUtils::PopActivity(const Text &tab)
{
	OpenAfterDownload([tab] {
		Activity::RequestPage(tab);
		Middle::Show("ui_activity", "activity");
	});
}

void ActivityUtils::OpenAfterDownload(const Callback<void()> &open)
{
	auto &download = Service<ActivityDownload>();
	download.Start(open);
	// No message when the download has already finished within Start.
	if(download.IsUnderWay())
		MessageTip::ShowText("正在为您下载更新资源包");
}

REFLECT(ActivityButton, Component)
{
	FIELDS(tab);
	METHODS(OnClick);
}
}
