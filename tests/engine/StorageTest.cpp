/*
 * Checks on real files that Storage keeps what it was given: across a second opening, when the
 * process is killed, and when bytes of the file are overwritten. These tests read back through a
 * fresh Storage, so the values come from the file and not from the memory of the object that wrote
 * them. Where no file can be written, the values must still last as long as the object.
 */
#include "engine/storage/Storage.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <thread>

#include "TemporaryFolder.h"

using engine::Storage;

TEST(Storage, KeepsTextsAndNumbersAcrossOpenings) {
    TemporaryFolder folder;
    auto file = folder.path / "user.dat";
    Storage first(file);
    first.set("account", "小明 'quoted' \n");
    first.set("MUSIC_STATE", false);
    first.set("GAME_SCALE", 1.5);
    first.set("level", 3.0);
    first.set("gone", 1);
    first.remove("gone");

    Storage second(file);  // while the first is open
    EXPECT_EQ(second.get("account"), "小明 'quoted' \n");
    // Values come back as text, false as 0 and 3.0 without its fraction; number() gives its second
    // argument when the text is no number.
    EXPECT_EQ(second.get("MUSIC_STATE"), "0");
    EXPECT_EQ(second.get("GAME_SCALE"), "1.5");
    EXPECT_EQ(second.get("level"), "3");
    EXPECT_EQ(second.get("gone"), std::nullopt);
    EXPECT_EQ(second.number("level", 7), 3);
    EXPECT_EQ(second.number("account", 7), 7);
    EXPECT_EQ(second.text("gone", "default"), "default");
}

// A child counts upwards and is killed at some moment: what it knew to be written must be there.
TEST(Storage, LosesNothingWhenKilled) {
    TemporaryFolder folder;
    auto file = folder.path / "user.dat";
    for (int round = 0; round < 20; ++round) {
        int written[2];
        ASSERT_EQ(pipe(written), 0);
        pid_t child = fork();
        if (child == 0) {
            Storage storage(file);
            for (int64_t count = storage.number("count");;) {
                storage.set("count", ++count);
                if (write(written[1], &count, sizeof count) < 0) _exit(1);
            }
        }
        // The parent must give up its own writing end, or the reads after the kill would wait
        // forever instead of meeting the end of the pipe.
        close(written[1]);
        int64_t last = 0, count = 0;
        ASSERT_EQ(read(written[0], &last, sizeof last), ssize_t(sizeof last));
        // The read above waited for the first count, so the child is already writing; the delay
        // then grows from 0 to 5.7 ms over the rounds to hit different moments.
        std::this_thread::sleep_for(std::chrono::microseconds(round * 300));
        kill(child, SIGKILL);
        while (read(written[0], &count, sizeof count) == ssize_t(sizeof count)) last = count;
        close(written[0]);
        waitpid(child, nullptr, 0);

        int64_t found = Storage(file).number("count");
        // The child stores a count before it reports it. If 41 was the last one reported, the file
        // holds 41, or 42 when the kill fell between the two.
        ASSERT_GE(found, last);
        ASSERT_LE(found, last + 1);
    }
    EXPECT_FALSE(exists(folder.path / "user.dat.damaged"));
}

TEST(Storage, SetsADamagedFileAside) {
    TemporaryFolder folder;
    auto file = folder.path / "user.dat";
    auto damage = [&](std::streamoff from, size_t bytes) {
        std::fstream stream(file, std::ios::in | std::ios::out | std::ios::binary);
        stream.seekp(from) << std::string(bytes, '\x5a');
    };
    // The head of the file, and a page in its middle.
    for (auto [from, bytes] : {std::pair{0, 200}, std::pair{5000, 3000}}) {
        {
            Storage storage(file);
            for (int i = 0; i < 300; ++i) storage.set("key" + std::to_string(i), std::string(50, 'x'));
        }
        // The block above has closed its Storage, and its 300 values of 50 characters make the
        // file long enough for both damaged ranges to lie inside it.
        damage(from, bytes);

        Storage storage(file);
        EXPECT_EQ(storage.get("key1"), std::nullopt);
        storage.set("key1", "new");
        EXPECT_EQ(Storage(file).get("key1"), "new");
        // remove() is true only if there was something to remove, so this also proves that the
        // damaged file was kept under the new name.
        EXPECT_TRUE(std::filesystem::remove(folder.path / "user.dat.damaged"));
        std::filesystem::remove(file);
    }
}

TEST(Storage, GoesOnInMemoryWhereItCannotWrite) {
    TemporaryFolder folder;
    auto blocked = folder.path / "user.dat";
    create_directory(blocked);
    for (auto file : {blocked, folder.path / "missing/user.dat"}) {
        Storage storage(file);
        storage.set("key", "value");
        EXPECT_EQ(storage.get("key"), "value");
    }
    EXPECT_TRUE(exists(blocked));  // what is merely out of reach is not damaged
}
