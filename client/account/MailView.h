#pragma once

#include "AccountSender.h"
#include "Mail.h"
#include "client/net/CommonSender.h"
#include "client/net/PendingRequest.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
enum class MailType { System, Private, Send };

// One of the things in a letter's attachment.
class AttachmentCell : public Component {
public:
	void Show(const MailAsset &item, bool isTaken);

	Ref<Image> icon;
	Ref<LabelBase> num;
	// The tick over what the player has collected.
	Ref<Node> taken;
};

// The mail window: letters from the system and from other players, and a form for new letters.
class MailView : public WindowBase {
public:
	void OnStart() override;
	void OnTagChange(int index) { ShowPage(BoxOn(MailType(index))); }
	void OnBtnReceive();
	void OnBtnReceiveAll();
	void OnBtnDelete();
	void OnBtnDeleteAll();
	void OnBtnReply();
	void OnChatPrivateSend();
	void OnBtnCoins();

	void OnMailList(Args);
	void OnReadMail(Args);
	void OnClickMailItem(Args args);
	// The server has confirmed the receiver's id.
	void OnCkeckUserID(Args);
	void OnSent(Args);
	void OnCoins(Args) { ShowCoins(); }
	// "Collect all" goes on with the next letter.
	void OnAnswerMissed(Args) { NetSender::RequestMailInfo(); }

	// Some letters from the server are Chinese sentences with numbers and names, see MailSentences.cpp.
	static Text TranslateMail(const Text &text);

	Ref<Node> no_email, have_email, send_mail, tabs;
	Ref<LongList> letters;
	// Below one or two letters there is room for the whole harbour, below more for its waves.
	Ref<Node> quay, waves;
	Ref<LabelBase> mailNum, sender, body, time, spendText;
	Ref<Image> stamp;
	Ref<Node> btnReceive, btnReply, btnDelete, btnDeleteAll, btnReceiveAll;
	// Leads to the coins in the slots hall's inbox.
	Ref<Node> btnCoins;
	// The sum of these coins.
	Ref<LabelBase> coins;
	// One for each kind of letters.
	List<Ref<Node>> dots;
	// The tab with the form for new letters.
	Ref<Toggle> sendTab;
	Ref<Button> btnSendMail;
	// The cells of the attachment.
	List<Ref<AttachmentCell>> attachmentCells;
	Ref<InputField> idInput, contentInput;

private:
	// A list of letters, and its requests.
	struct Box {
		const Mails &mails;
		NetSender::MailKind kind;
		void (*request)();
		void (*read)(int letterId);
		void (*deleteAll)();
		std::optional<int32_t> selectedId = {};

		// Null while none is selected.
		const Mails::Msgs *Selected() const;
		bool IsFromSystem() const { return kind == NetSender::SYSTEM_MAIL; }
	};

	// "Collect all" takes one letter after the other.
	struct Collection {
		std::deque<int32_t> remainingIds;
		// Holds the rewards, so that one window shows them together.
		Ref<Node> gathering;
		// For the current letter. Lists also arrive for other reasons.
		PendingRequest request = PendingRequest();
	};

	Box *BoxOn(MailType page);
	void ShowPage(Box *shown);
	void ShowCoins();
	void RankToSendMail(int64_t id);
	void ShowDots();
	void InitScrollView();
	void ShowLetter(int index, Ref<Node> row);
	void InitRightPanel();
	void DeleteAll();
	void SelectNext();
	void CollectNext();
	void ScrollToLetter(int index);
	void ShowAttachment(const Mails::Msgs &letter);

	Box systemBox{
		Mail::mailData(), NetSender::SYSTEM_MAIL, &NetSender::RequestMailInfo, &NetSender::ReadMailInfo, &NetSender::DeleteAllMail};
	Box privateBox{Mail::privateMailData(), NetSender::PRIVATE_MAIL, &NetSender::RequestPrivateMailInfo, &NetSender::ReadPrivateMailInfo,
		&NetSender::DeletePrivateAllMail};
	// The box on the open page; null while the form for new letters is open.
	Box *box = &systemBox;
	// The selected letter's attachment was requested.
	bool isCollectingSelected = false;
	std::optional<Collection> collection;
	// The id that the server is checking.
	std::optional<int64_t> checkedReceiver;
};
}
