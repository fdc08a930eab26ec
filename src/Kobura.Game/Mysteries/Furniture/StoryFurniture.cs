/*
 * Builds the story's furniture from code: a fixed body, movable parts and the places where things
 * can lie. Each builder calls Begin first, which draws the body and adds the component that
 * collects the rest. Part and Place then append to that component's lists, so the order of the
 * calls gives each part and place its number, and Drawer adds one of both. Rules about which parts
 * open or close each other are set once the parts exist. Drawings are shared through Looks between
 * pieces of the same template.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using static Kobura.Game.Mysteries.AllStaticQVR.CONST;

namespace Kobura.Game.Mysteries;

/// <summary>
/// Furniture with movable doors and drawers, in which the story hides things. All pieces stand with their
/// back to a wall and face forward. The story's texts refer to the parts and places by their order here.
/// </summary>
internal static class StoryFurniture
{
    private const float BoardThickness = 0.03f;

    private const float NumberHeight = 1.42f;

    /// <summary>
    /// The trim of a hinged door ends 0.019 in front of the leaf's middle, so writing at 0.021 lies
    /// just before it.
    /// </summary>
    private const float NumberFront = 0.021f;

    /// <summary>
    /// Drawings by template and part, so that a second desk doesn't draw its drawers again.
    /// </summary>
    private static readonly ConcurrentDictionary<string, Prop> Looks = [];

    /// <summary>Places 0 to 2 are in the drawers from the top down, place 3 is on the table top.</summary>
    [Template("mysteries/desk")]
    public static void BuildDesk(SceneObject it)
    {
        var made = Begin(it, static m =>
        {
            m.Post(Palette.WoodLight, 0f, 0.74f, 0.32f, 1.5f, 0.04f, 0.66f, 0.01f);
            m.Post(Palette.Wood, -0.7f, 0f, 0.32f, 0.05f, 0.74f, 0.58f, 0.01f);
            Case(m, new(0.46f, 0f, 0.32f), 0.54f, 0.74f, 0.6f, Palette.Wood);
            // Each board fills a gap between two drawers. The lowest drawer ends at 0.05 + 0.2 =
            // 0.25 and the next starts at 0.285, which leaves just the 0.035 of the board.
            Rails(m, new(0.46f, 0f, 0.565f), 0.5f, 0.035f, Palette.Wood, 0.25f, 0.485f);
            m.SolidPost(new Vector3(0f, 0f, 0.32f), 1.5f, 0.78f, 0.66f);
        });
        string[] names = [Drawer_A_Parent, Drawer_B_Parent, Drawer_C_Parent];
        // Counts from the top down, with feet at 0.52, 0.285 and 0.05. Each drawer brings its own
        // place, which gives places 0 to 2.
        AnimationsDynamic[] drawers =
            [.. names.Select((name, i) => Drawer(made, name, new(0.46f, 0.52f - (i * 0.235f), 0.31f), 0.47f, 0.2f, 0.54f, Palette.Coral.Vary(i, 0.1f)))];
        // Needs all the drawers made. Opening one closes the others, so that no open drawer covers
        // the one below.
        foreach (var drawer in drawers)
        {
            drawer.PartsToClose = [.. drawers.Where(d => d != drawer)];
        }

        // Has to follow the drawers to become place 3. The table top ends at 0.74 + 0.04 = 0.78.
        Place(made, it, new(-0.3f, 0.78f, 0.34f));
    }

    /// <summary>Places 0 and 1 are on the left, 2 and 3 on the right.</summary>
    [Template("mysteries/cabinet")]
    public static void BuildCabinet(SceneObject it) => BuildCabinet(it, null);

    [Template("mysteries/cabinet-willow")]
    public static void BuildWillowCabinet(SceneObject it) => BuildCabinet(it, static m =>
    {
        // Slightly in front of the door's trim, which ends at 0.019, so that the painting isn't
        // hidden in it.
        const float Front = 0.0205f;
        m.Post(Palette.Leaf, -0.285f, 0.86f, Front, 0.012f, 0.5f, 0.002f);
        // Four leaves go alternately to both sides. The fifth starts at 0.94 + 4 * 0.105 = 1.36,
        // where the stem ends, and points straight up.
        for (int i = 0; i < 5; i++)
        {
            var from = new Vector3(-0.285f, 0.94f + (i * 0.105f), Front + 0.001f);
            var way = i == 4 ? new Vector3(0f, 0.17f, 0f) : new Vector3((i % 2 * 0.28f) - 0.14f, 0.1f, 0f);
            // Lies across the leaf in the plane of the door and is half the leaf's greatest width,
            // 3 centimetres.
            var aside = Vector3.Normalize(Vector3.Cross(way, Vector3.UnitZ)) * 0.03f;
            var draft = m.Paint(Palette.LeafLight);
            // Goes around the leaf from its foot over one side to the tip and back over the other
            // side. It's widest at 45 percent of its length.
            draft.Quad(At(from), At(from + (way * 0.45f) + aside), At(from + way), At(from + (way * 0.45f) - aside));

            int At(Vector3 place) => draft.Corner(place, Vector3.UnitZ);
        }
    });

    private static void BuildCabinet(SceneObject it, Action<Model>? painted)
    {
        var made = Begin(it, static m =>
        {
            Case(m, new(0f, 0f, 0.24f), 1.16f, 1.85f, 0.46f, Palette.Teal);
            m.Post(Palette.Teal.Shade(0.85f), 0f, 0.06f, 0.24f, BoardThickness, 1.75f, 0.42f);
            foreach (float y in (ReadOnlySpan<float>)[0.62f, 1.14f])
            {
                m.Post(Palette.WoodLight, 0f, y, 0.23f, 1.1f, BoardThickness, 0.4f);
            }

            m.SolidPost(new Vector3(0f, 0f, 0.24f), 1.16f, 1.85f, 0.46f);
        });
        // The side called left is at positive X. The leaf reaches from its hinge at 0.58 to 0.01
        // and the other one to -0.01, which leaves a narrow gap between them.
        HingedDoor(made, "Closet_Door_L", new(0.58f, 0.05f, 0.47f), -0.57f, 1.76f, Palette.Cream, Palette.Teal, painted);
        HingedDoor(made, "Closet_Door_R", new(-0.58f, 0.05f, 0.47f), 0.57f, 1.76f, Palette.Cream, Palette.Teal);
        // Left before right, and the upper shelf before the lower: place 1 is at the lower left,
        // place 2 at the upper right. A shelf's top is its foot plus 0.03, so 1.14 gives 1.17.
        foreach (float x in (ReadOnlySpan<float>)[0.28f, -0.28f])
        {
            Place(made, it, new(x, 1.17f, 0.26f));
            Place(made, it, new(x, 0.65f, 0.26f));
        }
    }

    /// <summary>
    /// Parts 0 and 1 are the doors, 2 to 4 the drawers. Place 0 is behind the left door, 1 to 3 are in the drawers, and 4 is on top.
    /// </summary>
    [Template("mysteries/counter")]
    public static void BuildCounter(SceneObject it)
    {
        const float DoorWidth = 0.78f;
        var made = Begin(it, static m =>
        {
            Case(m, new(0f, 0f, 0.3f), 1.62f, 0.9f, 0.56f, Palette.Mustard);
            // The boards close the gaps between the drawers, which end at 0.32 and 0.59 and go on
            // 0.05 higher.
            Rails(m, new(-0.4f, 0f, 0.505f), 0.74f, 0.05f, Palette.Mustard, 0.32f, 0.59f);
            m.Post(Palette.WoodLight, 0f, 0.9f, 0.31f, 1.7f, 0.05f, 0.64f, 0.012f).Post(Palette.Mustard.Shade(0.85f), 0f, 0.05f, 0.28f, BoardThickness, 0.84f, 0.5f);
            m.SolidPost(new Vector3(0f, 0f, 0.3f), 1.7f, 0.95f, 0.62f);
        });
        // The two doors run at different depths, 0.6 and 0.575, so that each can slide across to
        // the other's side.
        var left = SlidingDoor(made, counter_left_door, new(0.39f, 0.06f, 0.6f), new(-DoorWidth, 0f, 0f), DoorWidth, 0.8f, Palette.Coral);
        // Together they cover the front, and an open door stands before or behind the other.
        // Opening one therefore closes the other.
        var right = SlidingDoor(made, counter_right_door, new(-0.39f, 0.06f, 0.575f), new(DoorWidth, 0f, 0f), DoorWidth, 0.8f, Palette.Cream);
        (left.PartsToClose, right.PartsToClose) = ([right], [left]);
        string[] names = [Drawer_A_Parent, Drawer_B_Parent, Drawer_C_Parent];
        // Made before the drawers, as it has to be place 0 and they add places 1 to 3.
        Place(made, it, new(0.4f, 0.052f, 0.3f));
        AnimationsDynamic[] drawers = [.. names.Select((name, i) => Drawer(made, name, new(-0.4f, 0.64f - (i * 0.27f), 0.28f), 0.68f, 0.22f, 0.48f, Palette.WoodLight))];
        // The drawers are behind the right door. Opening one opens that door, which in turn closes
        // the left one; closing the door shuts the drawers again.
        foreach (var drawer in drawers)
        {
            (drawer.PartsToOpen, drawer.PartsToClose) = ([right], [.. drawers.Where(d => d != drawer)]);
        }

        Place(made, it, new(0f, 0.95f, 0.32f));
    }

    /// <summary>Places 0 and 1 are in the left locker, 2 and 3 in the right one.</summary>
    [Template("mysteries/locker")]
    public static void BuildLocker(SceneObject it) => BuildLocker(it, null, null);

    [Template("mysteries/locker-17")]
    public static void BuildLocker17(SceneObject it) => BuildLocker(
        it,
        static m =>
        {
            const int Sleepers = 20;
            Number(m, "17", -0.25f);
            // Lays a ring of railway track around the number. Each of the 20 pieces is turned 18
            // degrees further, and the rails are 0.046 wide so that their ends just meet.
            for (int i = 0; i < Sleepers; i++)
            {
                // Drawn above the origin, with the distance as the ring's radius, so that a turn
                // about the origin carries it along the ring.
                var sleeper = new Model();
                sleeper.Post(Palette.Wood, 0f, 0.115f, 0f, 0.012f, 0.036f, 0.002f);
                foreach (float rail in (ReadOnlySpan<float>)[0.12f, 0.139f])
                {
                    sleeper.Post(Palette.White, 0f, rail, 0.002f, 0.046f, 0.006f, 0.002f);
                }

                // The left matrix acts first: the piece is turned about the origin and then moved
                // to the number. The other way round, the ring would circle the hinge.
                m.Paint(Palette.White).Add(
                    sleeper.DraftOf(Finish.Matte)!,
                    Matrix4x4.CreateRotationZ(i * MathF.Tau / Sleepers) * Matrix4x4.CreateTranslation(-0.25f, NumberHeight, NumberFront));
            }
        },
        static m => Number(m, "18", 0.25f));

    private static void Number(Model m, string number, float x) => Lettering.Write(m, number, new Vector3(x, NumberHeight, NumberFront), 0.1f, Palette.White);

    private static void BuildLocker(SceneObject it, Action<Model>? onLeft, Action<Model>? onRight)
    {
        var made = Begin(it, static m =>
        {
            // Two separate cases side by side, each with a shelf of its own.
            foreach (float x in (ReadOnlySpan<float>)[0.27f, -0.27f])
            {
                Case(m, new(x, 0f, 0.24f), 0.52f, 1.8f, 0.46f, Palette.RoofBlue);
                m.Post(Palette.Metal, x, 1.2f, 0.23f, 0.46f, BoardThickness, 0.4f);
            }

            m.SolidPost(new Vector3(0f, 0f, 0.24f), 1.08f, 1.8f, 0.46f);
        });
        // Both doors have the same name and differ only by their order, 0 for left and 1 for
        // right. Their drawings stay apart too, as they're kept by number and not by name.
        HingedDoor(made, "locker01", new(0.52f, 0.04f, 0.47f), -0.5f, 1.73f, Palette.Sky, Palette.Navy, onLeft);
        HingedDoor(made, "locker01", new(-0.52f, 0.04f, 0.47f), 0.5f, 1.73f, Palette.Sky, Palette.Navy, onRight);
        foreach (float x in (ReadOnlySpan<float>)[0.27f, -0.27f])
        {
            // The upper place of a locker comes first. It rests on the shelf at 1.2 + 0.03, the
            // lower one just above the case's floor, which is 0.05 thick.
            Place(made, it, new(x, 1.23f, 0.27f));
            Place(made, it, new(x, 0.052f, 0.3f));
        }
    }

    [Template("mysteries/chest")]
    public static void BuildChest(SceneObject it)
    {
        var made = Begin(it, static m =>
        {
            // Four walls without a top, as Case would close the chest from above.
            foreach (var (x, z, width, depth) in (ReadOnlySpan<(float, float, float, float)>)
            [
                (0f, 0.06f, 1f, 0.05f), (0f, 0.58f, 1f, 0.05f), (-0.48f, 0.32f, 0.05f, 0.5f), (0.48f, 0.32f, 0.05f, 0.5f),
            ])
            {
                m.Post(Palette.WoodDark, x, 0f, z, width, 0.46f, depth, 0.008f);
            }

            // The inner floor is high, so that things on it are visible above the rim.
            m.Post(Palette.WoodLight, 0f, 0.22f, 0.32f, 0.94f, 0.03f, 0.5f);
            foreach (float x in (ReadOnlySpan<float>)[-0.34f, 0.34f])
            {
                m.Post(Palette.Mustard, x, 0f, 0.61f, 0.07f, 0.46f, 0.02f, 0.004f);
            }

            m.SolidPost(new Vector3(0f, 0f, 0.32f), 1f, 0.5f, 0.58f);
        });
        // The lid's origin is at the upper back edge of the box, and its boards reach forward from
        // there, so that it turns about that edge.
        var lid = Part(made, "DOOR_UNIVERSAL_SUB", new(0f, 0.46f, 0.04f), static m =>
        {
            m.Post(Palette.Wood, 0f, 0f, 0.28f, 1.04f, 0.08f, 0.6f, 0.02f).Post(Palette.Mustard, 0f, -0.06f, 0.585f, 0.12f, 0.12f, 0.02f, 0.006f);
            foreach (float x in (ReadOnlySpan<float>)[-0.34f, 0.34f])
            {
                m.Post(Palette.Mustard, x, 0.01f, 0.28f, 0.07f, 0.085f, 0.61f, 0.004f);
            }
        });
        // Raises the lid to two degrees past upright, leaning back.
        lid.TurnDegrees = new(-92f, 0f, 0f);
        made.OpensUpwards = true;
        // Side by side from positive to negative X, resting on the inner floor at 0.22 + 0.03 =
        // 0.25.
        for (int i = 0; i < 3; i++)
        {
            Place(made, it, new(0.3f - (i * 0.3f), 0.25f, 0.32f));
        }
    }

    /// <summary>Places 0 to 2 are behind the flap, 3 and 4 in the drawers.</summary>
    [Template("mysteries/bureau")]
    public static void BuildBureau(SceneObject it) => BuildBureau(it, null);

    [Template("mysteries/bureau-note")]
    public static void BuildNoteBureau(SceneObject it) => BuildBureau(it, static m =>
    {
        // The flap's inner panel ends at 0.02, so the painting starts just before it.
        const float Front = 0.0215f;
        m.Paint(Palette.Mustard).Disc(new(0f, 0.27f, Front), Vector3.UnitZ, 0.1f, 24);
        // The head of the note, pressed almost flat. It's at the side of positive X, the left one
        // here, and the flag of two rods hangs at the other side of the stem.
        m.Paint(Palette.Navy).Ball(new(0.02f, 0.225f, Front), new Vector3(0.026f, 0.019f, 0.003f), 2);
        m.Post(Palette.Navy, -0.002f, 0.225f, Front + 0.001f, 0.007f, 0.11f, 0.003f)
            .Rod(Palette.Navy, new(-0.002f, 0.332f, Front), new(-0.036f, 0.29f, Front), 0.006f, 8)
            .Rod(Palette.Navy, new(-0.036f, 0.29f, Front), new(-0.034f, 0.262f, Front), 0.004f, 8);
    });

    private static void BuildBureau(SceneObject it, Action<Model>? painted)
    {
        var made = Begin(it, static m =>
        {
            Case(m, new(0f, 0f, 0.24f), 1.1f, 1.3f, 0.46f, Palette.Brick);
            m.Post(Palette.Wood, 0f, 0.68f, 0.23f, 1.04f, BoardThickness, 0.42f);
            // Closes the gaps above the two drawers, from 0.34 to 0.37 and from 0.65 to 0.68,
            // where the fixed board begins.
            Rails(m, new(0f, 0f, 0.435f), 1.04f, 0.03f, Palette.Brick, 0.34f, 0.65f);
            foreach (float x in (ReadOnlySpan<float>)[-0.18f, 0.18f])
            {
                m.Post(Palette.WoodLight, x, 0.7f, 0.17f, BoardThickness, 0.54f, 0.3f);
            }

            m.SolidPost(new Vector3(0f, 0f, 0.24f), 1.1f, 1.3f, 0.46f);
        });
        // The origin is at the flap's lower edge and the board rises from it, so the turn of 88
        // degrees folds it forward until it's nearly level.
        var flap = Part(made, "Closet_Door_L", new(0f, 0.7f, 0.47f), m =>
        {
            m.Post(Palette.WoodLight, 0f, 0f, 0f, 1.04f, 0.56f, 0.03f, 0.008f).Post(Palette.Brick, 0f, 0.06f, 0.014f, 0.8f, 0.42f, 0.012f, 0.004f)
                .Post(Palette.Mustard, 0f, 0.47f, 0.03f, 0.12f, 0.03f, 0.03f, 0.008f);
            painted?.Invoke(m);
        });
        flap.TurnDegrees = new(88f, 0f, 0f);
        // Comes before the drawers, whose own places are to be 3 and 4.
        for (int i = 0; i < 3; i++)
        {
            Place(made, it, new(0.35f - (i * 0.35f), 0.72f, 0.2f));
        }

        // The flap is part 0, the drawers are 1 and 2. Of these three only one can be open, so
        // each one closes the other two.
        AnimationsDynamic[] drawers =
        [
            Drawer(made, "Drawer_L", new(0f, 0.37f, 0.24f), 1.02f, 0.28f, 0.42f, Palette.WoodLight),
            Drawer(made, "Drawer_R", new(0f, 0.06f, 0.24f), 1.02f, 0.28f, 0.42f, Palette.WoodLight),
        ];
        (flap.PartsToClose, drawers[0].PartsToClose, drawers[1].PartsToClose) = (drawers, [flap, drawers[1]], [flap, drawers[0]]);
    }

    [Template("gallery-story-furniture")]
    public static void Gallery(SceneObject it)
    {
        string[] kinds = ["desk", "cabinet", "cabinet-willow", "counter", "locker", "locker-17", "chest", "bureau", "bureau-note"];
        // Two pieces of each kind: even numbers stand below and are opened, odd ones stay closed
        // 2.3 above. Number 5 is kind 2, the closed cabinet with the willow, at X (2 - 4) * 1.9 =
        // -3.8. The 4 is the middle of nine kinds and has to change with their number.
        for (int i = 0; i < kinds.Length * 2; i++)
        {
            var made = it.World.Spawn("mysteries/" + kinds[i / 2]);
            made.Transform.SetParent(it.Transform, keepWorld: false);
            made.Transform.LocalPosition = new(((i / 2) - 4f) * 1.9f, i % 2 * 2.3f, 0f);
            if (i % 2 == 0)
            {
                // The parts are opened in turn and close each other by their rules, so a desk ends
                // with just its last drawer open.
                made.Get<QVRStoryModeItemHoldings>()!.ListAnimationsDynamics.ForEach(static p => p.OpenDoor());
            }
        }
    }

    /// <summary>
    /// Has to run before Part and Place, which write into the component it returns.
    /// </summary>
    private static QVRStoryModeItemHoldings Begin(SceneObject it, Action<Model> body)
    {
        Look(it, "Body", body).Build(it.AddChild("Body"));
        return it.Add<QVRStoryModeItemHoldings>();
    }

    /// <summary>
    /// Only the first drawing for a key is kept. What it draws may therefore depend on the template
    /// and the part, but not on the single piece.
    /// </summary>
    private static Prop Look(SceneObject it, string part, Action<Model> draw) => Looks.GetOrAdd($"{it.Template} {part}", _ => new Prop(draw));

    /// <summary>
    /// The place becomes a child of what it's on. In a drawer it moves along, on the body it stays.
    /// </summary>
    private static void Place(QVRStoryModeItemHoldings made, SceneObject on, Vector3 at) => made.positions.Add(on.AddChild("Place", at));

    private static AnimationsDynamic Part(QVRStoryModeItemHoldings made, string name, Vector3 at, Action<Model> draw)
    {
        var it = made.Object.AddChild(name, at);
        // The count before adding is the number of this part, which keeps the drawings of parts
        // with equal names apart.
        Look(made.Object, $"{made.ListAnimationsDynamics.Count}", draw).Build(it);
        var part = it.Add<AnimationsDynamic>();
        made.ListAnimationsDynamics.Add(part);
        return part;
    }

    private static AnimationsDynamic Drawer(QVRStoryModeItemHoldings made, string name, Vector3 at, float width, float height, float depth, Color color)
    {
        // The floor is high, so that things on it are visible above the front.
        float bottom = height * 0.3f;
        var drawer = Part(made, name, at, m =>
        {
            m.Post(Palette.WoodLight.Shade(0.95f), 0f, bottom, 0f, width - 0.04f, 0.015f, depth);
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                // Sides and back reach only 70 percent of the height, so that the front stands
                // above them and hides them.
                m.Post(Palette.Wood, side * ((width / 2f) - 0.03f), 0.01f, 0f, 0.015f, height * 0.7f, depth);
            }

            m.Post(Palette.Wood, 0f, 0.01f, -depth / 2f, width - 0.04f, height * 0.7f, 0.015f);
            m.Post(color, 0f, 0f, depth / 2f, width, height, 0.025f, 0.006f).Post(Palette.Mustard, 0f, height * 0.5f, (depth / 2f) + 0.025f, 0.12f, 0.025f, 0.03f, 0.01f);
        });
        // Comes out by 80 percent of its depth, so its back end stays inside: 0.432 of 0.54 for
        // the desk.
        drawer.SlideMetres = new(0f, 0f, depth * 0.8f);
        // One millimetre above the floor board, which is 0.015 thick. As a child of the drawer the
        // place slides along with it.
        Place(made, drawer.Object, new(0f, bottom + 0.016f, -depth * 0.04f));
        return drawer;
    }

    /// <summary>A negative width makes the door open to the other side.</summary>
    private static void HingedDoor(QVRStoryModeItemHoldings made, string name, Vector3 hinge, float width, float height, Color color, Color trim, Action<Model>? painted = null)
    {
        // The origin is the hinge and the leaf lies wholly to one side of it, so the middle is at
        // half the width, with its sign. The handle is near the free edge, at 86 percent.
        var leaf = Part(made, name, hinge, m =>
        {
            float wide = MathF.Abs(width);
            m.Post(color, width / 2f, 0f, 0f, wide, height, 0.03f, 0.008f).Post(trim, width / 2f, height * 0.08f, 0.012f, wide * 0.72f, height * 0.84f, 0.014f, 0.004f);
            m.Post(Palette.Mustard, width * 0.86f, height * 0.5f, 0.035f, 0.03f, 0.12f, 0.03f, 0.008f);
            painted?.Invoke(m);
        });
        // The sign is opposite to the width's, so that doors on both sides swing to the front and
        // past their hinge.
        leaf.TurnDegrees = new(0f, width < 0f ? 112f : -112f, 0f);
    }

    private static AnimationsDynamic SlidingDoor(QVRStoryModeItemHoldings made, string name, Vector3 at, Vector3 way, float width, float height, Color color)
    {
        // Unlike a hinged door this one is centred on its origin. The handle is on the side
        // towards which the door slides.
        var door = Part(made, name, at, m =>
            m.Post(color, 0f, 0f, 0f, width, height, 0.02f, 0.004f).Post(color.Shade(0.9f), 0f, 0.06f, 0.009f, width * 0.8f, height - 0.12f, 0.008f)
                .Post(Palette.MetalDark, way.X < 0f ? -0.28f : 0.28f, height * 0.45f, 0.014f, 0.04f, 0.12f, 0.012f, 0.006f));
        door.SlideMetres = way;
        return door;
    }

    /// <summary>Boards that hide the content of closed drawers.</summary>
    private static void Rails(Model m, Vector3 foot, float width, float height, Color color, params ReadOnlySpan<float> up)
    {
        // Each number is the height of a board's lower edge above the foot.
        foreach (float y in up)
        {
            m.Post(color, foot.X, foot.Y + y, foot.Z, width, height, BoardThickness);
        }
    }

    /// <summary>
    /// A box that is open at the front. The foot is the middle of its base.
    /// </summary>
    private static void Case(Model m, Vector3 foot, float width, float height, float depth, Color color)
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // Moved inwards by half a board, so that the outer width is exact: for 0.54 the middle
            // is at 0.255 and the outer face at 0.27.
            m.Post(color, foot.X + (side * ((width - BoardThickness) / 2f)), foot.Y, foot.Z, BoardThickness, height, depth, 0.004f);
        }

        m.Post(color.Shade(0.8f), foot.X, foot.Y, foot.Z - (depth / 2f) + 0.01f, width - BoardThickness, height, 0.02f);
        // The floor is 0.05 thick, and places that stand on it have to be higher than that. The
        // top board lies within the height.
        m.Post(color, foot.X, foot.Y, foot.Z, width, 0.05f, depth).Post(color, foot.X, foot.Y + height - BoardThickness, foot.Z, width, BoardThickness, depth);
    }
}
