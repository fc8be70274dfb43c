// Requests for the player's profile, settings and mail.
#pragma once

#include "client/net/CommonSender.h"

namespace Rivu::NetSender {
void ChangeHead(Text purl);
void ChangeSex(int sex);
// Asks whether the next change of the name is free.
void FreeSetName();
void UserSetName(Text text);
void SendPushState(bool areWanted);
void BindPhoneReward();
// Reports that the player has shared a page.
void SendShareReward(Text page);

void ReadMailInfo(int msgId);
void ReadPrivateMailInfo(int msgId);
// Claims the attachment of a mail.
void ReceiveAttach(int msgId);
void DeleteMail(int msgId, MailKind kind);
void DeleteAllMail();
void DeletePrivateAllMail();
}
