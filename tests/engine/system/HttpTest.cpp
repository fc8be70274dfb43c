/*
 * Runs downloads and posts against a small server on this device, which answers from a table on
 * its own thread. Requests are started on the test's thread and finish there, while it calls
 * Deliver or WaitUntil. The tests tell apart complete answers, refusals such as 404, and failures
 * such as a connection that closes early, and check when callbacks run. Pictures also pass through
 * a reader on another thread, which promises hold at a known point so that the test can look at
 * the request meanwhile.
 */
#include "engine/system/Http.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

#include <arpa/inet.h>
#include <future>
#include <sys/socket.h>
#include <unistd.h>

using namespace std;

namespace {
// Answers each request by its path, and keeps the last one.
class Server {
public:
	// The port is left at 0, so the system picks a free one, and getsockname reads it back for
	// root. The socket already listens when the constructor returns, so a request can't come too
	// early.
	explicit Server(map<Text, Text> answers) : answers(std::move(answers))
	{
		sockaddr_in here{};
		here.sin_family = AF_INET;
		here.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
		socklen_t size = sizeof here;
		EXPECT_EQ(bind(listener, reinterpret_cast<sockaddr *>(&here), size), 0);
		listen(listener, 10);
		getsockname(listener, reinterpret_cast<sockaddr *>(&here), &size);
		root = "http://127.0.0.1:" + to_string(ntohs(here.sin_port));
		worker = thread([this] { Run(); });
	}

	~Server()
	{
		// Shutdown wakes the thread from accept, which then fails and ends Run. The socket is
		// closed only after the join, so the thread never uses a closed descriptor.
		shutdown(listener, SHUT_RDWR);
		worker.join();
		close(listener);
	}

	Text LastRequest()
	{
		const lock_guard lock(mutex);
		return lastRequest;
	}

	Text root;

private:
	// Serves one client after the other. Each path asked for must be in the table: at() throws for
	// others, and an exception that leaves the thread ends the program.
	void Run()
	{
		for(int client; (client = accept(listener, nullptr, nullptr)) >= 0; close(client)) {
			Text request;
			char part[4096];
			// A request may arrive in several parts. Headers end with an empty line; a POST is
			// complete only with the closing boundary, which ends in --.
			do {
				ssize_t n = recv(client, part, sizeof part, 0);
				if(n <= 0)
					break;
				request.append(part, size_t(n));
			} while(request.find("\r\n\r\n") == Text::npos || (request.starts_with("POST") && !request.ends_with("--\r\n")));

			// In "GET /good HTTP/1.1" the first space is at 3 and the second at 9, so from is 4
			// and the path has 5 characters.
			size_t from = request.find(' ') + 1;
			Text answer = "HTTP/1.1 " + answers.at(request.substr(from, request.find(' ', from) - from));
			{
				// Stored before the answer is sent, so a test that has its answer finds its
				// request in LastRequest.
				const lock_guard lock(mutex);
				lastRequest = request;
			}
			// Without MSG_NOSIGNAL a client that has hung up would end the program by SIGPIPE.
			send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
		}
	}

	// By path. Only read once the thread runs.
	const map<Text, Text> answers;
	// Guards lastRequest, which the worker writes and the test reads.
	std::mutex mutex;
	Text lastRequest;
	int listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
	thread worker;
};

// Gives the request at least 5 seconds, in steps of a millisecond, and delivers in each step.
void Await(const Obj<HttpRequest> &request)
{
	for(int i = 0; i < 5000 && !request->IsDone(); ++i) {
		Http::Deliver();
		this_thread::sleep_for(1ms);
	}
	ASSERT_TRUE(request->IsDone());
}

// The status comes without HTTP/1.1, which Run puts in front. Lines in more must each end with
// \r\n, as the next header follows directly.
Text Answer(const Text &status, const Text &body, const Text &more = "")
{
	return status + "\r\nContent-Length: " + to_string(body.size()) + "\r\n" + more + "Connection: close\r\n\r\n" + body;
}
}

