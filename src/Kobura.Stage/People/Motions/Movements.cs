/*
 * Collects the movement groups into one table and serves them by name as clips. The table is
 * filled when the class is initialised, but a clip is built from its script only when Get or
 * Prepare first asks for it, and is then kept and shared by later callers. Calling Prepare
 * beforehand is optional and moves that work away from the first Get. Names and Loops answer from
 * the table without building anything.
 */
using Kobura.Engine;

namespace Kobura.Stage.People;

public static partial class Movements
{
    /// <summary>
    /// Names must be unique across all groups, because ToDictionary throws on a duplicate and the
    /// class then fails to initialise. Groups such as Sparring and Working are computed properties,
    /// so they are ready here regardless of the order in which static fields of the partial class
    /// are initialised. Lazy runs ToClip at most once, even with several threads; if ToClip throws,
    /// the same exception comes back on each later read.
    /// </summary>
    private static readonly Dictionary<string, (bool Loops, Lazy<Clip> Clip)> Clips =
        new[]
        {
            Idles, Going, Moving, Resting, Greetings, Gestures, Talking, Feelings, Poses, Working, Playing, Sparring, FencingMovements.All, FinaleMovements.All,
            Together, Dances,
        }
            .SelectMany(static m => m).ToDictionary(static m => m.Name, static m => (m.Loops, new Lazy<Clip>(m.ToClip)));

    public static IReadOnlyCollection<string> Names => Clips.Keys;

    /// <summary>
    /// An unknown name throws KeyNotFoundException here, whereas Get returns null for it, so check
    /// an uncertain name with Get or Names first.
    /// </summary>
    public static bool Loops(string name) => Clips[name].Loops;

    /// <summary>
    /// Repeated calls with one name return the same Clip instance, so a change made to it would be
    /// seen by all its users.
    /// </summary>
    public static Clip? Get(string name) => Clips.TryGetValue(name, out var it) ? it.Clip.Value : null;

    /// <summary>
    /// Builds the clips that have not been requested yet; a second call finds them ready and does
    /// no new work. An exception from one script ends the loop and leaves the clips after it
    /// unbuilt.
    /// </summary>
    public static void Prepare()
    {
        foreach (var (_, clip) in Clips.Values)
        {
            // Reading Value is what triggers the build; the result can be dropped because the Lazy
            // keeps it.
            _ = clip.Value;
        }
    }
}
