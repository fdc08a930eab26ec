/*
 * Measures how long saving and loading a large document takes, in a temporary folder of its own.
 * Save and Flush are timed apart, because the frame waits for Save alone, while Flush waits for
 * the rest of the work. Best repeats an action and keeps the shortest time, with a second action
 * that runs untimed between the rounds.
 */
using System.Diagnostics;
using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Bench.Topics;

internal sealed class Saving : ITopic
{
    private const int Rounds = 60;

    public IEnumerable<Row> Measure()
    {
        string folder = Directory.CreateTempSubdirectory("kobura-bench-").FullName;
        using var storage = PrivateStorage.Open(folder);
        var file = new SaveFile(storage, new Log(), "save.json", SaveGame.FileKey);
        var document = Full();
        yield return new Row("Learning the document, on a worker", Time(SaveFile.WarmUp), "ms");

        // In a real game, the code has been compiled and the memory collected before the first save.
        var other = new SaveFile(storage, new Log(), "other.json", SaveGame.FileKey);
        // A small document in another file runs the same code, so the real first save is still the
        // first for its own file.
        other.Save(new JSON());
        other.Flush();
        GC.Collect();
        yield return new Row("First save: the frame waits", Time(() => file.Save(document)), "ms", Goal: 4);
        file.Flush();
        // The flush runs outside the timing, so that no save starts while an earlier one is
        // pending.
        yield return new Row("Later saves: the frame waits", Best(() => file.Save(document), file.Flush), "ms", Goal: 4);
        // Here the flush belongs to the timed action, and nothing is left to do afterwards.
        yield return new Row("Saving until it is on the disk", Best(() => { file.Save(document); file.Flush(); }, static () => { }), "ms", Goal: 30);
        yield return new Row("Loading", Best(() => file.Load(), file.Flush), "ms", Goal: 30);
        // Closed before the folder is deleted, because the storage works inside it.
        storage.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Builds a document with 5000 possessions and 75 finished quests, so that the times apply to a
    /// player who has collected a lot.
    /// </summary>
    private static JSON Full()
    {
        var document = new JSON();
        for (int i = 0; i < 5000; i++)
        {
            document.jsonPossession.miyanesNewPossession.Add($"UNIFORM_SUMMER_BLAZER_{i}");
        }

        for (int i = 0; i < 75; i++)
        {
            document.jsonStoryMode.storymodeQuests.Add(new() { questName = "Quest " + i, questState = "success" });
        }

        return document;
    }

    private static double Best(Action action, Action after)
    {
        double best = double.MaxValue;
        for (int i = 0; i < Rounds; i++)
        {
            best = Math.Min(best, Time(action));
            after();
        }

        return best;
    }

    private static double Time(Action action)
    {
        long began = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(began).TotalMilliseconds;
    }
}
