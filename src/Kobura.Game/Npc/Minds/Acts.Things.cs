/*
 * Lets a person carry a piece of litter to the nearest bin. The litter is held in the hand during
 * the walk and ends either in the bin or, if the routine is stopped on the way, on the ground.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Npc;

public static partial class Acts
{
    private const float BinStopMetres = 0.7f;

    /// <param name="kind">Index of the litter's template in <see cref="Litter.Kinds"/>.</param>
    public static IEnumerable<Wait> CarryToBin(this Mind mind, int kind)
    {
        // Without a bin nothing happens, and no litter is created.
        if (TrashCan.NearestTo(mind.Object) is not { } bin)
        {
            yield break;
        }

        var thing = Handling.Hold(mind.Object, Litter.Kinds[kind]);
        bool isIn = false;
        try
        {
            var aside = (mind.Transform.Position - bin.Transform.Position) with { Y = 0f };
            yield return Wait.Run(mind.WalkTo(bin.Transform.Position + (Vector3.Normalize(aside + new Vector3(0.001f, 0f, 0f)) * BinStopMetres)));
            yield return Wait.Run(Handling.ThrowAway(mind.Object, bin.Object));
            // Set after the throw has finished, so a stop during the walk or the throw still
            // counts as not thrown away.
            isIn = true;
        }
        finally
        {
            thing?.Destroy();
            // The held object goes in either case. If the litter didn't reach the bin, a new piece
            // of the same kind is dropped where the person stands, unless the person was
            // destroyed.
            if (!isIn && !mind.IsDestroyed)
            {
                mind.World.Do(new DropLitter(Litter.NewId(mind.World), kind, Surroundings.OnGround(mind.Object, mind.Transform.Position), ""));
            }
        }
    }
}
