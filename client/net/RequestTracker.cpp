#include "RequestTracker.h"

#include "CurrentMessage.h"
#include "EventCenter.h"
#include "GainLedger.h"
#include "Intent.h"
#include "Listen.h"
#include "PerPlayer.h"
#include "QueryRetries.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	// Messages that never repeat, as each names a fish, a level, a task or an order that occurs only once.
	const set<Text, less<>> UNIQUE_MESSAGES{"catch_success", "catch_boss", "catch_begin", "round_catch_gain", "lvup", "new_lvup",
		"user_level_up", "hall_daily_task_system_reward", "hall_daily_task_system_super_reward", "hall_new_daily_task_system",
		"hall_new_super_task_system", "golden_pig_kill_reward", "drill_explode", "sbomb_burst", "drammer_fire", "rulaishenzhang_fire",
		"dragonplate_get", "store_fish_order_transaction", "store_config_slot_order_transaction"};

	// After this time a request counts as unanswered.
	constexpr double TIMEOUT_SECONDS = 15;
	// After this time its answer counts as missed.
	constexpr double MISSED_SECONDS = 25;
	constexpr double FORGET_SECONDS = 60;
	// An equal message within this time is a copy if the first one has answered a request.
	constexpr double COPY_SECONDS = 20;
	// Within this time, every equal message is a copy.
	constexpr double REPEAT_SECONDS = 0.04;
	constexpr size_t MAX_REMEMBERED = 64;

	struct OnceOnly {
		int number;
		Text name;
		// The whole request as text.
		Text text;
		Json params;
		Time::Moment startTime;
		// The button presses that wait for this answer, too.
		set<int> presses;
		// MISSED: no answer is expected any more, and "evt_answer_missed" has told so.
		enum { PENDING, TIMED_OUT, MISSED } state = PENDING;
	};

	// The queries of one name.
	struct QueryState {
		// The numbers of the unanswered queries, with the times of sending.
		map<int, Time::Moment> pending;
		// The button presses that wait for this answer, too.
		set<int> presses;
		Intent intent;
		Time::Moment lastSendTime;
		// The number of answers that may still arrive.
		int awaitedAnswers;
		bool isAnswered;
	};

	struct Received {
		size_t hash;
		Time::Moment time;
	};

	// When each message last arrived.
	PerPlayer<map<Text, Time::Moment>> arrivalTimes;
	// Messages that could not be read. The first failure does not count as an arrival, the next ones do.
	set<Text> damagedMessages;
	vector<OnceOnly> onceOnly;
	// Names without the prefixes of tables and halls, see ShortName.
	set<Text> onceOnlyNames;
	// Messages with a state, for which a refusal is no answer: those of all queries, and these, which answer under other names.
	set<Text> stateMessages{"room_list", "table_info", "update_notify", "custom_rank", "get_gift_store", "get_achievement_detail",
		"miniGame_info", "fortune_quest_info", "hall_task_system_update", "hall_daily_task_system_update",
		"hall_daily_task_system_super_update", "fortune_boss_update", "fortune_quest_novice_task_update", "slot_new_user_task_update",
		"notify_monopoly_info", "notify_pirate_info", "peal_present_res_info", "cmp_rank_competition_drop_info", "cmptt_task_rank",
		"send_robot_info"};
	map<Text, QueryState> queryStates;
	// The last refused ONCE_ONLY request, and the button presses that led to it.
	set<int> refusedRequests;
	// Messages of the last COPY_SECONDS that answer ONCE_ONLY requests.
	map<Text, deque<Received>> received;
	// The last message of each name, until the next request of that name.
	map<Text, Received> latestMessages;
	// The number that Watch returns: that of the last ONCE_ONLY request, or else of the last query.
	int lastRequest = 0;
	// The number of requests so far, which numbers the next one.
	int requestCount = 0;

	// Facts about the message that is being delivered.
	struct Delivery {
		// Whether it refuses a query, or contains nothing.
		bool isRefused = false;
		// Whether it answers a request that has not timed out.
		bool isAnswer = false;
		// The query that it answers; restored when a listener could not read the message.
		optional<QueryState> answeredQuery;
		// The button presses that led to it. Requests sent by its listeners belong to them, too.
		set<int> causingPresses;
	};
	Delivery delivery;

	Text ShortName(Text name)
	{
		// The relief at a table is answered under the lobby's name.
		if(name == "table_call2_get_benefits")
			return "fish_benefits_get";
		if(name == "new_activity_update")
			return "new_activity";
		for(string_view prefix : {"table_call2_", "table_call_", "game_", "user_"}) {
			if(name.starts_with(prefix))
				return name.substr(prefix.size());
		}
		return name;
	}

	bool IsRefusal(const Json &message)
	{
		Json result = message.At("result");
		int32_t code = 0;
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

	void BeginQuery(const Text &name, Attempt attempt)
	{
		QueryState &query = queryStates[name];
		if(attempt == Attempt::FIRST) {
			erase_if(query.pending, [](const auto &request) { return Time::IsOlder(request.second, TIMEOUT_SECONDS); });
			query.pending[++requestCount] = Time::Now();
			// A button press includes the queries that follow a query's answer, but not those after a ONCE_ONLY answer.
			if(delivery.answeredQuery)
				query.presses.insert(delivery.causingPresses.begin(), delivery.causingPresses.end());
			query.intent = Intent::Latest();
			query.lastSendTime = Time::Now();
			query.isAnswered = false;
			if(!RequestTracker::IsOnceOnly(lastRequest))
				lastRequest = requestCount;
		}

		++query.awaitedAnswers;
	}

	// Finds the query that a message answers. Returns whether the player no longer waits for the answer, or has got it before.
	bool MatchQuery(const Text &name)
	{
		auto found = queryStates.find(name);
		if(found == queryStates.end())
			return false;
		QueryState &query = found->second;

		delivery.isAnswer = !query.pending.empty() && !Time::IsOlder(query.lastSendTime, TIMEOUT_SECONDS);
		delivery.answeredQuery = query;
		--delivery.answeredQuery->awaitedAnswers;
		delivery.causingPresses = query.presses;
		for(const auto &[number, sent] : query.pending)
			delivery.causingPresses.insert(number);
		query.pending.clear();
		query.presses.clear();

		const bool isOld = Time::IsOlder(query.lastSendTime, FORGET_SECONDS);
		const bool isCopy = exchange(query.isAnswered, true);
		const bool isCurrent = query.intent.IsCurrent();
		if(--query.awaitedAnswers <= 0 || isOld)
			queryStates.erase(found);
		return isCopy ? !isOld : !isCurrent;
	}

	// Whether the message can answer that request: parameters that both contain, such as a letter's id, must be equal.
	bool IsAnswerTo(const OnceOnly &request, const Json &message)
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

	// Prefers a request with equal parameters, then a pending one, so that a lost answer does not shift all later answers.
	auto FindRequest(const Text &name, const Json &message)
	{
		auto rank = [&](const OnceOnly &request) {
			return request.name != name ? 0 : 1 + 2 * IsAnswerTo(request, message) + (request.state == OnceOnly::PENDING);
		};
		auto best = ranges::max_element(onceOnly, {}, rank);
		return best != onceOnly.end() && rank(*best) ? best : onceOnly.end();
	}

	// Finds the request that a message answers, and ends it. False for a copy of an earlier message: two equal purchases get equal
	// answers, so an equal message is a copy only while no request is pending.
	bool MatchOnceOnly(const Text &name, const Json &message, size_t hash)
	{
		auto request = FindRequest(name, message);

		deque<Received> &earlier = received[name];
		while(!earlier.empty() && (earlier.size() > MAX_REMEMBERED || Time::IsOlder(earlier.front().time, COPY_SECONDS)))
			earlier.pop_front();

		const bool isKnown = ranges::find(earlier, hash, &Received::hash) != earlier.end();
		if(isKnown && (UNIQUE_MESSAGES.contains(name) || request == onceOnly.end()))
			return false;
		earlier.push_back({hash, Time::Now()});
		if(request == onceOnly.end())
			return true;

		delivery.isAnswer = request->state == OnceOnly::PENDING;
		GainLedger::SetRequestTime(request->startTime);
		delivery.causingPresses = request->presses;
		delivery.causingPresses.insert(request->number);
		if(IsRefusal(message))
			refusedRequests = delivery.causingPresses;
		onceOnly.erase(request);
		return true;
	}
}

