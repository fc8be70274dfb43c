/*
 * Takes an flock on the opened file, at once and then every 20 milliseconds until the time is
 * over; closing the file gives it back.
 */
#include "FileLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

using namespace std;

namespace Engine {
FileLock::FileLock(const Text &path, double timeoutSeconds) : file(open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666))
{
	if(file < 0)
		return;
	const auto end = chrono::steady_clock::now() + chrono::duration<double>(timeoutSeconds);
	isMine = !flock(file, LOCK_EX | LOCK_NB);
	while(!isMine && chrono::steady_clock::now() < end) {
		this_thread::sleep_for(20ms);
		isMine = !flock(file, LOCK_EX | LOCK_NB);
	}
}

FileLock::~FileLock()
{
	if(file >= 0)
		close(file);
}
}
