using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using Kobura.Engine;

namespace Kobura.Bench;

/// <summary>
/// Prints a table of all topics, or of those named; some take so long that they must be. Each runs in a process of its own, so that none warms or weighs
/// down another.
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

        foreach (var topic in topics.Where(t => arguments.Length == 0 ? t.GetCustomAttribute<TakesLongAttribute>() is null : arguments.Contains(t.Name)))
        {
            Console.WriteLine(topic.Name);
            using var process = Process.Start(Environment.ProcessPath!, [.. Prefix(), Alone, topic.Name]);
            process.WaitForExit();
            if (process.ExitCode != 0)
            {
                Console.WriteLine($"  FAILED with exit code {process.ExitCode}");
            }
        }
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
