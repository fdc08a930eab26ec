/*
 * Takes one of three roles by its arguments. It simulates players for OtherPlayers, or measures a
 * single topic and prints its rows as JSON lines, or, as the parent, chooses topics and starts
 * itself again for each. The parent's Run calls Measure, which starts the child and reads its
 * lines, and then prints them as a table. Topics without a CountsAttribute go first, one by one;
 * then the queues run side by side, each in its own order.
 */
using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using System.Text.Json;
using Kobura.Engine;

namespace Kobura.Bench;

/// <summary>
/// Measures the topics named on the command line, or else all that don't take long. Each has a process of its own, so that none influences another.
/// </summary>
internal static class Program
{
    private const string Alone = "--alone";

    private static void Main(string[] arguments)
    {
        if (arguments is [OtherPlayers.Argument, var server, var lobby])
        {
            OtherPlayers.Play(server, lobby);
            return;
        }

        NativeHeap.KeepTidy();
        var topics = typeof(Program).Assembly.GetTypes()
            .Where(static t => typeof(ITopic).IsAssignableFrom(t) && t is { IsClass: true, IsAbstract: false })
            .OrderBy(static t => t.Name, StringComparer.Ordinal);
        if (arguments is [Alone, var name])
        {
            try
            {
                // Topics are found by their simple name, so two in different namespaces mustn't
                // share one, and each needs a parameterless constructor. A row is printed as soon
                // as it's measured, so earlier rows survive a later failure.
                foreach (var row in ((ITopic)Activator.CreateInstance(topics.First(t => t.Name == name))!).Measure())
                {
                    Console.WriteLine(JsonSerializer.Serialize(row));
                }
            }
            catch (TimeoutException missing)
            {
                // Doesn't start with a brace, so the parent keeps it as text beside the rows.
                Console.WriteLine("  " + missing.Message);
                Environment.Exit(1);
            }

            return;
        }

        // A lookup accepts null as a key and gives an empty sequence for a missing one, so the
        // loop over chosen[null] works even if no such topic was chosen.
        var chosen = topics.Where(t => arguments.Length == 0 ? t.GetCustomAttribute<TakesLongAttribute>() is null : arguments.Contains(t.Name)).ToLookup(RowOf);
        foreach (var topic in chosen[null])
        {
            Run(topic);
        }

        Parallel.ForEach(chosen.Where(static row => row.Key is not null), static row =>
        {
            foreach (var topic in row)
            {
                Run(topic);
            }
        });

        static string? RowOf(Type topic) => topic.GetCustomAttribute<CountsAttribute>()?.Row;
    }

    /// <summary>The caller must read the output.</summary>
    public static Process StartAgain(IEnumerable<string> arguments, Action<ProcessStartInfo>? prepare = null)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [.. Prefix(), .. arguments]) { RedirectStandardOutput = true };
        prepare?.Invoke(start);
        return Process.Start(start)!;
    }

    /// <summary>
    /// Other programs can slow the machine for a moment, so a topic that misses a goal is measured three times, unless it takes long.
    /// </summary>
    private static void Run(Type topic)
    {
        var (rows, end) = Measure(topic);
        // Text at the end means a failure or a message, and then measuring again is left out.
        if (end.Length == 0 && rows.Any(static r => !r.IsMet) && topic.GetCustomAttribute<TakesLongAttribute>() is null)
        {
            // The first measurement counts as one of the three.
            var tries = new[] { rows, Measure(topic).Rows, Measure(topic).Rows };
            // Rows are matched by their position. A try that ended early lacks the later ones and
            // is left out there. Rows that met their goal keep their first value.
            rows = [.. rows.Select((row, i) => row.IsMet ? row : Middle([.. tries.Where(t => t.Count > i).Select(t => t[i])]))];
        }

        // One single write, so that tables of queues running in parallel don't mix.
        Console.Write($"{topic.Name}\n{string.Concat(rows.Select(Line))}{end}");

        // Sorts by distance from the goal. With goal 10 and tries of 14, 9 and 11, the distances
        // are 4, -1 and 1, so 11 is taken and the goal stays missed.
        static Row Middle(Row[] tries) => tries.OrderBy(static r => r.Value - r.Goal).ElementAt(tries.Length / 2) with
        {
            Remark = "of " + string.Join(", ", tries.Select(static r => r.Value.ToString("0.00", CultureInfo.InvariantCulture))),
        };
    }

    private static (List<Row> Rows, string End) Measure(Type topic)
    {
        using var process = StartAgain([Alone, topic.Name]);
        var rows = new List<Row>();
        string end = "";
        // Reads to the end before waiting for the exit; a child with a full output pipe would
        // otherwise block forever.
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith('{'))
            {
                rows.Add(JsonSerializer.Deserialize<Row>(line)!);
            }
            else
            {
                end += line + "\n";
            }
        }

        process.WaitForExit();
        return (rows, process.ExitCode == 0 ? end : $"{end}  FAILED with exit code {process.ExitCode}\n");
    }

    /// <summary>
    /// Under the dotnet host, the process path is the host's own, so the program's path must come
    /// first among the arguments.
    /// </summary>
    private static string[] Prefix() =>
        Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? [Environment.GetCommandLineArgs()[0]] : [];

    private static string Line(Row row)
    {
        string goal = row.Goal is { } g ? $"{(row.MoreIsBetter ? "at least" : "at most")} {g.ToString("0.##", CultureInfo.InvariantCulture)}" : "";
        string what = string.Create(CultureInfo.InvariantCulture, $"  {row.What,-58} {row.Value,9:0.00} {row.Unit,-9} {goal,-16}");
        return $"{what} {(row.IsMet ? "" : "MISSED")} {row.Remark}".TrimEnd() + "\n";
    }
}
