// What a release of the content consists of, and which one is in force.
#pragma once

#include "Map.h"

namespace Rivu {
struct FileInfo : Shared {
	enum { FILE_STATE_INIT, FILE_STATE_SYNC, FILE_STATE_READY };

	Text file, group, md5;
	int64_t size = 0;
	// Where the ready copy lies.
	Text path;
	int state = FILE_STATE_INIT;
	// Whether it was fetched in this run, and how often it could not be.
	bool modify = false;
	int retry = 0;

	bool IsReady();
	// Where it is fetched to. Files of all releases lie side by side, by their digest.
	Text Place() const;
};

class Manifest : public Shared {
public:
	// A word alone begins a group; a file has a name, a size and a digest.
	explicit Manifest(const Text &text);
	// The application's own.
	static const Obj<Manifest> &Packaged();

	// None until a start has decided.
	static inline Obj<Manifest> inForce;
	// All who open anything find this one's files, and hear "res_sync_success" of each that is another one now.
	static void Use(const Obj<Manifest> &manifest);
	// The same, for files of it that have come since.
	static void Publish();
	// Until a start decides, what came with the application counts.
	static void Forget();

	bool Has(const Text &group) const;
	List<Obj<FileInfo>> Missing(const std::vector<Text> &groups) const;
	Text Md5() const;

	const Text text;
	Map<Text, Obj<FileInfo>> rows;

	// Where files are kept for this version and language.
	static Text Folder();
	// Of a file; empty when there is none.
	static Text Digest(const Text &path);

private:
	static inline Obj<Manifest> packaged;
};
}
