/*
 * Decides when the notice board opens, with one state per player. Open takes it from DUE to
 * DOWNLOADING, and the end of the download to SEEN or POSTPONED; TakePostponed leads back to DUE
 * for another try. A path that opens no window calls ContinuePopTask, so that the queue moves on.
 */
#include "NoticeBoard.h"

#include "PopUpQueue.h"
#include "client/core/PerPlayer.h"
#include "client/downloads/Res.h"
#include "client/models/Activity.h"
#include "client/models/NoticeFlapData.h"
#include "client/net/CommonSender.h"
#include "client/net/Intent.h"
#include "client/player/Where.h"
#include "client/ui/windows/Popup.h"

namespace Rivu {
namespace {
	// The board is postponed when its files cannot be downloaded in time.
	enum BoardState { DUE, DOWNLOADING, POSTPONED, SEEN };
	PerPlayer<BoardState> boardState = DUE;

	struct BoardDownload : Shared {
		void ShowAfterDownload()
		{
			boardState = DOWNLOADING;
			intent = Intent::Latest();
			Res::SyncGroups(nullptr, {this, &BoardDownload::OnDownloaded}, {"activity"});
		}

		void OnDownloaded(bool success)
		{
			// A download that succeeds after the intent has lapsed still postpones the board.
			boardState = success && intent.IsCurrent() ? SEEN : POSTPONED;
			if(boardState == POSTPONED)
				return PopUpQueue::ContinuePopTask();
			NetSender::ReportNoticeBoardOpened();
			Activity::ForgetPage();
			ShowPage(Popup::Show("ui_activity", "activity"));
		}

	private:
		// The board's page replaces the activities in their window.
		static void ShowPage(Ref<Node> window)
		{
			Ref<Node> page = window ? window->Find("anchor_notice") : nullptr;
			if(!page)
				return;
			window->Find("anchor")->SetActive(false);
			page->SetActive(true);
		}

		Intent intent;
	};
}

bool NoticeBoard::IsDue() { return boardState == DUE && NoticeFlapData::board().needFlapFace && NoticeFlapData::board().noticeCount; }

bool NoticeBoard::TakePostponed()
{
	if(boardState != POSTPONED || !Where::IsInLobby() || Res::CheckGroups({"activity"}))
		return false;
	// Open downloads only from DUE, so the state changes before the caller queues it. A second
	// call finds DUE and returns false.
	boardState = DUE;
	return true;
}

void NoticeBoard::Open()
{
	if(boardState == DUE)
		Service<BoardDownload>().ShowAfterDownload();
	else
		PopUpQueue::ContinuePopTask();
}

bool NoticeBoard::IsSeen() { return boardState == SEEN; }
// False also cancels a postponement, since every state but SEEN becomes DUE.
void NoticeBoard::SetSeen(bool isSeen) { boardState = isSeen ? SEEN : DUE; }
}
