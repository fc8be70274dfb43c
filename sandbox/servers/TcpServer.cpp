/*
 * Serves loopback connections by polling. Update accepts whoever waits, then lets Exchange
 * receive, pass the bytes to OnReceive and send from `toSend`, client by client. Derived classes
 * only fill `toSend` and set `isClosing`; the socket is closed here, after OnDisconnect. Clients
 * live in a list, so pointers to them stay valid until they are erased.
 */
#include "TcpServer.h"

#include "engine/core/Error.h"
#include "engine/core/RunGuarded.h"
#include "engine/scene/Time.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

using namespace std;

namespace Rivu {
TcpServer::TcpServer(int wantedPort) : listener(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0))
{
	int on = 1;
	// A restarted server can thus take its old port while connections of the last run still linger
	// in the system.
	setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);

	sockaddr_in address{};
	address.sin_family = AF_INET;
	address.sin_port = htons(uint16_t(wantedPort));
	address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);

	socklen_t size = sizeof address;
	if(bind(listener, reinterpret_cast<sockaddr *>(&address), size) || listen(listener, 20)) {
		close(listener);
		throw Error("port " + to_string(wantedPort) + " is taken");
	}

	// For port 0 the system has chosen one, which is known only now.
	getsockname(listener, reinterpret_cast<sockaddr *>(&address), &size);
	port = ntohs(address.sin_port);
}

TcpServer::~TcpServer()
{
	CloseAll();
	close(listener);
}

void TcpServer::Update()
{
	for(int accepted; (accepted = accept4(listener, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC)) >= 0;) {
		int on = 1;
		setsockopt(accepted, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
		clients.push_back({.socket = accepted});
		OnConnect(clients.back());

		constexpr size_t MAX_CLIENTS = 200;
		// New clients are added at the end, so the first match is the oldest. If none may be
		// dropped, the limit is exceeded.
		const auto dropped = ranges::find_if(clients, [this](const Client &client) { return MayBeDropped(client); });
		if(clients.size() > MAX_CLIENTS && dropped != clients.end()) {
			Disconnect(*dropped);
			clients.erase(dropped);
		}
	}

	erase_if(clients, [&](Client &client) {
		if(Exchange(client))
			return false;
		Disconnect(client);
		return true;
	});
}

void TcpServer::CloseAll()
{
	for(Client &client : clients)
		Disconnect(client);
	clients.clear();
}

// Receives and sends what is possible now. Returns false when the connection has ended.
bool TcpServer::Exchange(Client &client)
{
	// The rest waits for the next Update, so that one client does not hold up the others.
	constexpr size_t MAX_BYTES_AT_ONCE = 1 << 20;
	char bytes[65536];
	ssize_t count = 1;
	for(size_t sum = 0; sum < MAX_BYTES_AT_ONCE && (count = recv(client.socket, bytes, sizeof bytes, 0)) > 0; sum += size_t(count))
		client.received.append(bytes, size_t(count));
	// EAGAIN only means that nothing can be moved now. `count` is captured by reference, so the
	// same test serves for sending below.
	auto hasFailed = [&] { return count < 0 && errno != EAGAIN && errno != EINTR; };
	const bool hasEnded = !count || hasFailed();
	// Bytes of an unfinished request are offered again with each Update.
	if(!client.received.empty() && !RunGuarded("sandbox", [&] { OnReceive(client); }))
		return false;
	// Who has sent all may still wait for the answer.
	client.isClosing |= hasEnded;

	size_t maxBytes = client.toSend.size();
	if(optional<Throttle> &line = client.throttle) {
		// At 20,000 bytes a second, half a second after `busyUntil` up to 10,000 bytes may go. If
		// only 1,000 wait, `busyUntil` advances by 0.05 seconds.
		maxBytes = min(maxBytes, size_t(max(0., (Time::RealTime() - line->busyUntil) * line->bytesPerSecond)));
		line->busyUntil += double(maxBytes) / line->bytesPerSecond;
	}
	size_t sent = 0;
	// Without this, a -1 from recv would be judged again when there is nothing to send.
	count = 0;
	while(sent < maxBytes && (count = send(client.socket, &client.toSend[sent], maxBytes - sent, MSG_NOSIGNAL)) > 0)
		sent += size_t(count);
	client.toSend.erase(0, sent);
	return !hasFailed() && (!client.isClosing || !client.toSend.empty());
}

void TcpServer::Disconnect(Client &client)
{
	OnDisconnect(client);
	close(client.socket);
}
}
