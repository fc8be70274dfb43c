/*
 * Ties the message that sends more cards to its name.
 */
#include "CardBookMessages.h"

namespace Rivu {
MESSAGE(MsgSendCardInfo, "card_book_send_extra_card")
}
