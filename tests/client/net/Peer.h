/*
 * Plays the server on a real socket of this device. The constructor listens, Accept takes a
 * client, and SendSeed must come before Encode or Receive, because it gives the coder the seed
 * that the client gets. After that the test sends and receives frame by frame.
 */
#pragma once

#include "client/net/NetCoder.h"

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
		// Port 0 above let the system choose a free port; this reads which one it is.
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
		// A former connection is closed here. The first time it is -1, which close merely refuses.
		close(std::exchange(connection, accept(listener, nullptr, nullptr)));
		timeval patience{2, 0};
		setsockopt(connection, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
	}

	void Close() { close(std::exchange(connection, -1)); }

	void Send(std::string_view bytes)
	{
		// send may take only a part. MSG_NOSIGNAL turns a closed connection into an error that
		// ends the loop instead of a signal that ends the process.
		for(ssize_t sent; !bytes.empty() && (sent = send(connection, bytes.data(), bytes.size(), MSG_NOSIGNAL)) > 0;)
			bytes.remove_prefix(size_t(sent));
	}

	void SendSeed(const char *digits)
	{
		Send(digits);
		coder.seed = NetCoder::DecodeNumber(digits);
	}

	Text Encode(const Json &message)
	{
		Text frame;
		coder.EncodeForClient(frame, message);
		return frame;
	}

	// The next request, or none after the timeout.
	Json Receive()
	{
		char header[NetCoder::HEADER_BYTES];
		if(recv(connection, header, sizeof header, MSG_WAITALL) != sizeof header)
			return {};
		Text request(NetCoder::DecodeNumber(header), 0);
		recv(connection, request.data(), request.size(), MSG_WAITALL);
		return coder.DecodeFromClient(request);
	}

	bool IsQuiet()
	{
		char c;
		// Peeking leaves the byte for Receive. A closed connection gives 0 and is not quiet.
		return recv(connection, &c, 1, MSG_DONTWAIT | MSG_PEEK) < 0 && errno == EAGAIN;
	}

	int port;
	NetCoder coder;

private:
	int listener = socket(AF_INET, SOCK_STREAM, 0);
	int connection = -1;
};
}
