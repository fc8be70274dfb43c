/*
 * Runs the game server and the web server in the test's own process and talks to them through the
 * client's network code or through bare sockets. Until is the motor of it: one thread updates both
 * servers, the client and the clock in turn until a condition holds. Visitor keeps what the
 * answers brought, for the conditions to look at. Servers works without a key, and LockedServers
 * gives both servers one, to show what callers without it get. Bare sockets serve for callers who
 * hang up early, send too much or never finish.
 */
#include "client/core/Deployment.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "engine/scene/Time.h"
#include "engine/system/Http.h"
#include "sandbox/servers/GameServer.h"
#include "sandbox/servers/HttpServer.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/Threads.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

using namespace std;
using namespace Rivu;

struct Visitor : Shared {
	void OnUser(const Json &msg) { name = msg.At("result").At("udata").At("name").ToText(); }
	void OnFire(const Json &msg) { shot = msg.Dump(); }
	// A page is the code, a space and the text, as in "0 {}" or "-2 status 404". It is thus not
	// empty even if the body is.
	void OnPage(int code, Text text) { page = to_string(code) + " " + text; }
	Text name, shot, page;
};

// Connects the client's network code with the sandbox's servers.
struct Servers : testing::Test {
	// Without a key the servers are open.
	explicit Servers(const Text &key = "") : key(key) {}

	void TearDown() override
	{
		// Nothing of this session may reach the next test.
		EventCenter::Update();
		EventCenter::Update();
		NetCenter::Close();
		Log::TakeLines();
	}

	template <class F> bool Until(F reached)
	{
		// Ends after 2000 rounds, 40 seconds of game time at 0.02 each, so a missing answer fails
		// the test and does not hang it.
		for(int i = 0; i < 2000 && !reached(); ++i) {
			game.Update();
			web.Update();
			NetCenter::Update();
			Http::Deliver();
			Time::Advance(0.02f);
			Threads::WaitForOthers();
		}
		return reached();
	}

	// The status and the body, or the error.
	Text Get(const Text &path) { return GetFrom(web.Url() + path); }

	Text GetFrom(const Text &url)
	{
		Obj<Visitor> visitor = New<Visitor>();
		Http::Get(url, 2, {visitor.Get(), &Visitor::OnPage});
		// The visitor must live until the answer is delivered, so this waits before it returns.
		Until([&] { return !visitor->page.empty(); });
		return visitor->page;
	}

	// A connection to the web server without the client's network code.
	int OpenSocket(int flags = 0) const { return OpenSocket(web, flags); }

	// The system completes a connection to a listening port by itself, so connect can return
	// before the server, which runs on this same thread, has accepted it.
	static int OpenSocket(const TcpServer &server, int flags = 0)
	{
		sockaddr_in there{};
		there.sin_family = AF_INET;
		there.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
		there.sin_port = htons(uint16_t(server.PortNumber()));
		const int opened = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC | flags, 0);
		connect(opened, reinterpret_cast<sockaddr *>(&there), sizeof there);
		return opened;
	}

	// The order of these three matters: members are built from top to bottom, both servers take
	// the key, and the web server takes the port of the game server.
	Text key;
	GameServer game{New<Sandbox>(), 0, key};
	HttpServer web{game.PortNumber(), 0, key};
};

struct LockedServers : Servers {
	LockedServers() : Servers("7") {}
	// The login is shared by the tests of this process, so the key must not stay in it.
	~LockedServers() override { Arrange(Me::login).authorCode.clear(); }
};

