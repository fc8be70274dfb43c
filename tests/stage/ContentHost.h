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
		Res::ResetManifest();
		Asset::ReleaseAll();
	}
	~ContentHost()
	{
		Res::ResetManifest();
		Asset::ReleaseAll();
		Paths::SetPersistent(before);
		Paths::SetPackaged(packaged);
		Global::cdnUrl1 = Global::cdnUrl2 = "";
		Files::RemoveFolder(folder);
	}

	// These words, each in a bundle of its own, all of one group.
	void Serve(const Text &group, const std::map<Text, Text> &words, const Text &more = "")
	{
		Text manifest = group + "\n";
		for(const auto &[name, word] : words) {
			BundleFiles::Pack(web.content + name, {{"word", word}});
			manifest += name + " " + std::to_string(Files::Size(web.content + name)) + " " + Files::Md5(web.content + name) + "\r\n";
		}
		Files::WriteText(web.content + "manifest.txt", manifest + more);
		Files::WriteText(web.content + "status.txt", Files::Md5(web.content + "manifest.txt") + "\n");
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
