#pragma once

#include "Books.h"
#include "LocalServer.h"
#include "Me.h"

#include <typeindex>

namespace Rivu {
class Sandbox;

// Something of the server that lives on between requests and moves by itself: a table, a machine.
// It is made with the sandbox as its first argument.
class ServerFeature : public Shared {
public:
	explicit ServerFeature(Sandbox &server) : server(server) {}
	// Once per frame.
	virtual void Update() {}

protected:
	Sandbox &server;
};

// The stand-in for the game server, as one player meets it. It looks up what to do with each request, under
// ANSWER("<cmd>_<action>") or in answers/<cmd>_<action>.json, and tells the player of what changes in his books.
// The same one stands in the player's own program, joined to NetCenter, or behind a real socket.
class Sandbox : public LocalServer {
public:
	// Answers take their time, as they do on a line.
	static constexpr double LATENCY = 0.06;
	using Handler = void (*)(Sandbox &server, const Json &request);
	using Mouth = std::function<void(Json)>;

	explicit Sandbox(Text booksFile = "", Mouth mouth = nullptr);

	static bool Know(const char *key, Handler handler);
	// Called before that data file is told: it brings the notes up to date that the file names, or says more.
	static bool Prepare(const char *key, void (*prepare)(Sandbox &server));

	void OnRequest(const Json &request) override;
	void OnFire(int seatId, int weaponId, Vec2 aim, int bulletId) override;
	void OnCatch(int seatId, int bulletId, int weaponId, int fishId, Vec2 dir) override;
	void Update() override;

	void Say(Json message, double later = 0);
	// A message of that name. It is about the fish tables, unless the result has another "gameId".
	void Say(const Text &cmd, const Json &result, double later = 0);
	// For those who want to see what a bad line does: all that it says is that much later, also what is on its way, or is told twice.
	void SetLag(double seconds);
	// A new connection never says what belongs to the last one.
	void Hush() { outbox.clear(); }
	bool echoes = false;
	// A result under the names that the request has.
	void Reply(const Json &request, Json result);
	// What a data file tells, whether the player has asked or not. False when there is none.
	bool SayFile(const Text &key, const Json &request = {});
	// One of messages/, whole and with what it pays put into the books. None when there is none of that name.
	// It can be a list of messages. `params` are those of the request that it answers; without one it takes those of its file.
	Json Message(const Text &name, const Json &params = {});
	bool SayMessage(const Text &name, const Json &params = {});
	// The player knows how much he has of that now, from another message than "chg".
	void Told(const Text &thing) { told[thing] = books.Count(thing); }

	// Hears what was answered, and what the player had before that.
	static inline void (*onAnswer)(const Text &request, Books &books, const std::map<Text, int64_t> &before) = nullptr;

	// What it is doing: the name of a request, or empty when things go on by themselves.
	Text answering;

	// In seconds since 1970. It goes with the game's clock, from a moment of its own.
	double Now() const;
	static inline double opened = 1'700'000'100;

	// The one table or machine of that kind; Open puts a new one in its place.
	template <class P> P &At()
	{
		Obj<ServerFeature> &place = places[typeid(P)];
		return place ? static_cast<P &>(*place) : Open<P>();
	}
	template <class P, class... A> P &Open(A &&...args)
	{
		Obj<P> fresh = New<P>(*this, std::forward<A>(args)...);
		places[typeid(P)] = fresh;
		return *fresh;
	}

	Books books;
	// Where it speaks to: NetCenter where no other way is given.
	Mouth mouth;
	// Which of the player's visits this is, 0 while he is away; 1 where nobody counts them.
	std::function<int()> visit;
	int Visit() const { return visit ? visit() : 1; }
	// Ends the player's connection, where there is one.
	std::function<void()> hangUp;

private:
	struct Letter {
		Json message;
		// What is late goes to nobody else.
		int visit;
	};
	void Post(double at, Json message);
	void TellChanges();
	void CountMinutes();
	Json Fill(const Json &value, const Json &params) const;

	std::multimap<double, Letter> outbox;
	double nextSave = 0, nextMinute = 0, lag = 0;
	bool isLossTold = false;
	std::map<Text, int64_t> told, toldWon;
	std::map<std::type_index, Obj<ServerFeature>> places;
};
}

// What is done to the server under that name; whoever collects such tasks takes it with `know`.
#define TASK_FOR(know, name) TASK_FOR_AS(know, name, __COUNTER__)
#define TASK_FOR_AS(know, name, N) TASK_FOR_NAMED(know, name, N)
#define TASK_FOR_NAMED(know, name, N) \
	namespace { \
	struct Task##N { static void Do(::Rivu::Sandbox &server); }; \
	[[maybe_unused]] const bool isTaskKnown##N = know(name, &Task##N::Do); \
	} \
	void Task##N::Do(::Rivu::Sandbox &server)
