#include "RequestTracker.h"

#include "EventCenter.h"
#include "Intent.h"
#include "Listen.h"
#include "PerPlayer.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	// Messages that never repeat, as each names a fish, a level, a task or an order that occurs only once.
	const set<Text, less<>> UNIQUE_MESSAGES{"catch_success", "catch_boss", "catch_begin", "round_catch_gain", "lvup", "new_lvup",
		"user_level_up", "hall_daily_task_system_reward", "hall_daily_task_system_super_reward", "hall_new_daily_task_system",
		"hall_new_super_task_system", "golden_pig_kill_reward", "drill_explode", "sbomb_burst", "drammer_fire", "rulaishenzhang_fire",
		"dragonplate_get", "store_fish_order_transaction", "store_config_slot_order_transaction"};

	constexpr double TIMEOUT_SECONDS = 15, MISSED_SECONDS = 25, FORGET_SECONDS = 60, COPY_SECONDS = 20, REPEAT_SECONDS = 0.04;
	// Seconds until an unanswered query is repeated; they double with each retry.
	constexpr double RETRY_SECONDS = 6;
	// After such a silence of the server, queries may be lost. They are repeated GRACE_SECONDS after its next message, as answers may be on
	// their way.
	constexpr double SILENCE_SECONDS = 3, GRACE_SECONDS = 1;
	// Limits the retries after a silence, as the answers of some queries have another name.
	constexpr int MAX_QUICK_RETRIES = 4;
	constexpr size_t MAX_REMEMBERED = 64;

	struct OnceOnly {
		int number;
		Text name, words;
		Json params;
		int64_t begun;
		// The button presses that wait for this answer, too.
		set<int> presses;
		bool isOver = false, isMissed = false;
	};
	struct Query {
		Text name;
		Json request;
		int64_t asked;
		int retries = 0, refusals = 0;
	};
	// The queries of one name: the time of the last one, and how many answers may still arrive.
	struct Asked {
		// The numbers of the unanswered queries, with the times of sending.
		map<int, int64_t> pending;
		// The button presses that wait for this answer, too.
		set<int> presses;
		Intent intent;
		int64_t at;
		int awaited;
		bool isAnswered;
	};
	struct Heard {
		size_t words;
		int64_t at;
	};
	// The time of each message's last arrival.
	PerPlayer<map<Text, int64_t>> arrived;
	// Messages that could not be read. The first failure does not count as an arrival, the next ones do.
	set<Text> damaged;
	vector<OnceOnly> onceOnly;
	// Names without the prefixes of tables and halls, see Short().
	set<Text> onceOnlyNames;
	// Messages with a state, for which a refusal is no answer: those of all queries, and these, which answer under other names.
	set<Text> states{"room_list", "table_info", "update_notify", "custom_rank", "get_gift_store", "get_achievement_detail", "miniGame_info",
		"fortune_quest_info", "hall_task_system_update", "hall_daily_task_system_update", "hall_daily_task_system_super_update",
		"fortune_boss_update", "fortune_quest_novice_task_update", "slot_new_user_task_update", "notify_monopoly_info",
		"notify_pirate_info", "peal_present_res_info", "cmp_rank_competition_drop_info", "cmptt_task_rank", "send_robot_info"};
	vector<Query> queries;
	map<Text, Asked> asked;
	bool isRetrying = false, isRefused = false;
	map<Text, deque<Heard>> heard;
	// The last message of each name, until the next request of that name.
	map<Text, Heard> latest;
	// The number of the last request, and of all requests so far.
	int last = 0, count = 0;
	// The query that the present message answers; restored when a listener could not read the message.
	optional<Asked> heardFor;
	// The button presses that led to the present message. Requests sent by its listeners belong to them, too.
	set<int> pressed;
	// The time of the last message, and the start and end of the last silence.
	int64_t lastHeard = 0, silentSince = 0, spokeAgain = 0;

	bool IsOlder(int64_t moment, double seconds) { return Time::Now() - moment > Time::Micros(seconds); }

	Text Short(Text name)
	{
		// The relief at a table is answered under the lobby's name.
		if(name == "table_call2_get_benefits")
			return "fish_benefits_get";
		if(name == "new_activity_update")
			return "new_activity";
		for(string_view at : {"table_call2_", "table_call_", "game_", "user_"})
			if(name.starts_with(at))
				return name.substr(at.size());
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
		Json result = message.At("result");
		return result.IsObject() && result.Size() <= int(result.Has("action")) + int(result.Has("code"));
	}

	// Repeats a refused query at once. Only the second refusal reaches the listeners.
	bool IsNewRefusal(const Text &name)
	{
		constexpr int MAX_REFUSALS = 2;
		auto query = ranges::find(queries, name, &Query::name);
		if(query == queries.end())
			return false;
		if(++query->refusals < MAX_REFUSALS)
			query->asked = 0;
		return query->refusals == MAX_REFUSALS;
	}

	bool IsDue(const Query &query)
	{
		bool isLost = query.retries < MAX_QUICK_RETRIES && query.asked > silentSince &&
			query.asked < spokeAgain - Time::Micros(SILENCE_SECONDS) && IsOlder(spokeAgain, GRACE_SECONDS);
		return isLost || IsOlder(query.asked, ldexp(RETRY_SECONDS, query.retries));
	}

	void Ask(const Text &name)
	{
		Asked &query = asked[name];
		if(!isRetrying) {
			erase_if(query.pending, [](const auto &request) { return IsOlder(request.second, TIMEOUT_SECONDS); });
			query.pending[++count] = Time::Now();
			// A button press includes the queries that follow a query's answer, but not those after a ONCE_ONLY answer.
			if(heardFor)
				query.presses.insert(pressed.begin(), pressed.end());
			query = {std::move(query.pending), std::move(query.presses), Intent::Latest(), Time::Now(), query.awaited, false};
			if(!RequestTracker::IsOnceOnly(last))
				last = count;
		}
		++query.awaited;
	}

	bool IsTooLate(const Text &name)
	{
		auto known = asked.find(name);
		if(known == asked.end())
			return false;
		Asked &query = known->second;
		RequestTracker::isAnswer = !query.pending.empty() && !IsOlder(query.at, TIMEOUT_SECONDS);
		heardFor = query;
		--heardFor->awaited;
		pressed = query.presses;
		for(const auto &[number, since] : query.pending)
			pressed.insert(number);
		query.pending.clear();
		query.presses.clear();
		bool isOld = IsOlder(query.at, FORGET_SECONDS), isCopy = exchange(query.isAnswered, true);
		bool isWanted = query.intent.IsCurrent();
		if(--query.awaited <= 0 || isOld)
			asked.erase(known);
		return isCopy ? !isOld : !isWanted;
	}

	// Whether the message can answer that request: parameters that both contain, such as a letter's id, must be equal.
	bool IsAnswerTo(const OnceOnly &request, const Json &message)
	{
		Json result = message.At("result");
		if(result.IsObject() && request.params.IsObject())
			for(const auto &[name, value] : request.params.Members())
				if(name != "action" && result.Has(name) && result.At(name).ToText() != value.ToText())
					return false;
		return true;
	}

	// Prefers a request with equal parameters, then a pending one, so that a lost answer does not shift all later answers.
	auto FindRequest(const Text &name, const Json &message)
	{
		auto rank = [&](const OnceOnly &request) {
			return request.name != name ? 0 : 1 + 2 * IsAnswerTo(request, message) + !request.isOver;
		};
		auto best = ranges::max_element(onceOnly, {}, rank);
		return best != onceOnly.end() && rank(*best) ? best : onceOnly.end();
	}
}

