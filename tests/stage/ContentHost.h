#pragma once

#include "Arrange.h"
#include "Threads.h"
#include "client/assets/Asset.h"
#include "client/core/Deployment.h"
#include "client/core/Global.h"
#include "client/downloads/Res.h"
#include "engine/assets/BundleFiles.h"
#include "engine/core/Encodings.h"
#include "engine/scene/App.h"
#include "engine/system/Files.h"
#include "sandbox/servers/HttpServer.h"

#include <gtest/gtest.h>

namespace Rivu {
// A content host for one test, and a device that has never downloaded from it.
struct ContentHost {
	ContentHost()
	{
		web.contentFolder = folder + "/host/";
		Files::MakeFolder(web.contentFolder);
		Files::MakeFolder(folder + "/packaged");
		Paths::SetPersistent(folder + "/device");
		Paths::SetPackaged(folder + "/packaged");
		Deployment::UseServer(web.Url());
		Res::UsePackagedContent();
		Asset::ReleaseAll();
	}

	~ContentHost()
	{
		// The downloaded bundles are deleted with the folder.
		Res::UsePackagedContent();
		Asset::ReleaseAll();
		Paths::SetPersistent(oldPersistent);
		Paths::SetPackaged(oldPackaged);
		Arrange(Global::cdnUrl1) = Arrange(Global::cdnUrl2) = "";
		Files::RemoveFolder(folder);
	}

	using Words = std::map<Text, Text>;
	// Serves these words, each in a bundle of its own, all of one group.
	void Serve(const Text &group, const Words &words, const Text &more = "") { WriteRelease(web.contentFolder, group, words, more); }
	// Puts the same bundles into the program's own folder.
	void Package(const Text &group, const Words &words) { WriteRelease(folder + "/packaged/", group, words); }

	void WriteRelease(const Text &where, const Text &group, const Words &words, const Text &more = "")
	{
		Text manifest = group + "\n";
		for(const auto &[name, word] : words) {
			BundleFiles::Pack(where + name, {{"word", word}});
			manifest += name + " " + std::to_string(Files::Size(where + name)) + " " + Files::Md5(where + name) + "\r\n";
		}
		Files::WriteText(where + "manifest.txt", manifest + more);
		Files::WriteText(where + "status.txt", Files::Md5(where + "manifest.txt") + "\n");
	}

	// Lets the game read the manifest. Returns whether it has come.
	bool SyncManifest()
	{
		std::optional<bool> hasCome;
		Res::SyncManifest([&](bool success) { hasCome = success; });
		return Until([&] { return hasCome.has_value(); }) && *hasCome;
	}

	// Runs the game and the host until the condition holds, or for long enough. Returns whether it holds.
	template <class F> bool Until(F condition)
	{
		for(int i = 0; i < 20'000 && !condition(); ++i) {
			App::RunFrame(0.01f);
			web.Update();
			Threads::WaitForOthers();
		}
		return condition();
	}

	// Each process has a folder of its own, since several test runs may go on at once.
	Text folder = testing::TempDir() + "host" + std::to_string(getpid());
	// The folders of the other tests.
	Text oldPersistent = Paths::Persistent();
	Text oldPackaged = Paths::Packaged();
	HttpServer web{0};
};
}
