/*
 * Takes the player from one scene to another through a loading scene that first downloads what the
 * next one needs. LoadScene fills `way` and opens that scene; there OnStart shows the picture, and
 * Preload, OnManifest and Loading::Sync follow in turn until Enter opens the target. Ways without
 * groups go from Preload straight to Enter.
 */
#include "SceneLoading.h"

#include "Loading.h"
#include "client/View.h"
#include "client/core/Global.h"
#include "client/downloads/Res.h"
#include "client/net/CommonSender.h"
#include "client/platform/BI.h"
#include "client/ui/windows/BackKey.h"

using namespace std;

namespace Rivu {
namespace {
	// The picture appears first: what follows may hold up the next frames.
	constexpr float PICTURE_SECONDS = 0.05f;
}

void SceneLoading::LoadScene(const Text &sceneName)
{
	way = {.previousSceneName = Global::currentScene(), .nextSceneName = sceneName, .syncGroupName = {}};
	// NextPlace reads `way`, so `way` must be set by now. Other places keep an empty list, which
	// makes Preload skip the download.
	if(NextPlace() == Place::LOBBY) {
		NetSender::SlotsInboxPrivateChatGetInfo();
		way.syncGroupName = {"slots_hall", "slots_common", "internal", "shared", "lobby"};
	}
	else if(NextPlace() == Place::TABLE)
		way.syncGroupName = tableGroups();
	::LoadScene(SCENE_LOADING);
}

Place SceneLoading::NextPlace() { return Where::PlaceOf(way.nextSceneName); }

void SceneLoading::OnStart()
{
	if(!loading)
		loading = Asset::LoadPrefab<Loading>(node, "ui_base", "loading");
	if(loading)
		loading->LoadBg(way.previousSceneName, way.nextSceneName);
	CallIn(&SceneLoading::Preload, PICTURE_SECONDS);
}

void SceneLoading::OnEnable() { BackKey::RegisterBackKey({this, &SceneLoading::GoBack}); }
void SceneLoading::OnDisable() { BackKey::DelBackKey({this, &SceneLoading::GoBack}); }

void SceneLoading::GoBack()
{
	// The back key works only on the way to a table, whose download may take long or fail.
	if(NextPlace() != Place::TABLE)
		return;
	EventCenter::Trigger("evt_turned_back");
	LoadScene("lobby");
}

void SceneLoading::Preload()
{
	// Without a download the picture stays for two delays, about 0.1 s in all.
	if(way.syncGroupName.empty() || !loading)
		return CallIn(&SceneLoading::Enter, PICTURE_SECONDS);
	if(NextPlace() == Place::TABLE)
		BI::Report(CDN_GAME_BEGIN);
	Res::SyncManifest({this, &SceneLoading::OnManifest});
}

// A failed manifest is asked for again through Preload, until the backoff counts as failing or the
// local files suffice. Sync then does its own retries. `loading` is set here, as Preload has
// checked it.
void SceneLoading::OnManifest(bool success)
{
	// Without a new manifest the local files may be enough.
	if(success || backoff.IsFailing() || Res::CanPlayWithout(way.syncGroupName))
		loading->Sync({this, &SceneLoading::Enter}, way.syncGroupName);
	else
		CallIn(&SceneLoading::Preload, backoff.DelayAfterFailure());
}

void SceneLoading::Enter()
{
	if(way.nextSceneName.empty())
		return;
	if(NextPlace() == Place::LOBBY)
		BI::Report(CDN_LOBBY_END);
	else if(NextPlace() == Place::TABLE)
		BI::Report(CDN_GAME_END);
	::LoadScene(way.nextSceneName);
	EventCenter::Trigger("evt_enter_scene", {way.nextSceneName});
	Bundle::ReleaseUnused();
}

REFLECT(SceneLoading, Component) { FIELDS(loading); }
}
