using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Remembers on a journey which students follow the player, so that they arrive together.</summary>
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
            Instance.Part();
        }
    });

    /// <summary>Names of students on the way.</summary>
    public IReadOnlyList<string> Names { get; private set; } = [];

    /// <summary>Looks round for the player's followers.</summary>
    public void Gather() =>
        Names = [.. World.All<Mind>().Where(static m => Engagements.Of(m.Object).Find(Favours.Follows)?.With == Avatar.Own(GameState.World)?.Object)
            .Select(static m => m.Object.Name)];

    /// <summary>They stay where they are.</summary>
    public void Part() => Names = [];
}
