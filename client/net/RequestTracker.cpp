#include "RequestTracker.h"

#include "EventCenter.h"
#include "Listen.h"
#include "PerPlayer.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	// What the server never says the same twice: each names a fish, a level, a task or an order that comes but once.
	const set<Text, less<>> NEWS{"catch_success", "catch_boss", "catch_begin", "round_catch_gain", "lvup", "new_lvup", "user_level_up",
		"hall_daily_task_system_reward", "hall_daily_task_system_super_reward", "hall_new_daily_task_system", "hall_new_super_task_system",
		"golden_pig_kill_reward", "drill_explode", "sbomb_burst", "drammer_fire", "rulaishenzhang_fire", "dragonplate_get",
		"store_fish_order_transaction", "store_config_slot_order_transaction"};

	constexpr double SOON = 2, REPEAT_LOCK = 15, ANSWER_TIMEOUT = 25, DUE = 60, REMEMBERED_FOR = 20, AT_ONCE = 0.04, RETRY_AFTER = 7;
	constexpr int MAX_RETRIES = 2;
	constexpr size_t MAX_REMEMBERED = 64;

	struct Deed {
		Text name, words;
		int64_t begun;
		bool isOver, isMissed;
		vector<Callback<void()>> then;
	};
	struct Query {
		Text name;
		Json request;
		int64_t asked;
		int retries;
	};
	// Where the player was when he asked for something, and how many answers may still come.
	struct Asked {
		vector<Text> place;
		int64_t at;
		int awaited;
		bool isAnswered;
	};
	struct Heard {
		size_t words;
		int64_t at;
	};
	PerPlayer<set<Text>> come;
	vector<Deed> deeds;
	// What tables and halls do under several names is one thing: "gup", "game_hitNian", "growth_gift_buy".
	set<Text, less<>> done;
	vector<Query> queries;
	map<Text, Asked> asked;
	bool isRetrying = false;
	map<Text, deque<Heard>> heard;
	// The last one of each name, unless somebody has asked for the next.
	map<Text, Heard> latest;
	// Requests that were not even sent.
	vector<Callback<void()>> unsent;
	optional<size_t> last;

	bool IsOlder(int64_t moment, double seconds) { return Time::Now() - moment > Time::Micros(seconds); }

	Text Short(Text name)
	{
		for(string_view at : {"table_call2_", "table_call_", "game_", "user_"})
			if(name.starts_with(at))
				return name.substr(at.size());
		return name;
	}

	// Requests are named by what they do; some of these are answered by nobody, and asked in vain.
	bool IsWorthAsking(const Text &name)
	{
		constexpr array SIGNS{"info", "get_", "list", "update", "menu", "rank", "data"};
		return ranges::any_of(SIGNS, [&](const char *sign) { return name.find(sign) != Text::npos; });
	}

	vector<Text> Place() { return RequestTracker::place ? RequestTracker::place() : vector<Text>(); }

	void Ask(const Text &name)
	{
		Asked &query = asked[name];
		if(!isRetrying)
			query = {Place(), Time::Now(), query.awaited, false};
		++query.awaited;
	}

	// Who has only closed what he came from may still wait for it.
	bool IsTooLate(const Text &name)
	{
		auto known = asked.find(name);
		if(known == asked.end())
			return false;
		Asked &query = known->second;
		bool isOld = IsOlder(query.at, DUE), isCopy = exchange(query.isAnswered, true);
		bool hasLeft = IsOlder(query.at, SOON) && ranges::any_of(Place(), [&](const Text &here) { return !ranges::count(query.place, here); });
		if(--query.awaited <= 0 || isOld)
			asked.erase(known);
		return isCopy ? !isOld : hasLeft;
	}

	void End(Deed &deed)
	{
		deed.isOver = true;
		for(const Callback<void()> &over : exchange(deed.then, {}))
			if(!over.IsOrphan())
				Guarded("after an answer", [&] { over(); });
	}
}

bool RequestTracker::HasCome(const Text &key) { return come.contains(Short(key)); }
bool RequestTracker::IsQuestion(const Text &key) { return asked.contains(Short(key)) && !IsDeed(key); }
bool RequestTracker::IsDeed(const Text &key) { return done.contains(Short(key)); }

Text RequestTracker::NameOf(const Json &request)
{
	Text cmd, action;
	READ(request, cmd);
	if(Json params = request.At("params"); params.IsObject())
		READ(params, action);
	return action.empty() ? cmd : cmd + "_" + action;
}

