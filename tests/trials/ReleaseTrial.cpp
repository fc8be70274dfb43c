/*
 * Builds release folders in which chosen bundles carry a numbered change, and runs the game on
 * them in forked children that write what they show to a file. A start that has the release as its
 * packaged content gives the expected text; an installed game that gets the release from a local
 * HTTP server has to show the same. The starts of one trial share a device folder, so their order
 * matters: each goes on from what the one before has left there.
 */
#include "ReleaseTrial.h"

#include "TreeDescription.h"
#include "client/assets/Asset.h"
#include "client/core/Deployment.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "client/downloads/Res.h"
#include "engine/assets/BundleFiles.h"
#include "engine/assets/Catalog.h"
#include "engine/assets/Templates.h"
#include "engine/scene/App.h"
#include "engine/system/Files.h"
#include "sandbox/servers/HttpServer.h"
#include "tests/stage/Threads.h"

#include <regex>
#include <sys/wait.h>
#include <unistd.h>

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	const Text MANIFEST = "manifest.txt";

	// Puts a mark at the top of a template, and a line at the end of any other file. Number 0 makes the file unreadable.
	void ChangeFile(BundleFiles::Packed &file, int number)
	{
		// Finds the first key that begins a line. The text before it and after its colon is kept
		// as it is.
		static const regex TOP(R"re((^|\n)([A-Za-z0-9_"]+):)re");
		if(!number) {
			// A lone opening bracket does not parse as YAML.
			file.bytes = "[";
			return;
		}

		const Text mark = to_string(number);
		smatch top;
		if(!file.name.ends_with(".yaml") || !regex_search(file.bytes, top, TOP)) {
			file.bytes += "\n" + mark;
			return;
		}

		const Text name = Texts::Trim(top[2], "\"");
		const Text before = top.prefix().str() + top[1].str();
		// With number 2, "shop:" becomes "shop: { use: was_shop, tag: release 2 }", and the old
		// body follows under "was_shop:". The tree stays whole, and the mark appears as a tag,
		// which DescribeTree writes out.
		file.bytes = before + name + ": { use: was_" + name + ", tag: release " + mark + " }\nwas_" + name + ":" + top.suffix().str();
	}

	// Writes a copy of a packed bundle in which all files are changed.
	void ChangeBundle(const Text &from, const Text &to, int number)
	{
		// A film is not a packed bundle. The digits at its end change its MD5, which is all that
		// DescribeBundles tells of a film.
		if(from.ends_with(".mp4"))
			return Files::WriteBytes(to, Files::ReadBytes(from) + to_string(number));
		unique_ptr<BundleFiles> old = BundleFiles::Open(from);
		vector<BundleFiles::Packed> files;
		for(size_t i = 0; i < old->names.size(); ++i)
			ChangeFile(files.emplace_back(old->names[i], old->Read(i)), number);
		BundleFiles::Pack(to, files);
	}
}

// Members are initialised in the order packed, folder, manifest. The manifest has to be read by
// way of this->packed, because the parameter of the same name has been moved from by then. The
// process id keeps the folders of test processes that run side by side apart.
ReleaseTrial::ReleaseTrial(Text packed)
	: packed(std::move(packed)), folder((fs::temp_directory_path() / ("releases" + to_string(getpid()))).string()),
	  manifest(Files::ReadText(Paths::Join(this->packed, MANIFEST)))
{
	Paths::AddWritable(fs::temp_directory_path());
	FindBorrowers();
	Log::TakeLines();
}

ReleaseTrial::~ReleaseTrial() { Files::RemoveFolder(folder); }

vector<Text> ReleaseTrial::BundleNames() const
{
	vector<Text> names;
	for(const Text &name : manifest.rows.Keys())
		names.push_back(name);
	return names;
}