bool RequestTracker::HasArrived(const Text &key, int64_t since)
{
	auto known = arrived.find(Short(key));
	return known != arrived.end() && known->second > since;
}

bool RequestTracker::IsQuery(const Text &key) { return asked.contains(Short(key)) && !IsOnceOnly(key); }
bool RequestTracker::IsOnceOnly(const Text &key) { return onceOnlyNames.contains(Short(key)); }
bool RequestTracker::IsOnceOnly(int number) { return ranges::find(onceOnly, number, &OnceOnly::number) != onceOnly.end(); }

bool RequestTracker::CanCost(const Text &key)
{
	static const set<Text> OTHERS{"setName", "gup", "wpForge", "skill"};
	Text name = Short(key), lower = Texts::Lower(name);
	return Texts::Contains(lower, "buy") || Texts::Contains(lower, "order_transaction") || OTHERS.contains(name);
}

Text RequestTracker::Pending()
{
	auto pending = ranges::find(onceOnly, false, &OnceOnly::isMissed);
	return pending == onceOnly.end() ? "" : pending->name;
}

Text RequestTracker::NameOf(const Json &request)
{
	Text cmd, action;
	READ(request, cmd);
	if(Json params = request.At("params"); params.IsObject())
		READ(params, action);
	return action.empty() ? cmd : cmd + "_" + action;
}

