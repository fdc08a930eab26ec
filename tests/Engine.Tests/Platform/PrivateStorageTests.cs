/*
 * Exercises the folder in which the game keeps its files: who gets which folder, how a file is
 * replaced, and what is refused or cleared away. The tests work on the real disk under a root of
 * their own, which Dispose removes together with the numbered folders beside it. Several tests let
 * another thread hold a file or a storage for 150 ms, and so depend on the storage waiting or
 * trying again instead of giving up at once.
 */
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Platform;

public sealed class PrivateStorageTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so no two cases share a root.
    /// </summary>
    private readonly string _root = Path.Combine(Path.GetTempPath(), "kobura-" + Guid.NewGuid());

    public void Dispose()
    {
        // The star also catches the "-2" folders that a second storage gets beside the root.
        foreach (string folder in Directory.GetDirectories(Path.GetDirectoryName(_root)!, Path.GetFileName(_root) + "*"))
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void Files_are_replaced_as_a_whole_and_a_second_game_gets_its_own_folder()
    {
        // The separator at the end must not count: both calls mean the same folder, so the second
        // one has to move on to "-2".
        using var storage = PrivateStorage.Open(_root + Path.DirectorySeparatorChar);
        using var second = PrivateStorage.Open(_root);
        Assert.Equal((_root, _root + "-2"), (storage.Root, second.Root));

        storage.WriteText("slots/one.json", "old");
        storage.WriteText("slots/one.json", "new");
        Assert.Equal("new", storage.ReadText("slots/one.json"));
        Assert.Equal(["one.json"], storage.Files("slots"));
        Assert.Null(second.ReadText("slots/one.json"));
        if (!OperatingSystem.IsWindows())
        {
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(storage.FullPath("slots/one.json")));
        }

        storage.RenameDamaged("slots/one.json");
        Assert.Equal(["one.json.damaged-1"], storage.Files("slots"));
    }

    [Fact]
    public void The_game_makes_a_folder_of_its_own_among_other_things()
    {
        Directory.CreateDirectory(Path.Combine(_root, "pictures"));
        string own = PrivateStorage.ChooseFolder(_root, "Kobura");
        Assert.Equal(Path.Combine(_root, "Kobura"), own);
        // Opening the folder once leaves it marked as the game's own. After that it is found both
        // directly and from the folder above it.
        PrivateStorage.Open(own).Dispose();
        Assert.Equal((own, own), (PrivateStorage.ChooseFolder(own, "Kobura"), PrivateStorage.ChooseFolder(_root, "Kobura")));

        // Save games mark a folder as the game's own, too.
        File.WriteAllText(Path.Combine(_root, "SaveGame.json"), "");
        // The pattern matches SaveGame.json, so the root itself wins, although it still holds the
        // marked subfolder.
        Assert.Equal(_root, PrivateStorage.ChooseFolder(_root, "Kobura", "device", "SaveGame*"));
    }

    [Fact]
    public void A_game_started_while_the_last_one_ends_gets_the_same_folder()
    {
        // There is no using here, because the thread below disposes it while the next Open is
        // already waiting.
        var last = PrivateStorage.Open(_root);
        last.AnnounceEnd();
        var ending = new Thread(() =>
        {
            Thread.Sleep(150);
            last.Dispose();
        });
        ending.Start();
        using var next = PrivateStorage.Open(_root);
        // The storage in "next" has announced no end, so this one gets the second folder.
        using var second = PrivateStorage.Open(_root);
        Assert.Equal((_root, _root + "-2"), (next.Root, second.Root));
    }

    [Fact]
    public void A_file_that_is_held_for_a_moment_is_written_all_the_same()
    {
        using var storage = PrivateStorage.Open(_root);
        // A write goes to "save.new" first and then takes the place of "save", so holding that
        // name blocks it. The storage must be open by now, as the folder has to exist.
        HoldForAMoment("save.new");
        storage.WriteText("save", "new");
        Assert.Equal("new", storage.ReadText("save"));
    }

    [Fact]
    public void A_failed_write_leaves_the_old_file_and_no_half_of_the_new_one()
    {
        using var storage = PrivateStorage.Open(_root);
        storage.WriteText("notes", "old");
        Assert.Throws<IOException>(() => storage.Write("notes", 1_000_000, static (file, length) =>
        {
            file.Write(new byte[length]);
            throw new IOException("The disk is full");
        }));
        // The failed write has already put a million bytes into the new file. It stays, but
        // emptied, and "notes" isn't touched.
        Assert.Equal(0, new FileInfo(Path.Combine(_root, "notes.new")).Length);
        File.Delete(Path.Combine(_root, "notes.new"));
        // A folder of that name makes the next write fail on any system. HasWriteFailed then stays
        // set until a write succeeds.
        Directory.CreateDirectory(Path.Combine(_root, "notes.new"));
        Assert.False(storage.TryWriteText("notes", "new"));
        Assert.Equal(("old", true), (storage.ReadText("notes"), storage.HasWriteFailed));
        Directory.Delete(Path.Combine(_root, "notes.new"));
        Assert.True(storage.TryWriteText("notes", "new"));
        Assert.Equal(("new", false), (storage.ReadText("notes"), storage.HasWriteFailed));
    }

    [Fact]
    public void Only_the_newest_files_within_the_limits_stay()
    {
        using var storage = PrivateStorage.Open(_root);
        for (int i = 0; i < 9; i++)
        {
            storage.WriteBytes($"sent/{i}", new byte[i == 4 ? 900 : 10]);
            File.SetLastWriteTimeUtc(storage.FullPath($"sent/{i}"), DateTime.UnixEpoch.AddDays(i));
        }

        // The seven newest are 2 to 8. File 0 stays on top of that number because the function
        // names it, so just 1 goes.
        storage.KeepNewest("sent", 7, static f => f == "0");
        Assert.Equal(["0", "2", "3", "4", "5", "6", "7", "8"], storage.Files("sent"));
        // Counted from the newest, 8, 7, 6 and 5 take 40 bytes, and 4 would bring them to 940. It
        // goes, and so do the older 2 and 3, though they are small.
        storage.KeepNewest("sent", 7, static f => f == "0", mostBytes: 500);
        Assert.Equal(["0", "5", "6", "7", "8"], storage.Files("sent"));
    }

    [Fact]
    public void After_a_crash_the_game_gets_the_same_folder_even_while_a_scanner_reads_it()
    {
        Directory.CreateDirectory(_root);
        // Written by hand, this looks like what a crashed game leaves behind.
        File.WriteAllText(Path.Combine(_root, "played-by"), $"{int.MaxValue} Kobura");
        HoldForAMoment("in-use");
        using var storage = PrivateStorage.Open(_root);
        Assert.Equal(_root, storage.Root);
    }

    [Theory]
    [InlineData("../other")]
    [InlineData("a/../../other")]
    [InlineData("/etc/hosts")]
    public void Paths_outside_the_folder_are_refused(string path)
    {
        using var storage = PrivateStorage.Open(_root);
        Assert.Throws<ArgumentException>(() => storage.ReadText(path));
        Assert.False(PrivateStorage.IsSafeName(path));
    }

    /// <summary>
    /// "Summer.new" would clash with the name of a write in progress. Windows drops a dot at the
    /// end and reserves "Aux" even with an extension.
    /// </summary>
    [Theory]
    [InlineData("Summer look 2", true)]
    [InlineData("夏", true)]
    [InlineData("..", false)]
    [InlineData(" ", false)]
    [InlineData("a\nb", false)]
    [InlineData("Summer.new", false)]
    [InlineData("Summer.", false)]
    [InlineData("Aux.txt", false)]
    public void Names_of_files_are_checked(string name, bool safe) => Assert.Equal(safe, PrivateStorage.IsSafeName(name));

    /// <summary>
    /// Returns at once while a thread keeps the file locked for 150 ms, so the caller's next step
    /// runs into the lock. The root must exist beforehand.
    /// </summary>
    private void HoldForAMoment(string file)
    {
        var held = new FileStream(Path.Combine(_root, file), FileMode.Create, FileAccess.ReadWrite, FileShare.None);
        new Thread(() =>
        {
            Thread.Sleep(150);
            held.Dispose();
        }).Start();
    }
}
