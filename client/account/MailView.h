#pragma once

#include "Mail.h"
#include "client/ui/WindowBase.h"

namespace Rivu {
enum class MailType { System, Private, Send };

// One of the things in a letter's attachment.
class AttachmentCell : public Component {
public:
	void Show(const MailAssets &thing, bool isTaken);

	Ref<Image> icon;
	Ref<LabelBase> num;
	// The tick over what the player has collected.
	Ref<Node> taken;
};

// The mail window: letters from the system and from other players, and a form for new letters.
class MailView : public WindowBase {
public:
	void OnStart() override;
	void OnTagChange(int index) { ShowPage(MailType(index)); }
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

	// Some letters from the server are Chinese sentences with numbers and names.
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
	void ShowPage(MailType page);
	void ShowCoins();
	const Mails &ShownMails() const { return currentType == MailType::Private ? Mail::privateMailData() : Mail::mailData(); }
	int32_t SelectedId() const { return currentType == MailType::Private ? selectedPrivate : selectedSystem; }
	// Null while none is selected.
	const Mails::Msgs *Selected() const;
	void Select(int32_t letterId);
	void RankToSendMail(int64_t id);
	void ShowDots();
	void InitScrollView();
	void ShowLetter(int index, Ref<Node> row);
	void InitRightPanel();
	void RequestAgain();
	bool IsCollectingAll() const { return bool(gathering); }
	void DeleteAll();
	void SelectNext();
	void CollectNext();
	void ScrollToLetter(int index);
	void ShowAttachment(const Mails::Msgs &letter);

	// Whether players may write to each other.
	bool canWrite = false;
	MailType currentType = MailType::System;
	// The selected letter of each list; 0 for none.
	int32_t selectedSystem = 0, selectedPrivate = 0;
	// The selected letter's attachment was requested.
	bool isCollectingSelected = false;
	// The letters that "collect all" has still to process.
	std::deque<int32_t> lettersToCollect;
	// Holds the rewards of "collect all", so that one window shows them together.
	Ref<Node> gathering;
	// The id that the server is checking.
	std::optional<int64_t> checkedReceiver;
};

// A row of the list of letters.
class MailItem : public Component {
public:
	void SetItemData(const Mails::Msgs &letter, int32_t selectedId, bool isSystem);
	void OnBtnItem();
	void OnClickMailItem(Args args);

	Ref<Node> attachment, light;
	Ref<Image> icon;
	Ref<LabelBase> labMailName, labMailTime;

private:
	int32_t mailId = 0;
};
}
