#include "FriendsMessages.h"

namespace Rivu {
MESSAGE(MsgFriendsOpen, "friends_open")
MESSAGE(MsgFriendsGetAllMsg, "friends_get_allmsg")
MESSAGE(MsgFriendsSendMsg, "friends_send_msg")
MESSAGE(MsgFriendsNotifyNewmsg, "friends_notify_newmsg")
MESSAGE(MsgFriendsPraise, "friends_praise")
MESSAGE(MsgFriendsReadFriends, "friends_read_friends")
MESSAGE(MsgFriendsReadApplicants, "friends_read_applicants")
MESSAGE(MsgFriendsReadInfo, "friends_read_info")
}
