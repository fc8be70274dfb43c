// Mails to the player, from the system and from other players.
#pragma once

#include "client/messages/paid/PaidMessage.h"

namespace Rivu {
struct MailAsset {
	Text itemId;
	int64_t count = 0;
	void Read(const Json &in) { READ(in, itemId, count); }
};

struct MailAttachment {
	Text typeid_, eventid;
	int eventparam = 0;
	int64_t create_time = 0;
	bool is_present = false;
	std::vector<MailAsset> assets;
	void Read(const Json &in);
};

struct Mails {
	struct Msgs {
		Text time, text, from;
		int gameid = 0, id = 0;
		int isRead = -1, isReceived = -1;
		// The player who has written the mail; 0 for a sender who cannot be answered.
		int64_t from_uid = 0;
		std::optional<MailAttachment> attachment;

		bool IsRead() const { return isRead == 1; }
		// Whether the player has the attachment.
		bool IsClaimed() const { return isReceived == 1; }
		void Read(const Json &in);
	};

	Text action;
	// NetSender::SYSTEM_MAIL or PRIVATE_MAIL.
	int typeId = 0;
	// The number of unread mails.
	int recvCnt = 0;
	// The number of all mails.
	int msgCnt = 0;
	// The mail that was read with this request.
	int readid = 0, code = -1;
	std::vector<Msgs> msgs;
	void Read(const Json &in);
};
using MsgMail = Result<Mails>;

struct MailReceive : PaidMessage {
	// A message for the player when the server pays without a request; else empty.
	Text text;

	void Read(const Json &in)
	{
		ReadPaid(in, "rewards");
		READ(in, text);
	}
};
using MsgMailReceive = Result<MailReceive>;
}
