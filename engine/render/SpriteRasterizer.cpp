/*
 * Turns a sprite's file into pictures of one or more sizes and puts them on the atlas pages. Begin
 * reserves the places and lists them among the sprite's versions, while a pool thread rasterizes,
 * halves and prepares the pictures. The job waits in `work` until Receive or FinishNow hands it to
 * Finish, which fills the places. Both sides get their sizes from Measure, so the picture at index
 * i belongs to the place at index i.
 */
#include "SpriteRasterizer.h"

#include "Atlas.h"
#include "PictureCache.h"
#include "PictureReader.h"
#include "engine/core/RunGuarded.h"
#include "engine/core/ThreadPool.h"

using namespace std;
namespace fs = std::filesystem;

namespace Engine {
struct SpriteRasterizer::Job {
	const Sprite *sprite;
	// The places of the versions on the pages.
	vector<Region> places;
	future<vector<Atlas::PreparedPicture>> prepared;
	// Whether the current frame needs them.
	bool isMissed = false;
};

struct SpriteRasterizer::Work {
	vector<Job> jobs;
	fs::path cacheFolder;
	// Whether a frame has been painted. Until then there is nothing else to look at, so that pictures are worth a longer wait.
	bool hasPainted = false;
};

SpriteRasterizer::Work &SpriteRasterizer::work = Service<Work>();

namespace {
	Atlas &atlas = Service<Atlas>();
}

void SpriteRasterizer::UseCache(const Text &folder)
{
	// Set this before the first Begin, because Rasterize reads the folder on pool threads without
	// a lock.
	work.cacheFolder = folder;
	if(!folder.empty())
		fs::create_directories(folder);
}

void SpriteRasterizer::Begin(const Sprite &sprite, float pixelsPerUnit, VersionSet wanted)
{
	const bool isWhole = wanted != VersionSet::SMALLER_SIZES;
	const bool isHalved = wanted != VersionSet::WHOLE_SIZE;
	// The thread works on a copy of the sprite, because the cache of the original changes while
	// the game goes on. The job keeps a pointer to the original for Finish.
	auto rasterize = [sprite = sprite, pixelsPerUnit, isWhole, isHalved] {
		vector<Atlas::PreparedPicture> prepared;
		Pixels picture = Rasterize(sprite, pixelsPerUnit);
		if(isWhole)
			prepared.push_back(Atlas::Prepare(picture));
		while(isHalved && picture.width > Sprite::MIN_WIDTH)
			prepared.push_back(Atlas::Prepare(picture = picture.Halved()));
		return prepared;
	};

	Job job{&sprite, {}, {}};
	vector<Region> &places = job.places;
	vector<Region> &versions = sprite.cache.versions;
	auto reserve = [&] {
		PictureSize size = Measure(sprite, pixelsPerUnit);
		if(isWhole)
			places.push_back(atlas.Reserve(size.width, size.height));
		// Has to halve and stop just like the loop in `rasterize`, or Finish throws. With
		// ALL_SIZES a width of 100 gives places of 100, 50 and 25, since 25 is no longer above
		// MIN_WIDTH.
		while(isHalved && size.width > Sprite::MIN_WIDTH) {
			size.width = max(size.width / 2, 1);
			size.height = max(size.height / 2, 1);
			places.push_back(atlas.Reserve(size.width, size.height));
		}
	};

	if(!RunGuarded(sprite.file.c_str(), reserve)) {
		// Empty from now on, so that each frame does not fail again.
		if(versions.empty())
			versions.push_back(atlas.Reserve(1, 1));
		return;
	}

	// The largest comes first.
	auto isSmaller = [&](const Region &version) { return isWhole && version.width < places[0].width; };
	// Listed before they are filled, so that RequestVersions does not ask for them again in the
	// next frame. Without a whole size they go to the end.
	versions.insert(ranges::find_if(versions, isSmaller), places.begin(), places.end());

	job.prepared = ThreadPool::RunForFrame(std::move(rasterize));
	if(ThreadPool::IsFrameWaiting())
		Finish(job);
	else
		work.jobs.push_back(std::move(job));
}

void SpriteRasterizer::WaitFor(const Sprite &sprite)
{
	for(Job &job : work.jobs)
		job.isMissed |= job.sprite == &sprite;
}

void SpriteRasterizer::FinishNow(const Sprite &sprite)
{
	// Finished jobs stay listed with an invalid future, which get() leaves behind; the next
	// Receive removes them.
	for(Job &job : work.jobs) {
		if(job.sprite == &sprite && job.prepared.valid())
			Finish(job);
	}
}

bool SpriteRasterizer::Receive()
{
	constexpr auto MAX_FIRST_WAIT = 1000ms, MAX_WAIT = 6ms;
	// One deadline for all jobs: after the first call, three missed ones share the 6 ms and do not
	// wait 6 ms each.
	const auto end = chrono::steady_clock::now() + (exchange(work.hasPainted, true) ? MAX_WAIT : MAX_FIRST_WAIT);

	bool isWhole = true;
	erase_if(work.jobs, [&](Job &job) {
		const bool isMissed = exchange(job.isMissed, false);
		if(!job.prepared.valid())
			return true;
		if(isMissed)
			job.prepared.wait_until(end);
		if(IsReady(job.prepared)) {
			Finish(job);
			return true;
		}
		isWhole &= !isMissed;
		return false;
	});
	return isWhole;
}

bool SpriteRasterizer::IsMaking(const Sprite &sprite) { return ranges::find(work.jobs, &sprite, &Job::sprite) != work.jobs.end(); }

void SpriteRasterizer::Discard(const Sprite &sprite)
{
	// Versions that are still being made have their places already.
	erase_if(work.jobs, [&](const Job &job) { return job.sprite == &sprite; });
	if(sprite.cache.isPinned || sprite.texture)
		return;
	for(const Region &region : exchange(sprite.cache.versions, {}))
		atlas.Free(region);
}

Pixels SpriteRasterizer::Rasterize(const Sprite &sprite, float wantedPixelsPerUnit)
{
	const PictureSize size = Measure(sprite, wantedPixelsPerUnit);
	auto readFile = [&] {
		if(!sprite.IsDrawing())
			return PictureReader::Read(sprite.file);
		// The rim is a unit wide.
		const float rim = sprite.hasRim ? size.pixelsPerUnit : 0;
		// The height from Measure includes the blur, which Sprite::MotionBlurred added to the
		// overhang. At 2 pixels per unit, a drawing of 60 units with a blur of 12 measures 144
		// pixels: 120 are rasterized, and 24 are left for the blur.
		const int motionBlur = int(sprite.motionBlur * size.pixelsPerUnit);
		const Pixels picture = PictureReader::Rasterize(sprite.file, size.width, size.height - motionBlur, double(rim));
		return motionBlur > 0 ? picture.MotionBlurred(motionBlur) : picture;
	};
	if(work.cacheFolder.empty())
		return readFile();

	Text name = sprite.name;
	ranges::replace(name, '/', '-');
	if(sprite.IsDrawing())
		name += "@" + to_string(size.width) + "x" + to_string(size.height);
	const fs::path cacheFile = work.cacheFolder / (name + ".rgba");

	if(optional<Pixels> picture = PictureCache::Read(cacheFile, sprite.file))
		return std::move(*picture);
	Pixels picture = readFile();
	PictureCache::Write(cacheFile, picture);
	return picture;
}

SpriteRasterizer::PictureSize SpriteRasterizer::Measure(const Sprite &sprite, float wantedPixelsPerUnit)
{
	if(!sprite.IsDrawing()) {
		const auto [width, height] = PictureReader::Measure(sprite.file);
		return {width, height, wantedPixelsPerUnit};
	}

	const auto &overhang = sprite.overhang;
	const Vec2 units = sprite.size + Vec2{overhang.left + overhang.right, overhang.top + overhang.bottom};
	// On the largest screens the widest drawings would not fit a page.
	const float pixelsPerUnit = min(wantedPixelsPerUnit, (Atlas::PAGE_SIDE - 2) / max(units.x, units.y));
	// Rounding up can pass the limit by a pixel even after the scale was lowered, hence the second
	// min.
	auto pixels = [pixelsPerUnit](float side) { return min(int(ceil(side * pixelsPerUnit)), Atlas::PAGE_SIDE - 2); };
	return {pixels(units.x), pixels(units.y), pixelsPerUnit};
}

void SpriteRasterizer::Finish(Job &job)
{
	RunGuarded(job.sprite->file.c_str(), [&] {
		vector<Region> &versions = job.sprite->cache.versions;
		vector<Atlas::PreparedPicture> prepared = job.prepared.get();
		for(size_t i = 0; i < job.places.size(); ++i) {
			Region &place = job.places[i];
			// The file may have changed since it was measured.
			if(prepared.at(i).pixels.width != place.width + 2 || prepared[i].pixels.height != place.height + 2)
				throw Error("has changed its size");

			// Found by its place on the page and not by index: since Begin, other versions may
			// have been inserted, or RequestVersions may have emptied the list.
			auto version = ranges::find_if(versions, [&](const Region &v) {
				return tie(v.texture, v.page, v.left, v.top) == tie(place.texture, place.page, place.left, place.top);
			});
			atlas.Fill(place, std::move(prepared[i]));
			if(version != versions.end())
				*version = place;
		}
	});
}
}
