#include "RequestTracker.h"

#include "EventCenter.h"
#include "Listen.h"
#include "PerPlayer.h"
#include "Time.h"
#include "Wish.h"

using namespace std;

namespace Rivu {
namespace {
	// What the server never says the same twice: each names a fish, a level, a task or an order that comes but once.
	const set<Text, less<>> NEWS{"catch_success", "catch_boss", "catch_begin", "round_catch_gain", "lvup", "new_lvup", "user_level_up",
		"hall_daily_task_system_reward", "hall_daily_task_system_super_reward", "hall_new_daily_task_system", "hall_new_super_task_system",
		"golden_pig_kill_reward", "drill_explode", "sbomb_burst", "drammer_fire", "rulaishenzhang_fire", "dragonplate_get",
		"store_fish_order_transaction", "store_config_slot_order_transaction"};

	constexpr double TIMEOUT = 15, MISSED_AFTER = 25, FORGOTTEN_AFTER = 60, REMEMBERED_FOR = 20, AT_ONCE = 0.04;
	// A query is sent again after so many seconds, then after twice as many each time.
	constexpr double RETRY_AFTER = 6;
	// A server that speaks again after so long a silence may have lost what it was asked in it; what is on its way comes first.
	constexpr double SILENCE = 3, GRACE = 1;
	// Some are answered under another name.
	constexpr int IN_VAIN = 4;
	constexpr size_t MAX_REMEMBERED = 64;

	struct OnceOnly {
		int number;
		Text name, words;
		Json params;
		int64_t begun;
		// What was pressed, and needs this answer, too.
		set<int> presses;
		bool isOver = false, isMissed = false;
	};
	struct Query {
		Text name;
		Json request;
		int64_t asked;
		int retries = 0, refusals = 0;
	};
	// When somebody asked for something, and how many answers may still come.
	struct Asked {
		// Those that have no answer yet, and since when.
		map<int, int64_t> pending;
		// What was pressed, and needs this answer, too.
		set<int> presses;
		Wish wish;
		int64_t at;
		int awaited;
		bool isAnswered;
	};
	struct Heard {
		size_t words;
		int64_t at;
	};
	// When each message came last.
	PerPlayer<map<Text, int64_t>> come;
	// What could not be read is asked for once more, and then taken as it is until it can be.
	set<Text> damaged;
	vector<OnceOnly> onceOnly;
	// What tables and halls do under several names is one thing: "gup", "game_hitNian", "growth_gift_buy".
	set<Text> onceOnlyNames;
	// What tells how things stand, so that a refusal of it is no answer: all that is asked for as a QUERY, and what comes under other names.
	set<Text> states{"room_list", "table_info", "update_notify", "custom_rank", "get_gift_store", "get_achievement_detail", "miniGame_info", "fortune_quest_info",
		"hall_task_system_update", "hall_daily_task_system_update", "hall_daily_task_system_super_update", "fortune_boss_update", "fortune_quest_novice_task_update",
		"slot_new_user_task_update", "notify_monopoly_info", "notify_pirate_info", "peal_present_res_info", "cmp_rank_competition_drop_info", "cmptt_task_rank", "send_robot_info"};
	vector<Query> queries;
	map<Text, Asked> asked;
	bool isRetrying = false, isRefused = false;
	map<Text, deque<Heard>> heard;
	// The last one of each name, unless somebody has asked for the next.
	map<Text, Heard> latest;
	// Of the last request, and how many there were.
	int last = 0, count = 0;
	// What the message that is being heard answers; when nobody can use it, that is asked for still.
	optional<Asked> heardFor;
	// What was pressed for it: that is not done before what is ordered now has its answer, too.
	set<int> pressed;
	// The last message, and the last silence.
	int64_t lastHeard = 0, silentSince = 0, spokeAgain = 0;

	bool IsOlder(int64_t moment, double seconds) { return Time::Now() - moment > Time::Micros(seconds); }

	Text Short(Text name)
	{
		// The relief at a table is answered as that of the lobby.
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
			Guarded("code", [&] { READ(result, code); });
		return code != 0;
	}

	// It was asked how things stand, and says no more than that all is well.
	bool IsEmpty(const Json &message)
	{
		Json result = message.At("result");
		return result.IsObject() && result.Size() <= int(result.Has("action")) + int(result.Has("code"));
	}

	// What is refused is asked for once more at once. Who then knows what that means hears it, and is left alone.
	bool IsNewRefusal(const Text &name)
	{
		constexpr int TOLD = 2;
		auto query = ranges::find(queries, name, &Query::name);
		if(query == queries.end())
			return false;
		if(++query->refusals < TOLD)
			query->asked = 0;
		return query->refusals == TOLD;
	}

	bool IsDue(const Query &query)
	{
		bool isLost = query.retries < IN_VAIN && query.asked > silentSince && query.asked < spokeAgain - Time::Micros(SILENCE) && IsOlder(spokeAgain, GRACE);
		return isLost || IsOlder(query.asked, ldexp(RETRY_AFTER, query.retries));
	}

