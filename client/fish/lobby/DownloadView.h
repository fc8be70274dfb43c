#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Marks a card whose assets have to be downloaded: first a badge, then a ring that shows the progress.
class DownloadView : public Component {
public:
	void ShowDownload();
	void ShowWaiting(int64_t bytes);
	void SetProgress(float ratio);

	Ref<Node> download, waiting, end;
	Ref<Image> progress;
	Ref<Label> sizeText;
};
}