TEST_F(Servers, TheGameServerAnswersInTextAndInBytes)
{
	Obj<Visitor> visitor = New<Visitor>();
	NetCenter::Listen<&Visitor::OnUser>("user_info", visitor.Get());
	NetCenter::Listen<&Visitor::OnFire>("fire_response", visitor.Get());

	// Cuts off the "0 " that Visitor puts before the body; the rest is JSON.
	const Json address = Json::Parse(Get("fish3d/getconn?userId=10001").substr(2));
	NetCenter::Connect(address.At("ip").ToText(), address.At("port").As<int>());
	EXPECT_TRUE(Until([&] { return visitor->name == "Player1"; }))
		<< "binding is the client's first word, and the server tells who that is";

	// With a single coin the shot is answered with reason 1 and no gold, and the coin stays, so
	// the whole answer can be compared as text.
	game.Server().account.Set(CurrencyId::COINS, 1);
	NetCenter::FireVerify(10001, 1, {.seatId = 1, .weaponId = CannonLevel::FIRST, .aim = {0.25f, -0.5f}, .bulletId = 7});
	EXPECT_TRUE(Until([&] { return !visitor->shot.empty(); }));
	EXPECT_EQ(visitor->shot, R"({"cmd":"fire_response","bulletId":7,"weaponId":2101,"reason":1,"gold":0,"totalGold":1})");
	NetCenter::Ignore<&Visitor::OnUser>("user_info", visitor.Get());
	NetCenter::Ignore<&Visitor::OnFire>("fire_response", visitor.Get());
}

// The stranger is another user of the computer, or a web page that has found the ports.
TEST_F(LockedServers, GiveAStrangerNothingAndKeepTheirPlayer)
{
	Obj<Visitor> visitor = New<Visitor>();
	NetCenter::Listen<&Visitor::OnUser>("user_info", visitor.Get());
	// This address lacks the key. The last path below tries 6, while the key is 7.
	const Text open = "http://127.0.0.1:" + to_string(web.PortNumber()) + "/";
	for(const char *path : {"pay/order7", "faults/lost/chg", "fish3d/getconn", "6/fish3d/getconn"})
		EXPECT_EQ(GetFrom(open + path), "-2 status 404") << path;

	// Others can read the addresses that open in a browser, so these must not contain the key.
	Deployment::UseServer(web.Url());
	for(const Text &page :
		{Global::privacyUrl(), Global::protocolUrl(), Global::fanPageUrl(), Deployment::payUrl(), Deployment::payUrlXiaomi()}) {
		// The key would be a part of the path with a slash after it, so no slash may follow the
		// one that ends the root.
		EXPECT_TRUE(page.starts_with(open) && page.find('/', open.size()) == Text::npos) << page;
		EXPECT_TRUE(GetFrom(page).starts_with("0 <h1>")) << page;
	}

	NetCenter::Connect("127.0.0.1", game.PortNumber());
	// Without the key the connection ends on both sides, and no user_info arrives.
	EXPECT_TRUE(Until([&] { return !game.HasClients() && !NetCenter::IsOnline(); }));
	EXPECT_EQ(visitor->name, "");

	Arrange(Me::login).authorCode = key;
	NetCenter::Connect("127.0.0.1", game.PortNumber());
	EXPECT_TRUE(Until([&] { return visitor->name == "Player1"; }));
	// A web request to the game port fails, and must not throw out the player who is connected
	// there.
	EXPECT_EQ(GetFrom("http://127.0.0.1:" + to_string(game.PortNumber()) + "/").substr(0, 1), "-");
	EXPECT_TRUE(NetCenter::IsOnline() && game.HasClients());
	NetCenter::Ignore<&Visitor::OnUser>("user_info", visitor.Get());
}

TEST_F(Servers, AnswerWhoSendsNothingMore)
{
	auto ask = [&](string_view words) {
		const int client = OpenSocket();
		send(client, words.data(), words.size(), MSG_NOSIGNAL);
		return client;
	};

	const int halfClosed = ask("GET /getUserInfo HTTP/1.1\r\n\r\n");
	// Says that no more words will come, while the answer can still be received.
	shutdown(halfClosed, SHUT_WR);
	web.Update();
	char answer[200] = "";
	// A single Update has to accept, read and answer. MSG_DONTWAIT makes a missing answer fail at
	// once.
	EXPECT_GT(recv(halfClosed, answer, sizeof answer - 1, MSG_DONTWAIT), 0);
	EXPECT_TRUE(Text(answer).ends_with("{}")) << answer;
	close(halfClosed);

	Text paid;
	web.onPaid = [&](const Text &order) { paid = order; };
	// The caller is gone before the server first looks, and the order must count all the same.
	close(ask("GET /pay/order7 HTTP/1.1\r\n\r\n"));
	web.Update();
	EXPECT_EQ(paid, "order7");
	web.Update();
	EXPECT_FALSE(web.HasClients());
}

