#pragma once

#include "client/net/LocalServer.h"
#include "client/player/Me.h"
#include "sandbox/account/Account.h"

#include <typeindex>

namespace Rivu {
class Sandbox;

// A part of the server that lives on between requests and is updated each frame: a table, a machine.
// Its constructor takes the sandbox as first argument.
class ServerFeature : public Shared {
public:
	explicit ServerFeature(Sandbox &server) : server(server) {}
	// Called once per frame.
	virtual void Update() {}

protected:
	Sandbox &server;
};

// Stands in for the game server, with one player. It looks up the answer to each request, under
// ANSWER("<cmd>_<action>") or in answers/<cmd>_<action>.json, and tells the client of changes in the account.
// It runs in the client's own process, joined to NetCenter, or behind a real socket.
class Sandbox : public LocalServer {
public:
	using Handler = void (*)(Sandbox &server, const Json &request);
	using Receiver = std::function<void(Json)>;

	// The line to the player's client.
	struct Connection {
		// Gets all messages: NetCenter, unless another receiver is given.
		Receiver receive{};
		// Returns the number of the player's visit, none while the player is away. Without it the first visit does not end.
		std::function<std::optional<int>()> getVisitNumber{};
		// Closes the line, where that is possible.
		std::function<void()> disconnect{};
	};

	// Called after each answer, with the counts of all items before it.
	using AnswerWatcher = void (*)(const Text &request, Account &account, const std::map<Text, int64_t> &before);

	// The delay of each answer, in seconds.
	static constexpr double LATENCY_SECONDS = 0.06;
	// The "code" or "reason" of an answer that refuses a request without telling why.
	static constexpr int REFUSED = 1;
	static constexpr int ResultCode(bool isDone) { return isDone ? 0 : REFUSED; }

	explicit Sandbox(Text accountFile = "", Receiver receive = nullptr);
	// Returns the previous connection.
	Connection Connect(Connection newConnection);
	const Connection &GetConnection() const { return connection; }
	void SetReceiver(Receiver receive) { connection.receive = std::move(receive); }

	static bool Register(const char *key, Handler handler);
	// Registers a function that runs before this data file is sent: it settles what is due by then.
	static bool Prepare(const char *key, void (*prepare)(Sandbox &server));
	static bool WatchAnswers(AnswerWatcher watcher);

	void OnRequest(const Json &request) override;
	// Handles a request with that action, as if the client had sent it.
	void Ask(const Text &cmd, const Text &action, const Json &params = Json::Object());
	void OnFire(const ShotReport &shot) override;
	void OnCatch(const HitReport &hit) override;
	void Update() override;

	void Send(Json message, double delaySeconds = 0);
	// Sends a message of that name. It is about the fish tables, unless the result has another "gameId".
	void Send(const Text &cmd, const Json &result, double delaySeconds = 0);
	// Answers under the names of the request.
	void Reply(const Json &request, Json result);
	// Sends a data file, as an answer or unasked. False when there is none.
	bool SendAnswerFile(const Text &key, const Json &request = {});
	// A file of messages/ with its placeholders filled in, which may be a list of messages; none when there is no such file. Without the
	// `params` of a request, it takes those in the file.
	Json ExampleMessage(const Text &name, const Json &params = {}) const;
	// Like ExampleMessage, for a message that is really sent: also books what it pays.
	Json BookMessage(const Text &name, const Json &params = {});
	bool SendMessageFile(const Text &name, const Json &params = {});
	// Call this when another message than "chg" has told the client how many of this item there are.
	void MarkSent(const Text &itemName) { sentItems[itemName] = account.Count(itemName); }

	// The feature of this class, which is created when there is none.
	template <class P> P &Feature()
	{
		Obj<ServerFeature> &place = features[typeid(P)];
		return place ? static_cast<P &>(*place) : StartAnew<P>();
	}

	// Makes the feature when there is none yet: it then works by itself, in its Update.
	template <class P> void Start() { Feature<P>(); }

	// Replaces the feature by a new one.
	template <class P, class... A> P &StartAnew(A &&...args)
	{
		Obj<P> fresh = New<P>(*this, std::forward<A>(args)...);
		features[typeid(P)] = fresh;
		return *fresh;
	}

	// The server's clock, in seconds since 1970. It goes on with the game's clock.
	double Now() const;
	// The time on the server's clock when the game's clock was at 0. Servers set it; walks, benches and tests also skip hours and days.
	static double StartTime() { return startTime; }
	static void SetStartTime(double time) { startTime = time; }
	static void SkipTime(double seconds) { startTime += seconds; }

	// The request that is being answered; empty during Update.
	const Text &CurrentRequest() const { return currentRequest; }
	// None while the player is away.
	std::optional<int> VisitNumber() const { return connection.getVisitNumber ? connection.getVisitNumber() : 1; }
	bool IsPlayerHere() const { return VisitNumber().has_value(); }

	// For tests: delays all messages, also those on their way.
	void SetLag(double seconds);
	// For tests: sends each message twice.
	void SetEcho(bool isOn) { sendsTwice = isOn; }
	// Drops messages of the last connection.
	void ClearOutbox() { outbox.clear(); }

	Account account;

private:
	struct QueuedMessage {
		Json message;
		// A delayed message is not sent to the next visit.
		std::optional<int> visit;
	};

	// False when nobody knows the request.
	bool TryAnswer(const Json &request, const Text &key, const Text &gameId);
	void Enqueue(double sendTime, Json message);
	void SendChanges();
	void SendDueMessages();
	void SaveAccount();
	void CountMinutes();

	static inline double startTime = 1'700'000'100;
	static inline AnswerWatcher answerWatcher = nullptr;
	Connection connection;
	Text currentRequest;
	// Whether that request was sent as OnceOnly; false again when it has its answer.
	bool isAnsweringOnceOnly = false;
	// The delayed messages, by the time at which they are sent.
	std::multimap<double, QueuedMessage> outbox;
	double nextSaveTime = 0;
	// When the current minute ends; none before the first one.
	std::optional<double> minuteEndTime;
	double lagSeconds = 0;
	// Whether the player was told that the account can't be saved.
	bool isLossReported = false;
	bool sendsTwice = false;
	// The counts of things that the client has been told.
	std::map<Text, int64_t> sentItems;
	// The gains that the client has been told.
	std::map<Text, int64_t> sentGains;
	std::map<std::type_index, Obj<ServerFeature>> features;
};
}

// Defines a function with these parameters, and registers it under that name with `know`.
#define TASK_FOR(know, name, ...) TASK_FOR_AS(know, name, __COUNTER__, __VA_ARGS__)
#define TASK_FOR_AS(know, name, N, ...) TASK_FOR_NAMED(know, name, N, __VA_ARGS__)
#define TASK_FOR_NAMED(know, name, N, ...) \
	static void Task##N(__VA_ARGS__); \
	[[maybe_unused]] static const bool isTaskKnown##N = know(name, &Task##N); \
	static void Task##N(__VA_ARGS__)