Text ReleaseTrial::Try(const Text &bundle)
{
	// The bundle whose file is damaged: rather one that borrows from this bundle, else one of the same group.
	auto worth = [&](const Text &name) {
		if(name == bundle)
			return 0;
		if(borrowers[bundle].contains(name))
			return 3;
		return manifest.rows.At(name)->group == manifest.rows.At(bundle)->group ? 2 : 1;
	};
	// The highest worth wins, and the first name among equals. There has to be at least one
	// bundle.
	const Text other = ranges::max(BundleNames(), {}, worth);

	// Emptied only here, so that each later release meets the files of the earlier ones.
	Files::RemoveFolder(folder + "/device");
	const Text firstRelease = MakeRelease("first", {{bundle, 1}});
	const Text secondRelease = MakeRelease("second", {{bundle, 2}});
	const Text thirdRelease = MakeRelease("third", {{bundle, 3}, {other, 3}});
	const Text firstShows = RunGame(bundle, {.program = firstRelease});
	const Text secondShows = RunGame(bundle, {.program = secondRelease});
	// If the change did not show, the comparisons below would pass even for a game that ignores
	// its releases.
	if(firstShows == secondShows || firstShows == RunGame(bundle, {.program = packed}))
		return bundle + ": its change cannot be seen";

	Text wrong;
	auto compare = [&](const Text &when, const GameStart &start, const Text &expected) {
		Text shown = RunGame(bundle, start);
		// Gives the places where the two texts part. Equal texts reach both ends together;
		// otherwise up to 80 characters from each place are told.
		auto [at, there] = ranges::mismatch(shown, expected);
		if(at != shown.end() || there != expected.end()) {
			wrong += bundle + " " + when + ": " + Text(at, min(at + 80, shown.end())) + " in place of " +
				Text(there, min(there + 80, expected.end())) + "\n";
		}
	};

	compare("after a release", {.program = packed, .host = firstRelease}, firstShows);
	compare("after the next one", {.program = packed, .host = secondRelease}, secondShows);
	compare("after it was taken back", {.program = packed, .host = firstRelease}, firstShows);
	// The tried bundle itself arrives whole here, but another file of the same release does not.
	// The game has to stay with the first release instead of mixing the two.
	compare("with " + other + " damaged", {.program = packed, .host = thirdRelease, .damagedFile = other}, firstShows);
	compare("when that is mended", {.program = packed, .host = thirdRelease}, RunGame(bundle, {.program = thirdRelease}));
	return wrong;
}

Text ReleaseTrial::MakeRelease(const Text &name, const map<Text, int> &changes)
{
	Text release = folder + "/" + name + "/", group, list;
	Files::RemoveFolder(release);
	Files::MakeFolder(release);

	for(const auto &[bundle, row] : manifest.rows) {
		Text md5 = row->md5;
		// A changed bundle is written anew and gets a new MD5, while any other is linked and keeps
		// that of its row. The link's target is absolute, because a relative one would be looked
		// up from the release folder.
		if(auto change = changes.find(bundle); change != changes.end()) {
			ChangeBundle(Paths::Join(packed, bundle), release + bundle, change->second);
			md5 = Files::Md5(release + bundle);
		}
		else
			fs::create_symlink(fs::absolute(Paths::Join(packed, bundle)), release + bundle);

		// A group's name is written only where it changes, as a heading for the bundles below it.
		if(group != row->group) {
			group = row->group;
			list += group + "\n";
		}
		list += bundle + " " + to_string(Files::Size(release + bundle)) + " " + md5 + "\n";
	}

	Files::WriteText(release + MANIFEST, list);
	// Has to come after the manifest is written, as it holds the MD5 of that file.
	Files::WriteText(release + "status.txt", Files::Md5(release + MANIFEST));
	return release;
}

// Bundles also borrow by way of the pieces that all share.
void ReleaseTrial::FindBorrowers()
{
	for(const Text &name : BundleNames()) {
		// Called for the assets that a template names: "shop/coin" notes shop as the lender, and
		// "coin" alone notes the bundle itself. Only a text asset is loaded and handed back; for
		// other kinds the loan is noted and null returned. That a bundle can be its own borrower
		// does no harm, since RunGame adds it anyway.
		auto noteLender = [&](const Class &kind, const Text &asset) -> Obj<Shared> {
			const size_t slash = asset.find('/');
			const Text lender = slash == Text::npos ? name : asset.substr(0, slash);
			borrowers[lender].insert(name);
			Obj<Bundle> other = &kind == &ClassOf<TextAsset>() ? Bundle::ByName(lender) : nullptr;
			return other ? other->Load<TextAsset>(asset.substr(slash + 1)) : nullptr;
		};

		unique_ptr<BundleFiles> bundle = BundleFiles::Open(Paths::Join(packed, name));
		for(size_t i = 0; bundle && i < bundle->names.size(); ++i) {
			if(bundle->names[i].ends_with(".yaml"))
				Templates::Parse(bundle->Read(i), name, noteLender);
		}
	}
}

