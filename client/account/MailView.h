// Letters from the harbour master and from other players, and a form for one's own.
#pragma once

#include "Mail.h"
#include "WindowBase.h"

namespace Rivu {
enum class MailType { System, Private, Send };

class MailView : public WindowBase {
public:
	void OnStart() override;
	void OnTagChange(int index);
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
	// The player to whom a letter goes is known.
	void OnCkeckUserID(Args);
	void OnSent(Args);
	void OnCoins(Args);

	// The server writes some letters as Chinese sentences.
	static Text TranslateMail(const Text &text);

	Ref<Node> no_email, have_email, send_mail, tabs;
	Ref<LongList> letters;
	Ref<Lettering> mailNum, sender, body, time, spendText;
	Ref<Image> stamp;
	Ref<Node> btnReceive, btnReply, btnDelete, btnDeleteAll, btnReceiveAll;
	// To the coins that wait in the slots hall, and how many these are.
	Ref<Node> btnCoins;
	Ref<Lettering> coins;
	// On the tabs behind which something waits.
	List<Ref<Node>> dots;
	// The tab for letters of one's own.
	Ref<Toggle> btnSend;
	Ref<Button> btnSendMail;
	// What lies in the letter.
	List<Ref<Node>> mailItems;
	Ref<InputField> idInput, contentInput;

protected:
	void OnHide() override;

private:
	const Mails &Shown() const { return currentType == MailType::Private ? Mail::privateMailData : Mail::mailData; }
	int32_t &Selected() { return selected[size_t(currentType == MailType::Private)]; }
	void RankToSendMail(int64_t id);
	void ShowDots();
	void InitScrollView();
	void ShowLetter(int index, Ref<Node> row);
	void InitRightPanel();
	void AskAgain();
	void DeleteAll();
	void GoOn();
	void CollectNext();
	void Reveal(size_t index);
	void ShowAttachment(const Mails::Msgs &letter);

	MailType currentType = MailType::System;
	// Of each list; 0 for none.
	int32_t selected[2] = {0, 0};
	// What lies in the chosen letter is on its way.
	bool isCollecting = false;
	// Those that are still to be collected with one tap.
	std::deque<int32_t> due;
	Ref<Node> gathering;
	// The player who was asked for.
	int64_t receiver = 0;
};

class MailItem : public Component {
public:
	void SetItemData(const Mails::Msgs &letter, int32_t selectedId, bool isSystem);
	void OnBtnItem();
	void OnClickMailItem(Args args);

	Ref<Node> attachment, light;
	Ref<Image> icon;
	Ref<Lettering> labMailName, labMailTime;
	int32_t mailId = 0;
};
}
