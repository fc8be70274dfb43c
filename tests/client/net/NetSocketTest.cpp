#include "client/net/NetSocket.h"
#include "Peer.h"
#include "client/net/NetCenter.h"

#include <dlfcn.h>
#include <fcntl.h>
#include <netdb.h>

using namespace std;
using namespace Rivu;

namespace {
// Waits for news of that connection.
vector<NetSocket::Event> NewsOf(NetSocket &socket)
{
	vector<NetSocket::Event> news;
	for(int i = 0; i < 2000 && news.empty(); ++i) {
		this_thread::sleep_for(1ms);
		news = socket.TakeEvents();
	}
	return news;
}

// Connections that queue up at a server. Until they are gone, a further attempt to connect hangs.
class WaitingCrowd {
public:
	explicit WaitingCrowd(int port)
	{
		sockaddr_in address{};
		address.sin_family = AF_INET;
		address.sin_port = htons(uint16_t(port));
		address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
		for(int &one : sockets) {
			one = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0);
			connect(one, reinterpret_cast<sockaddr *>(&address), sizeof address);
		}
	}

	~WaitingCrowd() { ranges::for_each(sockets, close); }

private:
	array<int, 16> sockets;
};
}

TEST(NetSocket, AFloodDoesNotFillTheMemory)
{
	Peer server;
	auto socket = New<NetSocket>("127.0.0.1", server.port);
	server.Accept();
	server.SendSeed("0001");
	thread flood([&] { server.Send(Text(8'000'000, '0')); });

	size_t most = 0, heard = 0;
	for(int i = 0; i < 4000 && heard < 2'000'000; ++i) {
		this_thread::sleep_for(100us);
		const size_t now = socket->TakeEvents().size();
		most = max(most, now);
		heard += now;
	}

	EXPECT_LE(most, 1000);
	socket->Stop();
	flood.join();
}

TEST(NetSocket, GivesUpOnAServerThatSaysNothing)
{
	Peer server;
	auto socket = New<NetSocket>("127.0.0.1", server.port, 0.05f);
	server.Accept();
	const vector<NetSocket::Event> news = NewsOf(*socket);
	ASSERT_EQ(news.size(), 1);
	EXPECT_EQ(news[0].kind, NetSocket::Event::NOT_CONNECTED);
}

// Adds a host with two addresses, "two-addresses": both are that of this device.
extern "C" int getaddrinfo(const char *host, const char *port, const addrinfo *wanted, addrinfo **found)
{
	static const auto resolve = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
	if(!host || string_view(host) != "two-addresses")
		return resolve(host, port, wanted, found);
	const int error = resolve("127.0.0.1", port, wanted, found);
	return error ? error : resolve("127.0.0.1", port, wanted, &(*found)->ai_next);
}

// The system gives the number of a closed socket to the next file, which must stay open.
TEST(NetSocket, ClosesEachSocketOnce)
{
	Peer server;
	const WaitingCrowd crowd(server.port);
	auto attempt = New<NetSocket>("two-addresses", server.port, 2);
	this_thread::sleep_for(50ms);
	attempt->Stop();
	NewsOf(*attempt);

	const int file = open("/dev/null", O_RDONLY);
	attempt = nullptr;
	this_thread::sleep_for(50ms);
	EXPECT_NE(fcntl(file, F_GETFD), -1);

	close(file);
}

// The thread of the old connection may be in any state: resolving the server, waiting for the seed, reading, sending.
TEST(NetSocket, CanBeGivenUpAtAnyMoment)
{
	Peer server;
	atomic<bool> isOver = false;
	thread peer([&] {
		while(!isOver) {
			server.Accept();
			server.SendSeed("0001");
			for(int i = 0; i < 5; ++i)
				server.Send(server.Encode({{"cmd", "number"}, {"n", 1}}));
		}
	});

	for(int i = 0; i < 300; ++i) {
		NetCenter::Connect("127.0.0.1", server.port);
		for(int k = i % 5; k > 0; --k) {
			this_thread::sleep_for(chrono::microseconds(i * 7 % 400));
			NetCenter::Update();
			NetCenter::Send({{"cmd", "x"}, {"text", Text(size_t(i) * 100, 'x')}});
		}
	}

	isOver = true;
	NetCenter::Connect("127.0.0.1", server.port);
	peer.join();
	NetCenter::Close();
}
