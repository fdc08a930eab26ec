/*
 * Builds furniture and doors that open by swinging a leaf on a hinge. The template methods choose
 * an optional body, a leaf, a hinge position, a width and sometimes an angle, and hand them to the
 * shared Build method. That method keeps the fixed body and the moving leaf in separate children,
 * then adds the StoryLock to the root. Leaf models reach from X = 0 towards positive X, so turning
 * the leaf's child turns it about its edge; the small window latch is centred on X = 0 instead.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Story;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

internal static class LockedThings
{
    private static readonly Prop Locker = new(static m => DrawCase(m, 0.62f, 1.75f, 0.45f, Palette.Teal, Palette.WoodLight));
    private static readonly Prop LockerLeaf = new(static m => DrawLeaf(m, 0.58f, 1.7f, Palette.Coral, 1.05f));
    private static readonly Prop Cupboard = new(static m => DrawCase(m, 1.1f, 1.9f, 0.5f, Palette.Wood, Palette.WoodLight));
    private static readonly Prop CupboardLeaf = new(static m => DrawLeaf(m, 1.06f, 1.84f, Palette.RoofBlue, 1.1f));
    private static readonly Prop Safe = new(static m =>
    {
        m.Post(Palette.Wood, 0f, 0f, 0.35f, 0.9f, 0.5f, 0.66f, 0.02f);
        // DrawCase draws from its own origin, so the case goes into a separate model that can be
        // lifted onto the 0.5 high stand.
        var inner = new Model();
        DrawCase(inner, 0.72f, 0.7f, 0.56f, Palette.MetalDark, Palette.Metal);
        m.Put(inner, new Vector3(0f, 0.5f, 0.05f));
    });

    private static readonly Prop SafeLeaf = new(static m =>
    {
        // The hinge of the safe is at floor height, so the leaf itself has to include the height
        // of the stand: it starts at 0.53, just above 0.5.
        m.Post(Palette.MetalDark.Shade(1.2f), 0.34f, 0.53f, 0f, 0.68f, 0.64f, 0.09f, 0.02f);
        m.Rod(Palette.Mustard, new Vector3(0.34f, 0.85f, 0.04f), new Vector3(0.34f, 0.85f, 0.1f), 0.11f, 16);
        m.Post(Palette.White, 0.34f, 0.87f, 0.1f, 0.015f, 0.07f, 0.01f);
    });

    private static readonly Prop DoorLeaf = new(static m => DrawLeaf(m, 1.14f, 2.1f, Palette.RoofBlue, 1f));
    private static readonly Prop MetalLeaf = new(static m =>
    {
        DrawLeaf(m, 1.14f, 2.1f, Palette.MetalDark.Shade(1.15f), 1f);
        m.Post(Palette.Mustard, 0.57f, 1.45f, 0.03f, 0.34f, 0.34f, 0.02f, 0.01f).Post(Palette.Coral, 0.57f, 1.53f, 0.045f, 0.18f, 0.18f, 0.02f, 0.01f);
    });

    private static readonly Prop BronzeLeaf = new(static m =>
    {
        DrawLeaf(m, 1.14f, 2.1f, Color.Lerp(Palette.Brick, Palette.Mustard, 0.45f), 1f);
        m.Post(Palette.Cream, 0.57f, 1.2f, 0.02f, 0.62f, 0.62f, 0.03f, 0.01f);
    });

    /// <summary>
    /// The shift is half of the 1.14 width passed to Build, which moves the model's origin from the
    /// hinge to the middle of the doorway.
    /// </summary>
    private static readonly Prop HomeDoor = new(static m => m.Put(DoorLooks.House.Model, new Vector3(0.57f, 0f, 0f)));
    private static readonly Prop Latch = new(static m => m.Post(Palette.Mustard, 0f, 2.1f, 0.04f, 0.05f, 0.2f, 0.05f, 0.01f));

    /// <summary>
    /// With a swing of 165 degrees the 1.06 wide leaf ends about 0.27 in front of its hinge. The
    /// default of 105 would leave it about 1.02 out.
    /// </summary>
    private const float CupboardOpenDegrees = 165f;

    /// <summary>
    /// The hinge is half the leaf's width left of the middle, and its Z is just past the case's
    /// depth of 0.45, so the closed leaf lies in front of the case.
    /// </summary>
    [Template("locked/locker")]
    public static void BuildLocker(SceneObject it) => Build(it, Locker, LockerLeaf, new Vector3(-0.29f, 0f, 0.46f), 0.58f);

    [Template("locked/cupboard")]
    public static void BuildCupboard(SceneObject it) => Build(it, Cupboard, CupboardLeaf, new Vector3(-0.53f, 0f, 0.51f), 1.06f, CupboardOpenDegrees);

    [Template("locked/safe")]
    public static void BuildSafe(SceneObject it) => Build(it, Safe, SafeLeaf, new Vector3(-0.34f, 0f, 0.63f), 0.68f);

    [Template("locked/door")]
    public static void BuildDoor(SceneObject it) => Build(it, null, DoorLeaf, new Vector3(-0.57f, 0f, 0f), 1.14f);

    [Template("locked/metal")]
    public static void BuildMetalDoor(SceneObject it) => Build(it, null, MetalLeaf, new Vector3(-0.57f, 0f, 0f), 1.14f);

    [Template("locked/bronze")]
    public static void BuildBronzeDoor(SceneObject it) => Build(it, null, BronzeLeaf, new Vector3(-0.57f, 0f, 0f), 1.14f);

    [Template("locked/home")]
    public static void BuildHomeDoor(SceneObject it) => Build(it, null, HomeDoor, new Vector3(-0.57f, 0f, 0f), 1.14f);

    /// <summary>A latch for a window that the house already has.</summary>
    [Template("locked/window")]
    public static void BuildWindow(SceneObject it) => Build(it, null, Latch, Vector3.Zero, 0.1f);

    [Template("locked/gate")]
    public static void BuildGate(SceneObject it) => Build(it, null, DuckCorner.Gate, new Vector3(-0.57f, 0f, 0f), 1.14f);

    private static void Build(SceneObject it, Prop? body, Prop leaf, Vector3 hinge, float width, float angle = 105f)
    {
        it.Tag = StoryLock.Tag;
        body?.Build(it.AddChild("Body"));
        var swings = it.AddChild(StoryLock.LeafName, hinge);
        leaf.Build(swings);
        // The collider belongs to the leaf's child, so it turns with the leaf. Its centre is half
        // the width from the hinge: a width of 1.14 gives X = 0.57 and a box from 0 to 1.14.
        // Height is fixed at 2 for all leaves, and only the gate is marked transparent.
        swings.Add<BoxCollider>(c => (c.Center, c.Size, c.IsTransparent) = (new Vector3(width / 2f, 1f, 0f), new Vector3(width, 2f, 0.08f), leaf == DuckCorner.Gate));
        it.Add<StoryLock>(l => l.SwingDegrees = angle);
    }

    /// <summary>
    /// The back is at Z = 0 and the front, at Z = depth, stays open for the leaf.
    /// </summary>
    private static void DrawCase(Model m, float width, float height, float depth, Color outer, Color inner)
    {
        foreach (float x in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // Half of the 0.04 board is taken off, so its outer face is flush with the case: for a
            // width of 0.62 the middle is at 0.29 and the face at 0.31.
            m.Post(outer, x * ((width / 2f) - 0.02f), 0f, depth / 2f, 0.04f, height, depth, 0.005f);
        }

        m.Post(inner.Shade(0.8f), 0f, 0f, 0.02f, width - 0.06f, height, 0.03f);
        m.Post(outer, 0f, 0f, depth / 2f, width, 0.06f, depth).Post(outer, 0f, height - 0.04f, depth / 2f, width, 0.04f, depth);
        // The shelves have fixed heights of 0.85 and 1.35, so a low case such as the 0.7 high safe
        // must go without them.
        if (height > 1f)
        {
            m.Post(inner, 0f, 0.85f, depth / 2f, width - 0.08f, 0.03f, depth - 0.06f).Post(inner, 0f, 1.35f, depth / 2f, width - 0.08f, 0.03f, depth - 0.06f);
        }

        // Only the back 0.2 of the case is solid, which leaves the space behind the leaf free.
        m.SolidPost(new Vector3(0f, 0f, 0.1f), width, height, 0.2f);
    }

    private static void DrawLeaf(Model m, float width, float height, Color color, float handle)
    {
        // The inner panel's face is at Z = 0.024 and the leaf's at 0.02, so the panel shows on the
        // front only.
        m.Post(color, width / 2f, 0.03f, 0f, width, height, 0.04f, 0.012f).Post(color.Shade(0.9f), width / 2f, 0.2f, 0.018f, width * 0.7f, height - 0.4f, 0.012f, 0.005f);
        m.Post(Palette.Mustard, width - 0.09f, handle, 0.04f, 0.06f, 0.14f, 0.05f, 0.015f);
    }
}
