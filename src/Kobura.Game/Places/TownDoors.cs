using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places;

/// <summary>Each door stands in the middle of its opening and looks outwards.</summary>
public static class TownDoors
{
    private static readonly Prop SlidingLeaf = new(static m => Draw(m, 1.34f, 2.1f, Palette.WoodLight, 0.95f, 1.75f));
    private static readonly Prop SwingLeaf = new(static m => Draw(m, 1.08f, 2.08f, Palette.Teal, 1.1f, 1.8f));
    private static readonly Prop GlassLeaf = new(static m => Draw(m, 1.08f, 2.28f, Palette.Wood, 0.35f, 2.1f));

    [Template("places/sliding-door")]
    public static void Sliding(SceneObject it) => Add(it, static d => AddSliding(d, "classroomDoorRight", 1f));

    [Template("places/sliding-door-left")]
    public static void SlidingLeft(SceneObject it) => Add(it, static d => AddSliding(d, "classroomDoorLeft", -1f));

    [Template("places/door")]
    public static void Single(SceneObject it) => Add(it, d => AddSwinging(d, SwingLeaf, "Door_L", 0.54f, 1f));

    [Template("places/locked-door")]
    public static void Locked(SceneObject it)
    {
        Single(it);
        it.Tag = SimpleLock.Tag;
        it.Add<SimpleLock>();
    }

    [Template("places/double-door")]
    public static void Double(SceneObject it) => Add(it, d =>
    {
        AddSwinging(d, GlassLeaf, "DOOR_GYM_ENTRANCE_SUB", 1.09f, 1f);
        AddSwinging(d, GlassLeaf, "DOOR_GYM_ENTRANCE_SUB", 1.09f, -1f);
    });

    private static void Add(SceneObject it, Action<Door> build)
    {
        it.Tag = Stage.AllStaticMemberVariable.Tag.TOGGLE_DOOR;
        it.Add(build);
    }

    private static void AddSliding(Door door, string name, float side) => AddLeaf(door, SlidingLeaf, name, new Vector3(0f, 0f, -0.16f), new Vector3(1.26f * side, 0f, 0f), 0f);

    private static void AddSwinging(Door door, Prop leaf, string name, float hinge, float side)
    {
        var post = door.Object.AddChild(name, new Vector3(hinge * side, 0f, 0f));
        leaf.Build(post.AddChild("Leaf", new Vector3(-0.54f * side, 0f, 0f)));
        door.AddLeaf(post.Transform, Vector3.Zero, -95f * side);
    }

    private static void AddLeaf(Door door, Prop leaf, string name, Vector3 at, Vector3 way, float turn)
    {
        var o = door.Object.AddChild(name, at);
        leaf.Build(o);
        door.AddLeaf(o.Transform, way, turn);
    }

    /// <summary>A door leaf with a window from <paramref name="low"/> to <paramref name="high"/>.</summary>
    private static void Draw(Model m, float width, float height, Color color, float low, float high)
    {
        float half = width / 2f;
        const float Side = 0.14f;
        m.Post(color, 0f, 0f, 0f, width, low, 0.05f, 0.01f);
        m.Post(color, 0f, high, 0f, width, height - high, 0.05f, 0.01f);
        m.Post(color, Side / 2f - half, low, 0f, Side, high - low, 0.05f);
        m.Post(color, half - (Side / 2f), low, 0f, Side, high - low, 0.05f);
        m.Paint(Palette.White, Finish.Glass).Sheet(new Vector3(Side - half, low, 0f), Vector3.UnitY * (high - low), Vector3.UnitX * (width - (2f * Side)));
        m.Post(Palette.Mustard, half - 0.07f, 0.95f, 0f, 0.04f, 0.16f, 0.12f, 0.01f);
    }
}
