using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;

namespace Kobura.Game.Interactions;

/// <summary>A request or an agreement between two players, as one of them sees it.</summary>
/// <param name="Number">Running number among the asker's requests.</param>
public sealed record Accord(Invitation What, Avatar Me, Avatar Other, bool IsMine, string Option, int Number)
{
    public string Name { get; } = $"\"{Other.Name}\"";

    /// <summary>Stays known after the other player has left.</summary>
    public long OtherAccount { get; } = Other.Object.Get<NetView>()?.Owner?.Account ?? 0;
}
