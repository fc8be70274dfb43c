#pragma once

#include "Intent.h"
#include "RequestId.h"

namespace Rivu {
// The queries of one name that have been sent: an answer settles them all.
struct SentQuery {
	// The unanswered ones, with the times of sending.
	std::map<RequestId, Time::Moment> pending;
	// Requests that count as unanswered until this answer comes, too: those that led to this query, or that the same button sent.
	std::set<RequestId> waitingRequests;
	Intent intent;
	Time::Moment lastSendTime = 0;
	// The number of answers that may still arrive.
	int awaitedAnswers = 0;
	bool isAnswered = false;

	// All requests that wait for the answer.
	std::set<RequestId> Waiting() const;
	bool IsWaiting(RequestId id) const { return pending.contains(id) || waitingRequests.contains(id); }
};

// The queries of a connection. All names are short ones, see MessageNames.
class SentQueries {
public:
	// `causes` are the requests that have led to this one.
	void Begin(const Text &name, RequestId id, const std::set<RequestId> &causes);
	// A retry brings a further answer.
	void Repeat(const Text &name) { ++queries[name].awaitedAnswers; }
	// From now on, that request also waits for the answers to all queries that were sent after `last`.
	void LetWait(RequestId request, RequestId last);

	struct Answer {
		// The query as it was before.
		SentQuery query;
		// Whether the answer has come in time.
		bool isInTime = false;
		// The player no longer waits for it, or has got it before.
		bool isTooLate = false;
	};

	// Ends the queries that a message answers. None for a message that answers no query.
	std::optional<Answer> Settle(const Text &name);
	// The message was no answer, so the query still waits, beside newer ones of its name.
	void Reopen(const Text &name, SentQuery answered);

	bool Has(const Text &name) const { return queries.contains(name); }
	bool IsPending(RequestId id) const;
	// Whether this request waits for the answer to a query whose name passes the test.
	bool IsWaiting(RequestId id, bool (*counts)(const Text &name)) const;

private:
	std::map<Text, SentQuery> queries;
};
}
