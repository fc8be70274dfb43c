#pragma once

#include "RequestId.h"
#include "engine/core/Json.h"
#include "engine/scene/Time.h"

namespace Rivu {
// A request that pays or costs something.
struct OnceOnlyRequest {
	RequestId id = 0;
	Text name;
	// The whole request as text.
	Text text;
	Json params;
	Time::Moment startTime = 0;
	// Earlier requests that count as unanswered until this answer comes, as their own answers led to this request.
	std::set<RequestId> waitingRequests;
	// No answer is expected any more, and "evt_answer_missed" has told so.
	bool isMissed = false;

	// After this time it counts as unanswered.
	static constexpr double TIMEOUT_SECONDS = 15;
	bool IsPending() const { return !Time::IsOlder(startTime, TIMEOUT_SECONDS); }
};

struct ReceivedMessage {
	size_t hash;
	Time::Moment time;
};

// The ONCE_ONLY requests of a connection that have no answer, and the last answers. All names are short ones, see MessageNames.
class OnceOnlyRequests {
public:
	static constexpr double FORGET_SECONDS = 60;

	void Add(OnceOnlyRequest request) { requests.push_back(std::move(request)); }
	// The pending request with this text; null when there is none.
	const OnceOnlyRequest *FindPending(const Text &text) const;

	// What a message is.
	struct Answer {
		// The player has got this message before.
		bool isCopy = false;
		// The request that the message has ended, if there was one.
		std::optional<OnceOnlyRequest> request{};
	};

	Answer Settle(const Text &name, const Json &message, size_t hash);

	// Called once per frame. True when no answer to a request is expected any more.
	bool TimeOut();
	// The name of the first request whose answer is still expected; empty without one.
	Text AwaitedName() const;
	bool IsOpen(RequestId id) const;
	bool IsPending(RequestId id) const;
	// Whether this request, or one that followed from it, is open.
	bool IsChainOpen(RequestId id) const;

private:
	std::vector<OnceOnlyRequest>::iterator FindAnsweredBy(const Text &name, const Json &message);

	std::vector<OnceOnlyRequest> requests;
	// Unique messages and answers, of the last COPY_SECONDS.
	std::map<Text, std::deque<ReceivedMessage>> recentAnswers;
};
}
