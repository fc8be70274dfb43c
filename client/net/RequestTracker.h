#pragma once

#include "Callback.h"
#include "Json.h"

namespace Rivu {
enum class RequestKind {
	// Asks how things stand, and is repeated until that has been told. A refusal is no answer.
	QUERY,
	// Is not repeated when it gets lost: a move in a game that goes on, or what nobody answers.
	BEST_EFFORT,
	// Pays or costs something. While it is pending the same one is not sent again, and duplicates of its answer are dropped, however
	// late: it is done once, however often it is pressed and whatever the connection repeats.
	ONCE_ONLY,
};

// Where requests and answers meet. What the server says unasked is passed over only when it is said twice at once.
//
// When a request that is ONCE_ONLY stays without an answer nobody knows whether it was done. "evt_answer_missed" tells so, and
// whoever shows what the server knows asks for it again: the player's purses, the scene, the open windows.
class RequestTracker {
public:
	// NetCenter calls these. False: the same one is pending, or a message is a duplicate.
	static bool Begin(const Json &request, RequestKind kind);
	static bool Hear(const Text &key, const Json &message);
	// Its listeners have had it, and could all read it or not.
	static void Settle(const Text &key, bool isRead);
	static void Update();
	// Queries without an answer are sent again, at growing intervals, and as soon as the server speaks after a silence. A refusal is
	// no answer to them.
	static void Retry(void (*ask)(const Json &));
	// All of them, with the next frame.
	static void AskNow();
	// Nothing that was asked before is answered any more.
	static void OnDisconnect();

	// What a request asks for, "game_hitNian"; whether it was sent as OnceOnly, or waits for its answer and was not.
	static Text NameOf(const Json &request);
	static bool IsOnceOnly(const Text &key);
	static bool IsQuery(const Text &key);

	// Whether something that pays or costs something waits for its answer, or nobody knows yet that none will come.
	static bool IsAnyPending() { return !Pending().empty(); }
	// Its name; empty when there is none.
	static Text Pending();

	// Whether that message has come since this player is here, or since then.
	static bool HasCome(const Text &key, int64_t since = 0);

	// The number of the last request that this sends, of one that is OnceOnly if there is any; 0 when none went out. Whoever waits
	// for its answer keeps it, see PendingRequest.
	static int Watch(const std::function<void()> &send);
	static bool IsOnceOnly(int number);
	// Until it has been answered, or the connection was lost, or it timed out.
	static bool IsPending(int number);
	// No answer has come to it, though it may have timed out. Those are left out that are sent without waiting for one.
	static bool IsUnanswered(int number);
	// The last one that is OnceOnly and was refused, and what was pressed for it.
	static inline std::set<int> refused;
	// Whether the message being heard answers a request, one that is not too old.
	static inline bool isAnswer = false;
	// Its name.
	static inline Text hearing;
};
}
