/*
 * Packs Lua files into a bundle on disk, enters it in the catalog and reloads the scripts from it.
 * SetUp has to load Lua before a test calls Publish, and TearDown takes the bundle out again.
 */
#pragma once

#include "client/net/NetCenter.h"
#include "client/script/LuaUtils.h"
#include "client/session/ContentLoader.h"
#include "engine/assets/BundleFiles.h"
#include "engine/assets/Catalog.h"
#include "engine/core/CpuBudget.h"
#include "engine/system/Files.h"
#include "tests/stage/StageFixture.h"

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
		// The catalog is emptied before the reload, so that the bundle is no longer found there.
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
	const Text file = Paths::PersistentFile("lua_app");
};
