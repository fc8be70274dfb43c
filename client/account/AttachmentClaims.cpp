/*
 * Lists the mails with attachments once, then claims one per call of Continue, whenever no request
 * is pending.
 */
#include "AttachmentClaims.h"

#include "AccountSender.h"
#include "Mail.h"
#include "client/rewards/GameReward.h"

namespace Rivu {
AttachmentClaims::AttachmentClaims(Ref<Node> window) : gathering(GameReward::BeginGathering(window))
{
	for(const Mails::Msgs &mail : Mail::mailData().msgs) {
		if(Mail::HasAttachment(mail))
			remainingIds.push_back(mail.id);
	}
}

bool AttachmentClaims::Continue()
{
	if(request.IsPending())
		return true;
	// The last claim is no longer pending either, so the gathering can go.
	if(remainingIds.empty()) {
		Destroy(gathering);
		return false;
	}
	request.Send([this] { NetSender::ReceiveAttach(remainingIds.front()); });
	remainingIds.pop_front();
	return true;
}
}
