/*
 * Runs the mail window. The open page points at one of two boxes, or at none while the form for
 * new mails is shown. Buttons send requests through the box; the answers come back as events,
 * after which the list and the right panel are drawn again from the stored mails. Selecting a mail
 * goes through "click_mail_item", so a tap on a row and a selection by code take the same path.
 * Sending has two steps: the server checks the receiver's id, then gets the text.
 */
#include "MailView.h"

#include "MailItem.h"
#include "SlotsInboxModel.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/requests/RequestButton.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LongList.h"

using namespace std;

namespace Rivu {
using NS_SLOTS::SlotsInboxModel, NS_SLOTS::SlotsMsgFactory;

namespace {
	// Whether players may write to each other.
	bool CanWrite() { return SlotsInboxModel::chatRules().sending.IsOn(); }
}

void MailView::OnStart()
{
	tabs->SetActive(CanWrite());
	spendText->text = Readable::WithLabel("string_private_mail_spend", Numbers::Format(SlotsInboxModel::chatRules().sending.cost));
	// box starts at the system box, so this fills the page without scrolling.
	ShowPage(&systemBox);
	ShowCoins();

	if(Where::IsInSlotsHall())
		SlotsMsgFactory::SlotsInboxGetInfo();
	// The recipient is taken before CanWrite is asked, so it is used up even when writing is off.
	if(const optional<int64_t> recipient = Mail::TakeRecipient(); recipient && CanWrite())
		RankToSendMail(*recipient);
}

void MailView::OnBtnReceive()
{
	if(const Mails::Msgs *mail = box->Selected()) {
		// Remembered until the new list arrives, when SelectNext moves on to another attachment.
		isClaimingSelected = true;
		NetSender::ReceiveAttach(mail->id);
	}
}

void MailView::OnBtnReceiveAll()
{
	// Further taps are ignored while a run is under way; ClaimNext ends it.
	if(claims)
		return;
	claims.emplace(node);
	ClaimNext();
}

void MailView::OnBtnDelete()
{
	// None is selected between a tap and the new list: the next tap deletes nothing.
	if(const Mails::Msgs *mail = box->Selected()) {
		// The id is read before the selection is dropped, and the list is requested after the
		// deletion.
		NetSender::DeleteMail(mail->id, box->kind);
		box->selectedId.reset();
		box->request();
	}
}

// Keeps mails with an attachment to claim.
void MailView::OnBtnDeleteAll()
{
	// With 10 mails, 3 of them with an attachment to claim, the question names 7.
	const vector<Mails::Msgs> &mails = box->mails.msgs;
	auto count = mails.size() - size_t(ranges::count_if(mails, &Mail::HasAttachment));
	MessageBox::Ask(Texts::Format(Config::Str("string_slots_mail_clear_ask"), {count}), "string_slots_mail_delete",
		{this, &MailView::DeleteAll});
}

void MailView::OnBtnReply()
{
	if(const Mails::Msgs *mail = box->Selected())
		RankToSendMail(mail->from_uid);
}

// Refuses empty mails, and mails to the player's own id.
void MailView::OnChatPrivateSend()
{
	// Text that is not a number becomes 0 and is refused with the ids below 1.
	const int64_t receiverId = Texts::ParseInt64(idInput->GetText()).value_or(0);
	if(receiverId < 1 || receiverId == Me::userId())
		return MessageTip::ShowText("string_shuruwanjiaID");
	if(Texts::Trim(contentInput->GetText()).empty())
		return MessageTip::ShowText("string_mail_write");
	// OnCkeckUserID needs the id after the check, when the input field may hold another. The
	// mail's text is read only then.
	checkedReceiver = receiverId;
	RequestButton::Send(btnSendMail, [receiverId] { SlotsMsgFactory::SlotsInboxPrivateChatCheckID(receiverId); });
}

void MailView::OnBtnCoins() { Popup::Show("slots_inbox", "Inbox"); }

void MailView::OnMailList()
{
	// Showing the same page again fills it anew but keeps the scroll position. On the form, box is
	// null and just the dots change.
	ShowPage(box);
	if(claims)
		ClaimNext();
	else
		SelectNext();
}

void MailView::OnReadMail()
{
	// The answer can arrive after the player has moved on to the form.
	if(!box)
		return;
	mailList->Refresh();
	InitRightPanel();
}

void MailView::OnClickMailItem(int id)
{
	if(!box)
		return;
	// InitRightPanel looks the mail up by this id, so it has to be set first.
	box->selectedId = id;
	// Any selection ends the wait for a claim, also the one made by SelectNext. The next step
	// therefore needs a new tap on the claim button.
	isClaimingSelected = false;
	box->read(*box->selectedId);
	InitRightPanel();
}

void MailView::OnCkeckUserID()
{
	// Taking the id out lets one confirmation send at most one mail; a confirmation without a
	// waiting id does nothing.
	if(const optional<int64_t> receiverId = exchange(checkedReceiver, nullopt))
		RequestButton::Send(btnSendMail, [&] { SlotsMsgFactory::SlotsInboxPrivateChatSend(*receiverId, contentInput->GetText()); });
}

// Clears the form only after success, so that a refused mail can be sent again.
void MailView::OnSent()
{
	idInput->SetText("");
	contentInput->SetText("");
	NetSender::RequestPrivateMailInfo();
}

const Mails::Msgs *MailView::Box::Selected() const
{
	// An empty selectedId equals no id, so nothing selected and a mail no longer in the list both
	// give null.
	auto mail = ranges::find_if(mails.msgs, [this](const Mails::Msgs &other) { return other.id == selectedId; });
	return mail == mails.msgs.end() ? nullptr : &*mail;
}

// Null stands for the form, which has no list.
MailView::Box *MailView::BoxOn(MailType page)
{
	if(page == MailType::Send)
		return nullptr;
	return page == MailType::Private ? &privateBox : &systemBox;
}

void MailView::ShowPage(Box *shown)
{
	ShowDots();
	// Stores the new page and compares the previous one with it in one step.
	const bool hasChanged = exchange(box, shown) != shown;
	send_mail->SetActive(!box);
	have_email->SetActive(box);
	no_email->SetActive(false);
	if(!box)
		return;
	InitScrollView();
	// Only a change of page goes back to the top; a refresh must not move the list under the
	// player's finger.
	if(hasChanged && !box->mails.msgs.empty())
		ScrollToMail(0);
}

void MailView::ShowCoins()
{
	const int64_t waiting = SlotsInboxModel::UnclaimedCoins();
	btnCoins->SetActive(waiting && Where::IsInSlotsHall());
	coins->text = Readable::FormatNumber(waiting);
}

void MailView::RankToSendMail(int64_t id)
{
	sendTab->SetOn(true);
	idInput->SetText(to_string(id));
}

void MailView::ShowDots()
{
	// The values of MailType are also the places in dots: 0 for the system, 1 for players.
	dots.At(int(MailType::System))->SetActive(Mail::IsDotDue(Mail::mailData()));
	dots.At(int(MailType::Private))->SetActive(Mail::IsDotDue(Mail::privateMailData()));
}

void MailView::InitScrollView()
{
	constexpr size_t MAX_MAILS_OVER_QUAY = 2;
	const Mails &mails = box->mails;
	// A single attachment is left to the mail's own button.
	const bool areSeveral = box->IsFromSystem() && ranges::count_if(mails.msgs, &Mail::HasAttachment) > 1;
	btnReceiveAll->SetActive(areSeveral);
	// The two buttons are not shown together. For an empty list all_of is true, which hides this
	// one as well.
	btnDeleteAll->SetActive(!areSeveral && !ranges::all_of(mails.msgs, &Mail::HasAttachment));
	mailNum->text = to_string(mails.recvCnt) + "/" + to_string(mails.msgCnt);
	// The selected mail may be gone from the new list. Dropping its id here makes the first mail
	// the selected one below.
	if(!box->Selected())
		box->selectedId.reset();
	mailList->Fill(int(mails.msgs.size()), {this, &MailView::ShowMail});
	// Up to two mails show the quay, three or more the waves.
	quay->SetActive(mails.msgs.size() <= MAX_MAILS_OVER_QUAY);
	waves->SetActive(!quay->IsActive());
	if(!mails.msgs.empty() && !box->selectedId)
		EventCenter::Trigger("click_mail_item", {mails.msgs[0].id});
	InitRightPanel();
}

void MailView::ShowMail(int index, Ref<Node> row)
{
	row->Get<MailItem>()->SetItemData(box->mails.msgs[index], box->selectedId, box->IsFromSystem());
}

void MailView::InitRightPanel()
{
	constexpr const char *STAMPS[] = {"dolphin", "turtle", "clownfish", "whale", "octopus", "seal", "puffer"};
	ShowDots();
	have_email->SetActive(!box->mails.msgs.empty());
	no_email->SetActive(box->mails.msgs.empty());
	const Mails::Msgs *mail = box->Selected();
	if(!mail)
		return;

	// The id picks the stamp, so a mail keeps it whenever it is opened: id 10 gives 10 % 7 = 3,
	// "whale".
	stamp->sprite = STAMPS[size_t(abs(mail->id)) % size(STAMPS)];

	sender->ShowPlain(Mail::SenderOf(*mail, box->IsFromSystem()));
	// Mails from players are not translated.
	body->ShowPlain(box->IsFromSystem() ? TranslateMail(mail->text) : mail->text);
	time->text = Mail::TimeOf(*mail);
	ShowAttachment(*mail);
}

void MailView::DeleteAll()
{
	box->deleteAll();
	box->request();
}

// Selects the next mail with an attachment.
void MailView::SelectNext()
{
	if(!box || !isClaimingSelected)
		return;
	const vector<Mails::Msgs> &mails = box->mails.msgs;
	const Mails::Msgs *selected = box->Selected();
	// Moves on only once the list shows the attachment as claimed. Until then the flag stays set
	// for a later list.
	if(!selected || Mail::HasAttachment(*selected))
		return;
	// Searches from the selected mail to the end, then from the start. With mail 4 of 0 to 5
	// selected and only mail 1 claimable, the first search finds none and the second finds 1.
	auto next = find_if(mails.begin() + (selected - mails.data()), mails.end(), &Mail::HasAttachment);
	if(next == mails.end())
		next = ranges::find_if(mails, &Mail::HasAttachment);
	if(next == mails.end())
		return;
	ScrollToMail(int(next - mails.begin()));
	EventCenter::Trigger("click_mail_item", {next->id});
}

void MailView::ClaimNext()
{
	// Needs a run in claims, which both callers make sure of. When nothing is left to continue,
	// the run is dropped and "Collect all" can start again.
	if(!claims->Continue())
		claims.reset();
}

void MailView::ScrollToMail(int index)
{
	Ref<ScrollView> view = mailList->node->FindAbove<ScrollView>();
	// Without a position the list stays where it is.
	if(const optional<Vec2> position = view->PositionToShow(index, int(box->mails.msgs.size())))
		view->SetPosition(*position);
}

// A mail can be deleted once it is read and its attachment claimed.
void MailView::ShowAttachment(const Mails::Msgs &mail)
{
	// A mail with an attachment is done when that is claimed, even if it was read long before; one
	// without is done when read.
	const bool isDone = mail.attachment ? mail.IsClaimed() : mail.IsRead();

	for(int i = 0; i < attachmentCells.Size(); ++i) {
		Ref<AttachmentCell> cell = attachmentCells.At(i);
		// Cells past the last asset are hidden, since they may still show the mail before. Assets
		// past the last cell are not shown.
		const bool isUsed = mail.attachment && i < ssize(mail.attachment->assets);
		cell->node->SetActive(isUsed);
		if(isUsed)
			cell->Show(mail.attachment->assets[i], isDone);
	}

	btnReceive->SetActive(mail.attachment && !isDone);
	btnDelete->SetActive(isDone);

	// Without "Reply", "Delete" stands in the middle of both places.
	const bool canReply = !box->IsFromSystem() && mail.from_uid && CanWrite();
	btnReply->SetActive(canReply);
	// With "Reply" at x = 100, "Delete" goes to -100; alone it goes to 0.
	btnDelete->localPos.x = canReply ? -btnReply->localPos.x : 0;
}

void AttachmentCell::Show(const MailAsset &item, bool isClaimed)
{
	const int itemId = Config::GetItemId(item.itemId);
	icon->sprite = ItemPicture::Of(itemId, Heap::LARGE);
	// For a wing the count is a rental time, not an amount.
	num->text = ItemId::IsWing(itemId) ? Readable::RentalTime(item.count) : Readable::FormatCount(item.count);
	taken->SetActive(isClaimed);
}

REFLECT(MailView, WindowBase)
{
	FIELDS(no_email, have_email, send_mail, tabs, mailList, quay, waves, mailNum, sender, stamp, body, time, spendText, dots, sendTab,
		btnSendMail, btnReceive, btnReply, btnDelete, btnDeleteAll, btnReceiveAll, btnCoins, coins, attachmentCells, idInput, contentInput);
	METHODS(OnTagChange, OnBtnReceive, OnBtnReceiveAll, OnBtnReply, OnBtnDelete, OnBtnDeleteAll, OnChatPrivateSend, OnBtnCoins);
	// A new list redraws the page and drives both the run of claims and the step to the next
	// attachment.
	ON_EVENT("mail_list", OnMailList);
	ON_EVENT("read_mail", OnReadMail);
	ON_EVENT("click_mail_item", OnClickMailItem);
	ON_EVENT("mail_check_userid", OnCkeckUserID);
	ON_EVENT("evt_mail_sent", OnSent);
	ON_EVENT("evt_update_inbox_view", ShowCoins);
	ON_EVENT("evt_inbox_receive_reward_back", ShowCoins);
	ON_EVENT("evt_answer_missed", OnAnswerMissed);
}

REFLECT(AttachmentCell, Component) { FIELDS(icon, num, taken); }
}
