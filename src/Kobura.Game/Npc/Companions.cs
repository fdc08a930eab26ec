/*
 * Keeps a list of names that the Departure callback fills when it gets true and empties when it
 * gets false.
 */
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Remembers who follows the player to another map, so that they arrive together.</summary>
public sealed class Companions : Manager<Companions>
{
    [Listed]
    private static readonly Departure Departure = new(static goesOn =>
    {
        if (goesOn)
        {
            Instance.Gather();
        }
        else
        {
            Instance.Forget();
        }
    });

    public IReadOnlyList<string> Names { get; private set; } = [];

    /// <summary>
    /// Stores names as they are at this moment; somebody who begins or stops following later
    /// changes nothing until the next call.
    /// </summary>
    public void Gather() =>
        Names = [.. World.All<Mind>().Where(static m => Engagements.Of(m.Object).Find(Favours.Follows)?.With == Avatar.Own(GameState.World)?.Object)
            .Select(static m => m.Object.Name)];

    public void Forget() => Names = [];
}
