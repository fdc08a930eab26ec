/*
 * Lays out the place of the first-aid club: two mats, a sign, the crane and three dummies. The
 * fixed things are drawn into one prop around the crane at the origin, with the blue mat at the
 * hook's reach in front and the stretcher equally far behind. Build places that prop first, then
 * the crane and the dummies. The dummies come from the same private BuildDummy as the template for
 * a single one.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

public static class PracticeGround
{
    private const float StretcherHeightMetres = 0.4f;

    /// <summary>
    /// The first dummy lies on the blue mat at the hook's reach, the second beyond it, the third
    /// behind the stretcher.
    /// </summary>
    private static readonly (float X, float Z, float Yaw)[] DummySpots = [(0.2f, Crane.HookReachMetres, 90f), (-0.4f, Crane.HookReachMetres + 2.1f, 160f), (0.3f, -Crane.HookReachMetres - 2f, 230f)];

    private static readonly Prop Things = new(static m =>
    {
        Mat(m, new Vector3(0f, 0f, Crane.HookReachMetres), 0.07f, Palette.RoofBlue);
        // The bed starts at 0.3 and is 0.1 thick, so its top is at StretcherHeightMetres. The four
        // legs below end at the same 0.3.
        Mat(m, new Vector3(0f, StretcherHeightMetres - 0.1f, -Crane.HookReachMetres), 0.1f, Palette.Coral);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-0.85f, -0.5f), (0.85f, -0.5f), (-0.85f, 0.5f), (0.85f, 0.5f)])
        {
            m.Post(Palette.White, x, 0f, z - Crane.HookReachMetres, 0.07f, StretcherHeightMetres - 0.1f, 0.07f);
        }

        m.Solid(new Vector3(-1f, 0f, Crane.HookReachMetres - 0.65f), new Vector3(1f, 0.07f, Crane.HookReachMetres + 0.65f));
        m.Solid(new Vector3(-1f, 0f, -Crane.HookReachMetres - 0.65f), new Vector3(1f, StretcherHeightMetres, -Crane.HookReachMetres + 0.65f));

        var sign = new Model();
        sign.Post(Palette.White, -0.75f, 0f, 0f, 0.06f, 1.5f, 0.06f);
        sign.Post(Palette.White, 0.75f, 0f, 0f, 0.06f, 1.5f, 0.06f);
        sign.Post(Palette.Leaf, 0f, 0.95f, 0f, 1.75f, 0.5f, 0.05f, 0.015f);
        Lettering.Write(sign, "FIRST-AID CLUB", new Vector3(0f, 1.29f, 0.027f), 0.12f, Palette.White);
        Lettering.Write(sign, "PLEASE PRACTISE", new Vector3(0f, 1.09f, 0.027f), 0.08f, Palette.Cream);
        sign.SolidPost(Vector3.Zero, 1.6f, 1.4f, 0.08f);

        // The post for the box of plasters.
        m.Post(Palette.White, 1.8f, 0f, 1.3f, 0.07f, 1.3f, 0.07f);
        m.Put(sign, new Vector3(1.75f, 0f, -1.2f), -90f);
    });

    [Template("practice/ground")]
    public static void Build(SceneObject it)
    {
        Things.Build(it);
        it.AddChild("Crane").Add<Crane>();
        for (int i = 0; i < DummySpots.Length; i++)
        {
            var (x, z, yaw) = DummySpots[i];
            // Dummies are added to the scene, not to the ground, so their spot is converted to
            // world coordinates. They start 0.6 up and drop into place. The index gives the three
            // different colours.
            BuildDummy(it.Scene.Add("Dummy", it.Transform.Point(new Vector3(x, 0.6f, z)), new Vector3(0f, yaw, 0f)), i);
        }
    }

    [Template("practice/dummy")]
    public static void BuildDummy(SceneObject it) => BuildDummy(it, 0);

    private static void BuildDummy(SceneObject it, int number)
    {
        // On this layer the dummy counts neither as ground nor as something that blocks a view.
        (it.Tag, it.Layer) = (PracticeDummy.Tag, AllStaticMemberVariable.Layer.NPCc);
        // The order matters: the clothes need the bones, and PracticeDummy reads the RagDoll of
        // its object, so it is added last.
        DummyShape.Dress(HumanSkeleton.Build(it), number);
        it.Add<RagDoll>(static r => (r.Bones, r.IsOn) = (HumanRagDoll.Bones, true));
        it.Add(new PracticeDummy { Number = number });
    }

    private static void Mat(Model m, Vector3 at, float thick, Color color)
    {
        m.Post(color, at.X, at.Y, at.Z, 2f, thick, 1.3f, 0.03f);
        // The stripe starts 0.005 inside the mat and is 0.008 high, so it rises 0.003 above the
        // surface and doesn't flicker with it.
        m.Post(Palette.White, at.X, at.Y + thick - 0.005f, at.Z, 1.7f, 0.008f, 0.05f);
    }
}
