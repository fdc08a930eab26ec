using Kobura.Game.Multiplayer;
using Kobura.Game.Places;

namespace Kobura.Game.Combat;

/// <summary>A player wipes paint off the ground before the knees.</summary>
[Deed("wipe paint", Every = 1f)]
public sealed record WipePaint : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.Avatar?.Transform is { } at)
        {
            Splashes.Of(by.World).Wipe(at.Position + (at.Forward * 0.4f));
        }
    }
}
