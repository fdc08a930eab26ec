/*
 * Turns the table "tempers" into one shared Temper for each block, built together on first use and
 * looked up by block name. Of goes from a scene object to its temper and falls back to "NEUTRAL",
 * so that block must exist. LineFor then picks a line at random and translates it.
 */
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>A person's manner towards others: movements and lines for everyday situations, from the table "tempers".</summary>
public sealed class Temper
{
    private static readonly Lazy<IReadOnlyDictionary<string, Temper>> Table =
        new(static () => TextTable.Read("tempers").Blocks.ToDictionary(static b => b.Name, static b => new Temper(b)));

    private readonly TextBlock _entry;

    private Temper(TextBlock entry)
    {
        _entry = entry;
        (GreetingMovement, Manners) = (entry["greets"], Enum.Parse<Manners>(entry["manners"]));
        // The entry needs at least three whole numbers with single spaces between them: "4 7 9"
        // gives Stand 4, Walk 7 and Run 9.
        int[] moves = [.. entry["moves"].Split(' ').Select(int.Parse)];
        MovementStyles = (moves[0], moves[1], moves[2]);
    }

    public string Name => _entry.Name;

    public string GreetingMovement { get; }

    public Manners Manners { get; }

    public (int Stand, int Walk, int Run) MovementStyles { get; }

    public static Temper Of(SceneObject who) => SchoolPeople.Find(who.Name)?.Temper ?? Find("NEUTRAL");

    public static Temper Find(string name) => Table.Value[name];

    public string LineFor(string situation, World world, string somebody = "")
    {
        string[] lines = [.. _entry.All(situation)];
        // Only the first word of the name goes into the line.
        return TranslationManager.Instance.Translate(lines[world.Random.Next(lines.Length)])
            .Replace("%who%", TranslationManager.Instance.Translate(somebody.Split(' ')[0]), StringComparison.Ordinal);
    }
}
