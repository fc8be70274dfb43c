/*
 * Plays a device and its host in one process: Serve changes what the host offers, and
 * SyncManifest, SyncGame or Starts let the device catch up. Res answers through callbacks and
 * events, which the fixture collects in its fields, and Finish turns such a callback back into a
 * return value.
 */
#pragma once

#include "client/assets/Asset.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "client/downloads/CrashGuard.h"
#include "client/downloads/Res.h"
#include "engine/core/Random.h"
#include "engine/scene/App.h"
#include "tests/stage/ContentHost.h"

namespace Rivu {
// A device that downloads the group "lobby" from a host of its own.
struct ResFixture : testing::Test, Shared, ContentHost {
	ResFixture()
	{
		EventCenter::Listen("res_sync_failed", {this, &ResFixture::OnFailed});
		EventCenter::Listen("evt_show_error", {this, &ResFixture::OnError});
	}

	~ResFixture() override
	{
		EventCenter::Ignore("res_sync_failed", {this, &ResFixture::OnFailed});
		EventCenter::Ignore("evt_show_error", {this, &ResFixture::OnError});
	}

	void Serve(const std::map<Text, Text> &words, const Text &more = "") { ContentHost::Serve("lobby", words, more); }

	// Random bytes, which don't compress: they take a slow host some seconds.
	static Text Noise()
	{
		Text noise;
		for(int i = 0; i < 30'000; ++i)
			noise += char(Random::Range(0, 256));
		return noise;
	}

	// The old answer is cleared before begin runs, since the new one may come within that very
	// call. If Until gives up without an answer, value() throws.
	template <class F> bool Finish(F begin)
	{
		finished = std::nullopt;
		begin();
		Until([&] { return finished.has_value(); });
		return finished.value();
	}

	bool SyncGame()
	{
		return Finish([&] { Res::SyncGroups({this, &ResFixture::OnProgress}, {this, &ResFixture::OnFinish}, {"lobby"}); });
	}

	bool Sync() { return SyncManifest() && SyncGame(); }

	// BY_A_CRASH has no branch in Starts: the guard hears of no arrival, suspension or quit, just
	// as when a process dies.
	enum End { IN_THE_LOBBY, AT_THE_LOGIN, BY_CLOSING_THE_WINDOW, BY_A_CRASH, STUCK_FOR_LONG };

	// Starts the game anew and returns the words in a and c.
	Text Starts(End end = IN_THE_LOBBY)
	{
		Res::UsePackagedContent();
		// The result is ignored because a start has to go on with a lost or broken host; SyncGame
		// must succeed even then.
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
	void OnError(Args args) { told.push_back(args.At(0).As<Text>()); }
	// A missing bundle reads as "none", so Starts gives "1none" when a holds 1 and there is no c.
	static Text Word(const Text &bundle) { return Asset::LoadText("word", bundle).value_or("none"); }

	std::optional<bool> finished;
	std::vector<float> progress;
	std::vector<Text> failed;
	// What the player has read of it.
	std::vector<Text> told;
};
}
