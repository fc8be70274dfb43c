#include "TcpServer.h"

#include "Error.h"
#include "Time.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

using namespace std;

namespace Rivu {
TcpServer::TcpServer(int wanted) : listener(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0))
{
	int on = 1;
	setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
	sockaddr_in address{};
	address.sin_family = AF_INET;
	address.sin_port = htons(uint16_t(wanted));
	address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
	socklen_t size = sizeof address;
	if(bind(listener, reinterpret_cast<sockaddr *>(&address), size) || listen(listener, 20)) {
		close(listener);
		throw Error("port " + to_string(wanted) + " is taken");
	}
	getsockname(listener, reinterpret_cast<sockaddr *>(&address), &size);
	port = ntohs(address.sin_port);
}

TcpServer::~TcpServer()
{
	Cut();
	close(listener);
}

void TcpServer::Cut()
{
	for(Guest &guest : guests)
		close(guest.socket);
	guests.clear();
}

void TcpServer::Update()
{
	for(int come; (come = accept4(listener, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC)) >= 0;) {
		int on = 1;
		setsockopt(come, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
		guests.push_back({come, "", ""});
		OnCome(guests.back());
	}
	erase_if(guests, [&](Guest &guest) {
		if(Exchange(guest))
			return false;
		close(guest.socket);
		return true;
	});
}

// False when the connection has ended.
bool TcpServer::Exchange(Guest &guest)
{
	char bytes[65536];
	ssize_t n;
	while((n = recv(guest.socket, bytes, sizeof bytes, 0)) > 0)
		guest.heard.append(bytes, size_t(n));
	if(!n || (errno != EAGAIN && errno != EINTR))
		return false;
	if(!guest.heard.empty() && !Guarded("sandbox", [&] { OnHear(guest); }))
		return false;

	size_t may = guest.waiting.size();
	if(guest.limit) {
		may = min(may, size_t(max(0., (Time::RealTime() - guest.since) * guest.limit)));
		guest.since += double(may) / guest.limit;
	}
	size_t sent = 0;
	while(sent < may && (n = send(guest.socket, &guest.waiting[sent], may - sent, MSG_NOSIGNAL)) > 0)
		sent += size_t(n);
	guest.waiting.erase(0, sent);
	return !guest.isLeaving || !guest.waiting.empty();
}
}
