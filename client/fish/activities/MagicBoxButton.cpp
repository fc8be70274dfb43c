/*
 * Opens the magic box window and runs the lobby and slots docks that count down for it. A click
 * only sends a request and triggers MAGIC_CLICK_OPEN; the window opens later, when the
 * MAGIC_REWARDS_LIST event reaches OnRewardsList and the download is done. The docks keep no state
 * of their own: they read AllMagicData, and ask the server again when their countdown ends or the
 * day changes.
 */
#include "MagicBoxButton.h"

#include "ActivitySender.h"
#include "AllMagicData.h"
#include "client/View.h"
#include "client/core/Listen.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/windows/Popup.h"

namespace Rivu {
void MagicBoxButton::Request()
{
	NetSender::RequestMagicInfo();
	EventCenter::Trigger("MAGIC_CLICK_OPEN");
}

void MagicBoxButton::OnRewardsList() { ActivityUtils::OpenAfterDownload({this, &MagicBoxButton::Open}); }
void MagicBoxButton::OnRefresh() { NetSender::RequestMagicInfo(); }
void MagicBoxButton::Open() { Popup::Show("ui_activity_magic_box", "activity_magicbox"); }

void MagicBoxShortcut::OnEnable()
{
	// This only hides the node, so once the box opens, something else has to activate it again.
	if(!AllMagicData::IsOpen())
		node->SetActive(false);
}

// Without draws left today, the button counts down to the next chance to earn one.
class MagicDock : public Dock {
public:
	using Dock::Dock;
	using Kind = MagicDock;
	void OnStart() override { NetSender::RequestMagicInfo(); }
	void OnNextDay() { NetSender::RequestMagicInfo(); }
	void OnInfo() { SetVisible(AllMagicData::IsOpen()); }

	int64_t SecondsLeft() const override
	{
		const MagicBoxInfo *box = AllMagicData::OpenBox();
		// With slotTimes at 0 and dayLeftSeconds at 3600 this gives 3600; with slotTimes at 1, or
		// no open box, it gives 0.
		return box && box->hasGotSlotTime && box->slotTimes < 1 ? box->dayLeftSeconds : 0;
	}

	void OnTimeOver() override { NetSender::RequestMagicInfo(); }
};

class DockMagicBox : public MagicDock {
public:
	DockMagicBox() : MagicDock("ui_lobby", "btnMagicBox", Right) {}
};

REFLECT(MagicBoxButton, Component)
{
	METHODS(OnBtnClick);
	ON_EVENT("MAGIC_REWARDS_LIST", OnRewardsList);
	ON_EVENT("MAGIC_UI_REFRESH", OnRefresh);
}

REFLECT(MagicBoxShortcut, Component) { METHODS(OnBtnClick); }

REFLECT(MagicDock, Dock)
{
	ON_EVENT("MAGIC_BASE_INFO", OnInfo);
	ON_EVENT("NEXT_DAY_TRIGGER", OnNextDay);
}

DOCK(DockMagicBox, "lobby") {}
}

namespace NS_SLOTS {
class DockSlotsMagicBox : public MagicDock {
public:
	DockSlotsMagicBox() : MagicDock("slots_hall_ui", "btnMagicBox", Left, 2) {}
};

DOCK(DockSlotsMagicBox, "slots_hall") {}
}
