#pragma once

#include "BundleFiles.h"
#include "Catalog.h"
#include "ContentLoader.h"
#include "CpuBudget.h"
#include "Files.h"
#include "LuaUtils.h"
#include "StageFixture.h"

// Pages from a downloaded bundle, `app`.
struct PageFixture : StageFixture {
	void SetUp() override
	{
		StageFixture::SetUp();
		Rivu::ContentLoader::LoadLua();
	}

	void TearDown() override
	{
		CpuBudget::Grant(1);
		Catalog::SetFiles({});
		Rivu::LuaUtils::Reset();
		Rivu::ContentLoader::ReloadLua("lua_app");
		StageFixture::TearDown();
	}

	void Publish(const std::vector<Engine::BundleFiles::Packed> &files)
	{
		Engine::BundleFiles::Pack(file, files);
		Files::WriteText(file + ".md5", Files::Md5(file));
		Catalog::SetFiles({{"lua_app", file}});
		Rivu::ContentLoader::ReloadLua("lua_app");
	}

	// Other test processes use files of their own.
	const Text file = Paths::Join(Paths::Persistent(), "lua_app");
};
