// Requests for the player's profile and mail.
#pragma once

#include "NetSender.h"

namespace Rivu::NetSender {
void ChangeHead(Text purl);
void ChangeSex(int sex);
// Asks whether the next change of the name is free.
void FreeSetName();
void UserSetName(Text text);
void BindPhoneReward();
// Reports that the player has shared that page.
void SendShareReward(Text page);

void ReadMailInfo(int msgId);
void ReadPrivateMailInfo(int msgId);
// Takes what is attached to that letter.
void ReceiveAttach(int msgId);
void DeleteMail(int msgId, int typeId);
void DeleteAllMail();
void DeletePrivateAllMail();
}