bool RequestTracker::Begin(const Json &request, RequestKind kind)
{
	Text name = Short(NameOf(request)), words = request.Dump();
	latest.erase(name);
	if(kind == RequestKind::QUERY) {
		states.insert(name);
		auto known = ranges::find_if(queries, [&](const Query &other) { return other.name == name && other.request.Dump() == words; });
		if(known != queries.end()) {
			known->asked = Time::Now();
			known->retries *= isRetrying;
		}
		else
			queries.push_back({name, request, Time::Now()});
	}
	if(kind != RequestKind::ONCE_ONLY) {
		Ask(name);
		return true;
	}
	onceOnlyNames.insert(name);
	auto pending = ranges::find_if(onceOnly, [&](const OnceOnly &other) { return !other.isOver && other.words == words; });
	if(pending != onceOnly.end()) {
		last = pending->number;
		Log::Info("pending already: " + name);
		return false;
	}
	onceOnly.push_back({last = ++count, name, words, request.At("params"), Time::Now(), pressed});
	return true;
}

// Two equal purchases get equal answers, so an identical message is a duplicate only while no request is pending.
bool RequestTracker::OnMessage(const Text &key, const Json &message)
{
	isAnswer = Intent::isTooLate = false;
	heardFor.reset();
	pressed.clear();
	Text name = currentMessage = Short(key);
	if(int64_t before = exchange(lastHeard, Time::Now()); IsOlder(before, SILENCE_SECONDS)) {
		silentSince = before;
		spokeAgain = lastHeard;
	}
	bool isAsked = ranges::count(queries, name, &Query::name);
	bool isEmpty = isAsked && IsEmpty(message);
	isRefused = !IsOnceOnly(name) && (isEmpty || (states.contains(name) && IsRefusal(message)));
	if(isRefused && (!IsNewRefusal(name) || isEmpty))
		return false;
	bool isNews = UNIQUE_MESSAGES.contains(name);
	size_t words = hash<Text>()(message.Dump());
	auto before = latest.find(name);
	if(before != latest.end() && before->second.words == words && !IsOlder(before->second.at, REPEAT_SECONDS)) {
		Log::Info("told twice at once: " + key);
		return false;
	}
	latest[name] = {words, Time::Now()};
	if(!isNews && !onceOnlyNames.contains(name)) {
		Intent::isTooLate = IsTooLate(name);
		return true;
	}
	auto request = FindRequest(name, message);
	deque<Heard> &known = heard[name];
	while(!known.empty() && (known.size() > MAX_REMEMBERED || IsOlder(known.front().at, COPY_SECONDS)))
		known.pop_front();
	if(ranges::find(known, words, &Heard::words) != known.end() && (isNews || request == onceOnly.end())) {
		Log::Info("told twice: " + key);
		return false;
	}
	known.push_back({words, Time::Now()});
	if(request != onceOnly.end()) {
		isAnswer = !request->isOver;
		pressed = request->presses;
		pressed.insert(request->number);
		if(IsRefusal(message))
			refused = pressed;
		onceOnly.erase(request);
	}
	return true;
}

