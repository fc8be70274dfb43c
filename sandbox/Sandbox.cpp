#include "Sandbox.h"

#include "DataFiller.h"
#include "NetworkFaults.h"
#include "client/net/NetCenter.h"
#include "client/net/RequestTracker.h"
#include "client/platform/Utils.h"
#include "engine/scene/Time.h"
#include "engine/system/Paths.h"
#include "sandbox/calendar/DailyValues.h"

using namespace std;

namespace Rivu {
namespace {
	const Text ANSWERS_FOLDER = Paths::Root() + "sandbox/answers/";
	const Text MESSAGES_FOLDER = Paths::Root() + "sandbox/messages/";

	// None when there is no such file; a broken one throws.
	Json ReadFile(const Text &path)
	{
		ifstream in(path);
		return in ? Json::Parse(Text(istreambuf_iterator<char>(in), {})) : Json();
	}

	// The names of messages by the requests that they answer.
	map<Text, Text> ReadAnsweringMessages()
	{
		map<Text, Text> names;
		error_code error;
		for(const auto &file : filesystem::directory_iterator(MESSAGES_FOLDER, error)) {
			RunGuarded(file.path().c_str(), [&] {
				const Json requests = ReadFile(file.path()).At("answers");
				for(const Json &request : requests.ItemsOrSelf())
					names[request.ToText()] = file.path().stem();
			});
		}

		return names;
	}

	// Which of the messages answers a request; empty for none.
	Text MessageFor(const Text &request)
	{
		static const map<Text, Text> names = ReadAnsweringMessages();
		auto found = names.find(request);
		return found == names.end() ? "" : found->second;
	}

	map<Text, Sandbox::Handler> &Handlers()
	{
		static map<Text, Sandbox::Handler> handlers;
		return handlers;
	}

	multimap<Text, void (*)(Sandbox &)> &Preparations()
	{
		static multimap<Text, void (*)(Sandbox &)> preparations;
		return preparations;
	}
}

Sandbox::Sandbox(Text accountFile, Receiver receive) : account(std::move(accountFile))
{
	Connect({.receive = std::move(receive)});
	sentItems = account.ItemCounts();
	sentGains = account.Gains();
	// The tracker of requests belongs to the server before this one.
	RequestTracker::OnDisconnect();
}

Sandbox::Connection Sandbox::Connect(Connection newConnection)
{
	if(!newConnection.receive)
		newConnection.receive = &NetCenter::Deliver;
	return exchange(connection, std::move(newConnection));
}

bool Sandbox::Register(const char *key, Handler handler) { return Handlers().emplace(key, handler).second; }

bool Sandbox::Prepare(const char *key, void (*prepare)(Sandbox &))
{
	Preparations().emplace(key, prepare);
	return true;
}

bool Sandbox::WatchAnswers(AnswerWatcher watcher)
{
	answerWatcher = watcher;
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
	const Text key = action.empty() ? cmd : cmd + "_" + action;
	if(ranges::any_of(key + gameId, [](char c) { return !isalnum(uint8_t(c)) && c != '_' && c != '-'; }))
		return Log::Warning("sandbox: a strange request " + key);

	currentRequest = key;
	const map<Text, int64_t> before = account.ItemCounts();
	isAnsweringOnceOnly = RequestTracker::WasSentOnceOnly(key);
	const bool isAnswered = TryAnswer(request, key, gameId);
	isAnsweringOnceOnly = false;
	if(!isAnswered)
		return Log::Info("sandbox: no answer to " + key);

	// Results of a draw are saved before they are told: a restart gives nobody another try. Shots are too many for that.
	if(cmd != "fire_verify" && cmd != "catch_verify")
		nextSaveTime = 0;
	if(answerWatcher)
		answerWatcher(key, account, before);
	SendChanges();
}

void Sandbox::Ask(const Text &cmd, const Text &action, const Json &params)
{
	Json all = params;
	all.Set("action", action);
	OnRequest({{"cmd", cmd}, {"params", all}});
}

void Sandbox::OnFire(const ShotReport &shot)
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

void Sandbox::OnCatch(const HitReport &hit)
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
	currentRequest.clear();
	CountMinutes();
	for(const auto &[type, feature] : map(features))
		RunGuarded("sandbox", [&] { feature->Update(); });
	SendChanges();
	if(Time::RealTime() >= nextSaveTime)
		SaveAccount();
	SendDueMessages();
}

