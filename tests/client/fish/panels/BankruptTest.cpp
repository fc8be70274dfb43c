/*
 * Checks the mark for a player who has run out: a bankruptcy message switches it on, and either a
 * changed chip count or a new sit message clears it.
 */
#include "client/fish/panels/Bankrupt.h"
#include "sandbox/table/SeatInfo.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;
using BankruptTest = TableFixture;

TEST_F(BankruptTest, AMarkShowsWhoHasNothingLeft)
{
	Ref<Bankrupt> marks = FindAny<Bankrupt>();
	// Seat ids count from one and bps from zero, so seat 2 has index 1.
	auto isMarked = [&] { return marks->bps.At(1)->IsActive(); };
	EXPECT_FALSE(isMarked());
	Receive("bkrpt", {{"seatId", 2}});
	EXPECT_TRUE(isMarked());
	Receive("chg", {{"gameId", FISH_GAME}, {"userId", table->seats.UserIdOf(2)}, {"ud", {{"chip", 500}}}});
	App::Run(0.1f);
	EXPECT_FALSE(isMarked());

	// A player whose line was cut comes back without having left.
	Receive("bkrpt", {{"seatId", 2}});
	Receive("sit", {{"info", SeatInfo::ToJson(server->account, table->seats, 2)}});
	EXPECT_FALSE(isMarked());
}
