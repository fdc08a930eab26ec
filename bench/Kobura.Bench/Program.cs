using System.Diagnostics;
using System.Globalization;
using System.Reflection;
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
                    Print(row);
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

    private static void Run(Type topic)
    {
        using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [.. Prefix(), Alone, topic.Name]) { RedirectStandardOutput = true })!;
        string rows = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        Console.Write(process.ExitCode == 0 ? $"{topic.Name}\n{rows}" : $"{topic.Name}\n{rows}  FAILED with exit code {process.ExitCode}\n");
    }

    /// <summary>Started through the dotnet command, the program's own file comes first.</summary>
    private static string[] Prefix() =>
        Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? [Environment.GetCommandLineArgs()[0]] : [];

    private static void Print(Row row)
    {
        string goal = row.Goal is { } g ? $"{(row.MoreIsBetter ? "at least" : "at most")} {g.ToString("0.##", CultureInfo.InvariantCulture)}" : "";
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"  {row.What,-58} {row.Value,9:0.00} {row.Unit,-9} {goal,-16} {(row.IsMet ? "" : "MISSED")}"));
    }
}
