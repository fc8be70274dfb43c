#include "Vip.h"

#include "GameRules.h"
#include "ReadNote.h"

using namespace std;

namespace Rivu {
// Things can be given away from that level on. game_data.json tells the game (trade_vip_limit).
static constexpr int GIVES_FROM = 4;

void Vip::Pay(Sandbox &server, int64_t dollars)
{
	// What each level takes in all: the first dollar opens the first one.
	constexpr int64_t LEVELS[GameRules::HIGHEST_VIP] = {1, 100, 300, 600, 1000, 2000, 5000, 10'000, 20'000};
	Json &notes = server.books.notes;
	int64_t exp = 0;
	ReadMember(notes, false, "vipPoints", exp);
	notes.Set("vipPoints", exp += dollars);
	int level = int(ranges::upper_bound(LEVELS, exp) - begin(LEVELS)), before = ReadNote<int>(server.books, "vipLevel", level);
	notes.Set("vipLevel", level);
	notes.Set("trades", int(level >= GIVES_FROM));
	notes.Set("vipInfo", {{"level", level}, {"name", "VIP" + to_string(level)}, {"exp", exp}, {"expCurrent", exp - (level ? LEVELS[level - 1] : 0)},
		{"expNext", LEVELS[min(level, int(size(LEVELS)) - 1)]}});
	if(level <= before)
		return;
	server.Say({{"cmd", "game"}, {"result", {{"action", "vip_level_up"}, {"gameId", 28}, {"userId", Books::USER}, {"vipLevel", level}}}});
	server.Say({{"cmd", "update_notify"}, {"result", {{"changes", Json::Array({"udata", "gdata"})}}}});
}
}
