#include "VideoPlayer.h"

#include "engine/audio/AudioSource.h"
#include "engine/core/Background.h"
#include "engine/core/Limits.h"
#include "engine/system/Files.h"
#include "engine/ui/Graphic.h"

#include <dlfcn.h>

using namespace std;

namespace Engine {
namespace {
	// Loads the library that reads films; it lies beside the program.
	Film::Open *FindReader()
	{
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
	if(stage != STOPPED) {
		if(speaker)
			speaker->Resume();
		return;
	}

	stage = LOADING;
	if(clip)
		Open([bytes = clip->text] { return bytes; });
	else if(url.starts_with("http:") || url.starts_with("https:")) {
		request = Http::Get(url, 60);
		request->onDone = {this, &VideoPlayer::OnLoaded};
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
	stage = STOPPED;
	isPaused = false;
	next.reset();
	playedSeconds = 0;
	opening = {};
	film = nullptr;
	if(request)
		exchange(request, nullptr)->Cancel();
	if(speaker)
		speaker->Stop();
}

void VideoPlayer::OnFrame()
{
	if(stage == STOPPED || stage == LOADING || isPaused)
		return;

	if(stage == OPENING) {
		if(!IsReady(opening))
			return;
		stage = RUNNING;
		StartOpened(opening.get());
		Show();
		if(speaker)
			speaker->Play();
		onStarted.Call();
		// The callback may have stopped or paused the film, or begun another one.
		if(stage != RUNNING || isPaused)
			return;
	}

	playedSeconds += Time::FrameTime();
	Show();
	if(!film || (!next && playedSeconds >= film->length))
		EndFilm();
}

VideoPlayer::Opened VideoPlayer::Read(const Text &bytes)
{
	Opened opened;
	Film::Open *reader = bytes.empty() ? nullptr : FindReader();
	if(reader)
		opened.film.reset(reader(bytes));
	if(Film::Frame frame; opened.film && opened.film->Next(frame, 0))
		opened.firstFrame = std::move(frame);
	return opened;
}

void VideoPlayer::OnLoaded(const HttpRequest &answer)
{
	if(stage == LOADING)
		Open([bytes = answer.IsGood() ? answer.Content() : ""] { return bytes; });
}

// Opens the film in the background: loading the reader and decoding the film take longer than a frame.
void VideoPlayer::Open(function<Text()> read)
{
	stage = OPENING;
	auto open = [read = std::move(read)] {
		Opened opened;
		RunGuarded("film", [&] { opened = Read(read()); });
		return opened;
	};
	opening = Background::RunForFrame(std::move(open), Background::Urgency::URGENT);
}

void VideoPlayer::StartOpened(Opened opened)
{
	film = std::move(opened.film);
	next = std::move(opened.firstFrame);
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
	Film::Frame due;
	while(next && next->time <= playedSeconds) {
		swap(due, *next);
		if(!film->Next(*next, playedSeconds - MAX_LATE_SECONDS))
			next.reset();
	}

	if(!target || due.pixels.empty())
		return;
	Obj<Texture> old = target->texture;
	target->texture = Texture::FromPixels({due.width, due.height, std::move(due.pixels)});
	if(old)
		old->Free();
}

void VideoPlayer::EndFilm()
{
	Stop();
	onEnded.Call();
}

REFLECT(VideoPlayer, Component)
{
	FIELDS(clip, url, target, onStarted, onEnded);
	METHODS(Play, Pause, Stop, IsPlaying, Length);
}
}
