/*
 * Checks which release a start shows when a new one is incomplete, slow, broken, withdrawn or
 * leads to a crash. Each test offers content with Serve, plays one or more starts and compares the
 * words of a and c. These carry the same number in many releases, so a mixture such as "12" would
 * give itself away. Package sets what comes with the program, the last resort when no downloaded
 * release can be used. What one start leaves on the device and in the crash guard decides the
 * next, so the order of the starts matters.
 */
#include "client/downloads/SyncRelease.h"

#include "ResFixture.h"
#include "client/core/Global.h"
#include "client/downloads/DownloadFolder.h"
#include "client/downloads/Res.h"
#include "client/downloads/SyncOne.h"
#include "engine/scene/App.h"
#include "engine/scene/Time.h"
#include "engine/system/Files.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"

using namespace std;
using namespace Rivu;

using SyncReleaseTest = ResFixture;

TEST_F(SyncReleaseTest, KeepsTheOldReleaseUntilTheNewOneIsWhole)
{
	Serve({{"a", "old"}, {"c", "old"}});
	ASSERT_EQ(Starts(), "oldold");
	Text old = "old";

	// The disk fault has to come last: told is not cleared between rounds, so its size must stay 0
	// for three faults and become 1 with the fourth.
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

		// By now c has arrived, but without a the release is not whole, so neither is shown.
		EXPECT_EQ(Starts(), old + old);
		EXPECT_EQ(failed, vector<Text>{"a"});
		EXPECT_EQ(SyncOne::IsDiskFull(), Text(fault) == "disk");
		EXPECT_EQ(told.size(), Text(fault) == "disk") << "he would never learn why nothing new comes";

		// The next start resumes the download.
		web.ClearFaults();
		Files::RemoveFolder(draft);
		web.requestedPaths.clear();
		EXPECT_EQ(Starts(), now + now);
		EXPECT_EQ(web.requestedPaths.size(), 2u) << "c had come already";
		old = now;
	}
}

TEST_F(SyncReleaseTest, AReleaseThatLeadsNowhereWaitsForTheNextOne)
{
	Package("lobby", {{"a", "1"}, {"c", "1"}});
	int number = 1;
	Text before = "11";

	// The first round uses 2 and 3, the second 4 and 5. Release 2 crashes, so the next four starts
	// show 11 however they end; then 3 works, and 2 works when offered again. In the second round
	// it is therefore 22 that stands in for the failed 4.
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
	// The start after the crash shows the packaged content, not an earlier release, and the one
	// after that returns to 44.
	EXPECT_EQ(Starts(), "11");
	EXPECT_EQ(Starts(), before);
}

TEST_F(SyncReleaseTest, AMaintenanceOrAClosedWindowDoesNotCountAgainstARelease)
{
	Package("lobby", {{"a", "1"}, {"c", "1"}});
	for(const char *now : {"2", "3"}) {
		Serve({{"a", now}, {"c", now}});
		// The release has not reached the lobby until the fourth start. Closing the window at once
		// is no failure, unlike STUCK_FOR_LONG, where five seconds pass first.
		for(End end : {AT_THE_LOGIN, BY_CLOSING_THE_WINDOW, AT_THE_LOGIN, IN_THE_LOBBY, AT_THE_LOGIN, BY_CLOSING_THE_WINDOW, IN_THE_LOBBY})
			EXPECT_EQ(Starts(end), Text(now) + now);
	}
}

// A release comes while the player waits in front of the login, as after a maintenance.
TEST_F(SyncReleaseTest, ANewLoginFindsTheNewestRelease)
{
	Serve({{"a", "1"}, {"c", "1"}});
	ASSERT_EQ(Starts(), "11");
	Serve({{"a", "2"}, {"c", "2"}});
	EXPECT_TRUE(SyncManifest());
	EXPECT_EQ(Word("a"), "1") << "not during the game";
	App::Run(40);
	// SyncForLogin switches bundles that are in use, which SyncManifest alone did not do above.
	EXPECT_TRUE(Finish([&] { Res::SyncForLogin({this, &ResFixture::OnFinish}); }));
	EXPECT_EQ(Word("a") + Word("c"), "22");
}

TEST_F(SyncReleaseTest, ASlowHostsReleaseIsUsedAtTheNextStart)
{
	Serve({{"a", "1"}, {"c", "1"}});
	ASSERT_EQ(Starts(), "11");

	const Text noise = Noise();
	Serve({{"a", noise}, {"c", "2"}});
	web.SetFault("slow", "EN/a");
	{
		// With so short a wait the start gives up on the slow host and shows the old release,
		// while the download goes on behind it.
		const ScopedValue wait(Arrange(SyncRelease::maxWaitSeconds), 0.2);
		EXPECT_EQ(Starts(), "11");
		// The finished file has no ".part" in its name, so its existence means that the download
		// is complete.
		const Text newFile = Paths::Join(DownloadFolder::Path(), Files::Md5(web.contentFolder + "a") + "/a");
		EXPECT_TRUE(Until([&] { return Files::Exists(newFile); }));
		EXPECT_TRUE(Until([] { return !SyncRelease::IsHostAway(); })) << "it has answered after all";
		EXPECT_EQ(Word("a") + Word("c"), "11") << "not during the game";
	}

	web.ClearFaults();
	EXPECT_EQ(Starts(), noise + "2");
}

