// The plain pinball: some balls every second day from the first on. PinballFall computes each fall; the prize is booked before the client
// shows it.
#include "PinballGame.h"
#include "engine/core/Encodings.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/RedDots.h"

using namespace std;

namespace Rivu {
namespace {
	// The number of balls in a game.
	constexpr int BALLS = 3;

	// The state of the plain game.
	struct PlainGame {
		int64_t day = 0;
		int balls = 0;
		int64_t coins = 0;
		SAVED(day, balls, coins);
	};
	const SavedValue<PlainGame> PLAIN_PINBALL{"plainPinball"};

	// The player's game for today. Balls come on the first, third, fifth day and so on. A game that has begun can be ended on the day
	// after. Players who did not begin here as newcomers get balls whenever yesterday's game does not go on.
	PlainGame PlainGameAt(const Account &account, double now)
	{
		const PlainGame game = account.Read(PLAIN_PINBALL);
		const optional<int> playerDay = Timetable::PlayerDay(account, now);
		const bool isOddDay = playerDay && *playerDay % 2 == 1;
		const int64_t today = ServerDay::DayNumber(now);
		if(game.day == today || (game.day == today - 1 && !isOddDay))
			return game;
		return {.day = today, .balls = isOddDay || !playerDay ? BALLS : 0};
	}
}

ANSWER("game_get_pinball_info")
{
	const PlainGame game = PlainGameAt(account, Now());
	Reply(PinballGame::ToJson(account, game.balls, game.coins, PinballGame::FREE));
}

ANSWER("game_get_pinball_path")
{
	int b_pos = -1;
	READ(params, b_pos);
	PlainGame game = PlainGameAt(account, Now());
	if(game.balls < 1 || b_pos < 0 || b_pos >= PinballFall::SLOTS)
		return Refuse();

	const PinballFall fall(b_pos, PinballFall::Board::PLAIN);
	const int64_t coins = PinballGame::CoinsOf(account, PinballGame::FREE, fall.Bucket());
	--game.balls;
	game.coins += coins;
	account.Write(PLAIN_PINBALL, game);
	account.Add(CurrencyId::COINS, coins);

	Reply({
		{"b_pos", b_pos},
		{"s_pos", fall.Bucket()},
		{"remain_count", game.balls},
		{"total_chip_count", game.coins},
		{"chip_count", coins},
		{"path", Encodings::Base64(fall.Record())},
	});
}

RED_DOT("pinball", const Account &account, double now) { return PlainGameAt(account, now).balls > 0; }
}
