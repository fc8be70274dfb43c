/*
 * Runs the program "server" from this program's folder as a child, and learns its address from the
 * first line of the child's output, which comes through a pipe. The constructor only starts it;
 * WaitForUrl reads the line and closes the pipe. RestartIfEnded starts a new child on the port in
 * the last address read.
 */
#include "SandboxProcess.h"

#include "engine/core/Error.h"
#include "engine/core/Log.h"

#include <csignal>
#include <fcntl.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace std;

namespace Rivu {
SandboxProcess::SandboxProcess(Text account, Text logFile) : accountFile(std::move(account)), logFile(std::move(logFile))
{
	// This comes before Start, because the child inherits the environment as it is at the fork.
	Key();
	Start();
}

SandboxProcess::~SandboxProcess()
{
	if(pipe)
		close(*pipe);
	if(processId) {
		kill(*processId, SIGTERM);
		waitpid(*processId, nullptr, 0);
	}
}

Text SandboxProcess::Key()
{
	constexpr const char *KEY_VARIABLE = "RIVU_SANDBOX_KEY";
	if(!getenv(KEY_VARIABLE)) {
		random_device rng;
		Text key;
		while(key.size() < 40)
			key += to_string(rng());
		setenv(KEY_VARIABLE, key.c_str(), 1);
	}
	return getenv(KEY_VARIABLE);
}

const Text &SandboxProcess::WaitForUrl()
{
	if(!pipe)
		return url;
	url.clear();
	// This blocks until the line is complete, or until the pipe ends because the child has gone.
	for(char c; read(*pipe, &c, 1) == 1 && c != '\n';)
		url += c;
	close(*exchange(pipe, nullopt));
	if(url.empty())
		throw IoError("The sandbox has not started: " + logFile);
	return url;
}

void SandboxProcess::RestartIfEnded()
{
	constexpr auto RESTART_INTERVAL = 1s;
	// With WNOHANG the result is 0 while the child runs. Its id means that it has ended and is now
	// reaped.
	if(processId && waitpid(*processId, nullptr, WNOHANG) == *processId)
		processId.reset();
	if(processId || chrono::steady_clock::now() < nextStart)
		return;
	nextStart = chrono::steady_clock::now() + RESTART_INTERVAL;
	Log::Warning("the sandbox has ended, and is started again");
	Start();
}

void SandboxProcess::Start()
{
	Text program = filesystem::read_symlink("/proc/self/exe").replace_filename("server");
	// The port stands behind the last colon, and atoi stops after it.
	Text port = url.empty() ? "0" : to_string(atoi(url.c_str() + url.rfind(':') + 1));
	const char *words[] = {program.c_str(), accountFile.c_str(), port.c_str(), nullptr};

	int output[2], parent = getpid();
	if(pipe2(output, O_CLOEXEC))
		return;
	if(pipe)
		close(*pipe);
	pipe = output[0];

	const int child = fork();
	if(!child) {
		// Between fork and exec only few functions may be called.
		prctl(PR_SET_PDEATHSIG, SIGTERM);
		int errors = open(logFile.c_str(), O_WRONLY | O_CREAT | O_APPEND, 0666);
		dup2(output[1], STDOUT_FILENO);
		if(errors >= 0)
			dup2(errors, STDERR_FILENO);
		// If the parent died before prctl, its signal would never come; the changed parent id
		// shows that.
		if(getppid() == parent)
			execv(words[0], const_cast<char **>(words));
		_exit(1);
	}
	// While this end stayed open here, WaitForUrl would never see the end of the pipe.
	close(output[1]);
	if(child > 0)
		processId = child;
}
}
