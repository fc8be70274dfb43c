#pragma once

#include "Assets.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/SharedList.h"
#include "engine/scene/Template.h"

namespace Engine {
class BundleFiles;

enum class AssetKind { TEMPLATE, DATA, SOUND, SPRITE, ATLAS, FONT, TEXT };
// The kind of file that holds assets of this class.
AssetKind KindOfAsset(const Class &type);

// Bundles: the files that the server delivers, and the assets in them. A bundle can also be
// the folder that it would be packed from; its users see no difference.
class Bundle : public Shared {
public:
	// The bundle of the current release, opened once; none when it is missing or broken.
	static Obj<Bundle> ByName(const Text &name);
	// The file or folder at this path as a bundle, opened anew; none when it is missing or broken.
	static Obj<Bundle> Open(const Text &path);
	// The bundle and its assets live on for their holders; the next call of ByName opens it anew.
	static void CloseNamed(const Text &name);
	static void CloseAll();
	// Drops cached assets that have no other holder.
	static void ReleaseUnused();

	// None when there is no such asset. Later calls return the same instance.
	template <class T> Obj<T> Load(const Text &asset)
	{
		Obj<Shared> found = GetOrLoad(asset, KindOfAsset(ClassOf<T>()));
		return Obj<T>(dynamic_cast<T *>(found.Get()));
	}

	template <class T> SharedList<Obj<T>> All()
	{
		SharedList<Obj<T>> all;
		for(const Text &asset : Names(KindOfAsset(ClassOf<T>()))) {
			if(Obj<T> found = Load<T>(asset))
				all.Add(found);
		}
		return all;
	}

	std::vector<Text> Names(AssetKind kind) const;

	const Text &Name() const { return name; }
	~Bundle() override;

private:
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
	std::unique_ptr<BundleFiles> files;
	std::vector<Entry> entries;
	std::map<std::pair<Text, AssetKind>, Obj<Shared>> loaded;
};
}
