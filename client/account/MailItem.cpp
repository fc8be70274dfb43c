#include "MailItem.h"

#include "Mail.h"
#include "client/View.h"
#include "client/tables/Readable.h"

using namespace std;

namespace Rivu {
void MailItem::SetItemData(const Mails::Msgs &letter, optional<int32_t> selectedId, bool isSystem)
{
	mailId = letter.id;
	labMailTime->text = Mail::TimeOf(letter);
	labMailName->ShowPlain(Mail::SenderOf(letter, isSystem));
	attachment->SetActive(Mail::HasAttachment(letter));
	icon->sprite = letter.IsRead() ? "letter-open" : "letter-closed";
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
