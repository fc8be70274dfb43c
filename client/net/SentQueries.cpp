/*
 * Tracks sent queries in one record per name, so that one answer ends them all, along with
 * everything that waits for them. Settle hands out a copy of the record, which Reopen merges back
 * if the message proves to be no answer.
 */
#include "SentQueries.h"

#include "OnceOnlyRequests.h"

using namespace std;

namespace Rivu {
namespace {
	bool HasTimedOut(Time::Moment sendTime) { return Time::IsOlder(sendTime, OnceOnlyRequest::TIMEOUT_SECONDS); }
}

set<RequestId> SentQuery::Waiting() const
{
	set<RequestId> all = waitingRequests;
	for(const auto &[id, sendTime] : pending)
		all.insert(id);
	return all;
}

void SentQueries::Begin(const Text &name, RequestId id, const set<RequestId> &causes)
{
	SentQuery &query = queries[name];
	// Until another query of the name begins, timed-out ids stay: IsPending ignores them, but
	// IsWaiting still counts them.
	erase_if(query.pending, [](const auto &request) { return HasTimedOut(request.second); });
	query.pending[id] = Time::Now();
	query.waitingRequests.insert(causes.begin(), causes.end());
	query.intent = Intent::Latest();
	query.lastSendTime = Time::Now();
	query.isAnswered = false;
	++query.awaitedAnswers;
}

void SentQueries::LetWait(RequestId request, RequestId last)
{
	for(auto &[name, query] : queries) {
		// The largest id is enough: with 7 as the last and 5 and 9 pending, 9 proves a newer
		// query.
		if(!query.pending.empty() && query.pending.rbegin()->first > last)
			query.waitingRequests.insert(request);
	}
}

optional<SentQueries::Answer> SentQueries::Settle(const Text &name)
{
	auto found = queries.find(name);
	if(found == queries.end())
		return nullopt;

	SentQuery &query = found->second;
	--query.awaitedAnswers;
	const bool isOld = Time::IsOlder(query.lastSendTime, OnceOnlyRequests::FORGET_SECONDS);
	const bool isInTime = !query.pending.empty() && !HasTimedOut(query.lastSendTime);
	// After one query and one retry, the first answer leaves a count of 1 and keeps the record, so
	// the second is too late, unless FORGET_SECONDS have passed since the last Begin.
	const bool isTooLate = query.isAnswered ? !isOld : !query.intent.IsCurrent();
	const Answer answer{.query = query, .isInTime = isInTime, .isTooLate = isTooLate};

	query.pending.clear();
	query.waitingRequests.clear();
	query.isAnswered = true;
	if(query.awaitedAnswers <= 0 || isOld)
		queries.erase(found);
	return answer;
}

void SentQueries::Reopen(const Text &name, SentQuery answered)
{
	auto [found, wasLast] = queries.try_emplace(name, answered);
	if(wasLast)
		return;
	SentQuery &query = found->second;
	query.pending.merge(answered.pending);
	query.waitingRequests.merge(answered.waitingRequests);
	// If the reopened answer was the first, the next one is again judged by the intent, not as a
	// repetition.
	query.isAnswered &= answered.isAnswered;
}

bool SentQueries::IsPending(RequestId id) const
{
	return ranges::any_of(queries, [id](const auto &entry) {
		auto request = entry.second.pending.find(id);
		return request != entry.second.pending.end() && !HasTimedOut(request->second);
	});
}

bool SentQueries::IsWaiting(RequestId id, bool (*counts)(const Text &name)) const
{
	return ranges::any_of(queries, [&](const auto &entry) { return counts(entry.first) && entry.second.IsWaiting(id); });
}
}
