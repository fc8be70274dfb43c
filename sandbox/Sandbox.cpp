/*
 * Finds the answer to each request, runs it as a transaction and then reports what changed in the
 * account. OnRequest lets refuseByPrice go first, which must be set by then, and runs the answer
 * in RunWhole; messages sent meanwhile wait in the transaction and reach the line only if it
 * succeeds. Then the watchers get the earlier item counts, and SendChanges tells the client the
 * rest. Update does what needs no request: it runs the features, saves the account and delivers
 * messages that are due.
 */
#include "Sandbox.h"

#include "DataFiles.h"
#include "DataFiller.h"
#include "NetworkFaults.h"
#include "Registered.h"
#include "client/net/RequestTracker.h"
#include "engine/core/Log.h"
#include "engine/core/RunGuarded.h"
#include "engine/scene/Time.h"
#include "sandbox/calendar/DailyValues.h"

using namespace std;

namespace Rivu {
namespace {
	// The registries are made at their first use, because registrations in other files run before
	// the program starts, in no fixed order among files.
	map<Text, Sandbox::Handler> &Handlers()
	{
		static map<Text, Sandbox::Handler> handlers;
		return handlers;
	}

	vector<Sandbox::AnswerWatcher> &AnswerWatchers()
	{
		static vector<Sandbox::AnswerWatcher> watchers;
		return watchers;
	}

