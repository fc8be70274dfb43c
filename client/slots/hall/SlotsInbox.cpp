/*
 * Lists the mails that carry coins, lets the player claim them one by one and closes the window
 * after the last. A claim goes from a cell to SlotsInboxModel; when the reward comes back, the
 * cell with the matching id fades out and triggers the coin flight. Updates of the model rebuild
 * the whole list. A pending CloseWindow call marks the time in which the last coins fly.
 */
#include "SlotsInbox.h"

#include "client/View.h"
#include "client/account/SlotsInboxModel.h"
#include "client/core/Listen.h"
#include "client/core/Numbers.h"
#include "client/net/RequestTracker.h"
#include "client/rewards/SlotsEffectGoldFly.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/scenes/SceneLoading.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
void SlotsInbox::OnBtnPlayFish() { SceneLoading::LoadScene("lobby"); }

void SlotsInbox::OnGoldFly(Vec3 from)
{
	constexpr float FLIGHT_SECONDS = 0.9f;
	CloseWhenEmpty();
	SlotsEffectGoldFly::Fly(node, from, SlotsEffectGoldFly::hallCoinPos(), FLIGHT_SECONDS);
}

void SlotsInbox::ShowMails()
{
	Ref<Node> content = scrollRect->content;
	// Read before the cells are destroyed. It tells an inbox that has just run empty, which
	// closes, from one that opened empty, which shows page2.
	const bool hadMails = content->ChildCount();
	const bool hasMails = SlotsInboxModel::MailCount();
	DestroyChildren(content);
	// A new mail that arrives during the closing delay keeps the window open.
	if(hasMails)
		Cancel(&SlotsInbox::CloseWindow);
	else if(hadMails)
		CloseWhenEmpty();
	page1->SetActive(hasMails);
	// After the last mail neither page shows: the coins fly, and the window closes.
	page2->SetActive(!hasMails && !IsPending(&SlotsInbox::CloseWindow));

	for(int i = 0; i < SlotsInboxModel::MailCount(); ++i) {
		if(Ref<SlotsInboxCell> cell = Asset::LoadPrefab<SlotsInboxCell>(content, "slots_inbox", "InboxCell"))
			cell->SetMailInfoAtIndex(i);
	}
	GrowToFit();
}

// The window has room for all mails above its sea, but not for more than fit on the screen. It does not shrink under a finger.
void SlotsInbox::GrowToFit()
{
	constexpr float MOST_HEIGHT = 520;
	// The cells are new, so the column has to be laid out before its extent is measured.
	RebuildLayout(scrollRect->content);
	const float missingHeight = scrollRect->content->Get<Column>()->Extent().y - scrollRect->node->WholeSize().y;
	// A frame of 400 with 90 missing grows to 490; with 200 missing it stops at 520; with room to
	// spare it stays at 400. The frame must not start higher than MOST_HEIGHT, as clamp needs
	// ordered bounds.
	bg->size.y = clamp(bg->size.y + missingHeight, bg->size.y, MOST_HEIGHT);
}

void SlotsInbox::CloseWhenEmpty()
{
	// Longer than the flight of 0.9 seconds, so the coins arrive before the window goes.
	constexpr float CLOSE_DELAY_SECONDS = 1.1f;
	// Both ShowMails and OnGoldFly get here for the same last mail; the second call must not start
	// another delay.
	if(!SlotsInboxModel::MailCount() && !IsPending(&SlotsInbox::CloseWindow))
		CallIn(&SlotsInbox::CloseWindow, CLOSE_DELAY_SECONDS);
}

void SlotsInboxCell::SetMailInfoAtIndex(int index)
{
	const InboxMail &mail = SlotsInboxModel::mails().at(index);
	// The id is kept instead of the index, which shifts when mails are removed.
	msgId = mail.id;
	giftCoins->text = Numbers::Format(mail.Coins());
	from->ShowPlain(mail.from == "System" ? Config::Str("string_xitong") : mail.from);
}

void SlotsInboxCell::OnBtnCollectCoins() { SlotsInboxModel::Claim(msgId); }

void SlotsInboxCell::OnRewardBack()
{
	// The event reaches the other cells too; only the claimed mail reacts.
	if(msgId != SlotsInboxModel::curReceivedMailId())
		return;
	hideCellAnim->Play("fade");
	EventCenter::Trigger("evt_inbox_gold_fly", {btnCollect->WorldPos()});
}

// Opens by itself when the server has sent mails without a request.
LISTEN("evt_update_inbox_view")
{
	if(Popup::IsOpen("Inbox") || RequestTracker::IsAnswer())
		return;
	PopUpQueue::Add(PopUpQueue::NEWS, [] {
		// Asked again when the queue gets here, since the mails may be gone by then.
		if(SlotsInboxModel::MailCount())
			Popup::Show("slots_inbox", "Inbox");
	});
}

LISTEN("evt_inbox_refused") { MessageTip::ShowText("string_lingqushibai"); }

REFLECT(SlotsInbox, WindowBase)
{
	FIELDS(page1, page2, scrollRect, bg);
	METHODS(OnBtnClose, OnBtnPlayFish);
	ON_EVENT("evt_update_inbox_view", InitInboxView);
	ON_EVENT("evt_inbox_gold_fly", OnGoldFly);
}

REFLECT(SlotsInboxCell, Component)
{
	FIELDS(giftCoins, from, hideCellAnim, btnCollect);
	METHODS(OnBtnCollectCoins, OnCellFadeOut);
	ON_EVENT("evt_inbox_receive_reward_back", OnRewardBack);
}
}