void Sandbox::Send(Json message, double delaySeconds)
{
	// Only answers to requests sent once are copied: an older state never comes after a newer one.
	const Text key = Utils::GetCmdAction(message);
	const bool isOnceOnly = RequestTracker::WasSentOnceOnly(key) || key == "prod_delivery";
	const bool isCopied = NetworkFaults::RepeatSeconds() > 0 && isAnsweringOnceOnly && isOnceOnly;
	const double faultSeconds = isAnsweringOnceOnly ? NetworkFaults::DelaySeconds() : 0;
	const double sendTime = Time::RealTime() + LATENCY_SECONDS + lagSeconds + delaySeconds + faultSeconds;
	if(sendsTwice)
		Enqueue(sendTime, message);
	else if(isCopied)
		Enqueue(sendTime + NetworkFaults::RepeatSeconds(), message);
	Enqueue(sendTime, std::move(message));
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
	full.Set("code", 0);
	full.Merge(result);
	Send(request.At("cmd").ToText(), full);
}

bool Sandbox::SendAnswerFile(const Text &key, const Json &request)
{
	if(!filesystem::exists(ANSWERS_FOLDER + key + ".json"))
		return false;

	for(auto [it, end] = Preparations().equal_range(key); it != end; ++it)
		RunGuarded("preparation", [&] { it->second(*this); });

	RunGuarded((key + ".json").c_str(), [&] {
		const Json file = DataFiller(account, Now(), request ? request.At("params") : Json())
							  .Fill(ReadFile(ANSWERS_FOLDER + key + ".json"));
		if(file.IsObject())
			return Reply(request, file);
		for(const Json &message : file.Items())
			Send(message);
	});
	return true;
}

Json Sandbox::ExampleMessage(const Text &name, const Json &params) const
{
	const Json file = name.empty() ? Json() : ReadFile(MESSAGES_FOLDER + name + ".json");
	if(!file)
		return Json();
	return DataFiller(account, Now(), params ? params : file.At("params")).Fill(file.At("message"));
}

Json Sandbox::BookMessage(const Text &name, const Json &params)
{
	const Json file = name.empty() ? Json() : ReadFile(MESSAGES_FOLDER + name + ".json");
	if(file && file.At("pays")) {
		for(const auto &[itemName, count] : file.At("pays").Members())
			account.Add(itemName, count.As<int64_t>());
	}
	return ExampleMessage(name, params);
}

bool Sandbox::SendMessageFile(const Text &name, const Json &params)
{
	Json read;
	RunGuarded(name.c_str(), [&] { read = BookMessage(name, params); });
	for(const Json &message : read.ItemsOrSelf())
		Send(message);
	return bool(read);
}

double Sandbox::Now() const { return startTime + Time::RealTime(); }

void Sandbox::SetLag(double seconds)
{
	const double moreSeconds = seconds - exchange(lagSeconds, seconds);
	for(auto &[sendTime, queued] : exchange(outbox, {}))
		outbox.emplace(sendTime + moreSeconds, std::move(queued));
}

bool Sandbox::TryAnswer(const Json &request, const Text &key, const Text &gameId)
{
	for(const Text &name : {key + "@" + gameId, key}) {
		if(auto handler = Handlers().find(name); handler != Handlers().end()) {
			RunGuarded(("sandbox " + name).c_str(), [&] { handler->second(*this, request); });
			return true;
		}
		if(SendAnswerFile(name, request) || SendMessageFile(MessageFor(name), request.At("params")))
			return true;
	}
	return false;
}

