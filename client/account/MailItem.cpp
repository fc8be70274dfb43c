/*
 * Fills a row of the mail list and reports taps on it. A tap raises "click_mail_item" with the
 * mail's id, which the window and the rows hear alike.
 */
#include "MailItem.h"

#include "Mail.h"
#include "client/View.h"
#include "client/tables/Readable.h"

using namespace std;

namespace Rivu {
void MailItem::SetItemData(const Mails::Msgs &mail, optional<int> selectedId, bool isSystem)
{
	mailId = mail.id;
	labMailTime->text = Mail::TimeOf(mail);
	labMailName->ShowPlain(Mail::SenderOf(mail, isSystem));
	attachment->SetActive(Mail::HasAttachment(mail));
	icon->sprite = mail.IsRead() ? "letter-open" : "letter-closed";
	light->SetActive(mailId == selectedId);
}

void MailItem::OnBtnItem() { EventCenter::Trigger("click_mail_item", {mailId}); }
// The row selected before hears the event too, and so turns its own light off.
void MailItem::OnClickMailItem(int id) { light->SetActive(id == mailId); }

REFLECT(MailItem, Component)
{
	FIELDS(attachment, light, icon, labMailName, labMailTime);
	METHODS(OnBtnItem);
	ON_EVENT("click_mail_item", OnClickMailItem);
}
}