bool RequestTracker::Begin(const Json &request, bool isDeed)
{
	Text name = Short(NameOf(request));
	last.reset();
	latest.erase(name);
	Text words = request.Dump();
	if(!isDeed && IsWorthAsking(name)) {
		auto known = ranges::find_if(queries, [&](const Query &other) { return other.name == name && other.request.Dump() == words; });
		if(known == queries.end())
			queries.push_back({name, request, Time::Now(), 0});
		else
			known->asked = Time::Now();
	}
	if(!isDeed) {
		Ask(name);
		return true;
	}
	done.insert(name);
	for(size_t i = 0; i < deeds.size(); ++i)
		if(!deeds[i].isOver && deeds[i].words == words) {
			last = i;
			Log::Info("under way already: " + name);
			return false;
		}
	last = deeds.size();
	deeds.push_back({name, words, Time::Now(), false, false, {}});
	return true;
}

// Two equal purchases get equal answers, so the same words are a copy only while nothing is awaited.
bool RequestTracker::Hear(const Text &key, const Json &message)
{
	isAnswer = isTooLate = false;
	Text name = Short(key);
	come.insert(name);
	bool isNews = NEWS.contains(name);
	size_t words = hash<Text>()(message.Dump());
	auto before = latest.find(name);
	if(before != latest.end() && before->second.words == words && !IsOlder(before->second.at, AT_ONCE)) {
		Log::Info("told twice at once: " + key);
		return false;
	}
	latest[name] = {words, Time::Now()};
	erase_if(queries, [&](const Query &query) { return query.name == name; });
	if(!isNews && !done.contains(name)) {
		isTooLate = IsTooLate(name);
		return true;
	}
	auto deed = ranges::find(deeds, name, &Deed::name);
	deque<Heard> &known = heard[name];
	while(!known.empty() && (known.size() > MAX_REMEMBERED || IsOlder(known.front().at, REMEMBERED_FOR)))
		known.pop_front();
	if(ranges::find(known, words, &Heard::words) != known.end() && (isNews || deed == deeds.end())) {
		Log::Info("told twice: " + key);
		return false;
	}
	known.push_back({words, Time::Now()});
	if(deed != deeds.end()) {
		isAnswer = !deed->isOver;
		Deed answered = std::move(*deed);
		deeds.erase(deed);
		last.reset();
		if(isAnswer)
			End(answered);
	}
	return true;
}

void RequestTracker::Update()
{
	isAnswer = false;
	for(const Callback<void()> &over : exchange(unsent, {}))
		if(!over.IsOrphan())
			Guarded("without an answer", [&] { over(); });
	bool isMissed = false;
	for(size_t i = 0; i < deeds.size(); ++i) {
		if(!deeds[i].isOver && IsOlder(deeds[i].begun, REPEAT_LOCK)) {
			Log::Warning("no answer to " + deeds[i].name);
			End(deeds[i]);
		}
		// One that is only late tells more than what is asked for.
		if(IsOlder(deeds[i].begun, ANSWER_TIMEOUT))
			isMissed |= !exchange(deeds[i].isMissed, true);
	}
	if(isMissed)
		EventCenter::Trigger("evt_answer_missed");
	if(erase_if(deeds, [](const Deed &deed) { return IsOlder(deed.begun, DUE); }))
		last.reset();
}

void RequestTracker::Retry(void (*ask)(const Json &))
{
	vector<Json> missing;
	erase_if(queries, [](const Query &query) { return query.retries == MAX_RETRIES && IsOlder(query.asked, RETRY_AFTER); });
	for(Query &query : queries)
		if(IsOlder(query.asked, RETRY_AFTER)) {
			++query.retries;
			missing.push_back(query.request);
		}
	isRetrying = true;
	ranges::for_each(missing, ask);
	isRetrying = false;
}

void RequestTracker::OnDisconnect()
{
	queries.clear();
	asked.clear();
	last.reset();
	heard.clear();
	latest.clear();
	for(Deed &deed : exchange(deeds, {}))
		End(deed);
}

LISTEN("evt_other_player", Args) { RequestTracker::OnDisconnect(); }

void RequestTracker::Then(const Callback<void()> &over)
{
	if(last && *last < deeds.size() && !deeds[*last].isOver)
		deeds[*last].then.push_back(over);
	else
		unsent.push_back(over);
}
}
