#pragma once

#include "NetCoder.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

namespace Rivu {
// The server's end of a connection. It sends only what the test tells it to.
class Peer {
public:
	Peer()
	{
		sockaddr_in address{};
		address.sin_family = AF_INET;
		address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
		bind(listener, reinterpret_cast<sockaddr *>(&address), sizeof address);
		listen(listener, 5);
		socklen_t size = sizeof address;
		getsockname(listener, reinterpret_cast<sockaddr *>(&address), &size);
		port = ntohs(address.sin_port);
	}

	~Peer()
	{
		Close();
		close(listener);
	}

	void Accept()
	{
		close(std::exchange(line, accept(listener, nullptr, nullptr)));
		timeval patience{2, 0};
		setsockopt(line, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
	}

	void Close() { close(std::exchange(line, -1)); }

	void Say(std::string_view bytes)
	{
		for(ssize_t sent; !bytes.empty() && (sent = send(line, bytes.data(), bytes.size(), MSG_NOSIGNAL)) > 0;)
			bytes.remove_prefix(size_t(sent));
	}

	void Seed(const char *digits)
	{
		Say(digits);
		coder.seed = NetCoder::DecodeNumber(digits);
	}

	Text Packed(const Json &message)
	{
		Text frame;
		coder.EncodeForClient(frame, message);
		return frame;
	}

	// The next request, or none after the timeout.
	Json Hear()
	{
		char header[NetCoder::HEADER_BYTES];
		if(recv(line, header, sizeof header, MSG_WAITALL) != sizeof header)
			return {};
		Text request(NetCoder::DecodeNumber(header), 0);
		recv(line, request.data(), request.size(), MSG_WAITALL);
		return coder.DecodeFromClient(request);
	}

	bool IsQuiet()
	{
		char c;
		return recv(line, &c, 1, MSG_DONTWAIT | MSG_PEEK) < 0 && errno == EAGAIN;
	}

	int port;
	NetCoder coder;

private:
	int listener = socket(AF_INET, SOCK_STREAM, 0), line = -1;
};
}
