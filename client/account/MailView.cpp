#include "MailView.h"

#include "MailItem.h"
#include "SlotsInboxModel.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/rewards/GameReward.h"
#include "client/slots/messages/SlotsMsgFactory.h"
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
	ShowPage(&systemBox);
	ShowCoins();

	if(Where::IsInSlotsHall())
		SlotsMsgFactory::SlotsInboxGetInfo();
	if(const optional<int64_t> recipient = Mail::TakeRecipient(); recipient && CanWrite())
		RankToSendMail(*recipient);
}

void MailView::OnBtnReceive()
{
	if(const Mails::Msgs *letter = box->Selected()) {
		isCollectingSelected = true;
		NetSender::ReceiveAttach(letter->id);
	}
}

// Shows the content of all letters in one window.
void MailView::OnBtnReceiveAll()
{
	if(collection)
		return;
	deque<int32_t> ids;
	for(const Mails::Msgs &letter : Mail::mailData().msgs) {
		if(Mail::HasAttachment(letter))
			ids.push_back(letter.id);
	}
	collection = {.remainingIds = ids, .gathering = GameReward::BeginGathering(node)};
	CollectNext();
}

void MailView::OnBtnDelete()
{
	// None is selected between a tap and the new list: the next tap deletes nothing.
	if(const Mails::Msgs *letter = box->Selected()) {
		NetSender::DeleteMail(letter->id, box->kind);
		box->selectedId.reset();
		box->request();
	}
}

// Keeps letters with an attachment to collect.
void MailView::OnBtnDeleteAll()
{
	const vector<Mails::Msgs> &letters = box->mails.msgs;
	auto count = letters.size() - size_t(ranges::count_if(letters, &Mail::HasAttachment));
	MessageBox::Ask(Texts::Format(Config::Str("string_slots_mail_clear_ask"), {count}), "string_slots_mail_delete",
		{this, &MailView::DeleteAll});
}

void MailView::OnBtnReply()
{
	if(const Mails::Msgs *letter = box->Selected())
		RankToSendMail(letter->from_uid);
}

// Refuses empty letters, and letters to the player's own id.
void MailView::OnChatPrivateSend()
{
	const int64_t receiverId = Texts::ParseInt64(idInput->GetText()).value_or(0);
	if(receiverId < 1 || receiverId == Me::userId)
		return MessageTip::ShowText("string_shuruwanjiaID");
	if(Texts::Trim(contentInput->GetText()).empty())
		return MessageTip::ShowText("string_mail_write");
	checkedReceiver = receiverId;
	RequestButton::Send(btnSendMail, [receiverId] { SlotsMsgFactory::SlotsInboxPrivateChatCheckID(receiverId); });
}

void MailView::OnBtnCoins() { Popup::Show("slots_inbox", "Inbox"); }

void MailView::OnMailList(Args)
{
	ShowPage(box);
	if(collection)
		CollectNext();
	else
		SelectNext();
}

void MailView::OnReadMail(Args)
{
	if(!box)
		return;
	letters->Refresh();
	InitRightPanel();
}

void MailView::OnClickMailItem(Args args)
{
	if(!box)
		return;
	box->selectedId = args.At(0).As<int32_t>();
	isCollectingSelected = false;
	box->read(*box->selectedId);
	InitRightPanel();
}

void MailView::OnCkeckUserID(Args)
{
	if(const optional<int64_t> receiverId = exchange(checkedReceiver, nullopt))
		RequestButton::Send(btnSendMail, [&] { SlotsMsgFactory::SlotsInboxPrivateChatSend(*receiverId, contentInput->GetText()); });
}

// Clears the form only after success, so that a refused letter can be sent again.
void MailView::OnSent(Args)
{
	idInput->SetText("");
	contentInput->SetText("");
	NetSender::RequestPrivateMailInfo();
}

const Mails::Msgs *MailView::Box::Selected() const
{
	auto letter = ranges::find_if(mails.msgs, [this](const Mails::Msgs &other) { return other.id == selectedId; });
	return letter == mails.msgs.end() ? nullptr : &*letter;
}

MailView::Box *MailView::BoxOn(MailType page)
{
	if(page == MailType::Send)
		return nullptr;
	return page == MailType::Private ? &privateBox : &systemBox;
}

void MailView::ShowPage(Box *shown)
{
	ShowDots();
	const bool hasChanged = exchange(box, shown) != shown;
	send_mail->SetActive(!box);
	have_email->SetActive(box);
	no_email->SetActive(false);
	if(!box)
		return;
	InitScrollView();
	if(hasChanged && !box->mails.msgs.empty())
		ScrollToLetter(0);
}

void MailView::ShowCoins()
{
	const int64_t waiting = SlotsInboxModel::UncollectedCoins();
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
	dots.At(int(MailType::System))->SetActive(Mail::IsDotDue(Mail::mailData()));
	dots.At(int(MailType::Private))->SetActive(Mail::IsDotDue(Mail::privateMailData()));
}

void MailView::InitScrollView()
{
	constexpr size_t MAX_LETTERS_OVER_QUAY = 2;
	const Mails &mails = box->mails;
	const bool areSeveral = box->IsFromSystem() && ranges::count_if(mails.msgs, &Mail::HasAttachment) > 1;
	btnReceiveAll->SetActive(areSeveral);
	btnDeleteAll->SetActive(!areSeveral && !ranges::all_of(mails.msgs, &Mail::HasAttachment));
	mailNum->text = to_string(mails.recvCnt) + "/" + to_string(mails.msgCnt);
	if(!box->Selected())
		box->selectedId.reset();
	letters->Fill(int(mails.msgs.size()), {this, &MailView::ShowLetter});
	quay->SetActive(mails.msgs.size() <= MAX_LETTERS_OVER_QUAY);
	waves->SetActive(!quay->IsActive());
	if(!mails.msgs.empty() && !box->selectedId)
		EventCenter::Trigger("click_mail_item", {mails.msgs[0].id});
	InitRightPanel();
}

