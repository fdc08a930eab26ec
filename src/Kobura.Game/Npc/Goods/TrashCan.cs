/*
 * Marks an object as a bin and offers it to a player who holds litter, passing the throw on to
 * TidyingUp. NearestTo also lets TidyingUp name a bin when the first piece is picked up.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Npc;

public sealed class TrashCan : Component
{
    private const string Tag = "TrashCan";

    private const float MostWayMetres = 35f;

    [Listed]
    private static readonly Prompt ThrowAway = new(Tag, static (_, _) => TidyingUp.Own?.HasLitter == true ? "Throw it away" : "", static (_, it) => TidyingUp.Own?.ThrowInto(it))
    {
        RangeMetres = 2f,
        MiddleHeightMetres = 0.6f,
        CostBonus = 0.5f,
        NeedsSameRoom = true,
    };

    /// <summary>
    /// Returns null if no bin is near enough by the test with 35 metres.
    /// </summary>
    public static TrashCan? NearestTo(SceneObject who)
    {
        var at = who.Transform.Position;
        return who.World.All<TrashCan>().Where(c => Acts.IsNear(c.Transform.Position, at, MostWayMetres)).MinBy(c => Vector3.DistanceSquared(c.Transform.Position, at));
    }

    protected override void OnWake() => Object.Tag = Tag;
}
