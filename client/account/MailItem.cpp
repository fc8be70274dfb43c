#include "MailItem.h"

#include "Mail.h"
#include "client/View.h"
#include "client/tables/Readable.h"

using namespace std;

namespace Rivu {
// Players can choose any name, "System" too: only the box tells whether the system wrote a letter. Its letters are named by their
// subject.
Text MailItem::SenderOf(const Mails::Msgs &letter, bool isSystem)
{
	constexpr int MAX_LETTERS = 14;
	if(!isSystem)
		return Readable::CutName(letter.from, MAX_LETTERS);
	return Config::Str(letter.from == "System" ? "string_xitong" : letter.from);
}

Text MailItem::TimeOf(const Mails::Msgs &letter)
{
	const Text &time = letter.time;
	constexpr string_view EXAMPLE = "2026-12-31 10:00";
	if(time.size() < EXAMPLE.size())
		return time;
	const Text year = time.substr(0, 4);
	const Text month = time.substr(5, 2);
	const Text day = time.substr(8, 2);
	const Text hour = time.substr(11, 2);
	const Text minute = time.substr(14, 2);
	return Texts::Format(Config::Str("string_nianyueriqi"), {year, month, day, hour, minute});
}

void MailItem::SetItemData(const Mails::Msgs &letter, optional<int32_t> selectedId, bool isSystem)
{
	mailId = letter.id;
	labMailTime->text = TimeOf(letter);
	labMailName->ShowPlain(SenderOf(letter, isSystem));
	attachment->SetActive(Mail::HasAttachment(letter));
	icon->sprite = letter.isRead == 1 ? "letter-open" : "letter-closed";
	light->SetActive(mailId == selectedId);
}

void MailItem::OnBtnItem() { EventCenter::Trigger("click_mail_item", {mailId}); }
void MailItem::OnClickMailItem(Args args) { light->SetActive(args.At(0).As<int32_t>() == mailId); }

REFLECT(MailItem, Component)
{
	FIELDS(attachment, light, icon, labMailName, labMailTime);
	METHODS(OnBtnItem);
	ON_EVENT("click_mail_item", OnClickMailItem);
}
}
