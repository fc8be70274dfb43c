#include "Bundle.h"

#include "BundleFiles.h"
#include "Catalog.h"
#include "Sprites.h"
#include "Templates.h"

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
		return it == kinds.end() ? AssetKind::TEXT : it->second;
	}

	AssetKind KindOfClass(const Class &c)
	{
		if(&c == &ClassOf<Template>())
			return AssetKind::TEMPLATE;
		if(&c == &ClassOf<SpriteAsset>())
			return AssetKind::SPRITE;
		if(&c == &ClassOf<FontAsset>())
			return AssetKind::FONT;
		return &c == &ClassOf<TextAsset>() ? AssetKind::TEXT : AssetKind::DATA;
	}
}

Bundle::Bundle(const Text &path, unique_ptr<BundleFiles> opened)
	: path(path), name(filesystem::path(path).filename()), store(std::move(opened))
{
	for(size_t i = 0; i < store->files.size(); ++i) {
		const Text &file = store->files[i];
		size_t dot = min(file.rfind('.'), file.size());
		AssetKind kind = KindOfFile(file.substr(dot));
		// Only extensions that tell the kind of a file are left out of the asset's name.
		const bool isPlain = kind == AssetKind::TEXT && file.substr(dot) != ".txt";
		entries.push_back({isPlain ? file : file.substr(0, dot), kind, i});
	}
}

Bundle::~Bundle() = default;

vector<Text> Bundle::Names(AssetKind kind) const
{
	vector<Text> names;
	for(const Entry &entry : entries) {
		if(entry.kind == kind)
			names.push_back(entry.asset);
	}
	return names;
}

Obj<Shared> Bundle::GetOrLoad(const Text &asset, AssetKind kind)
{
	auto it = loaded.find({asset, kind});
	if(it != loaded.end())
		return it->second;

	// The source text of a template has the full name of its file.
	auto isMeant = [&](const Entry &entry) {
		if(kind == AssetKind::TEXT && entry.kind == AssetKind::TEMPLATE)
			return store->files[entry.file] == asset;
		return entry.asset == asset && (entry.kind == kind || kind == AssetKind::TEXT);
	};

	for(const Entry &entry : entries) {
		if(isMeant(entry)) {
			Obj<Shared> found;
			const Entry wanted = kind == AssetKind::TEXT ? Entry{asset, kind, entry.file} : entry;
			RunGuarded((name + "/" + asset).c_str(), [&] { found = Read(wanted); });
			if(found)
				loaded[{asset, kind}] = found;
			return found;
		}
	}

	// Sprites that an atlas lists have no file of their own.
	if(kind == AssetKind::SPRITE) {
		for(const Text &atlas : Names(AssetKind::ATLAS)) {
			if(!loaded.contains({atlas, AssetKind::ATLAS}) && GetOrLoad(atlas, AssetKind::ATLAS))
				return GetOrLoad(asset, kind);
		}
	}

	// Most sounds are made from a few notes, which all bundles share.
	return kind == AssetKind::SOUND ? AudioClip::ByName(name + "/" + asset) : nullptr;
}

Obj<Shared> Bundle::Read(const Entry &entry)
{
	Text place = path + "/" + store->files[entry.file];
	FindAsset find = [this](const Class &kind, const Text &asset) { return Find(kind, asset); };

	switch(entry.kind) {
		case AssetKind::TEMPLATE: return Templates::Parse(store->Read(entry.file), place, find);
		case AssetKind::DATA: return Templates::ParseData(store->Read(entry.file), place, find);
		case AssetKind::SOUND: return AudioClip::From(entry.asset, store->Path(entry.file));
		case AssetKind::SPRITE: {
			Obj<SpriteAsset> sprite = New<SpriteAsset>();
			sprite->name = name + "/" + entry.asset;
			Sprites::Add(sprite->name, store->Path(entry.file));
			return sprite;
		}
		case AssetKind::FONT: {
			Obj<FontAsset> font = New<FontAsset>();
			istringstream(store->Read(entry.file)) >> font->name;
			return font;
		}
		default: {
			Obj<TextAsset> text = New<TextAsset>();
			text->name = entry.asset;
			text->text = store->Read(entry.file);
			if(entry.kind == AssetKind::ATLAS)
				ReadAtlas(text->text);
			return text;
		}
	}
}

Obj<Shared> Bundle::Find(const Class &kind, const Text &asset)
{
	const size_t slash = asset.find('/');
	const bool isOwn = slash == Text::npos || asset.substr(0, slash) == name;
	const Obj<Bundle> from = isOwn ? Obj<Bundle>(this) : ByName(asset.substr(0, slash));
	const Text inside = asset.substr(slash == Text::npos ? 0 : slash + 1);
	if(&kind == &ClassOf<AudioClip>())
		return from ? from->Load<AudioClip>(inside) : AudioClip::ByName(asset);
	return from ? from->GetOrLoad(inside, KindOfClass(kind)) : nullptr;
}

// One line for each sprite: its name, a tab, and the picture or drawing that it shows.
void Bundle::ReadAtlas(const Text &list)
{
	istringstream in(list);
	for(Text line; getline(in, line);) {
		if(size_t tab = line.find('\t'); tab != Text::npos) {
			Obj<SpriteAsset> sprite = New<SpriteAsset>();
			Text asset = line.substr(0, tab);
			sprite->name = name + "/" + asset;
			Sprites::Alias(sprite->name, line.substr(tab + 1));
			loaded.try_emplace({asset, AssetKind::SPRITE}, sprite);
		}
	}
}

Obj<Bundle> OpenBundle(const Text &path)
{
	unique_ptr<BundleFiles> store = BundleFiles::Open(path);
	return store ? New<Bundle>(path, std::move(store)) : nullptr;
}

Obj<Bundle> Bundle::ByName(const Text &name)
{
	if(auto open = openBundles.find(name); open != openBundles.end())
		return open->second;
	Obj<Bundle> bundle;
	RunGuarded("bundle", [&] {
		bundle = OpenBundle(Catalog::FindFile(name));
		if(!bundle)
			bundle = OpenBundle(Catalog::PackagedPath(name));
	});
	if(bundle)
		openBundles[name] = bundle;
	return bundle;
}

void Bundle::CloseNamed(const Text &name) { openBundles.erase(name); }
void Bundle::CloseAll() { openBundles.clear(); }

void Bundle::ReleaseUnused()
{
	for(const auto &[name, bundle] : openBundles)
		erase_if(bundle->loaded, [](const auto &entry) { return entry.second->Holders() == 1; });
}
}