TEST(Http, TellsRefusalsFromFailures)
{
	// /half promises 100 bytes and sends 4 before the connection closes. The two bytes of /good
	// are GBK and must arrive as UTF-8.
	Server server({{"/good", Answer("200 OK", "\xB0\xA1", "Content-Type: text/plain; charset=GBK\r\n")},
		{"/gone", Answer("404 Not Here", "page")}, {"/moved", Answer("302 Found", "", "Location: /good\r\n")},
		{"/file", Answer("302 Found", "", "Location: file:///etc/hostname\r\n")}, {"/half", "200 OK\r\nContent-Length: 100\r\n\r\nhalf"}});

	struct Case {
		Text path;
		bool failed;
		int status;
		Text text;
	};
	// A 404 is a complete answer and no failure. A broken answer keeps its status and what arrived
	// of it. A redirect to a file isn't followed, so its own status 302 remains.
	const Case CASES[] = {
		{"/good", false, 200, "啊"},
		{"/moved", false, 200, "啊"},
		{"/gone", false, 404, "page"},
		{"/half", true, 200, "half"},
		{"/file", true, 302, ""},
	};

	for(const auto &[path, failed, status, text] : CASES) {
		auto request = Http::Get(server.root + path, 5);
		EXPECT_FALSE(request->IsDone());
		Await(request);
		EXPECT_EQ(request->GetState() == HttpRequest::FAILED, failed) << path;
		EXPECT_EQ(request->Status(), status) << path;
		EXPECT_EQ(request->ToText(), text) << path;
		EXPECT_EQ(request->Error().empty(), request->IsGood());
	}

	auto refused = Http::Get("file:///etc/hostname", 5);
	Await(refused);
	EXPECT_EQ(refused->GetState(), HttpRequest::FAILED);
	EXPECT_EQ(refused->Content(), "");
}

TEST(Http, PostsAFormWithOneNamelessPart)
{
	Server server({{"/report", Answer("200 OK", "thanks")}});
	Await(Http::Post(server.root + "/report", "激光", 5));
	const Text request = server.LastRequest();
	// Skips the 9 characters of "boundary=".
	size_t at = request.find("boundary=") + 9;
	Text boundary = request.substr(at, request.find("\r\n", at) - at);
	EXPECT_EQ(boundary.size(), 40u);
	EXPECT_EQ(request.substr(request.find("\r\n\r\n") + 4),
		"--" + boundary + "\r\nContent-Type: text/plain; charset=utf-8\r\n\r\n激光\r\n--" + boundary + "--\r\n");
}

TEST(Http, AFileIsReplacedOnlyByAWholeOne)
{
	// The body of /huge is one byte longer than 10 MiB, which GetPicture refuses below without
	// being given a limit.
	Server server({{"/new", Answer("200 OK", "new")}, {"/gone", Answer("404 Not Found", "page")},
		{"/half", "200 OK\r\nContent-Length: 100\r\n\r\nhalf"}, {"/huge", Answer("200 OK", Text((10 << 20) + 1, 'x'))}});
	Text path = Paths::PersistentFile("bundles/some");
	for(auto [name, holds] : {pair{"/gone", "old"}, {"/half", "old"}, {"/new", "new"}}) {
		// Each round starts from the old content, so a download that went wrong must leave exactly
		// that.
		Files::WriteText(path, "old");
		auto request = Http::GetToFile(server.root + name, path, 5);
		Await(request);
		EXPECT_EQ(Files::ReadText(path), holds) << name;
		EXPECT_EQ(request->Progress() == 1, request->IsGood()) << name;
	}

	// The last argument limits the answer to 2 bytes, and "new" has 3.
	auto tooLong = Http::GetToFile(server.root + "/new", path, 5, 2);
	Await(tooLong);
	EXPECT_EQ(tooLong->Error(), "the answer is too long");
	EXPECT_EQ(tooLong->GetState(), HttpRequest::FAILED);
	// One file means that the downloads that went wrong left no partial files behind.
	EXPECT_EQ(Files::List(Paths::PersistentFile("bundles")).files.Size(), 1);

	auto picture = Http::GetPicture(server.root + "/huge");
	Await(picture);
	EXPECT_EQ(picture->GetState(), HttpRequest::FAILED);
	EXPECT_EQ(picture->Error(), "the answer is too long");
}

// Downloads follow each other without a frame in between.
TEST(Http, GoesOnWhileTheGameRests)
{
	Server server({{"/next", Answer("200 OK", "x")}});
	struct Reader : Shared {
		// Each answer starts the next download from within its callback, until five good ones are
		// counted.
		void Ask() { Http::Get(root, 5)->onDone = {this, &Reader::OnDone}; }

		void OnDone(const HttpRequest &answer)
		{
			count += answer.IsGood();
			if(count < 5)
				Ask();
		}

		Text root;
		int count = 0;
	};
	Obj<Reader> reader = New<Reader>();
	reader->root = server.root + "/next";
	reader->Ask();
	auto until = chrono::steady_clock::now() + 1s;
	Http::WaitUntil(until);
	// Two answers are enough: the second download was started and finished within one wait.
	EXPECT_GE(reader->count, 2) << "however busy the machine is";
	EXPECT_GE(chrono::steady_clock::now(), until);
}

// Downloads a picture whose reader waits for the test.
struct PictureReaderTest : testing::Test {
	struct Watcher : Shared {
		void OnDone(const HttpRequest &) { ++answers; }
		Text read;
		int answers = 0;
	};