bool RequestTracker::Begin(const Json &request, RequestKind kind, Attempt attempt)
{
	const Text name = ShortName(NameOf(request));
	const Text text = request.Dump();
	latestMessages.erase(name);
	if(kind == RequestKind::QUERY) {
		stateMessages.insert(name);
		if(attempt == Attempt::FIRST)
			QueryRetries::Keep(name, request);
	}
	if(kind != RequestKind::ONCE_ONLY) {
		BeginQuery(name, attempt);
		return true;
	}

	onceOnlyNames.insert(name);
	auto isPending = [&](const OnceOnly &other) { return other.state == OnceOnly::PENDING && other.text == text; };
	auto pending = ranges::find_if(onceOnly, isPending);
	if(pending != onceOnly.end()) {
		lastRequest = pending->number;
		Log::Info("pending already: " + name);
		return false;
	}

	lastRequest = ++requestCount;
	onceOnly.push_back({
		.number = lastRequest,
		.name = name,
		.text = text,
		.params = request.At("params"),
		.startTime = Time::Now(),
		.presses = delivery.causingPresses,
	});
	return true;
}

bool RequestTracker::OnMessage(const Text &key, const Json &message)
{
	delivery = {};
	GainLedger::SetRequestTime(0);
	CurrentMessage::SetTooLate(false);
	const Text name = ShortName(key);
	currentMessageName = name;
	QueryRetries::OnMessage();

	const bool isEmpty = QueryRetries::IsKept(name) && IsEmpty(message);
	delivery.isRefused = !IsOnceOnly(name) && (isEmpty || (stateMessages.contains(name) && IsRefusal(message)));
	if(delivery.isRefused) {
		const bool isSecond = QueryRetries::CountRefusal(name) == 2;
		if(!isSecond || isEmpty)
			return false;
	}

	const size_t hash = std::hash<Text>()(message.Dump());
	auto last = latestMessages.find(name);
	if(last != latestMessages.end() && last->second.hash == hash && !Time::IsOlder(last->second.time, REPEAT_SECONDS)) {
		Log::Info("told twice at once: " + key);
		return false;
	}
	latestMessages[name] = {hash, Time::Now()};

	if(!UNIQUE_MESSAGES.contains(name) && !onceOnlyNames.contains(name)) {
		CurrentMessage::SetTooLate(MatchQuery(name));
		return true;
	}
	if(MatchOnceOnly(name, message, hash))
		return true;
	Log::Info("told twice: " + key);
	return false;
}