TEST_F(LockedServers, AreNotHeldUpByAStranger)
{
	vector<int> sockets;
	auto call = [&](const Text &words, const TcpServer &server) {
		// Sender and servers share this thread. A blocking send would wait forever on a full
		// buffer that nobody empties.
		sockets.push_back(OpenSocket(server, SOCK_NONBLOCK));
		size_t sent = 0;
		for(int tries = 0; sent < words.size() && tries < 100; ++tries) {
			web.Update();
			game.Update();
			// A failed send returns -1, which counts as 0 bytes and is tried again, up to 100
			// times in all.
			sent += size_t(max<ssize_t>(send(sockets.back(), words.data() + sent, words.size() - sent, MSG_NOSIGNAL), 0));
		}
	};

	// clock counts the processor time of this process, so sleeping does not use up the second that
	// is allowed below.
	clock_t begun = clock();
	for(const Text &path : {Text(900'000, '/'), Text(10'000, '/'), Text(900'000, 'x')})
		call("GET " + path + " HTTP/1.1\r\n\r\n", web);
	for(int i = 0; i < 400; ++i)
		call("GET /", web);

	// Hundreds of thousands of requests without a word in them.
	constexpr int CONNECTIONS = 8;
	Text emptyPages, emptyMessages;
	// Both texts grow by four characters a step, which makes 225,000 empty requests in each.
	while(emptyPages.size() < 900'000) {
		emptyPages += "\r\n\r\n";
		emptyMessages += "0000";
	}
	for(int i = 0; i < CONNECTIONS; ++i) {
		call(emptyPages, web);
		call(emptyMessages, game);
	}

	web.Update();
	EXPECT_LT(clock() - begun, CLOCKS_PER_SEC);
	// With the strangers' sockets still open, a caller who has the key gets the usual answer.
	EXPECT_EQ(Get("fish3d/sales/getUserInfo"), "0 {}");
	for(int socket : sockets)
		close(socket);
}

TEST_F(Servers, TheWebSideCanBeSpoilt)
{
	EXPECT_EQ(Get("fish3d/sales/getUserInfo?userId=1"), "0 {}");
	EXPECT_EQ(Get("content/1.33/android/EN/no_such_bundle"), "-2 status 404");
	// Climbing out of the folder gives the same answer as a bundle that does not exist.
	EXPECT_EQ(Get("content/../../README.md"), "-2 status 404");

	Text paid;
	web.onPaid = [&](const Text &orderId) { paid = orderId; };
	EXPECT_EQ(Get("pay/order7"), "0 thank you\n");
	EXPECT_EQ(paid, "order7");
	EXPECT_NE(Get("pictures/head7.png").find("PNG"), Text::npos);

	// Each fault spoils the page whose name it is given, and shows differently: a status of 500, a
	// broken transfer, or a changed body.
	web.SetFault("error", "getconn");
	web.SetFault("cut", "u3d_app_store");
	web.SetFault("wrong", "getUserInfo");
	EXPECT_EQ(Get("fish3d/getconn"), "-2 status 500");
	EXPECT_EQ(Get("fish3d/api/hall/u3d_app_store").substr(0, 2), "-1");
	EXPECT_NE(Get("fish3d/sales/getUserInfo"), "0 {}");
	// The first 0 is the code of the request, the second one is the page's own count after the
	// faults are gone.
	EXPECT_EQ(Get("faults/none"), "0 0 faults\n");
	EXPECT_EQ(Get("fish3d/sales/getUserInfo"), "0 {}");
}
