/*
 * Finds the assets of a bundle by name and kind, and reads each from its file when it is first
 * asked for. GetOrLoad looks in the cache, then among the files, and then tries the atlases for a
 * sprite or the shared sounds for a sound. Read hands the template parser a loader that leads back
 * through LoadNamed, so reading one template can load further assets and open other bundles.
 * ByName shares opened bundles through one map, which Open leaves alone.
 */
#include "Bundle.h"

#include "BundleFiles.h"
#include "Catalog.h"
#include "Templates.h"
#include "engine/core/RunGuarded.h"
#include "engine/render/Sprites.h"

using namespace std;

namespace Engine {
namespace {
	struct OpenBundles {
		map<Text, Obj<Bundle>> byName;
	};

	map<Text, Obj<Bundle>> &openBundles = Service<OpenBundles>().byName;

	AssetKind KindOfFile(const Text &ending)
	{
		static const unordered_map<Text, AssetKind> kinds{
			{".yaml", AssetKind::TEMPLATE},
			{".data", AssetKind::DATA},
			{".wav", AssetKind::SOUND},
			{".ogg", AssetKind::SOUND},
			{".svg", AssetKind::SPRITE},
			{".webp", AssetKind::SPRITE},
			{".png", AssetKind::SPRITE},
			{".atlas", AssetKind::ATLAS},
			{".font", AssetKind::FONT},
		};

		auto it = kinds.find(ending);
		// Endings are compared exactly, so ".PNG" counts as text.
		return it == kinds.end() ? AssetKind::TEXT : it->second;
	}
}

AssetKind KindOfAsset(const Class &type)
{
	// Classes that are not listed here count as data, so a new data class needs no entry.
	static const unordered_map<const Class *, AssetKind> kinds{
		{&ClassOf<Template>(), AssetKind::TEMPLATE},
		{&ClassOf<AudioClip>(), AssetKind::SOUND},
		{&ClassOf<SpriteAsset>(), AssetKind::SPRITE},
		{&ClassOf<FontAsset>(), AssetKind::FONT},
		{&ClassOf<TextAsset>(), AssetKind::TEXT},
	};
	auto it = kinds.find(&type);
	return it == kinds.end() ? AssetKind::DATA : it->second;
}

vector<Text> Bundle::Names(AssetKind kind) const
{
	vector<Text> names;
	for(const Entry &entry : entries) {
		if(entry.kind == kind)
			names.push_back(entry.asset);
	}
	return names;
}

Bundle::~Bundle() = default;

Bundle::Bundle(const Text &path, unique_ptr<BundleFiles> opened)
	: path(path), name(filesystem::path(path).filename()), files(std::move(opened))
{
	for(size_t i = 0; i < files->names.size(); ++i) {
		const Text &file = files->names[i];
		// Without a dot the ending is empty and the file keeps its whole name. "shop.yaml" becomes
		// "shop" and "notes.txt" becomes "notes", but "rules.csv" stays as it is.
		const size_t dot = min(file.rfind('.'), file.size());
		AssetKind kind = KindOfFile(file.substr(dot));
		// Only extensions that tell the kind of a file are left out of the asset's name.
		const bool isPlain = kind == AssetKind::TEXT && file.substr(dot) != ".txt";
		entries.push_back({isPlain ? file : file.substr(0, dot), kind, i});
	}
}

Obj<Shared> Bundle::GetOrLoad(const Text &asset, AssetKind kind)
{
	if(auto it = loaded.find({asset, kind}); it != loaded.end())
		return it->second;

	if(const optional<size_t> file = FindFile(asset, kind)) {
		Obj<Shared> read;
		// Read gets the kind that was asked for, not the file's own, so a template asked for as
		// text gives its source. When nothing could be read, nothing is cached, and the next call
		// tries again.
		RunGuarded((name + "/" + asset).c_str(), [&] { read = Read({asset, kind, *file}); });
		if(read)
			loaded[{asset, kind}] = read;
		return read;
	}

	if(kind == AssetKind::SPRITE)
		return LoadFromAtlas(asset);
	// Most sounds are made from a few notes, which all bundles share.
	return kind == AssetKind::SOUND ? AudioClip::ByName(name + "/" + asset) : nullptr;
}

optional<size_t> Bundle::FindFile(const Text &asset, AssetKind kind) const
{
	for(const Entry &entry : entries) {
		// Every file can be read as text. The source of a template has the full name of its file.
		const bool isSource = kind == AssetKind::TEXT && entry.kind == AssetKind::TEMPLATE;
		const Text &entryName = isSource ? files->names[entry.file] : entry.asset;
		// The first match in the order of the files wins: "bell.ogg" and "bell.wav" are both the
		// sound "bell".
		if(entryName == asset && (entry.kind == kind || kind == AssetKind::TEXT))
			return entry.file;
	}
	return nullopt;
}

Obj<Shared> Bundle::Read(const Entry &entry)
{
	Text place = path + "/" + files->names[entry.file];
	LoadAsset load = [this](const Class &type, const Text &asset) { return LoadNamed(type, asset); };

	switch(entry.kind) {
		case AssetKind::TEMPLATE: return Templates::Parse(files->Read(entry.file), place, load);
		case AssetKind::DATA: return Templates::ParseData(files->Read(entry.file), place, load);
		case AssetKind::SOUND: return AudioClip::From(entry.asset, files->Unpack(entry.file));
		case AssetKind::SPRITE: {
			Obj<SpriteAsset> sprite = New<SpriteAsset>();
			sprite->name = name + "/" + entry.asset;
			// The picture is registered under the full name, bundle included, so equal names in
			// two bundles do not clash.
			Sprites::Add(sprite->name, files->Unpack(entry.file));
			return sprite;
		}
		case AssetKind::FONT: {
			Obj<FontAsset> font = New<FontAsset>();
			// Takes only the first word of the file, which names the font.
			istringstream(files->Read(entry.file)) >> font->name;
			return font;
		}
		default: {
			Obj<TextAsset> text = New<TextAsset>();
			text->name = entry.asset;
			text->text = files->Read(entry.file);
			// Sprites are listed only when the file is asked for as an atlas; asked for as text,
			// it is just read.
			if(entry.kind == AssetKind::ATLAS)
				ReadAtlas(text->text);
			return text;
		}
	}
}

// Sprites that an atlas lists have no file of their own. Reads further atlases until one lists this sprite.
Obj<Shared> Bundle::LoadFromAtlas(const Text &sprite)
{
	for(const Text &atlas : Names(AssetKind::ATLAS)) {
		// The atlas itself stays in the cache, so further searches do not parse it again until
		// ReleaseUnused drops it.
		GetOrLoad(atlas, AssetKind::ATLAS);
		if(auto it = loaded.find({sprite, AssetKind::SPRITE}); it != loaded.end())
			return it->second;
	}
	return nullptr;
}

// One line for each sprite: its name, a tab, and the picture or drawing that it shows.
void Bundle::ReadAtlas(const Text &list)
{
	istringstream in(list);
	for(Text line; getline(in, line);) {
		if(size_t tab = line.find('\t'); tab != Text::npos) {
			Obj<SpriteAsset> sprite = New<SpriteAsset>();
			const Text asset = line.substr(0, tab);
			sprite->name = name + "/" + asset;
			Sprites::Alias(sprite->name, line.substr(tab + 1));
			// Keeps a sprite that is already cached, so that its holders and later callers share
			// one instance when the atlas is read again.
			loaded.try_emplace({asset, AssetKind::SPRITE}, sprite);
		}
	}
}

Obj<Shared> Bundle::LoadNamed(const Class &type, const Text &asset)
{
	const size_t slash = asset.find('/');
	// Only the first slash divides. In the bundle "ui_shop", both "gift" and "ui_shop/gift" mean
	// its own "gift". An asset in a subfolder needs the bundle's name in front even here, since
	// "icons/gift" would look for a bundle "icons".
	const bool isOwn = slash == Text::npos || asset.substr(0, slash) == name;
	const Text inside = asset.substr(slash == Text::npos ? 0 : slash + 1);
	// Own assets come from this instance and not from ByName, because a bundle made by Open is not
	// in the map.
	if(const Obj<Bundle> from = isOwn ? Obj<Bundle>(this) : ByName(asset.substr(0, slash)))
		return from->GetOrLoad(inside, KindOfAsset(type));
	return &type == &ClassOf<AudioClip>() ? AudioClip::ByName(asset) : nullptr;
}

Obj<Bundle> Bundle::Open(const Text &path)
{
	unique_ptr<BundleFiles> opened = BundleFiles::Open(path);
	return opened ? New<Bundle>(path, std::move(opened)) : nullptr;
}

Obj<Bundle> Bundle::ByName(const Text &name)
{
	if(auto open = openBundles.find(name); open != openBundles.end())
		return open->second;

	Obj<Bundle> bundle;
	RunGuarded("bundle", [&] {
		// The packaged bundle is the fallback when the catalog's file gives none. A failure is not
		// remembered, so a later call tries both again.
		bundle = Open(Catalog::FindFile(name));
		if(!bundle)
			bundle = Open(Catalog::PackagedPath(name));
	});
	if(bundle)
		openBundles[name] = bundle;
	return bundle;
}

void Bundle::CloseNamed(const Text &name) { openBundles.erase(name); }
void Bundle::CloseAll() { openBundles.clear(); }

void Bundle::ReleaseUnused()
{
	// A count of one means that only the cache holds the asset. What another cached asset holds
	// stays until that one is gone, so it may take several calls to release a chain.
	for(const auto &[name, bundle] : openBundles)
		erase_if(bundle->loaded, [](const auto &entry) { return entry.second->RefCount() == 1; });
}
}
