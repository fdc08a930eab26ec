/*
 * Chooses a random shop and then an errand: a passer may leave the town for good, and others look
 * at the window or talk to whoever is at the counter. Strength keeps passers always ready, while
 * students need free time after school.
 */
using Kobura.Engine;
using Kobura.Game.Places.Town;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Visitors of the town and, after school, students look at shop windows or buy something.</summary>
internal static class RunningErrands
{
    private const float CounterMetres = 2.6f;

    [Listed]
    private static readonly Urge Run = new(Nature.Passer | Nature.Student, Strength, Follow);

    /// <summary>
    /// For students the last condition is a coin toss, thrown anew at each call.
    /// </summary>
    private static float Strength(Mind mind) =>
        mind.Nature == Nature.Passer || (mind.World.First<Timetable>()?.Now == DayPhase.AFTER_SCHOOL
            && !mind.Habits.IsBoundToPlace && !mind.IsSought() && mind.World.Random.Next(2) == 0) ? 0.5f : 0f;

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        var shops = mind.World.All<Counter>().ToArray();
        var shop = shops[mind.World.Random.Next(shops.Length)];
        // Of the five numbers, 1 and 2 mean the window. A passer leaves on 0, but for a student
        // the guard fails and 0 joins 3 and 4 at the counter.
        switch (mind.World.Random.Next(5))
        {
            case 0 when mind.Nature == Nature.Passer:
                yield return Wait.Run(mind.WalkTo(mind.Habits.ArrivalPlace));
                mind.Object.Destroy();
                break;
            case 1 or 2:
                yield return Wait.Run(mind.WalkTo(Acts.FreeSpot(mind.World, shop.StreetSpot, 1.5f)));
                mind.LookAt(shop.Transform.Position);
                yield return Wait.Run(mind.Linger(turns: 1));
                break;
            default:
                // The keeper is anybody with time near the counter; if nobody is there, the errand
                // ends without a walk.
                if (mind.World.All<Mind>().FirstOrDefault(m => m.HasTime && Acts.IsNear(m.Transform.Position, shop.Transform.Position, CounterMetres)) is { } keeper)
                {
                    yield return Wait.Run(mind.ChatWith(keeper, lines: 4, from: shop.CustomerSpot));
                }

                break;
        }
    }
}
