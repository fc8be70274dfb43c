#pragma once

#include "AccountChanges.h"
#include "Transaction.h"
#include "client/net/LocalServer.h"
#include "client/player/Me.h"

namespace Rivu {
// Stands in for the game server, with one player. It looks up the answer to each request, under
// ANSWER("<cmd>_<action>") or in answers/<cmd>_<action>.json, and tells the client of changes in the account.
// It runs in the client's own process, joined to NetCenter, or behind a real socket.
class Sandbox : public LocalServer {
public:
	using Handler = void (*)(Sandbox &server, const Json &request);
	// Called after each answer, with the counts of all items before it.
	using AnswerWatcher = void (*)(const Text &request, Account &account, const Account::Counts &before);

	// The "code" or "reason" of an answer that refuses a request without telling why.
	static constexpr int REFUSED = 1;
	static constexpr int ResultCode(bool isDone) { return isDone ? 0 : REFUSED; }

	explicit Sandbox(Text accountFile = "", ClientLine::Receiver receive = nullptr);

	static bool RegisterAnswer(const char *key, Handler handler);
	// The function runs before this data file is sent, and settles what is due by then.
	static bool RegisterPreparation(const char *key, void (*prepare)(Sandbox &server));
	static bool WatchAnswers(AnswerWatcher watcher);
	// Answers an order when its price has changed, see Prices.
	static inline bool (*refuseByPrice)(Sandbox &server, const Text &key, const Json &request) = nullptr;

	void OnRequest(const Json &request) override;

	// For tests: the names of all requests that have an answer. Some end in "@28", for that game only.
	static std::set<Text> KnownRequests();

	struct Rehearsal {
		std::vector<Json> messages;
		Account::State account;
	};

	// For tests: what the server would say to this request, and what the player would have then. Nothing of it happens.
	Rehearsal Rehearse(const Json &request);

	// Handles a request with that action, as if the client had sent it.
	void Ask(const Text &cmd, const Text &action, const Json &params = Json::Object());
	void OnShot(const ShotReport &shot) override;
	void OnHit(const HitReport &hit) override;
	void Update() override;

	// Does all of it, or nothing: when it throws, the account and the features are as before, and none of its messages is sent. Answers
	// run so; a feature calls it for what it does by itself and may not lose.
	bool RunWhole(const Text &what, FunctionRef step);

	void Send(Json message, double delaySeconds = 0);
	// Sends a message of that name. It is about the fish tables, unless the result has another "gameId".
	void Send(const Text &cmd, const Json &result, double delaySeconds = 0);
	// Answers under the names of the request.
	void Reply(const Json &request, Json result);
	// Sends a data file, as an answer or unasked. False when there is none; throws when it can't be read.
	bool SendAnswerFile(const Text &key, const Json &request = {});
	// A file of messages/ with its placeholders filled in, which may be a list of messages; none when there is no such file. Without the
	// `params` of a request, it takes those in the file.
	Json ExampleMessage(const Text &name, const Json &params = {}) const;
	// Like ExampleMessage, for a message that is really sent: also books what it pays.
	Json BookMessage(const Text &name, const Json &params = {});
	bool SendMessageFile(const Text &name, const Json &params = {});

	// The feature of this class, which is created when there is none.
	template <class P> P &Feature()
	{
		if(transaction)
			transaction->Keep<P>();
		const Obj<ServerFeature> &place = features[typeid(P)];
		return place ? static_cast<P &>(*place) : StartAnew<P>();
	}

	// Makes the feature when there is none yet: it then works by itself, in its Update.
	template <class P> void Start() { Feature<P>(); }

	// Replaces the feature by a new one.
	template <class P, class... A> P &StartAnew(A &&...args)
	{
		if(transaction)
			transaction->Keep<P>();
		Obj<P> fresh = New<P>(*this, std::forward<A>(args)...);
		features[typeid(P)] = fresh;
		return *fresh;
	}

	// The server's clock, in seconds since 1970. It goes on with the game's clock.
	double Now() const;
	// In whole seconds, as moments are saved and sent.
	int64_t NowSeconds() const { return int64_t(Now()); }
	// The time on the server's clock when the game's clock was at 0. Servers set it; walks, benches and tests also skip hours and days.
	static double StartTime() { return startTime; }
	static void SetStartTime(double time) { startTime = time; }
	static void SkipTime(double seconds) { startTime += seconds; }

	// The request that is being answered; empty during Update.
	const Text &CurrentRequest() const { return occasion.request; }

	Account account;
	AccountChanges changes{account};
	ClientLine line;

private:
	// Why the server sends something now.
	struct Occasion {
		Text request;
		ClientLine::Cause cause = ClientLine::Cause::TIME;
	};

	// None when nobody knows the request.
	std::function<void()> FindAnswer(const Json &request, const Text &key, const Text &gameId);
	void SendChanges();
	void SaveAccount();
	void CountMinutes();

	static inline double startTime = 1'700'000'100;
	Occasion occasion;
	double nextSaveTime = 0;
	// When the current minute ends; none before the first one.
	std::optional<double> minuteEndTime;
	// Whether the player was told that the account can't be saved.
	bool isLossReported = false;
	Transaction::Features features;
	// That of the innermost RunWhole.
	Transaction *transaction = nullptr;
};
}