	multimap<Text, void (*)(Sandbox &)> &Preparations()
	{
		static multimap<Text, void (*)(Sandbox &)> preparations;
		return preparations;
	}
}

Sandbox::Sandbox(Text accountFile, ClientLine::Receiver receive) : account(std::move(accountFile)), line(std::move(receive))
{
	// The tracker of requests belongs to the server before this one.
	RequestTracker::ForgetRequests();
}

bool Sandbox::RegisterAnswer(const char *key, Handler handler) { return AddNamed(Handlers(), key, handler); }

bool Sandbox::RegisterPreparation(const char *key, void (*prepare)(Sandbox &))
{
	Preparations().emplace(key, prepare);
	return true;
}

bool Sandbox::WatchAnswers(AnswerWatcher watcher)
{
	AnswerWatchers().push_back(watcher);
	return true;
}

void Sandbox::OnRequest(const Json &request)
{
	if(NetworkFaults::LoseIfDue(request))
		return;

	Text cmd, action, gameId;
	const Json params = request.At("params");
	READ(request, cmd);
	READ(params, action, gameId);
	// The key also names data files, so it may hold only letters, digits, "_" and "-". The cast is
	// needed because isalnum is undefined for negative chars.
	const Text key = action.empty() ? cmd : cmd + "_" + action;
	if(ranges::any_of(key + gameId, [](char c) { return !isalnum(uint8_t(c)) && c != '_' && c != '-'; }))
		return Log::Warning("sandbox: a strange request " + key);

	const function<void()> answer = FindAnswer(request, key, gameId);
	if(!answer)
		return Log::Info("sandbox: no answer to " + key);

	using enum ClientLine::Cause;
	const Account::Counts before = account.ItemCounts();
	// An answer may ask for others in between.
	const Occasion outer = exchange(occasion, {key, RequestTracker::WasSentOnceOnly(key) ? ONCE_ONLY_REQUEST : REQUEST});
	// Some answers have a "code", some a "reason".
	if(!refuseByPrice(*this, key, request) && !RunWhole(key, answer))
		Reply(request, {{"code", REFUSED}, {"reason", REFUSED}});

	// The answer is done: changes reported from here on count as those of an ordinary request,
	// even after one that is sent once only.
	occasion.cause = REQUEST;
	// Results of a draw are saved before they are told: a restart gives nobody another try. Shots are too many for that.
	if(cmd != "fire_verify" && cmd != "catch_verify")
		nextSaveTime = 0;
	for(AnswerWatcher watch : AnswerWatchers())
		watch(key, account, before);
	SendChanges();
	occasion = outer;
}

set<Text> Sandbox::KnownRequests()
{
	set<Text> names = DataFiles::KnownRequests();
	for(const auto &[name, handler] : Handlers())
		names.insert(name);
	return names;
}

Sandbox::Rehearsal Sandbox::Rehearse(const Json &request)
{
	// As the outer transaction, this one collects the messages that RunWhole would otherwise pass
	// to the line. The account's state has to be copied before Undo takes everything back.
	Transaction whole(account, features);
	Transaction *const outer = exchange(transaction, &whole);
	OnRequest(request);
	transaction = outer;

	Rehearsal rehearsal{.messages = {}, .account = account.GetState()};
	for(const Transaction::Message &sent : whole.Messages())
		rehearsal.messages.push_back(sent.message);
	whole.Undo();
	// The client is as it was, too.
	changes.TakeMessages();
	return rehearsal;
}

void Sandbox::Ask(const Text &cmd, const Text &action, const Json &params)
{
	Json all = params;
	all.Set("action", action);
	OnRequest({{"cmd", cmd}, {"params", all}});
}

void Sandbox::OnShot(const ShotReport &shot)
{
	const Json params{
		{"seatId", shot.seatId},
		{"weaponId", shot.weaponId},
		{"x", shot.aim.x},
		{"y", shot.aim.y},
		{"bulletId", shot.bulletId},
	};
	// Shots and hits are requests like others.
	OnRequest({{"cmd", "fire_verify"}, {"params", params}});
}

void Sandbox::OnHit(const HitReport &hit)
{
	const Json params{
		{"seatId", hit.seatId},
		{"bulletId", hit.bulletId},
		{"weaponId", hit.weaponId},
		{"fishId", hit.fishId},
		{"dirx", hit.dir.x},
		{"diry", hit.dir.y},
	};
	OnRequest({{"cmd", "catch_verify"}, {"params", params}});
}

void Sandbox::Update()
{
	CountMinutes();
	// Goes over a copy, since an Update may start or replace features and so change the map. A
	// feature that throws doesn't stop the others, but what it did until then stays unless it used
	// RunWhole itself.
	for(const auto &[type, feature] : map(features))
		RunGuarded("sandbox", [&] { feature->Update(); });
	SendChanges();
	// Saving comes before the delivery, so that a result is on disk when the client hears of it.
	if(Time::RealTime() >= nextSaveTime)
		SaveAccount();
	line.DeliverDue();
}

void Sandbox::Send(Json message, double delaySeconds)
{
	// Within a transaction the message is only kept, as the step may still fail.
	if(transaction)
		transaction->Send({std::move(message), delaySeconds, occasion.cause});
	else
		line.Send(std::move(message), delaySeconds, occasion.cause);
}

void Sandbox::Send(const Text &cmd, const Json &result, double delaySeconds)
{
	Json whole{{"gameId", FISH_GAME}};
	whole.Merge(result);
	Send({{"cmd", cmd}, {"result", whole}}, delaySeconds);
}

void Sandbox::Reply(const Json &request, Json result)
{
	Json full = Json::Object();
	const Json params = request.At("params");
	const Text action = params.IsObject() ? params.At("action").ToText() : "";
	if(!action.empty())
		full.Set("action", action);
	// Success is the default: a "code" in the result replaces this one, as in a refusal.
	full.Set("code", 0);
	full.Merge(result);
	Send(request.At("cmd").ToText(), full);
}

bool Sandbox::SendAnswerFile(const Text &key, const Json &request)
{
	if(!DataFiles::HasAnswer(key))
		return false;

	// Features that have nothing to do with each other prepare the same file: one that fails holds up no other.
	for(auto [it, end] = Preparations().equal_range(key); it != end; ++it)
		RunWhole("preparation of " + key, [&] { it->second(*this); });

	// Filled in after the preparations, so that the placeholders show what they have settled.
	const Json file = DataFiller(account, Now(), request ? request.At("params") : Json()).Fill(DataFiles::ReadAnswer(key));
	if(file.IsObject())
		Reply(request, file);
	else {
		// The messages of a list go out as they are, without the request's names or a "code".
		for(const Json &message : file.Items())
			Send(message);
	}
	return true;
}

Json Sandbox::ExampleMessage(const Text &name, const Json &params) const
{
	const Json file = DataFiles::ReadMessage(name);
	if(!file)
		return Json();
	return DataFiller(account, Now(), params ? params : file.At("params")).Fill(file.At("message"));
}

Json Sandbox::BookMessage(const Text &name, const Json &params)
{
	const Json file = DataFiles::ReadMessage(name);
	// Booked before the message is filled in, so that its placeholders already count the payment.
	if(file && file.At("pays")) {
		for(const auto &[itemId, count] : Account::ReadCounts(file.At("pays")))
			account.Add(itemId, count);
	}
	return ExampleMessage(name, params);
}

bool Sandbox::SendMessageFile(const Text &name, const Json &params)
{
	const Json read = BookMessage(name, params);
	for(const Json &message : read.ItemsOrSelf())
		Send(message);
	return bool(read);
}

double Sandbox::Now() const { return startTime + Time::RealTime(); }

function<void()> Sandbox::FindAnswer(const Json &request, const Text &key, const Text &gameId)
{
	// A name with the game's id goes before the general one, whatever kind of answer each has. For
	// one name, a handler goes before an answer file, and that before a message file. The lambdas
	// copy what they need, because `name` is gone when they run.
	for(const Text &name : {key + "@" + gameId, key}) {
		if(auto handler = Handlers().find(name); handler != Handlers().end())
			return [=, this, answer = handler->second] { answer(*this, request); };
		if(DataFiles::HasAnswer(name))
			return [=, this] { SendAnswerFile(name, request); };
		if(const optional<Text> message = DataFiles::FindMessageFor(name))
			return [=, this] { SendMessageFile(*message, request.At("params")); };
	}
	return {};
}

bool Sandbox::RunWhole(const Text &what, FunctionRef step)
{
	// Transactions nest. A failed step is undone alone, while a finished one is added to the outer
	// transaction, so that a later failure there undoes it, too. Only the outermost passes its
	// messages on, each with the cause it had when it was sent. The pointer has to be put back
	// first, as `own` ends with this function.
	Transaction own(account, features);
	Transaction *const outer = exchange(transaction, &own);
	const bool isDone = RunGuarded(("sandbox " + what).c_str(), step);
	transaction = outer;

	if(!isDone)
		own.Undo();
	else if(outer)
		outer->Add(std::move(own));
	else {
		for(const auto &[message, delaySeconds, cause] : own.Messages())
			line.Send(message, delaySeconds, cause);
	}
	return isDone;
}

void Sandbox::SendChanges()
{
	for(const auto &[cmd, result] : changes.TakeMessages())
		Send(cmd, result);
}

void Sandbox::SaveAccount()
{
	constexpr double SAVE_SECONDS = 0.5, WARNING_DELAY_SECONDS = 10;
	// Set before saving, so that a failed attempt is repeated after half a second and not at each
	// Update.
	nextSaveTime = Time::RealTime() + SAVE_SECONDS;
	const bool isSaved = account.Save();
	// A failure while nobody is connected is not marked as reported, so the player still gets the
	// warning later, but only once.
	if(isSaved || !line.IsPlayerHere() || isLossReported)
		return;

	// Without the warning all progress would be gone at the next start. After the delay the player has entered, and can read it.
	isLossReported = true;
	Send("led", {{"action", "server_led"}, {"scope", "hall28"}, {"ts", ""}, {"params", {{"msg_info", "string_devicefull"}}}},
		WARNING_DELAY_SECONDS);
}

// Counts the minutes that the player is connected.
void Sandbox::CountMinutes()
{
	constexpr double MINUTE_SECONDS = 60;
	const double now = Time::RealTime();
	// Without a player, each Update begins the minute anew, so a part of a minute before a break
	// is lost. With a start at 100 the minute ends at 160; an Update at 161 counts it, and the
	// next one ends at 221. A long pause between two Updates counts as one minute.
	const bool isCounting = line.IsPlayerHere() && minuteEndTime;
	if(isCounting && now < *minuteEndTime)
		return;
	if(isCounting)
		DailyValues::Count(account, Now(), DailyValues::MINUTES);
	minuteEndTime = now + MINUTE_SECONDS;
}
}