	void Download(const char *path, bool isBroken = false)
	{
		// Tells the test that reading has begun, then blocks until FinishReading. The watcher is
		// captured by value, so the reader holds its own reference to it.
		picture = Http::GetPicture(server.root + path, [this, isBroken, watcher = watcher](const Text &bytes) {
			begins.set_value();
			goesOn.get_future().wait();
			if(isBroken)
				throw Error("no picture");
			watcher->read = bytes;
		});
		picture->onDone = {watcher.Get(), &Watcher::OnDone};
	}

	void WaitUntilItReads()
	{
		// A promise gives out its future only once, so a test can call this only once.
		for(auto reading = begins.get_future(); reading.wait_for(1ms) == future_status::timeout;)
			Http::Deliver();
		// The reader still waits, so even another delivery must not finish the request.
		Http::Deliver();
		EXPECT_FALSE(picture->IsDone());
	}

	void FinishReading()
	{
		goesOn.set_value();
		WaitForAnswer();
	}

	// A cancelled request is let go instead.
	void WaitForAnswer()
	{
		constexpr int MAX_MILLISECONDS = 5000;
		// A count of 1 means that only the test still holds the request.
		for(int i = 0; i < MAX_MILLISECONDS && !picture->IsDone() && picture->RefCount() > 1; ++i) {
			Http::Deliver();
			this_thread::sleep_for(1ms);
		}
	}

	Server server{{{"/good", Answer("200 OK", "bytes")}, {"/gone", Answer("404 Not Here", "page")}}};
	Obj<Watcher> watcher = New<Watcher>();
	promise<void> begins, goesOn;
	Obj<HttpRequest> picture;
};

TEST_F(PictureReaderTest, WorksBesideTheFrames)
{
	Download("/good");
	WaitUntilItReads();
	FinishReading();
	EXPECT_EQ(watcher->read, "bytes");
	EXPECT_EQ(watcher->answers, 1);
}

TEST_F(PictureReaderTest, ReportsABrokenPicture)
{
	Download("/good", true);
	WaitUntilItReads();
	FinishReading();
	EXPECT_EQ(watcher->answers, 1);
}

TEST_F(PictureReaderTest, SaysNothingWhenItWasCancelled)
{
	Download("/good");
	WaitUntilItReads();
	picture->Cancel();
	FinishReading();
	// The reader was already running and ends its work; only the callback is left out.
	EXPECT_EQ(watcher->read, "bytes");
	EXPECT_EQ(watcher->answers, 0);
}

TEST_F(PictureReaderTest, ReadsNothingButPictures)
{
	Download("/gone");
	// The reader never starts for a 404, so WaitUntilItReads would wait forever here.
	WaitForAnswer();
	EXPECT_EQ(watcher->read, "");
	EXPECT_EQ(watcher->answers, 1);
}

// The picture's callback asks for the next file while the game rests.
TEST(Http, AReadPictureLeadsToTheNextDownload)
{
	Server server({{"/picture", Answer("200 OK", "bytes")}, {"/next", Answer("200 OK", "x")}});
	promise<void> isRead;
	auto picture = Http::GetPicture(server.root + "/picture", [&](const Text &) { isRead.set_value(); });
	Obj<HttpRequest> next;
	picture->onDone = [&](const HttpRequest &) { next = Http::Get(server.root + "/next", 5); };

	for(auto read = isRead.get_future(); read.wait_for(1ms) == future_status::timeout;)
		Http::Deliver();
	// The reader's thread ends right after it.
	this_thread::sleep_for(20ms);
	// A single wait has to deliver the picture and also carry out the download that its callback
	// starts.
	Http::WaitUntil(chrono::steady_clock::now() + 1s);
	ASSERT_TRUE(next);
	EXPECT_TRUE(next->IsDone());
}

TEST(Http, OnlyHttpsAndTheOwnDeviceAreSafe)
{
	for(const char *url :
		{"https://example.com/a", "HTTPS://example.com", "http://127.0.0.1:8028/", "http://localhost/a", "http://[::1]:80/"})
		EXPECT_TRUE(Http::IsSafe(url)) << url;
	// The device's own names appear here as the start of a longer host or as the user in front of
	// @, so the host must be compared as a whole.
	for(const char *url : {"http://example.com/", "http://127.0.0.1.example.com/", "http://127.0.0.1@example.com/",
			"http://localhost:80@example.com/", "", "file:///etc/hostname"})
		EXPECT_FALSE(Http::IsSafe(url)) << url;
	// Case, path and the standard port don't matter for the origin, but the scheme does.
	EXPECT_EQ(Http::Origin("https://Example.com/a?b"), Http::Origin("https://example.com:443"));
	EXPECT_NE(Http::Origin("https://example.com"), Http::Origin("http://example.com"));
}
