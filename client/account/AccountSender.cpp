#include "AccountSender.h"

namespace Rivu::NetSender {
namespace {
	// Requests name a mail by its id, and all mails by this number.
	constexpr int ALL_MAILS = 0;
}

REQUEST(ChangeHead, Text purl) { SendHallMsg("user", OnceOnly("setPurl"), {{"purl", purl}, {"isUpload", 0}}); }
REQUEST(ChangeSex, int sex) { SendHallMsg("user", BestEffort("setSex"), {{"sex", sex}}); }
// Asks for the price. A query would take the answer "it costs diamonds" for a refusal, and ask again.
REQUEST(FreeSetName) { SendHallMsg("user", OnceOnly("freeSetName")); }
REQUEST(UserSetName, Text text) { SendHallMsg("user", OnceOnly("setName"), {{"name", text}}); }
REQUEST(SendPushState, bool areWanted) { SendFishMsg("game", BestEffort("set_push_notification"), {{"open", int(areWanted)}}); }
REQUEST(BindPhoneReward) { SendFishMsg("game", BestEffort("bindPhoneReward")); }
REQUEST(SendShareReward, Text page) { SendFishMsg("get_share_info", "share_complete", {{"page", page}, {"shareType", 0}, {"from", ""}}); }
REQUEST(ReadMailInfo, int msgId) { SendFishMsg("message", "read", {{"typeid", SYSTEM_MAIL}, {"msgid", msgId}}); }
REQUEST(ReadPrivateMailInfo, int msgId) { SendFishMsg("message", "read", {{"typeid", PRIVATE_MAIL}, {"msgid", msgId}}); }
REQUEST(ReceiveAttach, int msgId) { SendFishMsg("message", OnceOnly("receive"), {{"typeid", SYSTEM_MAIL}, {"msgid", msgId}}); }
REQUEST(DeleteMail, int msgId, MailKind kind) { SendFishMsg("message", BestEffort("del"), {{"typeid", kind}, {"msgid", msgId}}); }
REQUEST(DeleteAllMail) { DeleteMail(ALL_MAILS, SYSTEM_MAIL); }
REQUEST(DeletePrivateAllMail) { DeleteMail(ALL_MAILS, PRIVATE_MAIL); }
}
