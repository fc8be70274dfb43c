#pragma once

#include "TableSeats.h"

namespace Rivu {
// What the client is told of the player on a seat, in the form of "table_info" and "sit".
struct SeatInfo {
	static Json ToJson(const Account &account, const TableSeats &seats, int seatId);
};
}
