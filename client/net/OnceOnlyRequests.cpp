#include "OnceOnlyRequests.h"

#include "MessageNames.h"

using namespace std;

namespace Rivu {
namespace {
	// After this time an answer counts as missed.
	constexpr double MISSED_SECONDS = 25;
	// An equal message within this time is a copy if the first one has answered a request.
	constexpr double COPY_SECONDS = 20;
	constexpr size_t MAX_REMEMBERED = 64;

	// Whether the message can answer that request: parameters that both contain, such as a mail's id, must be equal.
	bool IsAnswerTo(const OnceOnlyRequest &request, const Json &message)
	{
		const Json result = message.At("result");
		if(result.IsObject() && request.params.IsObject()) {
			for(const auto &[name, value] : request.params.Members()) {
				if(name != "action" && result.Has(name) && result.At(name).ToText() != value.ToText())
					return false;
			}
		}
		return true;
	}
}

const OnceOnlyRequest *OnceOnlyRequests::FindPending(const Text &text) const
{
	auto isPending = [&](const OnceOnlyRequest &other) { return other.IsPending() && other.text == text; };
	auto pending = ranges::find_if(requests, isPending);
	return pending == requests.end() ? nullptr : &*pending;
}

// Two equal purchases get equal answers, so an equal message is a copy only while no request is pending.
OnceOnlyRequests::Answer OnceOnlyRequests::Settle(const Text &name, const Json &message, size_t hash)
{
	auto request = FindAnsweredBy(name, message);

	deque<ReceivedMessage> &earlier = recentAnswers[name];
	while(!earlier.empty() && (earlier.size() > MAX_REMEMBERED || Time::IsOlder(earlier.front().time, COPY_SECONDS)))
		earlier.pop_front();

	const bool isKnown = ranges::find(earlier, hash, &ReceivedMessage::hash) != earlier.end();
	if(isKnown && (MessageNames::IsUnique(name) || request == requests.end()))
		return {.isCopy = true};
	earlier.push_back({hash, Time::Now()});
	if(request == requests.end())
		return {};

	Answer answer{.request = std::move(*request)};
	requests.erase(request);
	return answer;
}

bool OnceOnlyRequests::TimeOut()
{
	bool hasMissed = false;
	for(OnceOnlyRequest &request : requests) {
		// Waits longer than the timeout, as a late answer says more about the reward than a new request.
		if(!request.isMissed && Time::IsOlder(request.startTime, MISSED_SECONDS)) {
			Log::Warning("no answer to " + request.name);
			request.isMissed = hasMissed = true;
		}
	}
	erase_if(requests, [](const OnceOnlyRequest &request) { return Time::IsOlder(request.startTime, FORGET_SECONDS); });
	return hasMissed;
}

Text OnceOnlyRequests::AwaitedName() const
{
	auto awaited = ranges::find_if(requests, [](const OnceOnlyRequest &request) { return !request.isMissed; });
	return awaited == requests.end() ? "" : awaited->name;
}

bool OnceOnlyRequests::IsOpen(RequestId id) const { return ranges::find(requests, id, &OnceOnlyRequest::id) != requests.end(); }

bool OnceOnlyRequests::IsPending(RequestId id) const
{
	return ranges::any_of(requests, [id](const OnceOnlyRequest &request) { return request.id == id && request.IsPending(); });
}

bool OnceOnlyRequests::IsChainOpen(RequestId id) const
{
	return ranges::any_of(requests,
		[id](const OnceOnlyRequest &request) { return request.id == id || request.waitingRequests.contains(id); });
}

// Prefers a request with equal parameters, then a pending one, so that a lost answer does not shift all later answers.
vector<OnceOnlyRequest>::iterator OnceOnlyRequests::FindAnsweredBy(const Text &name, const Json &message)
{
	auto rank = [&](const OnceOnlyRequest &request) {
		return request.name != name ? 0 : 1 + 2 * IsAnswerTo(request, message) + request.IsPending();
	};
	auto best = ranges::max_element(requests, {}, rank);
	return best != requests.end() && rank(*best) ? best : requests.end();
}
}
