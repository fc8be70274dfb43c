// Films on a picture of the scene.
#pragma once

#include "Film.h"
#include "engine/assets/Assets.h"
#include "engine/render/Texture.h"
#include "engine/scene/Component.h"
#include "engine/system/Http.h"

#include <future>

namespace Engine {
// Follows the game's clock and drops late frames. An invalid or unreadable film begins and ends at once,
// so that code that waits for its end goes on.
class VideoPlayer : public Component {
public:
	// Plays from the beginning, or from where it was paused. `onStarted` comes with the first picture.
	void Play();
	void Pause();
	void Stop();
	bool IsPlaying() const { return !std::holds_alternative<std::monostate>(stage); }
	// 0 until the film is open.
	float Length() const;
	void OnFrame() override;
	void OnDestroy() override { Stop(); }

	// A film of the template's own bundle.
	Obj<TextAsset> clip;
	// Without a clip: a file, or an address.
	Text url;
	Ref<TexturePicture> target;
	Callbacks<> onStarted, onEnded;

private:
	struct OpenFilm {
		// None when the film could not be read.
		std::unique_ptr<Film> film;
		// The frame that is shown next; none after the last one.
		std::optional<Film::Frame> next;
		double playedSeconds = 0;
	};

	static OpenFilm Read(const Text &bytes);
	void OnLoaded(const HttpRequest &answer);
	void Open(std::function<Text()> read);
	void Begin(OpenFilm opened);
	void Show();
	void EndFilm();

	// Nothing while it is stopped. A film loads from the web, opens in the background, and then runs.
	std::variant<std::monostate, Obj<HttpRequest>, std::future<OpenFilm>, OpenFilm> stage;
	bool isPaused = false;
	Ref<AudioSource> speaker;
};
}