void RequestTracker::FinishMessage(const Text &key, bool isRead)
{
	Text name = ShortName(key);
	if(!isRead && delivery.isAnswer && IsOnceOnly(name))
		EventCenter::Trigger("evt_answer_missed");
	if((delivery.isRefused || !isRead) && delivery.answeredQuery)
		queryStates[name] = *delivery.answeredQuery;
	if(delivery.isRefused || (!isRead && damagedMessages.insert(name).second))
		return;

	arrivalTimes[name] = Time::Now();
	if(!isRead)
		return;
	damagedMessages.erase(name);
	QueryRetries::Drop(name);
}

void RequestTracker::Update()
{
	delivery = {};
	GainLedger::SetRequestTime(0);
	currentMessageName.clear();

	bool isMissed = false;
	for(OnceOnly &request : onceOnly) {
		if(request.state == OnceOnly::PENDING && Time::IsOlder(request.startTime, TIMEOUT_SECONDS)) {
			Log::Warning("no answer to " + request.name);
			request.state = OnceOnly::TIMED_OUT;
		}

		// Waits longer than the timeout, as a late answer says more about the reward than a new request.
		if(request.state != OnceOnly::MISSED && Time::IsOlder(request.startTime, MISSED_SECONDS)) {
			request.state = OnceOnly::MISSED;
			isMissed = true;
		}
	}

	if(isMissed)
		EventCenter::Trigger("evt_answer_missed");
	erase_if(onceOnly, [](const OnceOnly &request) { return Time::IsOlder(request.startTime, FORGET_SECONDS); });
}

