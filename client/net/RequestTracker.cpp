#include "RequestTracker.h"

#include "MessageNames.h"
#include "OnceOnlyRequests.h"
#include "QueryRetries.h"
#include "SentQueries.h"
#include "client/core/EventCenter.h"
#include "client/core/Listen.h"
#include "client/core/PerPlayer.h"
#include "client/wallet/GainLedger.h"
#include "engine/core/JsonFields.h"
#include "engine/core/Log.h"
#include "engine/scene/Time.h"

using namespace std;

namespace Rivu {
namespace {
	// Within this time, every equal message is a copy.
	constexpr double REPEAT_SECONDS = 0.04;

	// What ends with the connection. All names in it are short ones, see MessageNames.
	struct ConnectionState {
		OnceOnlyRequests onceOnly;
		SentQueries queries;
		// The last message of each name, until the next request of that name.
		map<Text, ReceivedMessage> latestMessages;
	};
	ConnectionState connection;

	// When each message last arrived.
	PerPlayer<map<Text, Time::Moment>> arrivalTimes;

	// What the game has learned about names since its start. This holds for every connection and player.
	struct KnownNames {
		set<Text> onceOnly;
		set<Text> queries;
		// Messages that could not be read. The first failure does not count as an arrival, the next ones do.
		set<Text> damagedMessages;
	};
	KnownNames knownNames;

	// Ids are never used again, so these outlive connections and players, too.
	struct RequestIds {
		// The next request gets the number after this one.
		RequestId latest = 0;
		// The one that Watch returns: the last ONCE_ONLY request, or else the last query.
		RequestId watched = 0;
		// The last refused ONCE_ONLY request, and those that led to it.
		set<RequestId> refused;
	};
	RequestIds requestIds;

	// Notes what is sent while it lives. An outer watch counts that as its own, unless it has a ONCE_ONLY request already.
	struct RequestWatch {
		~RequestWatch()
		{
			if(!requestIds.watched || RequestTracker::IsOpenOnceOnly(outer))
				requestIds.watched = outer;
		}

		const RequestId outer = exchange(requestIds.watched, 0);
	};

	// Facts about the message that is being delivered.
	struct MessageFacts {
		// The cause of gains and requests, see SetCause.
		Text messageName;
		// Whether it refuses a query, or contains nothing.
		bool isRefused = false;
		// Whether it answers a request that has not timed out.
		bool isAnswer = false;
		// The query that it answers, as it was before; reopened when a listener could not read the message.
		optional<SentQuery> answeredQuery;
		// The requests that led to it. They also wait for the answers to requests that its listeners send.
		set<RequestId> causes;
	};
	MessageFacts currentMessage;

	using Verdict = RequestTracker::Verdict;

	// Whether a message of this name contains a state, so that a refusal is no answer.
	bool HasState(const Text &name) { return MessageNames::HasState(name) || knownNames.queries.contains(name); }

	bool IsRefusal(const Json &message)
	{
		Json result = message.At("result");
		int code = 0;
		if(result.IsObject())
			RunGuarded("code", [&] { READ(result, code); });
		return code != 0;
	}

	// An answer with nothing but "action" and "code" contains no state.
	bool IsEmpty(const Json &message)
	{
		const Json result = message.At("result");
		return result.IsObject() && result.Size() <= int(result.Has("action")) + int(result.Has("code"));
	}

	void BeginQuery(const Text &name)
	{
		const RequestId id = ++requestIds.latest;
		// A request waits for the queries that follow a query's answer, but not for those after a ONCE_ONLY answer.
		connection.queries.Begin(name, id, currentMessage.answeredQuery ? currentMessage.causes : set<RequestId>());
		if(!RequestTracker::IsOpenOnceOnly(requestIds.watched))
			requestIds.watched = id;
	}

	Verdict SettleQuery(const Text &name)
	{
		const optional<SentQueries::Answer> answer = connection.queries.Settle(name);
		if(!answer)
			return Verdict::DELIVER;
		currentMessage.isAnswer = answer->isInTime;
		currentMessage.answeredQuery = answer->query;
		currentMessage.causes = answer->query.Waiting();
		return answer->isTooLate ? Verdict::TOO_LATE : Verdict::DELIVER;
	}