void MailView::ShowLetter(int index, Ref<Node> row)
{
	row->Get<MailItem>()->SetItemData(box->mails.msgs[index], box->selectedId, box->IsFromSystem());
}

void MailView::InitRightPanel()
{
	constexpr const char *STAMPS[] = {"dolphin", "turtle", "clownfish", "whale", "octopus", "seal", "puffer"};
	ShowDots();
	have_email->SetActive(!box->mails.msgs.empty());
	no_email->SetActive(box->mails.msgs.empty());
	const Mails::Msgs *letter = box->Selected();
	if(!letter)
		return;

	stamp->sprite = STAMPS[size_t(abs(letter->id)) % size(STAMPS)];

	sender->ShowPlain(Mail::SenderOf(*letter, box->IsFromSystem()));
	// Letters from players are not translated.
	body->ShowPlain(box->IsFromSystem() ? TranslateMail(letter->text) : letter->text);
	time->text = Mail::TimeOf(*letter);
	ShowAttachment(*letter);
}

void MailView::DeleteAll()
{
	box->deleteAll();
	box->request();
}

// Selects the next letter with an attachment.
void MailView::SelectNext()
{
	if(!box || !isCollectingSelected)
		return;
	const vector<Mails::Msgs> &mails = box->mails.msgs;
	const Mails::Msgs *selected = box->Selected();
	if(!selected || Mail::HasAttachment(*selected))
		return;
	auto next = find_if(mails.begin() + (selected - mails.data()), mails.end(), &Mail::HasAttachment);
	if(next == mails.end())
		next = ranges::find_if(mails, &Mail::HasAttachment);
	if(next == mails.end())
		return;
	ScrollToLetter(int(next - mails.begin()));
	EventCenter::Trigger("click_mail_item", {next->id});
}

void MailView::CollectNext()
{
	if(collection->request.IsPending())
		return;
	if(collection->remainingIds.empty())
		return Destroy(exchange(collection, nullopt)->gathering);
	collection->request.Send([&] { NetSender::ReceiveAttach(collection->remainingIds.front()); });
	collection->remainingIds.pop_front();
}

void MailView::ScrollToLetter(int index)
{
	Ref<ScrollView> view = letters->node->FindAbove<ScrollView>();
	if(const optional<Vec2> position = view->PositionToShow(index, int(box->mails.msgs.size())))
		view->SetPosition(*position);
}

// A letter can be deleted once it is read and its attachment collected.
void MailView::ShowAttachment(const Mails::Msgs &letter)
{
	constexpr float BUTTON_OFFSET = 126;
	const bool isDone = letter.attachment ? letter.IsCollected() : letter.IsRead();

	for(int i = 0; i < attachmentCells.Size(); ++i) {
		Ref<AttachmentCell> cell = attachmentCells.At(i);
		const bool isUsed = letter.attachment && i < ssize(letter.attachment->assets);
		cell->node->SetActive(isUsed);
		if(isUsed)
			cell->Show(letter.attachment->assets[i], isDone);
	}

	btnReceive->SetActive(letter.attachment && !isDone);
	btnDelete->SetActive(isDone);

	// Without "Reply", "Delete" stands in the middle of both places.
	const bool canReply = !box->IsFromSystem() && letter.from_uid && CanWrite();
	btnReply->SetActive(canReply);
	btnDelete->localPos.x = canReply ? -BUTTON_OFFSET : 0;
}

void AttachmentCell::Show(const MailAsset &item, bool isTaken)
{
	constexpr int HEAP_SIZE = 4;
	const int32_t itemId = Config::GetItemId(item.itemId);
	icon->sprite = Asset::LoadSprite("atlas_icon", Config::GetHeapIcon(itemId, HEAP_SIZE));
	num->text = ItemId::IsWing(itemId) ? Readable::RentalTime(item.count) : Readable::FormatCount(item.count);
	taken->SetActive(isTaken);
}

REFLECT(MailView, WindowBase)
{
	FIELDS(no_email, have_email, send_mail, tabs, letters, quay, waves, mailNum, sender, stamp, body, time, spendText, dots, sendTab,
		btnSendMail, btnReceive, btnReply, btnDelete, btnDeleteAll, btnReceiveAll, btnCoins, coins, attachmentCells, idInput, contentInput);
	METHODS(OnTagChange, OnBtnReceive, OnBtnReceiveAll, OnBtnReply, OnBtnDelete, OnBtnDeleteAll, OnChatPrivateSend, OnBtnCoins);
	ON_EVENT("mail_list", OnMailList);
	ON_EVENT("read_mail", OnReadMail);
	ON_EVENT("click_mail_item", OnClickMailItem);
	ON_EVENT("mail_check_userid", OnCkeckUserID);
	ON_EVENT("evt_mail_sent", OnSent);
	ON_EVENT("evt_update_inbox_view", OnCoins);
	ON_EVENT("evt_inbox_receive_reward_back", OnCoins);
	ON_EVENT("evt_answer_missed", OnAnswerMissed);
}

REFLECT(AttachmentCell, Component) { FIELDS(icon, num, taken); }
}
