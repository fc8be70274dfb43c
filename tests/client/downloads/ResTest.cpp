#include "client/downloads/Res.h"
#include "tests/stage/ContentHost.h"

#include "client/assets/Asset.h"
#include "client/assets/WebPictures.h"
#include "client/core/Deployment.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "client/downloads/CrashGuard.h"
#include "client/downloads/DownloadBackoff.h"
#include "client/downloads/DownloadFolder.h"
#include "client/downloads/SyncOne.h"
#include "client/downloads/SyncRelease.h"
#include "engine/core/Limits.h"
#include "engine/core/Random.h"
#include "engine/scene/App.h"
#include "engine/scene/Time.h"
#include "engine/system/Files.h"
#include "engine/ui/AllWidgets.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"
#include "tests/stage/Threads.h"

#include <gtest/gtest.h>

using namespace std;
using namespace Rivu;

namespace {
struct ResTest : testing::Test, Shared, ContentHost {
	ResTest() { EventCenter::Listen("res_sync_failed", {this, &ResTest::OnFailed}); }
	~ResTest() override { EventCenter::Ignore("res_sync_failed", {this, &ResTest::OnFailed}); }

	void Serve(const map<Text, Text> &words, const Text &more = "") { ContentHost::Serve("lobby", words, more); }

	// Random bytes, which don't compress: they take a slow host some seconds.
	static Text Noise()
	{
		Text noise;
		for(int i = 0; i < 30'000; ++i)
			noise += char(Random::Range(0, 256));
		return noise;
	}

	template <class F> bool Finish(F begin)
	{
		finished = nullopt;
		begin();
		Until([&] { return finished.has_value(); });
		return finished.value();
	}

	bool SyncManifest()
	{
		return Finish([&] { Res::SyncManifest({this, &ResTest::OnFinish}); });
	}

	bool SyncGame()
	{
		return Finish([&] { Res::SyncGroups({this, &ResTest::OnProgress}, {this, &ResTest::OnFinish}, {"lobby"}); });
	}

	bool Sync() { return SyncManifest() && SyncGame(); }

	enum End { IN_THE_LOBBY, AT_THE_LOGIN, BY_CLOSING_THE_WINDOW, BY_A_CRASH, STUCK_FOR_LONG };

	// Starts the game anew and returns the words in a and c.
	Text Starts(End end = IN_THE_LOBBY)
	{
		Res::UsePackagedContent();
		SyncManifest();
		EXPECT_TRUE(SyncGame());

		Text words = Word("a") + Word("c");
		Ref<CrashGuard> guard = Global::PersistentNode()->Get<CrashGuard>();
		if(end == IN_THE_LOBBY)
			EventCenter::Trigger("evt_lobby_arrival");
		if(end == AT_THE_LOGIN)
			CrashGuard::Suspend();
		if(end == STUCK_FOR_LONG)
			App::Run(5);
		if(end == BY_CLOSING_THE_WINDOW || end == STUCK_FOR_LONG)
			guard->OnAppQuit();
		return words;
	}

	void OnFinish(bool success) { finished = success; }
	void OnProgress(float fraction) { progress.push_back(fraction); }
	void OnFailed(Args args) { failed.push_back(args.At(0).As<Text>()); }
	static Text Word(const Text &bundle) { return Asset::LoadText("word", bundle).value_or("none"); }

	optional<bool> finished;
	vector<float> progress;
	vector<Text> failed;
};
}

TEST_F(ResTest, DownloadsChangedFilesOnly)
{
	Serve({{"a", "one"}, {"b", "two"}, {"c", "three"}, {"d", "four"}, {"e", "five"}, {"f", "six"}, {"g", "seven"}});
	ASSERT_TRUE(Sync());
	EXPECT_EQ(Word("a") + Word("g"), "oneseven");
	EXPECT_FLOAT_EQ(progress.back(), 1);

	// The next start downloads only what differs, and bundles that were open show their new content.
	Serve({{"a", "one"}, {"b", "new"}});
	Res::UsePackagedContent();
	web.requestedPaths.clear();
	ASSERT_TRUE(Sync());
	EXPECT_EQ(Word("a") + Word("b"), "onenew");
	EXPECT_EQ(web.requestedPaths.size(), 3u);
	EXPECT_EQ(Res::CheckGroups({"lobby"}), 0);

	EXPECT_TRUE(SyncManifest());
	EXPECT_EQ(web.requestedPaths.size(), 3u);
}

TEST_F(ResTest, ADownloadWaitsForFilesThatAnotherOneFetches)
{
	Serve({{"a", Noise()}, {"b", "two"}});
	ASSERT_TRUE(SyncManifest());
	auto fetchTwice = [&] {
		Res::SyncAssetBundle(nullptr, nullptr, {"a"});
		return Finish([&] { Res::SyncAssetBundle(nullptr, {this, &ResTest::OnFinish}, {"a", "b"}); });
	};

	web.SetFault("error", "EN/a");
	EXPECT_FALSE(fetchTwice());
	web.SetFault("none");
	web.SetFault("slow", "EN/a");
	EXPECT_TRUE(fetchTwice());
	EXPECT_EQ(Res::CheckGroups({"lobby"}), 0);
}

TEST_F(ResTest, ReportsToNoViewThatIsGone)
{
	Serve({{"a", "one"}});
	ASSERT_TRUE(SyncManifest());
	Log::TakeLines();

	Ref<Node> view = NewNode("view");
	Res::SyncGroups(nullptr, {&*view, &Node::SetActive}, {"lobby"});
	DestroyNow(view);
	Until([] { return !Res::CheckGroups({"lobby"}); });
	App::Run(0.1f);
	for(const Text &line : Log::TakeLines())
		EXPECT_FALSE(Log::IsError(line)) << line;
}

TEST_F(ResTest, KeepsTheOldReleaseUntilTheNewOneIsWhole)
{
	Serve({{"a", "old"}, {"c", "old"}});
	ASSERT_EQ(Starts(), "oldold");
	Text old = "old";

	for(const char *fault : {"cut", "error", "wrong", "disk"}) {
		SCOPED_TRACE(fault);
		Text now = Text("after ") + fault;
		Serve({{"a", now}, {"c", now}});
		failed.clear();

		// A folder in place of the file makes writing fail.
		Text draft = Paths::Join(DownloadFolder::Path(), Files::Md5(web.contentFolder + "a") + "/a.part");
		if(Text(fault) == "disk")
			Files::WriteText(draft + "/full", "");
		else
			web.SetFault(fault, "EN/a");

		EXPECT_EQ(Starts(), old + old);
		EXPECT_EQ(failed, vector<Text>{"a"});
		EXPECT_EQ(SyncOne::IsDiskFull(), Text(fault) == "disk");

		// The next start resumes the download.
		web.SetFault("none");
		Files::RemoveFolder(draft);
		web.requestedPaths.clear();
		EXPECT_EQ(Starts(), now + now);
		EXPECT_EQ(web.requestedPaths.size(), 2u) << "c had come already";
		old = now;
	}
}

TEST_F(ResTest, AReleaseThatLeadsNowhereWaitsForTheNextOne)
{
	Package("lobby", {{"a", "1"}, {"c", "1"}});
	int number = 1;
	Text before = "11";

	for(End end : {BY_A_CRASH, STUCK_FOR_LONG}) {
		Text now = to_string(++number);
		Text next = to_string(++number);
		Serve({{"a", now}, {"c", now}});
		EXPECT_EQ(Starts(end), now + now);
		for(End again : {AT_THE_LOGIN, IN_THE_LOBBY, BY_CLOSING_THE_WINDOW, IN_THE_LOBBY})
			EXPECT_EQ(Starts(again), before);

		Serve({{"a", next}, {"c", next}});
		before = next + next;
		EXPECT_EQ(Starts(), before);

		// A release that has failed gets another try when the host offers it again.
		Serve({{"a", now}, {"c", now}});
		before = now + now;
		EXPECT_EQ(Starts(), before);
	}

	// A release that has led to the lobby before is set aside for one start only.
	EXPECT_EQ(Starts(BY_A_CRASH), before);
	EXPECT_EQ(Starts(), "11");
	EXPECT_EQ(Starts(), before);
}

TEST_F(ResTest, AMaintenanceOrAClosedWindowDoesNotCountAgainstARelease)
{
	Package("lobby", {{"a", "1"}, {"c", "1"}});
	for(const char *now : {"2", "3"}) {
		Serve({{"a", now}, {"c", now}});
		for(End end : {AT_THE_LOGIN, BY_CLOSING_THE_WINDOW, AT_THE_LOGIN, IN_THE_LOBBY, AT_THE_LOGIN, BY_CLOSING_THE_WINDOW, IN_THE_LOBBY})
			EXPECT_EQ(Starts(end), Text(now) + now);
	}
}

// A release comes while the player waits in front of the login, as after a maintenance.
TEST_F(ResTest, ANewLoginFindsTheNewestRelease)
{
	Serve({{"a", "1"}, {"c", "1"}});
	ASSERT_EQ(Starts(), "11");
	Serve({{"a", "2"}, {"c", "2"}});
	EXPECT_TRUE(SyncManifest());
	EXPECT_EQ(Word("a"), "1") << "not while he plays";
	App::Run(40);
	EXPECT_TRUE(Finish([&] { Res::SyncForLogin({this, &ResTest::OnFinish}); }));
	EXPECT_EQ(Word("a") + Word("c"), "22");
}

TEST_F(ResTest, ASlowHostsReleaseIsUsedAtTheNextStart)
{
	Serve({{"a", "1"}, {"c", "1"}});
	ASSERT_EQ(Starts(), "11");

	const Text noise = Noise();
	Serve({{"a", noise}, {"c", "2"}});
	web.SetFault("slow", "EN/a");
	{
		const ScopedValue wait(Arrange(SyncRelease::maxWaitSeconds), 0.2);
		EXPECT_EQ(Starts(), "11");
		const Text newFile = Paths::Join(DownloadFolder::Path(), Files::Md5(web.contentFolder + "a") + "/a");
		EXPECT_TRUE(Until([&] { return Files::Exists(newFile); }));
		EXPECT_TRUE(Until([] { return !SyncRelease::IsHostAway(); })) << "it has answered after all";
		EXPECT_EQ(Word("a") + Word("c"), "11") << "not while he plays";
	}

	web.SetFault("none");
	EXPECT_EQ(Starts(), noise + "2");
}

// Until its tables have come, the player reads old prices.
TEST_F(ResTest, PricesCountAsOldUntilASlowHostHasSentItsTables)
{
	Serve({{"a", "1"}, {"config", "1"}});
	ASSERT_EQ(Starts(), "1none");
	EXPECT_FALSE(SyncRelease::ArePricesOld());

	Serve({{"a", "1"}, {"config", Noise()}});
	web.SetFault("slow", "EN/config");
	{
		const ScopedValue wait(Arrange(SyncRelease::maxWaitSeconds), 0.2);
		Starts();
		EXPECT_TRUE(SyncRelease::ArePricesOld());
	}

	web.SetFault("none");
	Starts();
	EXPECT_FALSE(SyncRelease::ArePricesOld());
}

TEST_F(ResTest, ASilentHostDelaysTheStartBySecondsOnly)
{
	struct Silent : TcpServer {
		void OnReceive(Client &) override {}
	} host;
	Package("lobby", {{"a", "1"}, {"c", "1"}});
	Arrange(Global::cdnUrl1) = "http://127.0.0.1:" + to_string(host.PortNumber()) + "/";

	for(const Text &other : {Global::cdnUrl1(), Global::cdnUrl1() + "other/"}) {
		Arrange(Global::cdnUrl2) = other;
		const double begun = Time::RealTime();
		EXPECT_EQ(Starts(), "11");
		EXPECT_FALSE(SyncManifest()) << "and is not asked again at each door";
		EXPECT_LT(Time::RealTime() - begun, 6);
	}
}

// For example a machine that the player downloads for the first time.
TEST_F(ResTest, DownloadsDuringPlayMatchTheReleaseInUse)
{
	auto serve = [&](const Text &lobby, const Text &machine) {
		Serve({{"a", lobby}});
		Text manifest = Files::ReadText(web.contentFolder + "manifest.txt");
		ContentHost::Serve("Viro", {{"m", machine}}, manifest);
	};
	auto fetch = [&] { return Finish([&] { Res::SyncGroups(nullptr, {this, &ResTest::OnFinish}, {"Viro"}); }); };
	serve("1", "1");
	ASSERT_EQ(Starts(), "1none");
	serve("1", "2");
	EXPECT_FALSE(fetch()) << "the host has another one by now";
	EXPECT_TRUE(fetch());
	EXPECT_EQ(Word("m"), "2");

	Res::UsePackagedContent();
	Files::RemoveFolder(DownloadFolder::Path());
	serve("1", "1");
	ASSERT_EQ(Starts(), "1none");

	serve("2", "2");
	EXPECT_FALSE(fetch());
	EXPECT_FALSE(fetch());
	EXPECT_EQ(Word("a"), "1");
	EXPECT_STREQ(DownloadBackoff().TextKey(), "string_newcontent");

	EXPECT_EQ(Starts(), "2none");
	EXPECT_TRUE(fetch());
	EXPECT_EQ(Word("m"), "2");
}

// The login screen tells the player which of the two has happened.
TEST_F(ResTest, TellsAFullDeviceFromALostHost)
{
	Serve({{"a", "one"}});
	Text draft = Res::GetPersistentFilePath("manifest.txt.new.part");
	Files::WriteText(draft + "/full", "");
	EXPECT_FALSE(SyncManifest());
	EXPECT_TRUE(SyncOne::IsDiskFull());
	Files::RemoveFolder(draft);

	Arrange(Global::cdnUrl1) = Arrange(Global::cdnUrl2) = "http://127.0.0.1:9/";
	EXPECT_FALSE(SyncManifest());
	EXPECT_FALSE(SyncOne::IsDiskFull());
}

TEST_F(ResTest, AsksTheOtherHostWhenTheFirstIsGone)
{
	Serve({{"a", "one"}});
	ASSERT_TRUE(SyncManifest());
	Arrange(Global::cdnUrl1) = "http://127.0.0.1:9/";
	EXPECT_TRUE(SyncGame());
	EXPECT_EQ(Word("a"), "one");
}

TEST_F(ResTest, ADamagedFileOnTheDeviceIsDownloadedAgain)
{
	Serve({{"a", "one"}});
	ASSERT_TRUE(Sync());

	Text file = Res::GetPersistentFilePath("a");
	Text bytes = Files::ReadBytes(file);
	bytes[bytes.size() / 2] ^= 1;
	Files::WriteBytes(file, bytes);

	Res::UsePackagedContent();
	ASSERT_TRUE(SyncManifest());
	EXPECT_GT(Res::CheckGroups({"lobby"}), 0);
	ASSERT_TRUE(SyncGame());
	EXPECT_EQ(Word("a"), "one");
}

TEST_F(ResTest, WithoutAnyHostTheGameGoesOnWithWhatIsHere)
{
	Serve({{"a", "one"}});
	Res::UsePackagedContent();
	EXPECT_FALSE(Res::CanPlayWithout({"lobby"})) << "nothing is known yet";
	ASSERT_TRUE(Sync());

	Res::UsePackagedContent();
	Arrange(Global::cdnUrl1) = "http://127.0.0.1:9/";
	EXPECT_TRUE(SyncManifest()) << "the other host tells";

	Res::UsePackagedContent();
	Arrange(Global::cdnUrl2) = Global::cdnUrl1();
	EXPECT_FALSE(SyncManifest());
	EXPECT_TRUE(Res::CanPlayWithout({"lobby"}));
	EXPECT_TRUE(SyncGame());
}

TEST_F(ResTest, AReleaseCanBeTakenBack)
{
	const Words first{{"a", "1"}, {"b", "1"}}, second{{"a", "2"}, {"b", "1"}}, third{{"a", "3"}, {"b", "1"}, {"c", "3"}};
	Package("lobby", first);
	auto serves = [&](const Words &release) {
		Serve(release);
		return Starts();
	};
	EXPECT_EQ(serves(first), "1none");
	EXPECT_EQ(web.requestedPaths.size(), 1u) << "what came with the program is not fetched";
	// Each release follows each other one.
	for(const Words *release : {&second, &third, &second, &first, &third, &first, &second, &first})
		EXPECT_EQ(serves(*release), release == &third ? "33" : release->at("a") + "none");

	Starts();
	EXPECT_EQ(Files::List(DownloadFolder::Path()).folders.Size(), 0) << "what no release needs goes";

	// A newer program shows its own content while the host is unreachable, and the host's content afterwards.
	ASSERT_EQ(serves(second), "2none");
	Package("lobby", {{"a", "4"}, {"b", "1"}});
	Text host = exchange(Arrange(Global::cdnUrl1), "http://127.0.0.1:9/");
	Arrange(Global::cdnUrl2) = Global::cdnUrl1();
	EXPECT_EQ(Starts(), "4none");
	Arrange(Global::cdnUrl1) = host;
	EXPECT_EQ(Starts(), "2none");
}

TEST_F(ResTest, BrokenFilesOnTheHostNeverPreventAStart)
{
	Package("lobby", {{"a", "1"}, {"b", "1"}});
	int number = 1;

	for(const char *file : {"status.txt", "manifest.txt", "EN/a", "EN/c"}) {
		for(const char *fault : {"error", "cut", "wrong", "gone"}) {
			SCOPED_TRACE(Text(file) + " " + fault);
			Text before = Starts();
			Text next = to_string(++number);
			Serve({{"a", next}, {"b", "1"}, {"c", next}});

			Text lost = web.contentFolder + Text(file).substr(Text(file).rfind('/') + 1);
			if(Text(fault) == "gone")
				Files::Rename(lost, lost + ".off");
			else
				web.SetFault(fault, file);
			EXPECT_EQ(Starts(), before) << "all of the old one";

			web.SetFault("none");
			if(Text(fault) == "gone")
				Files::Rename(lost + ".off", lost);
			EXPECT_EQ(Starts(), next + next);
		}
	}
}

TEST_F(ResTest, AManifestIsTakenOnlyWhole)
{
	Serve({{"a", "one"}}, "../b 3 00\nc/d 3 00\n.e 3 00\nhalf 3\n" + Text("f\0g 3 00\n", 9) + Text(300, 'x') + " 3 00\n");
	ASSERT_TRUE(Sync());
	Serve({{"a", "two"}});
	for(const char *fault : {"wrong", "cut", "error"}) {
		web.SetFault(fault, "manifest.txt");
		Res::UsePackagedContent();
		EXPECT_FALSE(SyncManifest()) << fault;
	}
	EXPECT_EQ(Res::CheckGroups({"lobby"}), 0);

	// Without an answer about its status the host counts as unchanged; without a connection nothing is known.
	web.SetFault("none");
	web.SetFault("error", "status.txt");
	Res::UsePackagedContent();
	EXPECT_TRUE(SyncManifest());
	web.SetFault("none");
	web.SetFault("cut", "status.txt");
	Res::UsePackagedContent();
	EXPECT_FALSE(SyncManifest());
}

// A manifest must not name files outside of the content's folder, or more than fits on a device.
TEST_F(ResTest, AManifestPromisesNoMoreThanADeviceCanHold)
{
	auto pick = [](initializer_list<Text> choice) { return Random::Pick(choice); };

	for(int i = 0; i < 300; ++i) {
		Text text;
		for(int line = Random::Range(0, 200); line > 0; --line) {
			text += pick({"a", "b", "lobby", "../a", "/etc/passwd", "..", ".", "a/b", "C:\\a", "~", "", Text(300, 'x'), Text("a\0b", 3),
						to_string(line)}) +
				pick({" ", "\t", "  ", ""}) +
				pick({"1", "0", "-1", "1000000000000000", "9223372036854775807", "99999999999999999999", to_string(200 << 20), "1e9", "x",
					""}) +
				" " + pick({"00", "D41D8CD98F00B204E9800998ECF8427E", "..", "../..", "/", Text(500, 'A'), "", "zz"}) +
				pick({"\n", "\r\n", "\n\n"});
		}

		const Manifest manifest(text);
		int64_t sum = 0;
		for(auto [name, row] : manifest.rows) {
			EXPECT_TRUE(row->size >= 0 && row->size <= Limits::FILE_BYTES) << row->size;
			EXPECT_EQ(filesystem::path(row->TargetPath()).lexically_normal().parent_path().parent_path(),
				filesystem::path(DownloadFolder::Path()));
			sum += row->size;
		}
		EXPECT_LE(sum, Limits::RELEASE_BYTES);
	}

	Text endless = "lobby\n";
	for(int i = 0; endless.size() < size_t(Limits::MANIFEST_BYTES) - 20; ++i)
		endless += to_string(i) + " 1 0\n";
	EXPECT_LE(Manifest(endless).rows.Size(), Limits::RELEASE_FILES);

	Serve({{"a", "1"}});
	ASSERT_EQ(Starts(), "1none");
	Serve({{"a", "2"}}, endless);
	const double begun = Threads::ProcessorSeconds();
	EXPECT_EQ(Starts(), "1none");
	EXPECT_LT(Threads::ProcessorSeconds() - begun, 5);
}

TEST_F(ResTest, NewContentOnTheHostIsFoundWhileSomebodyPlays)
{
	Serve({{"a", "one"}, {"opening.mp4", "film"}});
	ASSERT_TRUE(SyncManifest());
	EXPECT_FALSE(Res::CanPlayWithout({"lobby"}));

	Serve({{"a", Text(5000, 'x') + "two"}, {"b", "new"}, {"opening.mp4", "new film"}});
	EXPECT_FALSE(SyncGame());

	web.SetFault("error", "EN/opening.mp4");
	EXPECT_FALSE(SyncGame()) << "one is still missing";
	EXPECT_EQ(Word("a").size(), 5003u);
	EXPECT_EQ(Word("b"), "new");
	EXPECT_TRUE(Res::CanPlayWithout({"lobby"})) << "without a film";

	web.SetFault("none");
	EXPECT_TRUE(SyncGame());
}

TEST_F(ResTest, AnotherLanguageMayBeChosenDuringADownload)
{
	Serve({{"a", "one"}, {"b", "two"}, {"c", "three"}, {"d", "four"}, {"e", "five"}, {"f", "six"}, {"g", "seven"}});
	ASSERT_TRUE(SyncManifest());
	Res::SyncGroups(nullptr, {this, &ResTest::OnFinish}, {"lobby"});

	const ScopedValue lang(Arrange(Global::lang), "TW");
	Res::UsePackagedContent();
	EXPECT_TRUE(Sync());

	EXPECT_EQ(Word("a") + Word("g"), "oneseven");
	EXPECT_TRUE(failed.empty());
}

TEST_F(ResTest, PortraitsComeFromOurOwnHostsOnly)
{
	Ref<Image> head = NewNode("head")->Add<Image>();

	for(const Text &server : {Text("https://elsewhere.invalid/"), web.Url()}) {
		Deployment::UseServer(server);
		WebPictures::SetHeadSprite(web.Url() + "u2d/avatar/mia.png", head);
		for(int i = 0; i < 1000 && head->sprite.empty() && server == web.Url(); ++i) {
			App::RunFrame(0.01f);
			web.Update();
			Threads::WaitForOthers();
		}
		EXPECT_EQ(head->sprite.empty(), server != web.Url());
	}

	WebPictures::SetHeadSprite(web.Url() + "u2d/avatar/../../pay/order1.png", head);
	App::Run(0.1f);
	web.Update();
	EXPECT_EQ(web.requestedPaths.size(), 1u);
	DestroyNow(head->node);
}

TEST_F(ResTest, APortraitThatComesLateLandsOnNobodyElse)
{
	Deployment::UseServer(web.Url());
	Ref<Image> row = NewNode("row")->Add<Image>();
	for(const Text &next : {Text(), Text("https://any.invalid/u2d/avatar/fox.png")}) {
		WebPictures::ShowPlayer("Mia", web.Url() + "u2d/avatar/mia.png", false, row);
		WebPictures::ShowPlayer("Jonas", next, false, row);
		const Text shown = row->sprite;
		for(int i = 0; i < 50; ++i) {
			App::RunFrame(0.01f);
			web.Update();
			Threads::WaitForOthers();
		}
		EXPECT_EQ(row->sprite, shown) << next;
	}
	DestroyNow(row->node);
}

TEST_F(ResTest, ServersOnOtherMachinesHaveHttpsAddresses)
{
	for(const char *open : {"http://example.com/", "example.com:80/", "//example.com/"})
		EXPECT_THROW(Deployment::UseServer(open), FormatError) << open;

	const pair<Text, Text> MISTAKES[] = {
		{"srvUrl: http://example.com/", "line 2: srvUrl is \"http://example.com/\"; expected an https address"},
		{"cdnUrl2: example.com:80/", "expected an https address"},
		{"srvurl: https://example.com/", "no setting \"srvurl\", but these: "},
		{"desKey: seven77", "expected a key of 8"},
		{"desKey:", "desKey has no value"},
		{"srvUrl https://example.com/", "line 2: "},
		{"\t- x", "line 2: "},
	};

	Text file = folder + "/deployment.yaml";
	Text before = Global::srvUrl();
	for(const auto &[line, message] : MISTAKES) {
		Files::WriteText(file, "sdkUrl: https://example.com/\n" + line + "\n");
		try {
			Deployment::Read(file);
			ADD_FAILURE() << line;
		}
		catch(const Error &e) {
			EXPECT_TRUE(Texts::Contains(e.message, message)) << e.message;
		}

		EXPECT_EQ(Global::srvUrl(), before);
		EXPECT_NE(Global::sdkUrl(), "https://example.com/") << "none of it counts";
	}
}
