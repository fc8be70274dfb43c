/*
 * Answers HTTP requests from the bytes that TcpServer collects for each connection. OnReceive cuts
 * one complete request at a time from the buffer, takes the key off its path, chooses a page by
 * that path alone, and queues it with Send, which spoils it if a page fault matches. The method
 * and the body of a request are not looked at. SetFault keeps page faults in this server and
 * passes message faults on to NetworkFaults; paths under /faults/ lead to the same functions.
 */
#include "HttpServer.h"

#include "engine/core/Error.h"
#include "engine/core/Json.h"
#include "engine/render/Pixels.h"
#include "engine/scene/Time.h"
#include "sandbox/NetworkFaults.h"
#include "sandbox/account/Account.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr size_t MAX_BODY_BYTES = 1 << 20;
	constexpr size_t MAX_HEAD_BYTES = 16 << 10;
	// Addresses that set faults: "/faults/slow/ui_lobby".
	constexpr string_view FAULTS = "/faults/";
	// Pages that players open in a browser, which has no key.
	constexpr array PAGES{"/privacy.html", "/terms.html", "/fans.html", "/pay.html"};

	optional<Text> ReadFile(const Text &path)
	{
		ifstream in(path, ios::binary);
		// A folder can be opened as a stream on Linux, so the second check is needed: "/content/"
		// with no name after it leads to the folder itself.
		return in && filesystem::is_regular_file(path) ? optional(Text(istreambuf_iterator<char>(in), {})) : nullopt;
	}

	// A plain picture for players and notices: a disc whose colour depends on the name.
	Text PlaceholderPicture(const Text &name)
	{
		constexpr int PICTURE_SIDE = 128;
		Pixels picture{PICTURE_SIDE, PICTURE_SIDE, vector<uint32_t>(PICTURE_SIDE * PICTURE_SIDE, 0xffffe6c8)};
		// The top byte stays 0xff and each lower byte lies between 0x40 and 0xff. The standard
		// promises equal hashes for equal names only within one run.
		const uint32_t color = 0xff404040 | (uint32_t(hash<Text>()(name)) & 0x00bfbfbf);
		for(int y = 0; y < PICTURE_SIDE; ++y) {
			for(int x = 0; x < PICTURE_SIDE; ++x) {
				if(hypot(x - PICTURE_SIDE / 2, y - PICTURE_SIDE / 2) < PICTURE_SIDE * 0.4)
					picture.data[y * PICTURE_SIDE + x] = color;
			}
		}
		return picture.ToPng();
	}

	// `name` must be in lower case, as the head is lowered before the search. The value comes back
	// in lower case too, with the space after the colon, and is empty when the header is missing.
	Text HeaderValue(const Text &head, const Text &name)
	{
		Text lower = head;
		ranges::transform(lower, lower.begin(), [](char c) { return char(tolower(uint8_t(c))); });
		const size_t at = lower.find("\r\n" + name + ":");
		// The 3 stands for the line break before the name and the colon after it. In
		// "\r\ncontent-length: 5\r\n" the value starts at 14 + 3 = 17 and is " 5".
		return at == Text::npos ? "" : lower.substr(at + name.size() + 3, lower.find("\r\n", at + 2) - at - name.size() - 3);
	}

	// Without parameters, and without doubled slashes.
	Text PathOf(const Text &head)
	{
		// "GET //content//a?x=1 HTTP/1.1" gives "/content/a". Without a space, npos + 1 wraps to
		// 0, and the path begins with the head.
		const size_t from = head.find(' ') + 1;
		Text path = head.substr(from, head.find_first_of(" ?\r", from) - from);
		const auto doubled = ranges::unique(path, [](char a, char b) { return a == '/' && b == '/'; });
		path.erase(doubled.begin(), doubled.end());
		return path;
	}

	// Takes the next request out of what was received, and returns its path; none while a part of it is still on its way.
	optional<Text> TakeRequest(Text &received)
	{
		constexpr string_view HEAD_END = "\r\n\r\n";
		// Only the first 16 KB are searched, so a head that never ends costs no more than that,
		// and throws once more than that has come.
		const size_t headSize = received.substr(0, MAX_HEAD_BYTES).find(HEAD_END);
		if(headSize == Text::npos) {
			if(received.size() > MAX_HEAD_BYTES)
				throw RangeError("too much is sent");
			return {};
		}

		// The last header keeps its line break, by which HeaderValue finds the end of the value.
		const Text head = received.substr(0, headSize + 2);
		const size_t bodyStart = headSize + HEAD_END.size();
		// A missing header counts as 0. A negative number becomes a huge size_t, which the next
		// check refuses.
		const size_t bodySize = size_t(atoll(HeaderValue(head, "content-length").c_str()));
		if(bodySize > MAX_BODY_BYTES)
			throw RangeError("too much is sent");
		// Nothing has been erased yet, so the next call reads the same head again, with more of
		// the body behind it.
		if(received.size() < bodyStart + bodySize)
			return {};

		// The body is dropped unread. Bytes after it belong to the next request and stay.
		received.erase(0, bodyStart + bodySize);
		return PathOf(head);
	}
}

