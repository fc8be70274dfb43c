#pragma once

#include "Files.h"
#include "TcpServer.h"

namespace Rivu {
// All that is asked over HTTP: the version check, the address service, the content host, the analytics sink, pictures.
// Parts of it can be spoilt, and single messages of the game server, by tests through Spoil, by hand through an address:
//
//     /faults/slow/ui_lobby        twenty kilobytes a second for addresses with "ui_lobby" in them
//     /faults/cut/status.txt       the line breaks in the middle
//     /faults/error/getconn        a page with status 500
//     /faults/wrong/manifest.txt   a byte is not what it was
//     /faults/lost/table_info      no message with "table_info" in its key comes;  late  12 seconds later,  twice,  refused,
//                                  half  of it,  closed  and the line with it
//     /faults/none                 all well again
class HttpServer : public TcpServer {
public:
	// Tells where the game server is. With a key only who knows it gets more than the pages for a browser: it is part of the address.
	explicit HttpServer(int gamePort, int port = 0, const Text &key = "");

	Text Url() const { return "http://127.0.0.1:" + std::to_string(PortNumber()) + root; }

	void Spoil(const Text &kind, const Text &part = "");

	std::map<Text, Text> faults;
	// The folder that the content host serves.
	Text content = Paths::Root() + (Paths::IsProject() ? "build/content/" : "content/");
	// What the client reported, newest last.
	std::deque<Text> reports;
	// What the address service and the version check say; tests change it.
	Text address, version;
	std::vector<Text> asked;
	// The number of an order, for which somebody asked "/pay/order1": so a payment ends here.
	std::function<void(const Text &orderId)> onPaid;

private:
	const Text key, root;
	struct Page { int status; Text type, body; };

	void OnHear(Guest &guest) override;
	Page Find(const Text &path, const Text &body);
	void Send(Guest &guest, const Text &path, Page page);
};
}
