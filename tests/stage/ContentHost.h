#pragma once

#include "App.h"
#include "Asset.h"
#include "Bytes.h"
#include "Deployment.h"
#include "Files.h"
#include "Global.h"
#include "HttpServer.h"
#include "Res.h"
#include "BundleFiles.h"

#include <gtest/gtest.h>

namespace Rivu {
// A content host of a test's own, and a device that has never seen it.
struct ContentHost {
	ContentHost()
	{
		web.content = folder + "/host/";
		Files::MakeFolder(web.content);
		Files::MakeFolder(folder + "/packaged");
		Paths::SetPersistent(folder + "/device");
		Paths::SetPackaged(folder + "/packaged");
		Deployment::UseServer(web.Url());
		Res::Forget();
		Asset::ReleaseAll();
	}
	~ContentHost()
	{
		// What lay here is nowhere else.
		Res::Forget();
		Asset::ReleaseAll();
		Paths::SetPersistent(before);
		Paths::SetPackaged(packaged);
		Global::cdnUrl1 = Global::cdnUrl2 = "";
		Files::RemoveFolder(folder);
	}

	using Words = std::map<Text, Text>;
	// These words, each in a bundle of its own, all of one group.
	void Serve(const Text &group, const Words &words, const Text &more = "") { Lay(web.content, group, words, more); }
	// The same, as a program brings them along.
	void Package(const Text &group, const Words &words) { Lay(folder + "/packaged/", group, words); }
	void Lay(const Text &where, const Text &group, const Words &words, const Text &more = "")
	{
		Text manifest = group + "\n";
		for(const auto &[name, word] : words) {
			BundleFiles::Pack(where + name, {{"word", word}});
			manifest += name + " " + std::to_string(Files::Size(where + name)) + " " + Files::Md5(where + name) + "\r\n";
		}
		Files::WriteText(where + "manifest.txt", manifest + more);
		Files::WriteText(where + "status.txt", Files::Md5(where + "manifest.txt") + "\n");
	}

	template <class F> bool Until(F isSo)
	{
		for(int i = 0; i < 20'000 && !isSo(); ++i) {
			App::Frame(0.01f);
			web.Update();
			std::this_thread::sleep_for(std::chrono::microseconds(100));
		}
		return isSo();
	}

	// Other runs beside this one have theirs.
	Text folder = testing::TempDir() + "host" + std::to_string(getpid()), before = Paths::Persistent(), packaged = Paths::Packaged();
	HttpServer web{0};
};
}