	// Ends the ONCE_ONLY request that a message answers.
	Verdict SettleOnceOnly(const Text &name, const Json &message, size_t hash)
	{
		const OnceOnlyRequests::Answer answer = connection.onceOnly.Settle(name, message, hash);
		if(answer.isCopy)
			return Verdict::DROP;
		if(const optional<OnceOnlyRequest> &request = answer.request) {
			currentMessage.isAnswer = request->IsPending();
			GainLedger::SetRequestTime(request->startTime);
			currentMessage.causes = request->waitingRequests;
			currentMessage.causes.insert(request->id);
			if(IsRefusal(message))
				requestIds.refused = currentMessage.causes;
		}
		return Verdict::DELIVER;
	}
}

bool RequestTracker::Begin(const Json &request, RequestKind kind, Attempt attempt)
{
	const Text name = MessageNames::Short(MessageNames::Of(request));
	const Text text = request.Dump();
	connection.latestMessages.erase(name);
	if(kind == RequestKind::QUERY) {
		knownNames.queries.insert(name);
		if(attempt == Attempt::FIRST)
			QueryRetries::Keep(name, request);
	}
	if(kind != RequestKind::ONCE_ONLY) {
		if(attempt == Attempt::FIRST)
			BeginQuery(name);
		else
			connection.queries.Repeat(name);
		return true;
	}

	knownNames.onceOnly.insert(name);
	if(const OnceOnlyRequest *pending = connection.onceOnly.FindPending(text)) {
		requestIds.watched = pending->id;
		Log::Info("pending already: " + name);
		return false;
	}

	requestIds.watched = ++requestIds.latest;
	connection.onceOnly.Add({
		.id = requestIds.watched,
		.name = name,
		.text = text,
		.params = request.At("params"),
		.startTime = Time::Now(),
		.waitingRequests = currentMessage.causes,
	});
	return true;
}

RequestTracker::Verdict RequestTracker::OnMessage(const Text &key, const Json &message)
{
	currentMessage = {};
	GainLedger::SetRequestTime(nullopt);
	const Text name = MessageNames::Short(key);
	currentMessage.messageName = name;
	QueryRetries::OnMessage(name);

	const bool isEmpty = QueryRetries::IsKept(name) && IsEmpty(message);
	currentMessage.isRefused = !WasSentOnceOnly(name) && (isEmpty || (HasState(name) && IsRefusal(message)));
	if(currentMessage.isRefused) {
		const bool isSecond = QueryRetries::OnRefusal(name) == 2;
		if(!isSecond || isEmpty)
			return Verdict::DROP;
	}

	const size_t hash = std::hash<Text>()(message.Dump());
	auto last = connection.latestMessages.find(name);
	if(last != connection.latestMessages.end() && last->second.hash == hash && !Time::IsOlder(last->second.time, REPEAT_SECONDS)) {
		Log::Info("dropped a copy that came at once: " + key);
		return Verdict::DROP;
	}
	connection.latestMessages[name] = {hash, Time::Now()};

	const bool isDueOnce = MessageNames::IsUnique(name) || knownNames.onceOnly.contains(name);
	const Verdict verdict = isDueOnce ? SettleOnceOnly(name, message, hash) : SettleQuery(name);
	if(verdict == Verdict::DROP)
		Log::Info("dropped a copy: " + key);
	return verdict;
}

void RequestTracker::FinishMessage(const Text &key, bool isRead)
{
	Text name = MessageNames::Short(key);
	if(!isRead && currentMessage.isAnswer && WasSentOnceOnly(name))
		EventCenter::Trigger("evt_answer_missed");
	if((currentMessage.isRefused || !isRead) && currentMessage.answeredQuery)
		connection.queries.Reopen(name, *currentMessage.answeredQuery);
	if(currentMessage.isRefused || (!isRead && knownNames.damagedMessages.insert(name).second))
		return;

	arrivalTimes[name] = Time::Now();
	if(!isRead)
		return;
	knownNames.damagedMessages.erase(name);
	QueryRetries::Drop(name);
}

void RequestTracker::Update()
{
	currentMessage = {};
	GainLedger::SetRequestTime(nullopt);

	if(connection.onceOnly.TimeOut())
		EventCenter::Trigger("evt_answer_missed");
}

void RequestTracker::ForgetRequests()
{
	QueryRetries::DropAll();
	connection = {};
	currentMessage.answeredQuery.reset();
	currentMessage.causes.clear();
}

bool RequestTracker::WasSentOnceOnly(const Text &key) { return knownNames.onceOnly.contains(MessageNames::Short(key)); }

bool RequestTracker::HasOpenQuery(const Text &key) { return connection.queries.Has(MessageNames::Short(key)) && !WasSentOnceOnly(key); }

Text RequestTracker::AwaitedOnceOnly() { return connection.onceOnly.AwaitedName(); }

bool RequestTracker::HasArrived(const Text &key, Time::Moment since)
{
	auto arrival = arrivalTimes.find(MessageNames::Short(key));
	return arrival != arrivalTimes.end() && arrival->second > since;
}

RequestId RequestTracker::Watch(const function<void()> &send)
{
	const RequestWatch watch;
	const RequestId previousLatest = requestIds.latest;
	send();
	const RequestId sent = requestIds.watched;
	connection.queries.LetWait(sent, previousLatest);
	return sent;
}

bool RequestTracker::IsOpenOnceOnly(RequestId id) { return connection.onceOnly.IsOpen(id); }

bool RequestTracker::IsPending(RequestId id) { return id && (connection.onceOnly.IsPending(id) || connection.queries.IsPending(id)); }

bool RequestTracker::IsChainPending(RequestId id)
{
	return connection.onceOnly.IsChainOpen(id) || connection.queries.IsWaiting(id, &HasState);
}

bool RequestTracker::IsRefused(RequestId id) { return requestIds.refused.contains(id); }
bool RequestTracker::IsAnswer() { return currentMessage.isAnswer; }
bool RequestTracker::IsAnswerTo(RequestId id) { return currentMessage.causes.contains(id); }

set<RequestId> RequestTracker::CurrentCauses() { return currentMessage.causes; }

void RequestTracker::SendFor(const set<RequestId> &causes, const function<void()> &send)
{
	const set<RequestId> outer = exchange(currentMessage.causes, causes);
	send();
	currentMessage.causes = outer;
}

void RequestTracker::SetCause(const Text &key) { currentMessage.messageName = MessageNames::Short(key); }
const Text &RequestTracker::CurrentMessageName() { return currentMessage.messageName; }

LISTEN("evt_other_player") { RequestTracker::ForgetRequests(); }
}
