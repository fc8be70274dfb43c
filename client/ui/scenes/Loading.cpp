/*
 * Runs the loading screen: starts a download of resource groups, shows its progress and then hands
 * control back. Sync records the groups and the callback, Res reports to OnProgress and OnFinish,
 * and a timer runs OnStep beside them. Success, a failure that can be tolerated, or a step that
 * finds the groups can wait all end in Continue, which fills the bar and calls back. The state
 * between these calls lies in `download`.
 */
#include "Loading.h"

#include "client/View.h"
#include "client/downloads/Res.h"
#include "client/player/Where.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	// The hints below the bar. ct_language_key has them in other languages.
	constexpr array TIPS{
		"10000倍炮可开启锻造功能~",
		"商城里的免费礼包，每天都能领取",
		"升级炮台可解锁道具奖励",
		"VIP可享有专属炮台",
		"金币破产不要慌，开运福利来帮忙",
		"鸿运金每天可领取4次",
		"10000倍炮捕获黄金鱼，可以掉落锻造水晶",
	};

	constexpr int64_t BYTES_PER_MB = 1024 * 1024;
	constexpr float STEP_SECONDS = 0.5f;

	void Write(Ref<Label> label, const Text &text)
	{
		if(label)
			label->text = text;
	}
}

void Loading::LoadBg(const Text &currentScene, const Text &nextScene)
{
	const Place from = Where::PlaceOf(currentScene);
	const bool isWayToLobby = (from == Place::SLOTS_HALL || from == Place::LOGIN) && Where::PlaceOf(nextScene) == Place::LOBBY;
	if(bg1)
		bg1->SetActive(isWayToLobby);
	if(bg2)
		bg2->SetActive(!isWayToLobby);
}

void Loading::Sync(const Callback<void()> &onSync, const vector<Text> &groupNames, Need need)
{
	// A new record starts progress, idle time and backoff anew. It is stored before the request,
	// as both callbacks work on it.
	download = {._groupNames = groupNames, .need = need, ._OnSync = onSync};
	const int64_t size = Res::SyncGroups({this, &Loading::OnProgress}, {this, &Loading::OnFinish}, groupNames);
	if(size < 1 || !node) {
		Write(tips1, Config::Str("加载完毕，祝您游戏愉快"));
		Write(percent, "");
		return;
	}

	CallEvery(&Loading::OnStep, STEP_SECONDS);
	// Rounds up: 1.5 MB shows as 2, and a single byte as 1. The total is thus above 0 here, by
	// which OnStart knows that a download has begun.
	download.totalMegabytes = (size + BYTES_PER_MB - 1) / BYTES_PER_MB;
	Write(tips1, Config::Str("正在为您下载更新资源包"));
	Write(percent, Texts::Format(Config::Str("共{0}MB"), download.totalMegabytes));
}

void Loading::Show(float fraction)
{
	for(Ref<Slider> slider : {slider1, slider2}) {
		if(slider)
			slider->SetValue(fraction);
	}
	const float width = slider1 ? slider1->node->WholeSize().x : 0;
	for(Ref<Node> glow : {particle, particle2}) {
		if(glow)
			glow->localPos = {width * fraction, 0, 0};
	}
}

void Loading::FinishLoading()
{
	if(!node)
		return;
	Write(tips1, Config::Str("加载完毕，祝您游戏愉快"));
	download.progress = 1;
	Show(download.progress);
}

void Loading::OnStart()
{
	constexpr float HINT_SECONDS = 5;
	current = this;
	Write(detail, "");
	if(!download.totalMegabytes) {
		Write(percent, "");
		Write(tips1, Config::Str("正在加载资源"));
	}

	// A full bar covers a scene that is not ready yet, and keeps the hint of the loading scene before it.
	if(download.progress < 1 || tips.empty())
		ChangeTips();
	else
		Write(tips2, tips);

	CallEvery(&Loading::ChangeTips, HINT_SECONDS);
}

void Loading::ChangeTips()
{
	tips = Config::Str(Random::Pick(TIPS));
	Write(tips2, tips);
}

void Loading::ResyncGroups() { Res::SyncGroups({this, &Loading::OnProgress}, {this, &Loading::OnFinish}, download._groupNames); }

void Loading::OnProgress(float fraction)
{
	// Compares with the last report, not the highest. If a retry falls from 0.4 to 0.1, the idle
	// time runs on, and a following 0.2 resets it.
	if(fraction > download.progress)
		download.idleSeconds = 0;
	download.progress = fraction;
	Show(fraction);
	if(fraction > 0 && download.backoff.IsFailing())
		Write(tips1, Config::Str("正在为您下载更新资源包"));
	Write(percent, Texts::Format(Config::Str("共{0}MB 已加载{1}%"), download.totalMegabytes, int(fraction * 100)));
}

void Loading::OnStep()
{
	// After this time without progress, dispensable groups are skipped. Films and sounds never keep the player waiting.
	constexpr float TIMEOUT_SECONDS = 10;
	download.idleSeconds += STEP_SECONDS;
	// Idle time grows by 0.5 a step, so the 21st step without progress, at 10.5 s, is the first
	// beyond the limit. Needed groups have no such limit.
	const bool isSkipped = download.idleSeconds > TIMEOUT_SECONDS && download.need == DISPENSABLE;
	if(download._OnSync && (isSkipped || Res::CanPlayWithout(download._groupNames)))
		Continue();
}

void Loading::Continue()
{
	FinishLoading();
	// The callback is taken out before the call: later steps then find none, and a Sync started by
	// it can store its own.
	exchange(download._OnSync, nullptr).CallIfAlive();
}

void Loading::OnFinish(bool success)
{
	// Reads the backoff before this failure is passed to it below, so the state left by earlier
	// failures counts.
	const bool canGoOn = download.backoff.IsFailing() && (download.need == DISPENSABLE || Res::CanPlayWithout(download._groupNames));
	if(success || canGoOn)
		return Continue();

	Log::Warning("sync failed! groupNames=" + Texts::Join(download._groupNames, ","));
	CallIn(&Loading::ResyncGroups, download.backoff.DelayAfterFailure());
	if(download.backoff.IsFailing())
		Write(tips1, Config::Str(download.backoff.FailureTextKey()));
}

REFLECT(Loading, Component) { FIELDS(bg1, bg2, slider1, slider2, tips1, tips2, detail, percent, particle, particle2); }
}
