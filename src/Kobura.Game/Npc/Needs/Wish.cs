/*
 * Decides what a person does next and with which object. Choose tries an urgent need at any
 * distance, then litter nearby for those who are tidy now, then the strongest ordinary need with
 * something nearby. ThingsFor turns a need into candidates, and Nearest picks the cheapest by
 * Cost.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage.Models;

namespace Kobura.Game.Npc;

/// <param name="Need">The need to lower; null for tidying up.</param>
internal sealed record Wish(Need? Need, SceneObject Target, bool IsCritical = false)
{
    private const float NoticeMetres = 4.4f;

    private const int PreferencePoints = 25;

    private const float HeightFactor = 8f;

    public static Wish? Choose(Mind mind, Needs needs)
    {
        // If the map has nothing for the urgent need, the choice goes on below instead of ending
        // here.
        if (needs.FirstUrgent is { } critical && Nearest(mind, ThingsFor(mind.World, critical), float.MaxValue) is { } far)
        {
            return new Wish(critical, far, IsCritical: true);
        }

        if (needs.IsTidyNow() && Nearest(mind, mind.World.All<Litter>().Select(static l => l.Object), NoticeMetres) is { } litter)
        {
            return new Wish(null, litter);
        }

        // The threshold is 25 to 34. A preferred need at 10 weighs 35 and always passes, while
        // another need at 25 never does.
        int threshold = 25 + mind.World.Random.Next(10);
        // Needs are tried from the heaviest down, and one with nothing in reach gives way to the
        // next. Null means that there is nothing to do.
        return Enum.GetValues<Need>().Where(n => Weight(n) > threshold).OrderByDescending(Weight)
            .Select(n => Nearest(mind, ThingsFor(mind.World, n), NoticeMetres) is { } near ? new Wish(n, near) : null)
            .FirstOrDefault(static w => w is not null);

        int Weight(Need need) => needs[need] + (need == needs.PreferredNeed ? PreferencePoints : 0);
    }

    /// <summary>
    /// Looks at any distance for stock of the same kind; null if there is none.
    /// </summary>
    public static Supply? NearestOtherSupply(Mind mind, Supply empty) =>
        Nearest(mind, SuppliesFor(mind.World, empty.Kind.SatisfiedNeed).Where(s => s != empty.Object && s.Get<Supply>()!.Kind == empty.Kind), float.MaxValue)?.Get<Supply>();

    /// <summary>
    /// Places are matched by the enum member's name, so renaming a Need breaks the match.
    /// </summary>
    private static IEnumerable<SceneObject> ThingsFor(World world, Need need) =>
        need switch
        {
            Npc.Need.TOILET => world.All<Washroom>().Select(static w => w.Object),

            Npc.Need.SOCIAL or Npc.Need.WISDOM => world.All<Place>().Where(p => p.Kind == need.ToString()).Select(static p => p.Object),
            Npc.Need.LONELY => world.All<Mind>().Where(static m => m is { HasTime: true, Nature: Nature.Student }).Select(static m => m.Object),
            Npc.Need.TIRED => world.All<Seat>().Where(static s => s.IsFree && !s.IsSaddle).Select(static s => s.Object),
            Npc.Need.BORED => SuppliesFor(world, need).Concat(world.All<Litter>().Where(static l => l.IsManga).Select(static l => l.Object)),
            _ => SuppliesFor(world, need),
        };

    private static IEnumerable<SceneObject> SuppliesFor(World world, Need need) =>
        world.All<Supply>().Where(s => s.Kind.SatisfiedNeed == need && s.Stock > 0).Select(static s => s.Object);

    /// <summary>
    /// A reach of float.MaxValue skips the distance test. The person itself is left out, as it can
    /// be among the students for LONELY.
    /// </summary>
    private static SceneObject? Nearest(Mind mind, IEnumerable<SceneObject> things, float reach) =>
        things.Where(t => t != mind.Object && (reach == float.MaxValue || Acts.IsNear(t.Transform.Position, mind.Transform.Position, reach)))
            .MinBy(t => Cost(t.Transform.Position - mind.Transform.Position));

    /// <summary>
    /// Height counts eightfold, to prefer the same floor: something 3 m straight up costs 24² =
    /// 576, more than something 20 m away on the level, at 400.
    /// </summary>
    private static float Cost(Vector3 way) => (way with { Y = way.Y * HeightFactor }).LengthSquared();
}
