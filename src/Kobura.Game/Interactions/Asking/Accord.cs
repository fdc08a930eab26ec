using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;

namespace Kobura.Game.Interactions;

/// <summary>What two players have asked for or agreed on, as one of them sees it.</summary>
/// <param name="Me">The avatar of the player at this machine.</param>
/// <param name="IsMine">Whether it was their idea.</param>
/// <param name="Option">Key of the chosen option; empty for none.</param>
/// <param name="Number">Tells it from what the same player asked before.</param>
public sealed record Accord(Invitation What, Avatar Me, Avatar Other, bool IsMine, string Option, int Number)
{
    /// <summary>The other one's name, as texts have it.</summary>
    public string Name { get; } = $"\"{Other.Name}\"";

    /// <summary>The other one's, also once they have left.</summary>
    public long Account { get; } = Other.Object.Get<NetView>()?.Owner?.Account ?? 0;
}
