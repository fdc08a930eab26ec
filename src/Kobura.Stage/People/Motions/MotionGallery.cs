/*
 * Builds scenes in which people stand in rows and show movements, to be looked over side by side.
 * The public methods pick the shelves, the angle and the looks, and hand them to the private
 * Build, which places and poses the people. In still galleries the animators are stopped at the
 * chosen moment; in the live one they run on, and Repeat starts a movement again once its person
 * is back in the moving state. Movements are found by name, so the names in the tables must match
 * those that the animator knows.
 */
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>People on shelves, each in the most telling moment of a movement.</summary>
public static class MotionGallery
{
    /// <summary>
    /// Between neighbours on a shelf, from middle to middle.
    /// </summary>
    private const float PersonGapMetres = 1.05f;

    private const float ShelfGapMetres = 1.75f;

    // A moment is a share of the movement's length.
    private static readonly (string Movement, float Moment)[][] Shelves =
    [
        [
            ("walk", 0f), ("walk", 0.2f), ("run", 0.05f), ("run", 0.4f), ("sneak", 0.1f), ("jump", 0.6f), ("fall", 0f),
            ("land", 0.2f), ("crouch", 0f), ("roll", 0.6f), ("swim", 0.45f), ("fly", 0f), ("crawl", 0.2f),
        ],
        [
            ("idle", 0.3f), ("idle-2", 0.3f), ("idle-3", 0f), ("idle-4", 0.3f), ("idle-5", 0.45f), ("wave", 0.5f), ("bow", 0.5f),
            ("point", 0.4f), ("salute", 0.5f), ("clap", 0f), ("cheer", 0.25f), ("think", 0.4f), ("scratch-head", 0.4f),
        ],
        [
            ("talk", 0.3f), ("talk-lively", 0.12f), ("laugh", 0.5f), ("sad", 0.3f), ("cry", 0f), ("surprised", 0.2f), ("angry", 0.35f),
            ("shy", 0f), ("hide-face", 0f), ("scared", 0f), ("pose-peace", 0f), ("pose-heart", 0f), ("pose-dab", 0f),
        ],
        [
            ("carry", 0f), ("pick-up", 0.4f), ("throw", 0.3f), ("throw", 0.53f), ("push", 0f), ("pull", 0f), ("eat", 0.25f),
            ("drink", 0.5f), ("read", 0f), ("phone", 0f), ("photo", 0f), ("sweep", 0f), ("guitar", 0f),
        ],
        [
            ("sit-kneel", 0f), ("sit-ground", 0f), ("punch", 0.42f), ("kick", 0.45f), ("hit", 0.13f), ("knocked-out", 0f), ("get-up", 0.5f),
            ("high-five", 0.42f), ("hug", 0.5f), ("piggyback-carry", 0f), ("dance", 0.25f), ("dance-2", 0f), ("dance-3", 0f),
        ],
    ];

    // How skirts hang where legs aren't below the body.
    private static readonly (string Movement, float Moment)[] Hems =
    [
        ("fly", 0f), ("fly-wait", 0f), ("lie", 0f), ("knocked-out", 0f), ("crouch", 0f), ("pick-up", 0.4f), ("sit-knees", 0f),
        ("sit", 0f), ("sit-kneel", 0f), ("sit-ground", 0f), ("crawl", 0.2f), ("scrub", 0f), ("fall", 0f), ("swim", 0.45f),
        ("kick", 0.45f), ("kick-high", 0.5f), ("jump-kick", 0.5f), ("roll", 0.6f), ("dance-3", 0.3f), ("jump", 0.6f), ("leap", 0.9f),
    ];

    /// <summary>
    /// BuildHands cuts this list after the sixth entry, so the order decides who stands on which
    /// shelf.
    /// </summary>
    private static readonly (string Movement, float Moment)[] Hands =
    [
        ("t-pose", 0f), ("idle", 0.3f), ("pose-peace", 0f), ("pose-heart", 0f), ("pose-thumb", 0f), ("pose-wink", 0f),
        ("pose-fist", 0f), ("pose-shush", 0f), ("point", 0.4f), ("pose-cheeks", 0f), ("clap", 0f), ("salute", 0.5f),
        ("show-hands", 0f),
    ];

    /// <summary>
    /// There are 24 entries for three shelves of eight; further ones would all land on the last
    /// shelf.
    /// </summary>
    private static readonly (string Movement, float Moment)[] MoreGestures =
    [
        ("nod-small", 0.28f), ("nod-deep", 0.4f), ("wave-small", 0.5f), ("tip-hat", 0.44f), ("salute-quick", 0.25f), ("salute-wink", 0.5f), ("blush", 0f),
        ("peek", 0.6f), ("tremble", 0f), ("hug-high", 0.5f), ("hop", 0.42f), ("think-2", 0.1f), ("think-2", 0.7f), ("scratch-cheek", 0.4f),
        ("wink", 0.5f), ("medicine", 0.24f), ("pose-hero-2", 0f), ("sit-straight", 0f), ("lie-star", 0f), ("lie-curled", 0f), ("lie-read", 0f),
        ("umbrella", 0f), ("hold-line", 0.5f), ("volley", 0.4f),
    ];

