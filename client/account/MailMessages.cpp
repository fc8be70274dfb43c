/*
 * Reads mails from the server's JSON.
 */
#include "MailMessages.h"

namespace Rivu {
void MailAttachment::Read(const Json &in)
{
	// The key is a C++ keyword, so the member needs another name and is read on its own.
	ReadMember(in, "typeid", typeid_);
	READ(in, eventid, eventparam, create_time, is_present, assets);
}

void Mails::Msgs::Read(const Json &in)
{
	READ(in, time, text, from, gameid, isRead, id, isReceived, from_uid);
	// Without an object here, the mail has no attachment.
	if(Json content = in.At("attachment"); content.IsObject())
		attachment.emplace().Read(content);
}

void Mails::Read(const Json &in)
{
	ReadMember(in, "typeid", typeId);
	READ(in, action, recvCnt, msgCnt, readid, code);
	READ_REQUIRED(in, msgs);
}
}
