// Requests for the player's profile and mail.
#pragma once

#include "NetSender.h"

namespace Rivu::NetSender {
void ChangeHead(Text purl);
void ChangeSex(int sex);
void FreeSetName();
void UserSetName(Text text);
void BindPhoneReward();
void SendShareReward(Text tag);
void ReadMailInfo(int msgId);
void ReadPrivateMailInfo(int msgId);
void ReceiveAttach(int msgId);
void DeleteMail(int msgId, int typeId);
void DeleteAllMail();
void DeletePrivateAllMail();
}