Text ReleaseTrial::RunGame(const Text &bundle, const GameStart &start)
{
	set<Text> concerned = borrowers[bundle];
	concerned.insert(bundle);
	Text file = folder + "/shown";
	// Otherwise a child that dies early would seem to show what the start before it has shown.
	Files::Remove(file);

	// The child inherits the memory of the test process. It therefore sets its own folders and
	// releases all assets before it looks at anything, and none of this reaches the parent.
	const pid_t game = fork();
	if(!game) {
		RunGuarded("start", [&] {
			Paths::SetPersistent(folder + "/device");
			Paths::SetPackaged(start.program);
			Res::UsePackagedContent();
			Asset::ReleaseAll();

			if(!start.host.empty()) {
				HttpServer web{0};
				web.contentFolder = start.host;
				if(!start.damagedFile.empty())
					web.SetFault("wrong", "EN/" + start.damagedFile);
				Deployment::UseServer(web.Url());

				struct Listener : Shared {
					void OnEnd(bool) { isOver = true; }
					bool isOver = false;
				} listener;
				Res::SyncManifest({&listener, &Listener::OnEnd});
				// Gives up after 20,000 rounds. The game is then described with whatever content
				// it has, so a sync that never ends shows up as a difference in the text.
				for(int i = 0; i < 20'000 && !listener.isOver; ++i) {
					App::RunFrame(0.0001f);
					web.Update();
					Threads::WaitForOthers();
				}
				EventCenter::Trigger("evt_lobby_arrival");
			}

			Files::WriteBytes(file, DescribeBundles(concerned));
		});
		// Ends the child without the exit handlers and static destructors inherited from the test
		// process. If it returned, it would go on running the tests as a second process.
		_exit(0);
	}

	// The exit status is not needed: a missing file tells that the child did not finish its
	// description.
	waitpid(game, nullptr, 0);
	return Files::Exists(file) ? Files::ReadBytes(file) : "nothing";
}

Text ReleaseTrial::DescribeBundles(const set<Text> &bundles)
{
	Text content;
	// The folder of a file makes no difference.
	static const regex PLACE(R"(/\S*/([^/\s]+/[^/\s]+))");

	// Drops what the start and the sync have logged, so that only lines from loading the bundles
	// are compared.
	Log::TakeLines();
	for(const Text &name : bundles) {
		if(name.ends_with(".mp4")) {
			content += name + " " + Files::Md5(Catalog::FindFile(name)) + "\n";
			continue;
		}

		Obj<Bundle> bundle = Asset::LoadBundle(name);
		for(AssetKind kind : {AssetKind::TEMPLATE, AssetKind::DATA, AssetKind::ATLAS, AssetKind::FONT, AssetKind::TEXT}) {
			for(const Text &asset : bundle->Names(kind)) {
				content += "\n" + name + "/" + asset + "\n";
				if(Obj<Template> found = kind == AssetKind::TEMPLATE ? bundle->Load<Template>(asset) : nullptr)
					content += DescribeTree(found->root);
				else if(Obj<TextAsset> text = bundle->Load<TextAsset>(asset))
					content += text->text;
				// Releases lie in different folders, so paths are shortened:
				// /tmp/first/shop/coin.yaml becomes shop/coin.yaml. Stack traces are cut off too;
				// a line without one stays whole, as find then returns npos.
				for(const Text &line : Log::TakeLines())
					content += regex_replace(line.substr(0, line.find("\nstacktrace")), PLACE, "$1") + "\n";
			}
		}
	}
	return content;
}
}
