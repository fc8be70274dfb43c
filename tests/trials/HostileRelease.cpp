/*
 * Publishes a bundle in the running game's catalog, shows its pictures, templates, films and data
 * and reads its sounds, then publishes an empty catalog. Both halves run as steps of the tester,
 * where an exception may refuse a step, while the frames played in between must pass without one.
 * A single file is packed first and then takes the same path.
 */
#include "HostileRelease.h"

#include "client/assets/Asset.h"
#include "client/core/EventCenter.h"
#include "engine/assets/Catalog.h"
#include "engine/ui/AllWidgets.h"
#include "engine/video/VideoPlayer.h"

using namespace std;

namespace Rivu {
Text HostileRelease::Try(const Text &bundle) { return TryBundle(bundle, bundle); }

Text HostileRelease::TryFile(const Text &name, const Text &bytes)
{
	const Text bundle = "hostile";
	BundleFiles::Pack(PathOf(bundle), {{name, bytes}});
	return TryBundle(bundle, name);
}

Text HostileRelease::TryBundle(const Text &bundle, const Text &step)
{
	// Drops the lines logged before this trial, so that the returned text holds only its own.
	Log::TakeLines();
	tester.Try(step, [&] {
		Publish({{bundle, PathOf(bundle)}}, bundle);
		ShowAll(bundle);
	});
	Text logged;
	for(const Text &line : Log::TakeLines())
		logged += line + "\n";
	// Runs after the log was read, so what this step logs is not returned; the next trial drops it
	// at its start.
	tester.Try(step + " taken back", [&] { Publish({}, bundle); });
	return logged;
}

void HostileRelease::Publish(map<Text, Text> files, const Text &bundle)
{
	Catalog::SetFiles(std::move(files));
	Asset::Release(bundle);
	EventCenter::Trigger("res_sync_success", {bundle});
}

void HostileRelease::ShowAll(const Text &name)
{
	Obj<Bundle> bundle = Asset::LoadBundle(name);
	if(!bundle)
		return;

	// Becomes one template with a node for each picture: a'b in the bundle hostile gives Image:
	// 'hostile/a''b'.
	Text pictures;
	for(AssetKind kind : {AssetKind::SPRITE, AssetKind::ATLAS}) {
		for(const Text &asset : bundle->Names(kind)) {
			bundle->Load<SpriteAsset>(asset);
			// A quote in a name is written twice.
			pictures += "  /picture: { Image: '" + name + "/" + Texts::Replace(asset, "'", "''") + "' }\n";
		}
	}
	if(!pictures.empty())
		Leave(tester.Show(pictures));

	for(const Text &asset : bundle->Names(AssetKind::TEMPLATE)) {
		if(Obj<Template> found = bundle->Load<Template>(asset)) {
			Ref<Node> scene = tester.Show("  /place: { size: [1136, 640] }\n");
			RunGuarded("template", [&] { Instantiate(*found, scene->Find("place")); });
			Leave(scene);
		}
	}

	for(const Obj<AudioClip> &sound : bundle->All<AudioClip>())
		sound->Read();
	for(const Obj<TextAsset> &text : bundle->All<TextAsset>()) {
		if(text->name.ends_with(".mp4"))
			ShowFilm(name + "/" + text->name);
	}
	for(const Text &asset : bundle->Names(AssetKind::DATA))
		bundle->Load<Shared>(asset);
}

void HostileRelease::ShowFilm(const Text &film)
{
	constexpr int FRAMES = 5;
	Ref<Node> scene = tester.Show("  /film: { VideoPlayer: '" + film + "', TexturePicture, size: [848, 480] }\n");
	if(!scene)
		return;
	Ref<VideoPlayer> player = scene->Find("film")->Get<VideoPlayer>();
	player->target = scene->Find("film")->Get<TexturePicture>();
	player->Play();
	for(int i = 0; i < FRAMES; ++i)
		tester.PlayFrame();
	Leave(scene);
}

void HostileRelease::Leave(Ref<Node> scene)
{
	// These frames run even when there is no scene to destroy.
	tester.PlayFrame();
	tester.PlayFrame();
	if(scene)
		Destroy(scene);
}
}
