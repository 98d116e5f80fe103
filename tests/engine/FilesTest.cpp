/*
 * Checks how the engine deals with the file system: which names it accepts, where it looks for a
 * file, who may hold a folder, and which descriptors it leaves free. The tests work on real files
 * in a temporary folder. The last one runs in a child process, since it closes the standard
 * streams.
 */
#include "engine/core/Files.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include "TemporaryFolder.h"
#include "engine/core/CommandLine.h"
#include "engine/core/Folders.h"

using engine::Files;

TEST(Files, AcceptsOnlyPlainNamesFromOutside) {
    for (const char *name : {"notice", "map_101-b", "A9.png", "-"}) EXPECT_TRUE(Files::isPlainName(name)) << name;
    for (const char *name : {"", ".", "..", ".png", "a.", "a.b.c", "a/b", "a\\b", "a b", "../a", "a\n", "地图", "a%2f"})
        EXPECT_FALSE(Files::isPlainName(name)) << name;
    // The length is given because the literal would otherwise end at the null byte and leave "a",
    // which is a plain name.
    EXPECT_FALSE(Files::isPlainName(std::string_view("a\0b", 3)));
}

TEST(Files, FindsInTheFirstRootAndNeverOutside) {
    TemporaryFolder folder;
    auto one = folder.path / "one", two = folder.path / "two";
    create_directories(one / "sub");
    create_directories(two / "sub");
    Files::writeAtomically(two / "sub/a.txt", "second");
    Files::writeAtomically(two / "b.txt", "second");
    Files::writeAtomically(one / "sub/a.txt", "old");
    // Writing over an existing file replaces its whole content.
    Files::writeAtomically(one / "sub/a.txt", "first");

    Files files(folder.path);
    files.addSearchPath(one);
    files.addSearchPath(two);
    EXPECT_EQ(files.read("sub/a.txt"), "first");
    EXPECT_EQ(files.read("b.txt"), "second");
    // The file two/b.txt is really there, so the paths that climb out of a root, and the absolute
    // one, are refused for their form. A folder such as sub is not a file either.
    const std::string NOT_FOUND[] = {"", "c.txt", "sub", "../two/b.txt", "sub/../../two/b.txt", two / "b.txt"};
    for (const std::string &name : NOT_FOUND) EXPECT_FALSE(files.exists(name)) << name;
    EXPECT_EQ(Files::writeAtomically(folder.path / "missing/a.txt", "text"), std::errc::no_such_file_or_directory);
}

TEST(Folders, OnlyOneProgramAtATimeHasAFolder) {
    TemporaryFolder folder;
    {
        engine::FolderLock first(folder.path / "data");
        // Both locks are tried in one process, so a lock that belongs to the process, as POSIX
        // record locks do, would not pass.
        EXPECT_THROW(engine::FolderLock(folder.path / "data"), std::runtime_error);
    }
    EXPECT_NO_THROW(engine::FolderLock(folder.path / "data"));
}

TEST(CommandLine, NoFileTakesThePlaceOfAClosedStream) {
    const auto openFirstFile = [] {
        for (int stream : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO}) close(stream);
        engine::openStandardStreams();
        // The system hands out the lowest free descriptor, and the exit status carries it to the
        // parent. If a standard stream were still closed, the status would be 0, 1 or 2.
        _exit(open("/dev/null", O_RDONLY));
    };
    const auto isNoStream = [](int status) { return WIFEXITED(status) && WEXITSTATUS(status) > STDERR_FILENO; };
    EXPECT_EXIT(openFirstFile(), isNoStream, "");
}
