#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Marks a card whose assets have to be downloaded: first a badge, then a ring that shows the progress.
class DownloadView : public Component {
public:
	// The badge.
	void ShowDownload();
	// The ring, with the size of what arrives.
	void ShowWaiting(int64_t bytes);
	void SetProgress(float ratio);

	// The badge, and the ring with all its parts.
	Ref<Node> download, waiting;
	Ref<Image> progress;
	// The ring's point that goes ahead of the progress.
	Ref<Node> end;
	Ref<Label> sizeText;
};
}