	void Ask(const Text &name)
	{
		Asked &query = asked[name];
		if(!isRetrying) {
			erase_if(query.pending, [](const auto &request) { return IsOlder(request.second, TIMEOUT); });
			query.pending[++count] = Time::Now();
			// What a deed lets others ask again is no part of it.
			if(heardFor)
				query.presses.insert(pressed.begin(), pressed.end());
			query = {std::move(query.pending), std::move(query.presses), Wish::Newest(), Time::Now(), query.awaited, false};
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
		RequestTracker::isAnswer = !query.pending.empty() && !IsOlder(query.at, TIMEOUT);
		heardFor = query;
		--heardFor->awaited;
		pressed = query.presses;
		for(const auto &[number, since] : query.pending)
			pressed.insert(number);
		query.pending.clear();
		query.presses.clear();
		bool isOld = IsOlder(query.at, FORGOTTEN_AFTER), isCopy = exchange(query.isAnswered, true);
		bool isWanted = query.wish.Holds();
		if(--query.awaited <= 0 || isOld)
			asked.erase(known);
		return isCopy ? !isOld : !isWanted;
	}

	// Whether a message answers that request as far as both name the same things, a letter or a task.
	bool IsAnswerTo(const OnceOnly &request, const Json &message)
	{
		Json result = message.At("result");
		if(result.IsObject() && request.params.IsObject())
			for(const auto &[name, value] : request.params.Members())
				if(name != "action" && result.Has(name) && result.At(name).ToText() != value.ToText())
					return false;
		return true;
	}

	// An answer that was lost must not shift all later ones: what names the same things comes first, then what is still pending.
	auto FindRequest(const Text &name, const Json &message)
	{
		auto rank = [&](const OnceOnly &request) { return request.name != name ? 0 : 1 + 2 * IsAnswerTo(request, message) + !request.isOver; };
		auto best = ranges::max_element(onceOnly, {}, rank);
		return best != onceOnly.end() && rank(*best) ? best : onceOnly.end();
	}
}

bool RequestTracker::HasCome(const Text &key, int64_t since)
{
	auto known = come.find(Short(key));
	return known != come.end() && known->second > since;
}
bool RequestTracker::IsQuery(const Text &key) { return asked.contains(Short(key)) && !IsOnceOnly(key); }
bool RequestTracker::IsOnceOnly(const Text &key) { return onceOnlyNames.contains(Short(key)); }
bool RequestTracker::IsOnceOnly(int number) { return ranges::find(onceOnly, number, &OnceOnly::number) != onceOnly.end(); }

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

// Two equal purchases get equal answers, so the same words are a copy only while nothing is awaited.
bool RequestTracker::Hear(const Text &key, const Json &message)
{
	isAnswer = Wish::isTooLate = false;
	heardFor.reset();
	pressed.clear();
	Text name = hearing = Short(key);
	if(int64_t before = exchange(lastHeard, Time::Now()); IsOlder(before, SILENCE)) {
		silentSince = before;
		spokeAgain = lastHeard;
	}
	bool isAsked = ranges::count(queries, name, &Query::name);
	bool isEmpty = isAsked && IsEmpty(message);
	isRefused = !IsOnceOnly(name) && (isEmpty || (states.contains(name) && IsRefusal(message)));
	if(isRefused && (!IsNewRefusal(name) || isEmpty))
		return false;
	bool isNews = NEWS.contains(name);
	size_t words = hash<Text>()(message.Dump());
	auto before = latest.find(name);
	if(before != latest.end() && before->second.words == words && !IsOlder(before->second.at, AT_ONCE)) {
		Log::Info("told twice at once: " + key);
		return false;
	}
	latest[name] = {words, Time::Now()};
	if(!isNews && !onceOnlyNames.contains(name)) {
		Wish::isTooLate = IsTooLate(name);
		return true;
	}
	auto request = FindRequest(name, message);
	deque<Heard> &known = heard[name];
	while(!known.empty() && (known.size() > MAX_REMEMBERED || IsOlder(known.front().at, REMEMBERED_FOR)))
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

void RequestTracker::Settle(const Text &key, bool isRead)
{
	Text name = Short(key);
	if(!isRead && isAnswer && IsOnceOnly(name))
		EventCenter::Trigger("evt_answer_missed");
	if((isRefused || !isRead) && heardFor)
		asked[name] = *heardFor;
	if(isRefused || (!isRead && damaged.insert(name).second))
		return;
	come[name] = Time::Now();
	if(!isRead)
		return;
	damaged.erase(name);
	erase_if(queries, [&](const Query &query) { return query.name == name; });
}

void RequestTracker::Update()
{
	isAnswer = false;
	hearing.clear();
	heardFor.reset();
	pressed.clear();
	bool isMissed = false;
	for(OnceOnly &request : onceOnly) {
		if(!request.isOver && IsOlder(request.begun, TIMEOUT)) {
			Log::Warning("no answer to " + request.name);
			request.isOver = true;
		}
		// One that is only late tells more than what is asked for.
		if(IsOlder(request.begun, MISSED_AFTER))
			isMissed |= !exchange(request.isMissed, true);
	}
	if(isMissed)
		EventCenter::Trigger("evt_answer_missed");
	erase_if(onceOnly, [](const OnceOnly &request) { return IsOlder(request.begun, FORGOTTEN_AFTER); });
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

void RequestTracker::AskNow()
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

// With its scene a table has gone, and nobody is left there to ask.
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
	return ranges::any_of(onceOnly, [number](const OnceOnly &request) { return request.number == number || request.presses.contains(number); }) ||
		ranges::any_of(asked, [number](const auto &query) { return states.contains(query.first) && (query.second.pending.contains(number) || query.second.presses.contains(number)); });
}

bool RequestTracker::IsPending(int number)
{
	auto isPending = [number](const auto &query) {
		auto request = query.second.pending.find(number);
		return request != query.second.pending.end() && !IsOlder(request->second, TIMEOUT);
	};
	return number && (ranges::any_of(onceOnly, [&](const OnceOnly &request) { return request.number == number && !request.isOver && !IsOlder(request.begun, TIMEOUT); }) ||
		ranges::any_of(asked, isPending));
}
}
