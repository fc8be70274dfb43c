#pragma once

#include "AccountSender.h"
#include "AttachmentClaims.h"
#include "Mail.h"
#include "client/net/CommonSender.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
enum class MailType { System, Private, Send };

// One of the things in a mail's attachment.
class AttachmentCell : public Component {
public:
	void Show(const MailAsset &item, bool isClaimed);

	Ref<Image> icon;
	Ref<LabelBase> num;
	// The tick over what the player has claimed.
	Ref<Node> taken;
};

// The mail window: mails from the system and from other players, and a form for new mails.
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

	void OnMailList();
	void OnReadMail();
	void OnClickMailItem(int id);
	// The server has confirmed the receiver's id.
	void OnCkeckUserID();
	void OnSent();
	void ShowCoins();
	// "Collect all" goes on with the next mail.
	void OnAnswerMissed() { NetSender::RequestMailInfo(); }

	// Some mails from the server are Chinese sentences with numbers and names, see MailSentences.cpp.
	static Text TranslateMail(const Text &text);

	Ref<Node> no_email, have_email, send_mail, tabs;
	Ref<LongList> mailList;
	// Below one or two mails there is room for the whole harbour, below more for its waves.
	Ref<Node> quay, waves;
	Ref<LabelBase> mailNum, sender, body, time, spendText;
	Ref<Image> stamp;
	Ref<Node> btnReceive, btnReply, btnDelete, btnDeleteAll, btnReceiveAll;
	// Leads to the coins in the slots hall's inbox.
	Ref<Node> btnCoins;
	// The sum of these coins.
	Ref<LabelBase> coins;
	// One for each kind of mails.
	SharedList<Ref<Node>> dots;
	// The tab with the form for new mails.
	Ref<Toggle> sendTab;
	Ref<Button> btnSendMail;
	SharedList<Ref<AttachmentCell>> attachmentCells;
	Ref<InputField> idInput, contentInput;

private:
	// A list of mails, and its requests.
	struct Box {
		const Mails &mails;
		NetSender::MailKind kind;
		void (*request)();
		void (*read)(int mailId);
		void (*deleteAll)();
		std::optional<int> selectedId = {};

		// Null while none is selected.
		const Mails::Msgs *Selected() const;
		bool IsFromSystem() const { return kind == NetSender::SYSTEM_MAIL; }
	};

	Box *BoxOn(MailType page);
	void ShowPage(Box *shown);
	void RankToSendMail(int64_t id);
	void ShowDots();
	void InitScrollView();
	void ShowMail(int index, Ref<Node> row);
	void InitRightPanel();
	void DeleteAll();
	void SelectNext();
	void ClaimNext();
	void ScrollToMail(int index);
	void ShowAttachment(const Mails::Msgs &mail);

	Box systemBox{
		Mail::mailData(), NetSender::SYSTEM_MAIL, &NetSender::RequestMailInfo, &NetSender::ReadMailInfo, &NetSender::DeleteAllMail};
	Box privateBox{Mail::privateMailData(), NetSender::PRIVATE_MAIL, &NetSender::RequestPrivateMailInfo, &NetSender::ReadPrivateMailInfo,
		&NetSender::DeletePrivateAllMail};
	// The box on the open page; null while the form for new mails is open.
	Box *box = &systemBox;
	// The selected mail's attachment was requested.
	bool isClaimingSelected = false;
	// Runs after a tap on "Collect all".
	std::optional<AttachmentClaims> claims;
	// The id that the server is checking.
	std::optional<int64_t> checkedReceiver;
};
}