void Sandbox::Enqueue(double sendTime, Json message)
{
	using Fault = NetworkFaults::Fault;
	constexpr double LATE_SECONDS = 12, REPEAT_SECONDS = 1;
	const Text key = Utils::GetCmdAction(message);
	const optional<Fault> fault = NetworkFaults::FaultOf(key);
	if(!currentRequest.empty() || key == "prod_delivery")
		NetworkFaults::NoteAnswer(key);
	Json result = message.At("result");

	if(fault == Fault::CLOSED && connection.disconnect)
		connection.disconnect();
	if(fault == Fault::LOST || fault == Fault::CLOSED)
		return;

	if(fault == Fault::LATE)
		sendTime += LATE_SECONDS;
	if(fault == Fault::TWICE)
		outbox.emplace(sendTime + REPEAT_SECONDS, QueuedMessage{message, VisitNumber()});

	if(fault == Fault::REFUSED && result.IsObject())
		message.Set("result", {{"action", result.At("action")}, {"code", REFUSED}});
	if(fault == Fault::HALF && result.IsObject()) {
		Json half = Json::Object();
		for(const auto &[name, value] : result.Members()) {
			if(half.Size() <= result.Size() / 2)
				half.Set(name, value);
		}
		message.Set("result", half);
	}

	outbox.emplace(sendTime, QueuedMessage{std::move(message), VisitNumber()});
}

void Sandbox::SendChanges()
{
	if(sentItems == account.ItemCounts() && sentGains == account.Gains())
		return;

	Json money = Json::Object();
	Json items = Json::Object();
	Json won = Json::Object();
	for(const auto &[itemName, count] : account.Gains()) {
		if(sentGains[itemName] != count)
			won.Set(itemName, count);
	}

	// The client asks for the other things when it hears that some have changed.
	bool hasOthers = false;
	for(const auto &[itemName, count] : account.ItemCounts()) {
		if(auto before = sentItems.find(itemName); before != sentItems.end() && before->second == count)
			continue;
		if(itemName == Account::COINS)
			money.Set("chip", count);
		else if(itemName == Account::DIAMONDS)
			money.Set("diamond", count);
		else if(itemName.starts_with("item:"))
			items.Set(itemName, count);
		else
			hasOthers = true;
	}

	Json change{{"userId", Account::USER_ID}};
	if(money.Size())
		change.Set("ud", money);
	if(items.Size())
		change.Set("itm", items);
	if(won.Size())
		change.Set("won", won);

	if(change.Size() > 1)
		Send("chg", change);
	if(hasOthers)
		Send("update_notify", {{"changes", Json::Array({"udata"})}});

	sentItems = account.ItemCounts();
	sentGains = account.Gains();
}

void Sandbox::SendDueMessages()
{
	while(!outbox.empty() && outbox.begin()->first <= Time::RealTime()) {
		QueuedMessage queued = std::move(outbox.begin()->second);
		outbox.erase(outbox.begin());
		if(queued.visit == VisitNumber() && !NetworkFaults::LoseIfDue(queued.message))
			RunGuarded("message", [&] { connection.receive(std::move(queued.message)); });
	}
}

void Sandbox::SaveAccount()
{
	constexpr double SAVE_SECONDS = 0.5, WARNING_DELAY_SECONDS = 10;
	nextSaveTime = Time::RealTime() + SAVE_SECONDS;
	const bool isSaved = account.Save();
	if(isSaved || !IsPlayerHere() || isLossReported)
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
	const bool isCounting = IsPlayerHere() && minuteEndTime;
	if(isCounting && now < *minuteEndTime)
		return;
	if(isCounting)
		DailyValues::Count(account, Now(), DailyValues::MINUTES);
	minuteEndTime = now + MINUTE_SECONDS;
}
}