void RequestTracker::OnDisconnect()
{
	QueryRetries::DropAll();
	queryStates.clear();
	received.clear();
	latestMessages.clear();
	onceOnly.clear();
}

Text RequestTracker::NameOf(const Json &request)
{
	Text cmd, action;
	READ(request, cmd);
	if(Json params = request.At("params"); params.IsObject())
		READ(params, action);
	return action.empty() ? cmd : cmd + "_" + action;
}

bool RequestTracker::IsOnceOnly(const Text &key) { return onceOnlyNames.contains(ShortName(key)); }
bool RequestTracker::IsOnceOnly(int number) { return ranges::find(onceOnly, number, &OnceOnly::number) != onceOnly.end(); }
bool RequestTracker::IsQuery(const Text &key) { return queryStates.contains(ShortName(key)) && !IsOnceOnly(key); }

Text RequestTracker::FirstPending()
{
	auto pending = ranges::find_if(onceOnly, [](const OnceOnly &request) { return request.state != OnceOnly::MISSED; });
	return pending == onceOnly.end() ? "" : pending->name;
}

bool RequestTracker::CanCost(const Text &key)
{
	static const set<Text> OTHER_PAID_REQUESTS{"setName", "gup", "wpForge", "skill"};
	const Text name = ShortName(key);
	const Text lower = Texts::Lower(name);
	return Texts::Contains(lower, "buy") || Texts::Contains(lower, "order_transaction") || OTHER_PAID_REQUESTS.contains(name);
}

bool RequestTracker::HasArrived(const Text &key, Time::Moment since)
{
	auto arrival = arrivalTimes.find(ShortName(key));
	return arrival != arrivalTimes.end() && arrival->second > since;
}

int RequestTracker::Watch(const function<void()> &send)
{
	const int previousRequest = exchange(lastRequest, 0);
	const int previousCount = requestCount;
	send();
	const int sent = lastRequest;
	for(auto &[name, query] : queryStates) {
		if(!query.pending.empty() && query.pending.rbegin()->first > previousCount)
			query.presses.insert(sent);
	}
	if(!sent || IsOnceOnly(previousRequest))
		lastRequest = previousRequest;
	return sent;
}

bool RequestTracker::IsPending(int number)
{
	auto isOnceOnly = [number](const OnceOnly &request) {
		return request.number == number && request.state == OnceOnly::PENDING && !Time::IsOlder(request.startTime, TIMEOUT_SECONDS);
	};
	auto isQuery = [number](const auto &entry) {
		auto request = entry.second.pending.find(number);
		return request != entry.second.pending.end() && !Time::IsOlder(request->second, TIMEOUT_SECONDS);
	};
	return number && (ranges::any_of(onceOnly, isOnceOnly) || ranges::any_of(queryStates, isQuery));
}

bool RequestTracker::IsUnanswered(int number)
{
	auto isOnceOnly = [number](const OnceOnly &request) { return request.number == number || request.presses.contains(number); };
	auto isQuery = [number](const auto &entry) {
		const auto &[name, query] = entry;
		return stateMessages.contains(name) && (query.pending.contains(number) || query.presses.contains(number));
	};
	return ranges::any_of(onceOnly, isOnceOnly) || ranges::any_of(queryStates, isQuery);
}

bool RequestTracker::IsRefused(int number) { return refusedRequests.contains(number); }
bool RequestTracker::IsAnswer() { return delivery.isAnswer; }

LISTEN("evt_other_player", Args) { RequestTracker::OnDisconnect(); }
}