HttpServer::HttpServer(int gamePort, int port, const Text &key) : TcpServer(port), key(key), root(key.empty() ? "/" : "/" + key + "/")
{
	addressAnswer = Json{{"code", 0}, {"ip", "127.0.0.1"}, {"port", gamePort}}.Dump();
	versionAnswer = Json{{"code", 0}, {"isGotoAppStore", false}, {"appStoreUrl", ""}, {"isForce", false}}.Dump();
}

void HttpServer::SetFault(const Text &name, const Text &part)
{
	// Names of message faults are tried first. A page fault replaces an earlier one for the same
	// part.
	if(const optional<NetworkFaults::Fault> messageFault = NetworkFaults::FaultByName(name))
		NetworkFaults::SetFault(part, *messageFault);
	else if(const optional<PageFault> pageFault = PageFaultByName(name))
		faults[part] = *pageFault;
	else
		throw KeyError("there is no fault " + name);
}

void HttpServer::ClearFaults()
{
	faults.clear();
	NetworkFaults::ClearFaults();
}

bool HttpServer::IsFault(const Text &name) { return PageFaultByName(name) || NetworkFaults::FaultByName(name); }

optional<HttpServer::PageFault> HttpServer::PageFaultByName(const Text &name)
{
	static const map<Text, PageFault> FAULTS_BY_NAME{
		{"slow", PageFault::SLOW},
		{"cut", PageFault::CUT},
		{"error", PageFault::ERROR},
		{"wrong", PageFault::WRONG},
	};
	const auto found = FAULTS_BY_NAME.find(name);
	return found == FAULTS_BY_NAME.end() ? nullopt : optional(found->second);
}

void HttpServer::OnReceive(Client &client)
{
	constexpr size_t KEPT_PATHS = 10'000;
	// One read can bring several requests. The loop ends at an incomplete one, or when an answer
	// has marked the connection as closing.
	while(!client.isClosing) {
		const optional<Text> wholePath = TakeRequest(client.received);
		if(!wholePath)
			return;
		// A connection of a stranger ends with its first answer: many requests would hold up the player.
		const bool isOurs = wholePath->starts_with(root);
		client.isClosing = !isOurs;
		// The last slash of the root stays: with the key "abc", "/abc/content/x" becomes
		// "/content/x".
		const Text path = isOurs ? wholePath->substr(root.size() - 1) : *wholePath;
		requestedPaths.push_back(path);
		if(requestedPaths.size() > KEPT_PATHS)
			requestedPaths.pop_front();

		const bool isAllowed = isOurs || ranges::count(PAGES, path);
		Send(client, path, isAllowed ? AnswerRequest(path) : Page{404, "text/plain", "nothing here\n"});
	}
}

