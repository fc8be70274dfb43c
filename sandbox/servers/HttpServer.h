#pragma once

#include "TcpServer.h"
#include "engine/system/Paths.h"

namespace Rivu {
// All requests over HTTP: the version check, the address service, the content host, the analytics sink, pictures.
// Faults can be set for them, and for messages of the game server: by tests through SetFault, by hand through an address:
//
//     /faults/slow/ui_lobby        twenty kilobytes a second for addresses with "ui_lobby" in them
//     /faults/cut/status.txt       the connection breaks in the middle
//     /faults/error/getconn        a page with status 500
//     /faults/wrong/manifest.txt   one byte is wrong
//     /faults/lost/table_info      messages with "table_info" in their key are lost;  late  12 seconds later,  twice,  refused,
//                                  half  of it,  closed  and the connection with it
//     /faults/none                 no faults
class HttpServer : public TcpServer {
public:
	// The address service names `gamePort`. With a key, addresses without it get the pages for a browser only.
	explicit HttpServer(int gamePort, int port = 0, const Text &key = "");

	Text Url() const { return "http://127.0.0.1:" + std::to_string(PortNumber()) + root; }

	// Spoils pages, or messages, with `part` in their address or key. The names are those above, or it throws.
	void SetFault(const Text &name, const Text &part);
	// Ends all faults, also those of messages.
	void ClearFaults();
	// Whether that is the name of a fault.
	static bool IsFault(const Text &name);

	// The folder that the content host serves.
	Text contentFolder = Paths::Root() + (Paths::IsProject() ? "build/content/" : "content/");
	// The answer of the address service. Tests change it.
	Text addressAnswer;
	// The answer of the version check. Tests change it, too.
	Text versionAnswer;
	// The last requests, newest last.
	std::deque<Text> requestedPaths;
	// Called for "/pay/order1", with the number of the order: the page on which a payment ends.
	std::function<void(const Text &orderId)> onPaid;

private:
	enum class PageFault { SLOW, CUT, ERROR, WRONG };
	struct Page {
		int status;
		Text type, body;
	};

	static std::optional<PageFault> PageFaultByName(const Text &name);
	void OnReceive(Client &client) override;
	Page AnswerRequest(const Text &path);
	// The answer of the platform's services; none for other addresses.
	std::optional<Text> PlatformAnswer(const Text &path) const;
	void Send(Client &client, const Text &path, Page page);

	const Text key, root;
	// By a part of the address.
	std::map<Text, PageFault> faults;
};
}