void RequestTracker::FinishMessage(const Text &key, bool isRead)
{
	Text name = Short(key);
	if(!isRead && isAnswer && IsOnceOnly(name))
		EventCenter::Trigger("evt_answer_missed");
	if((isRefused || !isRead) && heardFor)
		asked[name] = *heardFor;
	if(isRefused || (!isRead && damaged.insert(name).second))
		return;
	arrived[name] = Time::Now();
	if(!isRead)
		return;
	damaged.erase(name);
	erase_if(queries, [&](const Query &query) { return query.name == name; });
}

void RequestTracker::Update()
{
	isAnswer = false;
	currentMessage.clear();
	heardFor.reset();
	pressed.clear();
	bool isMissed = false;
	for(OnceOnly &request : onceOnly) {
		if(!request.isOver && IsOlder(request.begun, TIMEOUT_SECONDS)) {
			Log::Warning("no answer to " + request.name);
			request.isOver = true;
		}
		// Waits longer than the timeout, as a late answer says more about the reward than a new request.
		if(IsOlder(request.begun, MISSED_SECONDS))
			isMissed |= !exchange(request.isMissed, true);
	}
	if(isMissed)
		EventCenter::Trigger("evt_answer_missed");
	erase_if(onceOnly, [](const OnceOnly &request) { return IsOlder(request.begun, FORGET_SECONDS); });
}

void RequestTracker::Retry(void (*ask)(const Json &))
{
	vector<Json> missing;
	for(Query &query : queries)
		if(IsDue(query)) {
			++query.retries;
			missing.push_back(query.request);
		}
	isRetrying = true;
	ranges::for_each(missing, ask);
	isRetrying = false;
}

void RequestTracker::RetryNow()
{
	for(Query &query : queries)
		query.asked = query.retries = query.refusals = 0;
}

void RequestTracker::OnDisconnect()
{
	queries.clear();
	asked.clear();
	heard.clear();
	latest.clear();
	onceOnly.clear();
}

LISTEN("evt_other_player", Args) { RequestTracker::OnDisconnect(); }

// The table's scene has ended, so the table answers no more queries.
LISTEN("evt_enter_scene", Args)
{
	erase_if(queries, [](const Query &query) { return query.request.At("cmd").ToText().starts_with("table_call"); });
}

int RequestTracker::Watch(const function<void()> &send)
{
	int before = exchange(last, 0), earlier = count;
	send();
	int sent = last;
	for(auto &[name, query] : asked)
		if(!query.pending.empty() && query.pending.rbegin()->first > earlier)
			query.presses.insert(sent);
	if(!sent || IsOnceOnly(before))
		last = before;
	return sent;
}

bool RequestTracker::IsUnanswered(int number)
{
	return ranges::any_of(onceOnly,
			   [number](const OnceOnly &request) { return request.number == number || request.presses.contains(number); }) ||
		ranges::any_of(asked, [number](const auto &query) {
			return states.contains(query.first) && (query.second.pending.contains(number) || query.second.presses.contains(number));
		});
}

bool RequestTracker::IsPending(int number)
{
	auto isPending = [number](const auto &query) {
		auto request = query.second.pending.find(number);
		return request != query.second.pending.end() && !IsOlder(request->second, TIMEOUT_SECONDS);
	};
	return number && (ranges::any_of(onceOnly, [&](const OnceOnly &request) {
		return request.number == number && !request.isOver && !IsOlder(request.begun, TIMEOUT_SECONDS);
	}) || ranges::any_of(asked, isPending));
}
}