HttpServer::Page HttpServer::AnswerRequest(const Text &path)
{
	if(path.starts_with(FAULTS)) {
		const Text fault = path.substr(FAULTS.size());
		// "slow/ui_lobby" has the name "slow" and the part "ui_lobby". Without a slash the part is
		// empty, and a page fault then matches each address outside /faults/.
		const size_t nameEnd = min(fault.find('/'), fault.size());
		const Text name = fault.substr(0, nameEnd);
		if(name == "none")
			ClearFaults();
		else if(IsFault(name))
			SetFault(name, fault.substr(min(nameEnd + 1, fault.size())));
		else
			return {404, "text/plain", "there is no fault " + name + "\n"};
		return {200, "text/plain", to_string(faults.size() + NetworkFaults::CountFaults()) + " faults\n"};
	}

	// These services are recognised by the end of the path, whatever stands before it, and come
	// ahead of the folders below.
	if(optional<Text> answer = PlatformAnswer(path))
		return {200, "application/json", *answer};

	if(path.ends_with("/report"))
		return {200, "text/plain", ""};

	// The folders before a bundle's name are version, platform and language; the sandbox has one of each.
	const Text name = path.substr(path.rfind('/') + 1);
	// `name` has no slash and must not begin with a dot, so "..", hidden files and subfolders are
	// not served. A file that can't be read falls through to the answers below.
	if(path.starts_with("/content/") && !name.starts_with(".")) {
		if(optional<Text> file = ReadFile(contentFolder + name))
			return {200, "application/octet-stream", *file};
	}

	if(path.starts_with("/pay/")) {
		// Calling an empty std::function would throw. The page is the same whether or not anyone
		// listens.
		if(onPaid)
			onPaid(name);
		return {200, "text/plain", "thank you\n"};
	}

	if(path.ends_with(".html"))
		return {200, "text/html", "<h1>" + name.substr(0, name.size() - 5) + "</h1><p>A real installation has a page of its own here.</p>"};
	if(path.starts_with("/pictures/") || path.starts_with("/u2d/avatar/"))
		return {200, "image/png", PlaceholderPicture(name)};
	return {404, "text/plain", "nothing here\n"};
}

optional<Text> HttpServer::PlatformAnswer(const Text &path) const
{
	if(path.ends_with("/fish3d/getconn"))
		return addressAnswer;
	if(path.ends_with("/u3d_app_store"))
		return versionAnswer;
	if(path.ends_with("/creategt"))
		return R"({"result":{"code":0,"token":"t"}})";
	if(path.ends_with("/getUserInfo"))
		return "{}";
	if(!path.ends_with("/lbtoken"))
		return {};

	// The key goes out as the authorCode, by which a GameServer with a key logs the client in.
	const Json result{
		{"code", 0},
		{"userId", Account::USER_ID},
		{"userPwd", ""},
		{"mobile", "0"},
		{"token", "t"},
		{"authorCode", key},
	};
	return Json{{"result", result}}.Dump();
}

void HttpServer::Send(Client &client, const Text &path, Page page)
{
	optional<PageFault> fault;
	// The map is sorted by part and the last match wins: with faults for "status" and "ui", a path
	// with both gets the one for "ui". Paths under /faults/ are exempt, so that a fault can still
	// be lifted by hand.
	for(const auto &[part, partsFault] : faults) {
		if(path.find(part) != Text::npos && !path.starts_with(FAULTS))
			fault = partsFault;
	}

	if(fault == PageFault::ERROR)
		page = {500, "text/html", "<html><body>Something went wrong.</body></html>"};
	// One bit in the middle changes while the length stays the same, so only a check of the
	// content can notice it. An empty body has no byte to change.
	if(fault == PageFault::WRONG && !page.body.empty())
		page.body[page.body.size() / 2] ^= 1;

	// This is set anew with each answer and applies to the whole of `toSend`, including earlier
	// answers that still wait there.
	client.throttle = fault == PageFault::SLOW ? optional(Throttle{20'000, Time::RealTime()}) : nullopt;
	client.toSend += "HTTP/1.1 " + to_string(page.status) + (page.status == 200 ? " OK" : " Error") + "\r\nContent-Type: " + page.type +
		"\r\nContent-Length: " + to_string(page.body.size()) + "\r\n\r\n" + page.body;

	if(fault == PageFault::CUT) {
		// Content-Length still names the full size, so the client can tell that bytes are missing.
		// A body of 10 bytes loses 6; an empty one costs the head its last byte.
		client.toSend.resize(client.toSend.size() - page.body.size() / 2 - 1);
		client.isClosing = true;
	}
}
}
