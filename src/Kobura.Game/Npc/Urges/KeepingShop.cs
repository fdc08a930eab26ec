/*
 * Keeps a shopkeeper at work with a constant strength of 0.5: when not within 0.6 metres of the
 * favourite place they walk back to it, then turn along positive Z and linger for a turn.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Npc;

internal static class KeepingShop
{
    private const float ArrivalMetres = 0.6f;

    [Listed]
    private static readonly Urge Keep = new(Nature.Keeper, static _ => 0.5f, Follow);

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        if (!Acts.IsNear(mind.Transform.Position, mind.Habits.FavouritePlace, ArrivalMetres))
        {
            yield return Wait.Run(mind.WalkTo(mind.Habits.FavouritePlace));
        }

        // All counters face north.
        mind.LookAt(mind.Transform.Position + System.Numerics.Vector3.UnitZ);
        yield return Wait.Run(mind.Linger(turns: 1));
    }
}
