using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using System.Text.Json;
using Kobura.Engine;

namespace Kobura.Bench;

/// <summary>
/// Prints a table of all topics, or of those named; some take so long that they must be. Each runs in a process of its own, so that none warms or weighs
/// down another; those that only count run beside each other at the end.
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
                foreach (var row in ((ITopic)Activator.CreateInstance(topics.First(t => t.Name == name))!).Measure())
                {
                    Console.WriteLine(JsonSerializer.Serialize(row));
                }
            }
            catch (TimeoutException missing)
            {
                Console.WriteLine("  " + missing.Message);
                Environment.Exit(1);
            }

            return;
        }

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

    /// <summary>Starts this program once more, with its output for the caller.</summary>
    public static Process StartAgain(IEnumerable<string> arguments, Action<ProcessStartInfo>? prepare = null)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [.. Prefix(), .. arguments]) { RedirectStandardOutput = true };
        prepare?.Invoke(start);
        return Process.Start(start)!;
    }

    /// <summary>
    /// Prints what a topic gives. If it misses a goal it is measured twice more and the middle counts: a machine that shares its processor with others has
    /// bad moments, which a real fault outlasts.
    /// </summary>
    private static void Run(Type topic)
    {
        var (rows, end) = Measure(topic);
        if (end.Length == 0 && rows.Any(static r => !r.IsMet) && topic.GetCustomAttribute<TakesLongAttribute>() is null)
        {
            var tries = new[] { rows, Measure(topic).Rows, Measure(topic).Rows };
            rows = [.. rows.Select((row, i) => row.IsMet ? row : Middle([.. tries.Where(t => t.Count > i).Select(t => t[i])]))];
        }

        Console.Write($"{topic.Name}\n{string.Concat(rows.Select(Line))}{end}");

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

    /// <summary>Started through the dotnet command, the program's own file comes first.</summary>
    private static string[] Prefix() =>
        Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? [Environment.GetCommandLineArgs()[0]] : [];

    private static string Line(Row row)
    {
        string goal = row.Goal is { } g ? $"{(row.MoreIsBetter ? "at least" : "at most")} {g.ToString("0.##", CultureInfo.InvariantCulture)}" : "";
        string what = string.Create(CultureInfo.InvariantCulture, $"  {row.What,-58} {row.Value,9:0.00} {row.Unit,-9} {goal,-16}");
        return $"{what} {(row.IsMet ? "" : "MISSED")} {row.Remark}".TrimEnd() + "\n";
    }
}
