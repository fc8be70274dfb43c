#pragma once

#include "engine/core/Texts.h"

namespace Engine {
// Reads the files of a bundle, from one packed file or from the folder that it is packed from.
class BundleFiles {
public:
	// None when there is no such bundle, or it is broken.
	static std::unique_ptr<BundleFiles> Open(const Text &path);
	virtual ~BundleFiles() = default;

	virtual Text Read(size_t file) = 0;
	// For code that reads files itself: returns the path of the file on the disk, where a packed or generated one is written first.
	virtual Text Unpack(size_t file) = 0;

	// The names of the files, in the bundle's order.
	std::vector<Text> names;

	// The folder that caches what is unpacked.
	static inline Text cacheFolder;

	// Makes files on demand that the folder of a bundle does not have.
	struct Generator {
		// The names of these files.
		std::vector<Text> (*list)(const Text &bundle);
		// The content of one of them.
		Text (*make)(const Text &bundle, const Text &file);
	};

	// Set by the game.
	static inline std::optional<Generator> generator;

	struct Packed {
		Text name;
		Text bytes;
	};

	// The same files always give the same bytes.
	static void Pack(const Text &path, const std::vector<Packed> &files);
};
}
