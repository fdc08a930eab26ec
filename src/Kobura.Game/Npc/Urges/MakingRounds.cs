/*
 * Gives students two ways to move about while no quest needs them: a walk along waypoints, or a
 * change to another of their posts. Both choose at random, and the walk gives way to urgent needs.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Npc;

internal static class MakingRounds
{
    private const int ChoicesPerWalk = 4;

    private const int FewestWaypoints = 3;

    private const int MostWaypoints = 5;

    private const float MostMetresToWay = 25f;

    private static readonly string[] Ways = ["Waypoints_Outside", "Waypoints_Inside"];

    /// <summary>
    /// The dice are thrown whenever the strength is asked for, so an otherwise free student wants
    /// to walk about one time in four.
    /// </summary>
    [Listed]
    private static readonly Urge Walk = new(
        Nature.Student, static mind => !mind.Habits.IsBoundToPlace && !mind.IsNeededByQuest() && mind.World.Random.Next(ChoicesPerWalk) == 0 ? 0.3f : 0f, AlongWay);

    [Listed]
    private static readonly Urge Change = new(Nature.Student, static mind => mind.Habits.Posts.Count > 1 && !mind.IsNeededByQuest() ? 0.35f : 0f, ToOtherPost);

    private static IEnumerable<Wait> AlongWay(Mind mind)
    {
        // OfType drops the ways that were not found, and near stays null if no waypoint is within
        // 25 metres.
        var near = Ways.Select(mind.World.Find).OfType<SceneObject>().SelectMany(static w => w.Transform.Children)
            .Where(p => Acts.IsNear(p.Position, mind.Transform.Position, MostMetresToWay)).MinBy(p => Vector3.Distance(p.Position, mind.Transform.Position));
        if (near?.Parent is not { } way)
        {
            yield break;
        }

        // The upper bound of Next is exclusive, hence the + 1 for 3 to 5 waypoints. The index
        // wraps around: from 4 of 6, four steps visit 4, 5, 0 and 1.
        int first = way.Children.ToList().IndexOf(near), count = mind.World.Random.Next(FewestWaypoints, MostWaypoints + 1);
        for (int i = 0; i < count && mind.Object.Get<Needs>()?.FirstUrgent is null; i++)
        {
            yield return Wait.Run(mind.WalkTo(Acts.FreeSpot(mind.World, way.Children[(first + i) % way.Children.Count].Position, 1f)));
        }
    }

    private static IEnumerable<Wait> ToOtherPost(Mind mind)
    {
        var others = mind.Habits.Posts.Where(p => p.At != mind.Habits.FavouritePlace).ToArray();
        var (at, turn) = others[mind.World.Random.Next(others.Length)];
        // The new post becomes the favourite place, so Resting and Strolling use it from now on as
        // well.
        mind.Habits = mind.Habits with { FavouritePlace = at, Turn = turn };
        yield return Wait.Run(mind.TakePost());
        yield return Wait.Run(mind.Linger(mind.World.Random.Next(1, 4)));
    }
}
