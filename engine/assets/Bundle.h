// Bundles: what the game is served, a file each, and what can be taken out of them. A bundle can also be
// the folder that it would be packed from; nobody who uses it sees the difference.
#pragma once

#include "Assets.h"
#include "AudioClip.h"
#include "List.h"
#include "Template.h"

namespace Engine {
class BundleFiles;

enum class AssetKind { TEMPLATE, DATA, SOUND, SPRITE, ATLAS, FONT, TEXT };
template <class T> constexpr AssetKind KindOfAsset = AssetKind::DATA;
template <> inline constexpr AssetKind KindOfAsset<Template> = AssetKind::TEMPLATE;
template <> inline constexpr AssetKind KindOfAsset<AudioClip> = AssetKind::SOUND;
template <> inline constexpr AssetKind KindOfAsset<SpriteAsset> = AssetKind::SPRITE;
template <> inline constexpr AssetKind KindOfAsset<FontAsset> = AssetKind::FONT;
template <> inline constexpr AssetKind KindOfAsset<TextAsset> = AssetKind::TEXT;

class Bundle : public Shared {
public:
	// The one that the release in force has, opened once; none when there is none or it cannot be read.
	static Obj<Bundle> Named(const Text &name);
	// It lives on for whoever holds it, as does what was taken out of it; the next to ask opens it anew.
	static void CloseNamed(const Text &name);
	static void CloseAll();
	// Forgets what was taken out of them and is held by nobody else.
	static void ReleaseUnused();

	// None when it has no such asset. Asked again, it is the same one.
	template <class T> Obj<T> Load(const Text &asset)
	{
		Obj<Shared> found = Take(asset, KindOfAsset<T>);
		return Obj<T>(dynamic_cast<T *>(found.Get()));
	}
	// It and, if it is an atlas, its sprites.
	List<Obj<Shared>> LoadWithParts(const Text &asset);
	template <class T> List<Obj<T>> All()
	{
		List<Obj<T>> all;
		for(const Text &asset : Names(KindOfAsset<T>))
			if(Obj<T> found = Load<T>(asset))
				all.Add(found);
		return all;
	}
	std::vector<Text> Names(AssetKind kind) const;

	const Text &Name() const { return name; }
	~Bundle() override;

private:
	friend Obj<Bundle> OpenBundle(const Text &path);
	template <class T, class... A> friend Obj<T> New(A &&...);
	Bundle(const Text &path, std::unique_ptr<BundleFiles> store);

	struct Entry { Text asset; AssetKind kind; size_t file; };

	Obj<Shared> Take(const Text &asset, AssetKind kind);
	Obj<Shared> Read(const Entry &entry);
	Obj<Shared> Find(const Class &kind, const Text &asset);
	void ReadAtlas(const Text &list);

	Text path, name;
	std::unique_ptr<BundleFiles> store;
	std::vector<Entry> entries;
	std::map<std::pair<Text, AssetKind>, Obj<Shared>> taken;
};

// None when there is no such bundle or it cannot be read.
Obj<Bundle> OpenBundle(const Text &path);
}
