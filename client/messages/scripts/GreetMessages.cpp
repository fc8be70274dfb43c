#include "GreetMessages.h"

namespace Rivu {
MESSAGE(MsgGreetSigin, "user_newUser3GiftInfo")
MESSAGE(MsgGreetReward, "user_newUser3Gift")
}
