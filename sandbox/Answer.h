#pragma once

#include "Registered.h"
#include "Sandbox.h"

namespace Rivu {
// The server's answer to a request, if a data file is not enough:
//
//     ANSWER("item_use")
//     {
//         if(!account.Spend(ItemId::FURY, params.At("count").As<int>()))
//             return Refuse();
//         account.Add(CurrencyId::COINS, 500);  // the player is told by itself
//         Reply({{"left", 4}});              // under the names of the request
//         Send("bag", {{"count", 3}});       // under another one
//         SendLater(10, "freeze_release", {{"releaseTime", Now()}});
//     }
//
// The body belongs to a class derived from Answer, so all members below are at hand: `account`, `params`, Reply and so on.
// ANSWER("game_quick_start@28") is for that game only, and goes before.
class Answer {
public:
	Answer(Sandbox &server, const Json &request) : server(server), account(server.account), request(request), params(request.At("params"))
	{}

protected:
	static constexpr int64_t USER_ID = Account::USER_ID;

	// The members of the result; its action and "code": 0 come by themselves.
	void Reply(Json result) { server.Reply(request, std::move(result)); }
	void Refuse(int code = Sandbox::REFUSED) { Reply({{"code", code}}); }
	void Send(const Text &cmd, const Json &result) { server.Send(cmd, result); }
	void SendLater(double seconds, const Text &cmd, const Json &result) { server.Send(cmd, result, seconds); }
	// Answers with that data file.
	void SendAnswerFile(const char *key) { server.SendAnswerFile(key, request); }
	double Now() const { return server.Now(); }
	int64_t NowSeconds() const { return server.NowSeconds(); }
	template <class P> P &Feature() { return server.Feature<P>(); }

	Sandbox &server;
	Account &account;
	const Json request, params;
};
}

#define ANSWER(key) ANSWER_AS(key, __COUNTER__)
#define ANSWER_AS(key, N) ANSWER_NAMED(key, N)
#define ANSWER_NAMED(key, N) \
	namespace { \
		struct Answer##N : ::Rivu::Answer { \
			using Answer::Answer; \
			void Give(); \
			static void Call(::Rivu::Sandbox &server, const Json &request) { Answer##N(server, request).Give(); } \
		}; \
		[[maybe_unused]] const bool isKnown##N = ::Rivu::Sandbox::RegisterAnswer(key, &Answer##N::Call); \
	} \
	void Answer##N::Give()

// Runs before that data file is sent: PREPARE("game_data", Sandbox &server) { server.Start<PigHunt>(); }
#define PREPARE(key, server) REGISTERED(void, (server), ::Rivu::Sandbox::RegisterPreparation, key)
