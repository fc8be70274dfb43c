// Films with a button to skip them.
#pragma once

#include "Component.h"

namespace Engine { class VideoPlayer; }

namespace Rivu {
// A film in a template. OpenSkipBtn slides the two halves of the skip bar in from the edges, and out again.
class PlayMovie : public Component {
public:
	void OnCreate() override;
	void OnFrame() override;
	void PlayFunc();
	// Ends it at once.
	void StopFunc() { EndReached(); }
	void OpenSkipBtn();

	Ref<VideoPlayer> vp;
	Ref<TexturePicture> targetUI;
	Ref<Button> btn_skip;
	Ref<Node> topSide, bottomSide;
	// An address, in place of the player's own film.
	Text url;
	// After the film, whether it was seen to its end or not.
	Callbacks<> finishMovie;
	bool needOpenSkip = false;
	float moveTime = 0, targetTime = 0.25f;

private:
	void StartD();
	void EndReached();
	// As wide as 16 to 9 of its height.
	void AdapterMovieImage();
};

// The film that opens the lobby on a feast. The lobby has it made ready first, and shows it when its time has come.
class PlayMoviePopup : public Component {
public:
	void OnCreate() override;
	void OnDestroy() override;
	void PlayFunc();
	void StopFunc() { EndReached(); }

	// Whether it is to be seen; else a film that starts only gets ready.
	static inline bool hasPrepareVideo = false;

	Ref<VideoPlayer> vp;
	Ref<TexturePicture> targetUI;
	Ref<Button> btn_skip;
	// As it was downloaded, or else as it came with the application; and where it is otherwise.
	Text videoName = "opening.mp4", backupUrl;
	Callbacks<> finishMovie;
	// Holds still while the window grows, and waits for it to shrink, once each.
	bool needWaitTime = false, tempNeed = true, tempEnd = true;
	float waitTime = 0.3f;

private:
	void StartD();
	void EndReached();
	void GoOn();
	void Finish() { finishMovie.Call(); }
};
}
