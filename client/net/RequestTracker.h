#pragma once

#include "RequestId.h"
#include "engine/core/Callback.h"
#include "engine/core/Json.h"
#include "engine/scene/Time.h"

namespace Rivu {
enum class RequestKind {
	// Asks for a state, and is repeated until the state arrives, see QueryRetries. A refusal is no answer.
	QUERY,
	// Is not repeated: a move in a running game, or a request without an answer.
	BEST_EFFORT,
	// Pays or costs something. An equal request is not sent while this one is pending, and duplicates of its answer are dropped,
	// however late they arrive.
	ONCE_ONLY,
};

// A RETRY repeats a query that the player still waits for.
enum class Attempt { FIRST, RETRY };

// Matches answers with requests. A message without a request is dropped only when an identical one has just arrived.
//
// When a ONCE_ONLY request gets no answer, its outcome is unknown. "evt_answer_missed" then makes the player's balances, the scene
// and the open windows request their data again.
class RequestTracker {
public:
	// Called by NetCenter before it sends. Returns false while an equal request is pending.
	static bool Begin(const Json &request, RequestKind kind, Attempt attempt);
	// What becomes of a message. One that is TOO_LATE is delivered, too, see CurrentMessage.
	enum class Verdict { DELIVER, TOO_LATE, DROP };
	// Called by NetCenter for each message.
	static Verdict OnMessage(const Text &key, const Json &message);
	// Called after the listeners; `isRead` when all of them could read the message.
	static void FinishMessage(const Text &key, bool isRead);
	static void Update();
	// A new connection does not answer them.
	static void ForgetRequests();

	// Whether a request of this name has ever been sent as a ONCE_ONLY one.
	static bool WasSentOnceOnly(const Text &key);
	// Whether a request of this name and of another kind awaits its answer.
	static bool HasOpenQuery(const Text &key);

	// The name of the first ONCE_ONLY request that awaits its answer, until "evt_answer_missed" reports it; empty without one.
	static Text AwaitedOnceOnly();
	static bool AwaitsOnceOnly() { return !AwaitedOnceOnly().empty(); }

	// Whether the message has arrived for this player, and after `since`.
	static bool HasArrived(const Text &key, Time::Moment since = 0);

	// Runs `send`, and returns its last request, or a ONCE_ONLY one if there is any; 0 for none. So a button, or a PendingRequest, knows
	// what it has sent.
	static RequestId Watch(const std::function<void()> &send);
	// Whether that is a ONCE_ONLY request without an answer.
	static bool IsOpenOnceOnly(RequestId id);
	// Ends with the answer, with the connection, or with a timeout.
	static bool IsPending(RequestId id);
	// Whether the request, or one that followed from it, still has no answer. Ends with the connection, not with a timeout. Ignores
	// BEST_EFFORT requests.
	static bool IsChainPending(RequestId id);
	// Whether the last refusal of a ONCE_ONLY request answered this one, or a request to which this one has led.
	static bool IsRefused(RequestId id);
	// Whether the current message answers a request that has not timed out.
	static bool IsAnswer();
	// Whether the current message answers this request, or one to which it has led.
	static bool IsAnswerTo(RequestId id);
	// The requests that the current message answers, and those that led to them. What `send` sends takes their place: they wait for its
	// answer.
	static std::set<RequestId> CurrentCauses();
	static void SendFor(const std::set<RequestId> &causes, const std::function<void()> &send);
	// Gains and requests later in this frame count as caused by a message of this name.
	static void SetCause(const Text &key);
	static const Text &CurrentMessageName();
};
}
