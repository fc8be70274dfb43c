/*
 * A press on the button first syncs the fish game's groups and opens the button's panel only
 * afterwards. OnBtnClick notes the press as an intent and starts Sync; OnFinish then either calls
 * Sync again after a pause or goes on to OpenView, if the intent is still current. The same
 * FishSync object is handed on through every retry. ShowProgress draws the circle all along.
 */
#include "SlotsSlientSync.h"

#include "client/View.h"
#include "client/downloads/Res.h"
#include "client/net/CommonSender.h"
#include "client/net/RequestTracker.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/requests/PressedRequest.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Middle.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	const vector<Text> FISH_GROUPS{
		"lobby", "game", "game2", "game3", "game4", "activity", "internal", "shared", "slots_hall", "slots_common"};

	// Middle::Show does not trigger "evt_popup_missing".
	void ShowPanel(const Text &bundle, const Text &name)
	{
		// The template is looked up first, so that a missing one is reported by the event.
		if(!Asset::FindTemplate(bundle, name))
			EventCenter::Trigger("evt_popup_missing", {name});
		else
			Middle::Show(bundle, name);
	}

	void OpenMagicBox()
	{
		NetSender::RequestMagicInfo();
		EventCenter::Trigger("MAGIC_CLICK_OPEN");
	}

	void OpenInbox()
	{
		NetSender::RequestMailInfo();
		NetSender::RequestPrivateMailInfo();
	}

	// What each button opens, by its name in the template.
	const map<Text, void (*)()> OPENERS{
		{"activity", [] { ShowPanel("ui_activity", "activity"); }},
		{"artifact", [] { ShowPanel("ui_artifact", "main"); }},
		{"bag", [] { Popup::Show("slots_bag", "bag"); }},
		{"caiquan", [] { Popup::Show("slots_caiquan", "caiquan"); }},
		{"inbox", OpenInbox},
		{"magicbox", OpenMagicBox},
	};
}

void SlotsSlientSync::OnStart() { SlotsMsgFactory::SlotsInboxPrivateChatGetInfo(); }

void SlotsSlientSync::OnBtnClick()
{
	// A second press during a sync only brings a message and starts no other download.
	if(SlotsHallModel::isFishSyncing())
		return MessageBox::ShowText("string_resourceupdate");
	intent = Intent::Begin();
	Sync(New<SlotsHallModel::FishSync>());
}

void SlotsSlientSync::Sync(Obj<SlotsHallModel::FishSync> sync)
{
	// The circle appears at 1% here, before the first progress report.
	if(Res::CheckGroups(FISH_GROUPS))
		ShowProgress(0.01f);
	Res::SyncGroups({this, &SlotsSlientSync::ShowProgress}, {this, [=, this](bool success) { OnFinish(success, sync); }}, FISH_GROUPS);
}

void SlotsSlientSync::OnFinish(bool success, Obj<SlotsHallModel::FishSync> sync)
{
	// The scene may end before the download does.
	if(IsDestroyed())
		return;

	// Progress 1 hides the circle after a failure too; a retry may show it again.
	ShowProgress(1);
	if(!success && !backoff.CanGoOnWithout(FISH_GROUPS)) {
		// Read before DelayAfterFailure, so that the tip appears only when failing begins and not
		// at each retry.
		const bool wasFailing = backoff.IsFailing();
		CallIn([=, this] { Sync(sync); }, backoff.DelayAfterFailure());
		if(backoff.IsFailing() && !wasFailing)
			MessageTip::ShowText(backoff.FailureTextKey());
	}
	else if(exchange(intent, {}).IsCurrent())
		PressedRequest::Watch(RequestTracker::Watch([this] { OpenView(); }));
}

void SlotsSlientSync::ShowProgress(float progress)
{
	if(!circle)
		return;
	// At 1 or more the circle goes away.
	circle->SetActive(progress < 1);
	loading->fillAmount = progress;
	// The cast cuts off the fraction: 0.456 shows as 45%.
	if(syncPercent)
		syncPercent->text = to_string(int(progress * 100)) + "%";
}

void SlotsSlientSync::OpenView()
{
	auto opener = OPENERS.find(btnName);
	if(opener != OPENERS.end())
		opener->second();
	else
		Log::Warning("nothing opens for the button " + btnName);
}

REFLECT(SlotsSlientSync, Component)
{
	FIELDS(circle, syncPercent, loading, btnName);
	METHODS(OnBtnClick);
}
}
