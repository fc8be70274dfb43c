#pragma once

#include "client/core/Jackpot.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// What a machine's jackpots pay, in multiples of the bet: its defaults until the server sends its own.
class JackpotMultiples {
public:
	JackpotMultiples() = default;
	JackpotMultiples(std::initializer_list<std::pair<const Jackpot, int64_t>> defaults) : multiples(defaults) {}
	// The defaults of several machines.
	static JackpotMultiples Usual();

	// 0 if the machine does not have that jackpot.
	int64_t GetJackpotMultiple(Jackpot jackpot) const;
	// A reply may name some of them, or none.
	void Read(const Json &reply);

private:
	std::map<Jackpot, int64_t> multiples;
};
}
