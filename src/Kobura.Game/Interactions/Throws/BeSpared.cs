using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Resources.Registry;

namespace Kobura.Game.Interactions;

/// <summary>Something that others did has met a player, and a shield or scepter has kept it off.</summary>
[Deed("be spared", Every = 0.5f)]
public sealed record BeSpared : RoomDeed
{
    /// <summary>Metres within which others read of it.</summary>
    private const float Near = 15f;

    public override void Happen(Doer by)
    {
        if (by.Avatar is { } avatar)
        {
            ResourceContainer.Instance.Make("AISplatterItem", "getRingSplatter", avatar.Transform.Position + (Vector3.UnitY * 0.8f));
            if (!by.IsMe && Avatar.Own(by.World) is { } own && Vector3.Distance(own.Transform.Position, avatar.Transform.Position) < Near)
            {
                by.World.Interface.Notice($"\"{avatar.Name}\" is protected");
            }
        }
    }
}
