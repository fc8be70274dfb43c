/*
 * Plays a film by moving `stage` from a web request to a future and then to an open film; a clip
 * or a file skips the request. OnFrame drives the later steps: it takes the finished future,
 * advances the clock and shows what is due. A film that cannot be read passes through the same
 * stages as an OpenFilm without a film, so both callbacks still come. Stop returns to the empty
 * stage from any point.
 */
#include "VideoPlayer.h"

#include "engine/audio/AudioSource.h"
#include "engine/core/Limits.h"
#include "engine/core/Log.h"
#include "engine/core/RunGuarded.h"
#include "engine/core/ThreadPool.h"
#include "engine/system/Files.h"
#include "engine/ui/Image.h"

#include <dlfcn.h>

using namespace std;

namespace Engine {
namespace {
	// Loads the library that reads films; it lies beside the program.
	Film::Open *FindReader()
	{
		// Looked up once for the whole run; a failure is kept as well, and not tried again.
		static Film::Open *const reader = [] {
			error_code none;
			filesystem::path folder = filesystem::read_symlink("/proc/self/exe", none).parent_path();
			void *library = dlopen((folder / "libfilm.so").c_str(), RTLD_NOW);
			if(!library)
				Log::Warning("no films on this device: " + Text(dlerror()));
			return library ? reinterpret_cast<Film::Open *>(dlsym(library, "OpenFilm")) : nullptr;
		}();
		return reader;
	}
}

void VideoPlayer::Play()
{
	isPaused = false;
	if(IsPlaying()) {
		if(speaker)
			speaker->Resume();
		return;
	}

	if(clip)
		Open([bytes = clip->text] { return bytes; });
	else if(url.starts_with("http:") || url.starts_with("https:")) {
		const Obj<HttpRequest> request = Http::Get(url, 60);
		request->onDone = {this, &VideoPlayer::OnLoaded};
		// Keeps the request, so that Stop can cancel it and IsPlaying is true while it loads.
		stage = request;
	}
	else
		Open([file = url] { return Files::Size(file) <= Limits::FILE_BYTES ? Files::ReadBytes(file) : ""; });
}

void VideoPlayer::Pause()
{
	isPaused = true;
	if(speaker)
		speaker->Pause();
}

void VideoPlayer::Stop()
{
	if(const auto *request = get_if<Obj<HttpRequest>>(&stage))
		(*request)->Cancel();
	stage = monostate();
	isPaused = false;
	if(speaker)
		speaker->Stop();
}

float VideoPlayer::Length() const
{
	const auto *running = get_if<OpenFilm>(&stage);
	return running && running->film ? float(running->film->length) : 0;
}

void VideoPlayer::OnFrame()
{
	if(isPaused)
		return;

	if(auto *opening = get_if<future<OpenFilm>>(&stage)) {
		if(!IsReady(*opening))
			return;
		Begin(opening->get());
		Show();
		if(speaker)
			speaker->Play();
		onStarted.Call();
	}

	// The callback may have stopped or paused the film, or begun another one.
	auto *running = get_if<OpenFilm>(&stage);
	// Looks the stage up again, as a reference from before the callback could point to a film that
	// is gone.
	if(!running || isPaused)
		return;
	running->playedSeconds += Time::StepTime();
	Show();
	// After the last frame was taken, that picture stays until the film's length has passed.
	if(!running->film || (!running->next && running->playedSeconds >= running->film->length))
		EndFilm();
}

VideoPlayer::OpenFilm VideoPlayer::Read(const Text &bytes)
{
	OpenFilm opened;
	Film::Open *reader = bytes.empty() ? nullptr : FindReader();
	if(reader)
		opened.film.reset(reader(bytes));
	if(Film::Frame frame; opened.film && opened.film->Next(frame, 0))
		opened.next = std::move(frame);
	return opened;
}

void VideoPlayer::OnLoaded(const HttpRequest &answer)
{
	Open([bytes = answer.IsGood() ? answer.Content() : ""] { return bytes; });
}

// Opens the film in the background: loading the reader and decoding the film take longer than a frame.
void VideoPlayer::Open(function<Text()> read)
{
	auto open = [read = std::move(read)] {
		// Stays empty if nothing can be read, which OnFrame later takes as a film that ends at
		// once.
		OpenFilm opened;
		RunGuarded("film", [&] { opened = Read(read()); });
		return opened;
	};
	stage = ThreadPool::RunForFrame(std::move(open), ThreadPool::Urgency::URGENT);
}

void VideoPlayer::Begin(OpenFilm opened)
{
	// The pointer stays valid after the move, because only its owner changes.
	Film *film = opened.film.get();
	stage = std::move(opened);
	if(!film)
		return Log::Warning("no film: " + (clip ? clip->name : url));
	if(!film->sound.empty()) {
		speaker = node->GetOrAdd<AudioSource>();
		speaker->clip = AudioClip::From("film", {2, film->rate, std::move(film->sound)});
	}
}

// Shows the last frame that is due, and skips late ones.
void VideoPlayer::Show()
{
	constexpr double MAX_LATE_SECONDS = 0.1;
	auto &[film, next, playedSeconds] = get<OpenFilm>(stage);
	Film::Frame due;
	// Several frames may be due after a slow step; the last one wins. At 5 seconds, Next passes
	// over frames from before 4.9. Without a film `next` is empty, so `film` is not touched.
	while(next && next->time <= playedSeconds) {
		swap(due, *next);
		if(!film->Next(*next, playedSeconds - MAX_LATE_SECONDS))
			next.reset();
	}

	// Comes after the loop, so the film runs on even without a target.
	if(!target || due.pixels.empty())
		return;
	Obj<Texture> old = target->texture;
	target->texture = Texture::FromPixels({due.width, due.height, std::move(due.pixels)});
	if(old)
		old->Free();
}

void VideoPlayer::EndFilm()
{
	// Stops first, so that the callback can call Play and start anew.
	Stop();
	onEnded.Call();
}

REFLECT(VideoPlayer, Component)
{
	FIELDS(clip, url, target, onStarted, onEnded);
	METHODS(Play, Pause, Stop, IsPlaying, Length);
}
}
