// Films with a button to skip them.
#pragma once

#include "client/core/Owned.h"
#include "engine/scene/Component.h"

namespace Engine {
class VideoPlayer;
}

namespace Rivu {
// What all films have in common.
class SkippableFilm : public Component {
public:
	void OnCreate() override;
	void StopFunc() { EndReached(); }

	Ref<VideoPlayer> vp;
	Ref<TexturePicture> targetUI;
	Ref<Button> btn_skip;
	// Called after the film, whether the player watched or skipped it.
	Callbacks<> finishMovie;

protected:
	virtual void StartD() = 0;
	virtual void EndReached();
	// Calls `finishMovie` only once, even when the player presses the skip button again.
	void Finish() { std::exchange(finishMovie, {}).Call(); }
};

// A film in a template. OpenSkipBtn slides the two halves of the skip bar in from the edges, and out again.
class PlayMovie : public SkippableFilm {
public:
	void OnCreate() override;
	void OnFrame() override;
	void PlayFunc();
	void OpenSkipBtn();

	Ref<Node> topSide, bottomSide;
	// An address that replaces the video player's own film.
	Text url;
	// The seconds that the skip bar still moves, and that it moves in all.
	float moveTime = 0, targetTime = 0.25f;

private:
	void StartD() override;
	void EndReached() override;
	// Templates lay the picture out by its right edge: that stands the width of a film right of its anchor.
	void AdapterMovieImage();

	// Whether the skip bar is open, or opening.
	bool needOpenSkip = false;
};

// The film that opens the lobby during a festival. The lobby prepares the film first and shows it later.
class PlayMoviePopup : public SkippableFilm {
public:
	void OnCreate() override;
	void OnDestroy() override;
	void PlayFunc();
	// Loads the film without showing it.
	void Preload();
	// The film shows at its next start. False on further calls.
	bool AllowShowingOnce() { return !std::exchange(hasPrepareVideo.Mutable(), true); }

	// Whether the film may show; otherwise a started film stops after it has loaded.
	static inline Owned<bool, PlayMoviePopup> hasPrepareVideo = false;

	// The downloaded file.
	Text videoName = "opening.mp4";
	// The film's address, used without that file.
	Text backupUrl;
	// Whether the film pauses while the window grows, and waits while it shrinks.
	bool needWaitTime = false;
	float waitTime = 0.3f;

private:
	void StartD() override;
	void EndReached() override;
	void Continue();
};
}
