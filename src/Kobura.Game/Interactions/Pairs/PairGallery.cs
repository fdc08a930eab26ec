/*
 * Lays out rows of paired people so that companionships can be looked at without a second player.
 * The template methods choose ways, turns and sizes, and Pair builds the two people for each. Pair
 * also adds a Couple to the leader, which starts the companionship again every few seconds by
 * calling Lead on one and Join on the other.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.People;

namespace Kobura.Game.Interactions;

/// <summary>Shows developers a pair of people for each <see cref="Companionship"/>.</summary>
internal static class PairGallery
{
    private const float ColumnMetres = 1.6f;

    private const float RepeatSeconds = 4f;

    [Template("gallery-pairs")]
    public static void Build(SceneObject it) => Build(it, 60f);

    [Template("gallery-pairs-ahead")]
    public static void BuildAhead(SceneObject it) => Build(it, 0f);

    [Template("gallery-pairs-sizes")]
    public static void BuildSizes(SceneObject it) => Build(it, 60f, 0.7f);

    [Template("gallery-hugs")]
    public static void BuildHugs(SceneObject it)
    {
        int number = 0;
        foreach (var (leader, other) in ((float, float)[])[(1f, 1f), (1.17f, 0.95f), (0.76f, 1.17f), (0.8f, 0.8f)])
        {
            foreach (float turn in (float[])[90f, 10f])
            {
                Pair(it, PairGames.Embracing, new(-number * 0.38f, 0f, 0f), turn, (leader, other), number);
                // Each pair uses two looks, number and number + 1, so number grows by 2 and pairs
                // stand 2 * 0.38 = 0.76 metres apart.
                number += 2;
            }
        }
    }

    [Template("gallery-pairs-on-back")]
    public static void BuildOnBack(SceneObject it)
    {
        int number = 0;
        foreach (float turn in (float[])[0f, 80f, 180f])
        {
            foreach (var (leader, other) in ((float, float)[])[(1f, 1f), (0.93f, 1.07f), (1.07f, 0.93f)])
            {
                // The number grows by 3, so number / 3 counts the pairs: nine of them, from x =
                // 3.2 down to -3.2.
                Pair(it, Carrying.Piggyback, new((4f - (number / 3f)) * 0.8f, 0f, 0f), turn, (leader, other), number);
                number += 3;
            }
        }
    }

    private static void Build(SceneObject it, float turn, float size = 1f)
    {
        // Centres the row on the parent. Five ways, for example, would run from 3.2 to -3.2.
        float x = (Companionship.All.Count - 1) / 2f * ColumnMetres;
        int number = 0;
        foreach (var how in Companionship.All)
        {
            // The two sizes add up to 2, so their mean stays 1: a size of 0.7 gives a leader of
            // 1.3.
            Pair(it, how, new(x, 0f, 0f), turn, (2f - size, size), number);
            number += 2;
            x -= ColumnMetres;
        }
    }

    private static void Pair(SceneObject it, Companionship how, Vector3 place, float turn, (float Leader, float Other) sizes, int number)
    {
        var leader = Make(it, place, turn, number);
        var other = Make(it, place - Vector3.UnitZ, turn, number + 1);
        (leader.Transform.LocalScale, other.Transform.LocalScale) = (new Vector3(sizes.Leader), new Vector3(sizes.Other));
        leader.Add<Couple>(c => (c.Other, c.How) = (other, how));
    }

    private static SceneObject Make(SceneObject it, Vector3 place, float turn, int number)
    {
        var person = it.AddChild("person", place, new(0f, turn, 0f));
        PersonBuilder.Build(person, Students.Look(number)).Finish();
        person.Add<Avatar>();
        person.Add<Companion>();
        return person;
    }

    private sealed class Couple : Component
    {
        /// <summary>
        /// Starts at 0, so the first frame that takes any time begins the companionship.
        /// </summary>
        private float _left;

        public SceneObject Other { get; set; } = null!;

        public Companionship How { get; set; } = null!;

        protected override void OnFrame(float seconds)
        {
            _left -= seconds;
            if (_left < 0f)
            {
                _left = RepeatSeconds;
                // With no room required, neighbours in the row can't count as an obstacle. The
                // copy made by "with" leaves the listed way unchanged.
                Object.Get<Companion>()!.Lead(Other.Get<Avatar>()!, How with { RoomMetres = 0f });
                Other.Get<Companion>()!.Join(Object.Get<Avatar>()!, How);
            }
        }
    }
}
