using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Students;

namespace Kobura.Game.Npc;

/// <summary>Somebody takes one thing out of a supply: a player, or a student whom the player's game moves.</summary>
[Deed("take goods")]
public sealed record TakeGoods(int Supply) : RoomDeed
{
    // Metres, with the way that they may have gone since.
    private const float Reach = 6f;

    public override void Happen(Doer by)
    {
        if (by.World.All<Supply>().FirstOrDefault(s => s.Number == Supply) is { Stock: > 0 } supply
            && (by.IsMe || (CanReach(by, supply) && by.Player!.Meals.Take(by.World.Time.Now))))
        {
            supply.Stock--;
        }
    }

    /// <summary>The students that are the room's are moved by its master.</summary>
    private static bool CanReach(Doer by, Supply supply) =>
        IsNear(by.Avatar?.Transform, supply)
        || SharedStudent.MovedBy(by).Any(s => IsNear(s.Student?.Transform, supply));

    private static bool IsNear(Transform? who, Supply supply) => who is not null && Vector3.Distance(who.Position, supply.Transform.Position) < Reach;
}
