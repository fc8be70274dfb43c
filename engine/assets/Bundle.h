#pragma once

#include "Assets.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/List.h"
#include "engine/scene/Template.h"

namespace Engine {
class BundleFiles;

enum class AssetKind { TEMPLATE, DATA, SOUND, SPRITE, ATLAS, FONT, TEXT };
template <class T> constexpr AssetKind KindOfAsset = AssetKind::DATA;
template <> inline constexpr AssetKind KindOfAsset<Template> = AssetKind::TEMPLATE;
template <> inline constexpr AssetKind KindOfAsset<AudioClip> = AssetKind::SOUND;
template <> inline constexpr AssetKind KindOfAsset<SpriteAsset> = AssetKind::SPRITE;
template <> inline constexpr AssetKind KindOfAsset<FontAsset> = AssetKind::FONT;
template <> inline constexpr AssetKind KindOfAsset<TextAsset> = AssetKind::TEXT;

// Bundles: the files that the server delivers, and the assets in them. A bundle can also be
// the folder that it would be packed from; its users see no difference.
class Bundle : public Shared {
public:
	// The bundle of the current release, opened once; none when it is missing or broken.
	static Obj<Bundle> ByName(const Text &name);
	// The bundle and its assets live on for their holders; the next call of ByName opens it anew.
	static void CloseNamed(const Text &name);
	static void CloseAll();
	// Drops cached assets that have no other holder.
	static void ReleaseUnused();

	// None when there is no such asset. Later calls return the same instance.
	template <class T> Obj<T> Load(const Text &asset)
	{
		Obj<Shared> found = GetOrLoad(asset, KindOfAsset<T>);
		return Obj<T>(dynamic_cast<T *>(found.Get()));
	}

	template <class T> List<Obj<T>> All()
	{
		List<Obj<T>> all;
		for(const Text &asset : Names(KindOfAsset<T>)) {
			if(Obj<T> found = Load<T>(asset))
				all.Add(found);
		}
		return all;
	}

	std::vector<Text> Names(AssetKind kind) const;

	const Text &Name() const { return name; }
	~Bundle() override;

private:
	friend Obj<Bundle> OpenBundle(const Text &path);
	template <class T, class... A> friend Obj<T> New(A &&...);
	Bundle(const Text &path, std::unique_ptr<BundleFiles> opened);

	struct Entry {
		Text asset;
		AssetKind kind;
		size_t file;
	};

	Obj<Shared> GetOrLoad(const Text &asset, AssetKind kind);
	std::optional<size_t> FindFile(const Text &asset, AssetKind kind) const;
	Obj<Shared> Read(const Entry &entry);
	Obj<Shared> LoadFromAtlas(const Text &sprite);
	void ReadAtlas(const Text &list);
	// The asset that a template of this bundle names: one of this bundle, or "bundle/asset".
	Obj<Shared> LoadNamed(const Class &type, const Text &asset);

	Text path;
	Text name;
	std::unique_ptr<BundleFiles> store;
	std::vector<Entry> entries;
	std::map<std::pair<Text, AssetKind>, Obj<Shared>> loaded;
};

// None when the bundle is missing or broken.
Obj<Bundle> OpenBundle(const Text &path);
}
