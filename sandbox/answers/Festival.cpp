// A festival, while somebody gives one: a gift for each of its days.
#include "Answer.h"
#include "Today.h"

namespace Rivu {
namespace {
	constexpr const char *GIFTS = R"([{"name": "user:chip", "count": 10000}, {"name": "user:diamond", "count": 20}, {"name": "user:chip", "count": 20000}, {"name": "user:diamond", "count": 30},
		{"name": "user:chip", "count": 50000}, {"name": "user:diamond", "count": 50}, {"name": "user:chip", "count": 200000}])";

	struct State {
		int32_t taken = 0;
		int64_t last = 0;
		void Read(const Json &in) { READ(in, taken, last); }
		Json Write() const { return {{"taken", taken}, {"last", last}}; }
	};
	State Of(const Books &books)
	{
		State state;
		if(books.notes.Has("festival"))
			state.Read(books.notes.At("festival"));
		return state;
	}
	bool IsDue(const State &state, double now) { return state.last != Today::Number(now) && state.taken < Json::Parse(GIFTS).Size(); }
}

PREPARE("game_data") { server.books.notes.Set("isFestival", server.books.notes.Has("festival")); }

ANSWER("game_new_year_checkin_info")
{
	State state = Of(books);
	Reply({{"gifts", Json::Parse(GIFTS)}, {"taken", state.taken}, {"isDue", IsDue(state, Now())}});
}

ANSWER("game_new_year_checkin_reward")
{
	State state = Of(books);
	if(params.At("checkin_id").As<int>() != state.taken + 1 || !IsDue(state, Now()))
		return Reply({{"code", 1}});
	Json gift = Json::Array({Json::Parse(GIFTS).At(state.taken)});
	books.notes.Set("festival", State{state.taken + 1, Today::Number(Now())}.Write());
	books.Earn(gift);
	Reply({{"checkin_id", state.taken + 1}, {"rewards", gift}});
}
}
