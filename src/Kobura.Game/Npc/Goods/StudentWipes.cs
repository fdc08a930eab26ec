using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Students;
using Kobura.Game.Places;

namespace Kobura.Game.Npc;

/// <summary>A student wipes paint away with a wet sponge.</summary>
[Deed("student wipes")]
public sealed record StudentWipes(string Who) : RoomDeed
{
    /// <summary>Metres around the hand that one wipe cleans.</summary>
    private const float Reach = 1.22f;

    /// <summary>Spots of paint that one wipe removes at most.</summary>
    private const int MostWipes = 9;

    public override void Happen(Doer by)
    {
        if (SharedStudent.IsMovedBy(by, Who) && by.World.All<Mind>().FirstOrDefault(m => m.Object.Name == Who) is { } mind && mind.Object.Get<Skeleton>()?["RightHand"] is { } hand)
        {
            Splashes.Of(by.World).Wipe(hand.Position, Reach, MostWipes);
        }
    }
}