// Until its tables have come, the player reads old prices.
TEST_F(SyncReleaseTest, PricesCountAsOldUntilASlowHostHasSentItsTables)
{
	Serve({{"a", "1"}, {"config", "1"}});
	ASSERT_EQ(Starts(), "1none");
	EXPECT_FALSE(SyncRelease::ArePricesOld());

	Serve({{"a", "1"}, {"config", Noise()}});
	web.SetFault("slow", "EN/config");
	{
		const ScopedValue wait(Arrange(SyncRelease::maxWaitSeconds), 0.2);
		Starts();
		// The start went ahead without the new config, so the tables in use are behind those of
		// the host.
		EXPECT_TRUE(SyncRelease::ArePricesOld());
	}

	web.ClearFaults();
	Starts();
	EXPECT_FALSE(SyncRelease::ArePricesOld());
}

TEST_F(SyncReleaseTest, ASilentHostDelaysTheStartBySecondsOnly)
{
	// Accepts connections and takes in requests but never answers, so only a time limit can end
	// the wait.
	struct Silent : TcpServer {
		void OnReceive(Client &) override {}
	} host;
	Package("lobby", {{"a", "1"}, {"c", "1"}});
	Arrange(Global::cdnUrl1) = "http://127.0.0.1:" + to_string(host.PortNumber()) + "/";

	// The second address is first the same as the first one, then another path on the same silent
	// host. Trying both must not double the delay beyond the limit.
	for(const Text &other : {Global::cdnUrl1(), Global::cdnUrl1() + "other/"}) {
		Arrange(Global::cdnUrl2) = other;
		const double begun = Time::RealTime();
		EXPECT_EQ(Starts(), "11");
		EXPECT_FALSE(SyncManifest()) << "and is not asked again at each door";
		EXPECT_LT(Time::RealTime() - begun, 6);
	}
}

TEST_F(SyncReleaseTest, AReleaseCanBeTakenBack)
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

	// The last release equals the packaged content, so after one more start no downloaded bundle
	// is needed.
	Starts();
	EXPECT_EQ(Files::List(DownloadFolder::Path()).folders.Size(), 0) << "what no release needs goes";

	// A newer program shows its own content while the host is unreachable, and the host's content afterwards.
	ASSERT_EQ(serves(second), "2none");
	Package("lobby", {{"a", "4"}, {"b", "1"}});
	// Keeps the working address for later while putting an unreachable one in its place.
	Text host = exchange(Arrange(Global::cdnUrl1), "http://127.0.0.1:9/");
	Arrange(Global::cdnUrl2) = Global::cdnUrl1();
	// The downloaded 2 is older than the new program's 4, and no host is there to confirm it.
	EXPECT_EQ(Starts(), "4none");
	Arrange(Global::cdnUrl1) = host;
	EXPECT_EQ(Starts(), "2none");
}

TEST_F(SyncReleaseTest, BrokenFilesOnTheHostNeverPreventAStart)
{
	Package("lobby", {{"a", "1"}, {"b", "1"}});
	int number = 1;

	for(const char *file : {"status.txt", "manifest.txt", "EN/a", "EN/c"}) {
		for(const char *fault : {"error", "cut", "wrong", "gone"}) {
			SCOPED_TRACE(Text(file) + " " + fault);
			// Shows the release that the last round ended with, or "1none" from the package in the
			// first round. This is what the fault must leave untouched.
			Text before = Starts();
			Text next = to_string(++number);
			Serve({{"a", next}, {"b", "1"}, {"c", next}});

			// The host's folder has no language level: "EN/a" becomes "a". In "status.txt" there
			// is no slash, and npos + 1 wraps to 0, which keeps the whole name.
			Text lost = web.contentFolder + Text(file).substr(Text(file).rfind('/') + 1);
			if(Text(fault) == "gone")
				Files::Rename(lost, lost + ".off");
			else
				web.SetFault(fault, file);
			EXPECT_EQ(Starts(), before) << "all of the old one";

			web.ClearFaults();
			if(Text(fault) == "gone")
				Files::Rename(lost + ".off", lost);
			// Nothing of the failed attempt may stand in the way once the host is whole again.
			EXPECT_EQ(Starts(), next + next);
		}
	}
}
