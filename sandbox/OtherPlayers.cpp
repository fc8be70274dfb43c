#include "OtherPlayers.h"

#include "Books.h"

namespace Rivu {
Text OtherPlayers::Name(int64_t userId)
{
	static const Text names[] = {"Coral", "Captain Lin", "Momo", "Jonas", "Pearl", "Old Sailor", "Suki", "Bruno"};
	constexpr int64_t ELSEWHERE = 100, SEATS = 4;
	if(int64_t number = userId - Books::USER; number > 0 && number <= ELSEWHERE)
		return "Player" + std::to_string(number + 1);
	int64_t place = userId - AtSeat(0, 0), seat = place % 10;
	return place > 0 && seat >= 1 && seat <= SEATS ? names[size_t(seat + place / 10) % std::size(names)] : "";
}
}
