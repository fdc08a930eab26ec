/*
 * Kills a separate writing program at changing moments and checks that the save it leaves can be
 * read and is no older than the last one it confirmed. Four players run in parallel, each in a
 * folder of its own. Each has three rounds in the same folder, so later rounds start from what a
 * kill left behind. WriteAndKill returns the last number the writer printed, and the loaded file
 * is compared with it.
 */
using System.Diagnostics;
using Kobura.Engine;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Resources.Saves;

public sealed class KilledWriterTests
{
    [Fact]
    public void Whenever_the_game_is_killed_the_last_confirmed_save_can_be_read() =>
        Parallel.For(0, 4, static player =>
        {
            string folder = Path.Combine(Path.GetTempPath(), "kobura-" + Guid.NewGuid());
            var random = new Random(player);
            for (int round = 0; round < 3; round++)
            {
                int confirmed = WriteAndKill(folder, random.Next(1, 60));
                using var storage = PrivateStorage.Open(folder);
                Assert.Equal(folder, storage.Root);
                var log = new List<string>();
                var file = new SaveFile(storage, new Log { Write = log.Add }, "save.json", SaveGame.FileKey);
                var found = file.Load();
                file.Flush();
                Assert.Empty(log);
                // The writer may die after a save is on the disk but before its number is printed.
                // If 41 was confirmed, both 41 and 42 are right.
                Assert.InRange(found!.jsonAI.rawTotal, confirmed, confirmed + 1);
                Assert.Contains("ITEM_" + confirmed, found.jsonPossession.miyanesNewPossession);
            }

            Directory.Delete(folder, recursive: true);
        });

    private static int WriteAndKill(string folder, int milliseconds)
    {
        using var writer = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "SaveWriter.dll"), folder])
        {
            RedirectStandardOutput = true,
        })!;
        try
        {
            // Waiting for the first number keeps the start-up time out of the delay and makes sure
            // that there is a confirmed save.
            int confirmed = int.Parse(writer.StandardOutput.ReadLine()!);
            Thread.Sleep(milliseconds);
            writer.Kill();
            // Numbers printed before the kill may still wait in the pipe, so it is read to the
            // end.
            while (writer.StandardOutput.ReadLine() is { } line && int.TryParse(line, out int later))
            {
                confirmed = later;
            }

            return confirmed;
        }
        finally
        {
            writer.Kill();
            // The next round opens the same folder, so the writer has to be gone first.
            writer.WaitForExit();
        }
    }
}
