/*
 * Runs one download at a time and enters the room at its end. Begin sets the target and calls
 * Fetch, which reports to OnProgress and OnFinish; a failure leads through a delayed Retry back to
 * Fetch. These steps read the current download directly, so it must stay set until OnFinish takes
 * it out.
 */
#include "RoomDownload.h"

#include "DownloadView.h"
#include "client/View.h"
#include "client/downloads/Res.h"
#include "client/fish/play/Logic.h"
#include "client/models/RoomLook.h"
#include "client/ui/tips/MessageTip.h"

using namespace std;

namespace Rivu {
namespace {
	vector<Text> AssetGroupsOf(int roomId) { return RoomLook::Of(roomId).ExtraAssetGroups(); }
}

int64_t RoomDownload::MissingBytes(int roomId) { return Res::CheckGroups(AssetGroupsOf(roomId)); }

void RoomDownload::Begin(const Room &wanted)
{
	// Rooms are told apart by their card. The same card keeps its backoff, another starts with a
	// fresh one.
	if(!downloading || downloading->room.view != wanted.view)
		downloading = Download{.room = wanted};
	downloading->intent = Intent::Begin();
	wanted.view->node->SetActive(true);
	wanted.view->ShowWaiting(MissingBytes(wanted.roomId));
	Fetch();
}

void RoomDownload::Fetch()
{
	// A tap can come while a retry is pending, which would otherwise fetch a second time.
	Cancel(&RoomDownload::Retry);
	Res::SyncGroups({this, &RoomDownload::OnProgress}, {this, &RoomDownload::OnFinish}, AssetGroupsOf(downloading->room.roomId));
}

void RoomDownload::OnProgress(float ratio) { downloading->room.view->SetProgress(ratio); }

void RoomDownload::OnFinish(bool success)
{
	if(!success && !downloading->backoff.CanGoOnWithout(AssetGroupsOf(downloading->room.roomId))) {
		Log::Warning("Enter room failed! room=" + to_string(downloading->room.roomId));
		return CallIn(&RoomDownload::Retry, downloading->backoff.DelayAfterFailure());
	}

	// Taken out before the event and the entering, so that IsUnderWay is already false for whoever
	// asks then.
	const Download done = *exchange(downloading, nullopt);
	done.room.view->node->SetActive(false);
	EventCenter::Trigger("evt_room_fetched");
	if(done.intent.IsCurrent())
		Logic::EnterRoom(done.room.roomId, Logic::ANOTHER_TABLE);
}

void RoomDownload::Retry()
{
	if(downloading->backoff.IsFailing())
		MessageTip::ShowText(downloading->backoff.FailureTextKey());
	Fetch();
}

REFLECT(RoomDownload, Component) {}
}
