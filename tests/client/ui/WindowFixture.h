#pragma once

#include "client/View.h"
#include "client/ui/windows/Popup.h"
#include "engine/system/Input.h"
#include "tests/stage/Stage.h"

namespace Rivu {
// Notes the answers of windows, and the gains that they release.
class CallRecorder : public Shared {
public:
	void OnOk() { calls += "ok "; }
	void OnCancel() { calls += "cancel "; }
	void OnCheck(bool on) { calls += on ? "on " : "off "; }
	void OnGone() { calls += "gone "; }
	void OnEnd(Args) { calls += "end "; }
	void OnAdd(Args args) { released.push_back(args.At(0).As<int64_t>()); }
	void Fail() { throw KeyError("no such room"); }

	Text calls;
	std::vector<int64_t> released;
};

// A scene with its layers, the running client, and a player with one finger.
struct WindowFixture : testing::Test {
	// Tests with touches paint frames: they tell what a touch hits.
	WindowFixture() { stage.SkipFrames(); }

	void SetUp() override
	{
		Enter("game");
		// Nobody brings a seat, for which the table waits.
		DestroyNow(FindByName("loading"));
	}

	void TearDown() override
	{
		Enter("lobby");
		App::Run(0.1f);
		EXPECT_FALSE(Popup::IsAnyOpen());
	}

	void Enter(const Text &scene)
	{
		LoadScene(scene);
		App::RunFrame(0.025f);
		Log::TakeLines();
	}

	void Tap(const Text &button)
	{
		FindByName(button)->Get<Button>()->Press();
		App::RunFrame(0.025f);
	}

	void Back()
	{
		Input::PressBack();
		App::RunFrame(0.025f);
	}

	// Unread rewards would open again in the next scene.
	void CloseRewards()
	{
		for(; Popup::IsAnyOpen(); App::RunFrame(0.025f))
			DestroyNow(FindByName(Popup::GetViewName(0)));
	}

	Stage stage;
	Obj<CallRecorder> recorder = New<CallRecorder>();
	Callback<void()> ok{recorder.Get(), &CallRecorder::OnOk};
	Callback<void()> cancel{recorder.Get(), &CallRecorder::OnCancel};
};
}