    /// <summary>
    /// Each name becomes a shelf of its own. The first six go to one gallery and the rest to the
    /// other, so an inserted name can push another one across.
    /// </summary>
    private static readonly string[] Efforts = ["guitar", "violin", "drum", "carry", "push", "pull", "block", "catch", "swing", "dig", "chop", "kick", "kick-high", "get-up", "volley"];

    [Template("gallery-efforts")]
    public static void BuildEfforts(SceneObject it) => BuildSteps(it, Efforts[..6]);

    [Template("gallery-efforts-more")]
    public static void BuildMoreEfforts(SceneObject it) => BuildSteps(it, Efforts[6..]);

    [Template("gallery-gestures")]
    public static void BuildGestures(SceneObject it) => Build(it, [MoreGestures[..8], MoreGestures[8..16], MoreGestures[16..]], isLive: false, turn: 20f);

    [Template("gallery-hands")]
    public static void BuildHands(SceneObject it) => Build(it, [Hands[..6], Hands[6..]], isLive: false, turn: 0f);

    /// <summary>
    /// The three galleries of hems use the same shelves and differ only in the angle. The same
    /// person therefore stands in the same place in each, and a skirt can be compared from several
    /// sides.
    /// </summary>
    [Template("gallery-hems")]
    public static void BuildHems(SceneObject it)
    {
        (string, float)[][] shelves = [Hems[..7], Hems[7..14], Hems[14..]];
        Build(it, shelves, isLive: false, turn: 40f, onlyGirls: true);
    }

    [Template("gallery-hems-ahead")]
    public static void BuildHemsAhead(SceneObject it)
    {
        (string, float)[][] shelves = [Hems[..7], Hems[7..14], Hems[14..]];
        Build(it, shelves, isLive: false, turn: 5f, onlyGirls: true);
    }

    /// <summary>
    /// 190 degrees is 185 further round than in the gallery seen from ahead, which shows the backs.
    /// </summary>
    [Template("gallery-hems-behind")]
    public static void BuildHemsBehind(SceneObject it)
    {
        (string, float)[][] shelves = [Hems[..7], Hems[7..14], Hems[14..]];
        Build(it, shelves, isLive: false, turn: 190f, onlyGirls: true);
    }

    /// <summary>How skirts swing while walking and running.</summary>
    [Template("gallery-steps")]
    public static void BuildSteps(SceneObject it) =>
        Build(it, [.. new[] { "walk", "run" }.Select(static m => Enumerable.Range(0, 8).Select(i => (m, (i + 0.01f) / 8f)).ToArray())], isLive: false, turn: 65f, onlyGirls: true);

    /// <summary>
    /// One shelf for each movement, with ten people at even steps through it: at 0.001, 0.101 and
    /// so on up to 0.901 of its length. The end is left out.
    /// </summary>
    private static void BuildSteps(SceneObject it, string[] movements) =>
        Build(it, [.. movements.Select(static m => Enumerable.Range(0, 10).Select(i => (m, (i + 0.01f) / 10f)).ToArray())], isLive: false, turn: 65f);

    [Template("gallery-motions")]
    public static void Build(SceneObject it) => Build(it, Shelves, isLive: false);

    [Template("gallery-motions-live")]
    public static void BuildLive(SceneObject it) => Build(it, Shelves, isLive: true);

    /// <summary>
    /// Places are centred on the parent. With 13 people on a shelf the first stands at x = 6.3 and
    /// the last at -6.3; with five shelves the first is 7 metres up and the last at height 0.
    /// </summary>
    private static void Build(SceneObject it, (string Movement, float Moment)[][] shelves, bool isLive, float turn = 35f, bool onlyGirls = false)
    {
        // Also serves as the counter from which looks are chosen, across all shelves.
        var people = new List<Person>();
        for (int row = 0; row < shelves.Length; row++)
        {
            for (int column = 0; column < shelves[row].Length; column++)
            {
                // The movement also becomes the name of the person's object, which Repeat reads
                // later to know what to play.
                var (movement, moment) = shelves[row][column];

                // The first one stands on the left as seen from the front.
                var person = it.AddChild(
                    movement,
                    new((((shelves[row].Length - 1) / 2f) - column) * PersonGapMetres, (shelves.Length - 1 - row) * ShelfGapMetres, 0f),
                    new(0f, turn, 0f));
                // The count is read before this person is added, so looks run 0, 1, 2 and on. With
                // onlyGirls they run 0, 2, 4, which relies on the even numbers being girls.
                people.Add(PersonBuilder.Build(person, Students.Look(onlyGirls ? people.Count * 2 : people.Count)));
                var animator = person.Get<Animator>()!;
                // Without a blend the pose is the movement's own from the start; a stopped
                // animator would never get through a blend.
                animator.Play(movement, blend: 0f, time: moment);
                if (isLive)
                {
                    person.Add<Repeat>();
                }
                else
                {
                    // Stopped only after Play has set the movement and its moment, so the person
                    // holds that pose.
                    animator.Speed = 0f;
                }
            }
        }

        // Comes after the loops, when everyone has been placed and given a movement.
        people.ForEach(static p => p.Finish());
    }

    private sealed class Repeat : Component
    {
        protected override void OnFrame(float seconds)
        {
            // The moving state is taken as the sign that the movement is over. While another state
            // is playing nothing happens, so a movement isn't cut short.
            if (Object.Get<Animator>() is { } animator && animator.StateName() == PersonController.MovingState)
            {
                animator.Play(Object.Name);
            }
        }
    }
}
