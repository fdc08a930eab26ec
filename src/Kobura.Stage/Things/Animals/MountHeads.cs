/*
 * Builds the heads of a horse and a dragon from lumps, patches, lenses and hard parts, added to a
 * Plush that the caller passes in. Both are measured in head radii from the shape's head centre,
 * so a larger radius scales the whole head. Nothing is meshed here: the parts wait in the Plush
 * until its ToMeshes runs. The skeleton must already hold "Head" and "Eyes", and for the horse
 * "EarRight" and "EarLeft" too.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

/// <summary>Heads of animals that carry people.</summary>
internal static class MountHeads
{
    public static void AddHorse(Plush body, AnimalShape shape, Color mane)
    {
        var (face, size) = (shape.HeadCenter, shape.HeadRadius);
        var soft = Color.Lerp(shape.Fur, Palette.Blossom, 0.45f);
        body.Egg("Head", face, new Vector3(0.72f, 0.8f, 0.85f) * size, shape.Fur);
        body.Egg("Head", At(0f, -0.34f, 0.2f), new Vector3(0.56f, 0.6f, 0.66f) * size, shape.Fur);
        body.Rod("Head", At(0f, 0f, 0.45f), At(0f, -0.62f, 1.5f), size * 0.54f, size * 0.34f, shape.Fur);
        body.Egg("Head", At(0f, -0.78f, 1.72f), new Vector3(0.5f, 0.4f, 0.46f) * size, soft);
        body.Egg("Head", At(0f, -1.06f, 1.52f), new Vector3(0.34f, 0.2f, 0.36f) * size, soft);
        // A patch only colours skin that lies inside it, so this blaze adds no bulk. It reaches
        // from 0.4 to 1.64 radii in front of the centre.
        body.Patch(At(0f, 0.36f, 1.02f), new Vector3(0.2f, 0.5f, 0.62f) * size, Palette.White);
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            body.Lens("Head", AnimalShape.Dark, At(side * 0.375f, -0.65f, 1.95f), new Vector3(0.05f, 0.085f, 0.07f) * size);
            AddEye(body, At(side * 0.61f, 0.1f, 0.52f), side, size);
            AddEar(body, shape, side);
        }

        AddForelock(body, At(0f, 0.78f, 0.1f), size, mane);

        Vector3 At(float x, float y, float z) => face + (new Vector3(x, y, z) * size);
    }

    public static void AddDragon(Plush body, AnimalShape shape)
    {
        var (face, size) = (shape.HeadCenter, shape.HeadRadius);
        body.Egg("Head", face, new Vector3(0.92f, 0.84f, 0.9f) * size, shape.Fur);
        body.Rod("Head", At(0f, -0.12f, 0.5f), At(0f, -0.26f, 1.5f), size * 0.56f, size * 0.42f, shape.Fur);
        body.Egg("Head", At(0f, -0.56f, 0.95f), new Vector3(0.52f, 0.24f, 0.86f) * size, shape.Belly);
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            body.Egg("Head", At(side * 0.27f, 0.08f, 1.62f), new Vector3(0.19f, 0.18f, 0.24f) * size, shape.Fur);
            // The lens reaches 1.89 radii forward, just past the front of the lump around it at
            // 1.86, so it shows on the surface.
            body.Lens("Head", AnimalShape.Dark, At(side * 0.3f, 0.1f, 1.84f), new Vector3(0.07f, 0.08f, 0.05f) * size);
            body.Egg("Head", At(side * 0.62f, 0.54f, 0.42f), new Vector3(0.2f, 0.14f, 0.42f) * size, shape.Belly);
            AddEye(body, At(side * 0.76f, 0.14f, 0.52f), side, size);
            // Added as a hard part, because a lump this thin would melt into the jaw.
            body.On("Head", Palette.White).Rod(At(side * 0.36f, -0.36f, 1.66f), At(side * 0.37f, -0.62f, 1.7f), size * 0.075f, 8, size * 0.01f);
        }

        Vector3 At(float x, float y, float z) => face + (new Vector3(x, y, z) * size);
    }

    private static void AddEye(Plush body, Vector3 eye, float side, float size)
    {
        body.Lens("Eyes", AnimalShape.Dark, eye, new Vector3(0.13f, 0.22f, 0.18f) * size);
        // The glint's centre lies inside the dark lens, and only its outer side pokes through. It
        // needs the shift outwards by side, or it would stay hidden.
        body.Glint(eye + (new Vector3(side * 0.1f, 0.08f, 0.07f) * size), new Vector3(0.035f, 0.06f, 0.05f) * size);
    }

    private static void AddEar(Plush body, AnimalShape shape, float side)
    {
        // Finds the ear bone on the wanted side, whichever sign the skeleton gives the right ear.
        // With "EarRight" at a negative X, side 1 gets "EarLeft".
        string bone = side > 0f == body.Bones.At("EarRight").X > 0f ? "EarRight" : "EarLeft";
        var (foot, size) = (body.Bones.At(bone), shape.HeadRadius);
        // Height and depth come from the joint, but the distance from the middle comes from the
        // head's size. Only this local copy moves, not the joint.
        foot.X = shape.HeadCenter.X + (side * size * 0.38f);
        body.Rod(bone, foot - new Vector3(0f, size * 0.15f, 0f), foot + (new Vector3(side * 0.1f, 0.52f, 0.04f) * size), size * 0.19f, size * 0.07f, shape.Fur);
        body.Patch(foot + (new Vector3(side * 0.05f, 0.22f, 0.2f) * size), new Vector3(0.1f, 0.24f, 0.14f) * size, Palette.Blossom);
    }

    private static void AddForelock(Plush body, Vector3 root, float size, Color color)
    {
        // The middle lock hangs 0.22 radii down and the outer two 0.12.
        for (int i = -1; i <= 1; i++)
        {
            AddLock(body, "Head", root, root + (new Vector3(i * 0.3f, -0.12f - (i == 0 ? 0.1f : 0f), 0.95f) * size), size * 0.2f, color.Vary(i + 1, 0.06f));
        }
    }

    public static void AddLock(Plush body, string bone, Vector3 root, Vector3 tip, float radius, Color color)
    {
        var ball = new Shapes.Draft { Color = color };
        // The ball is made long in Z around the origin, so that it can be turned about its own
        // middle and then moved. Its half length of 0.56 of the distance lets it pass root and tip
        // by 6 percent each.
        ball.Ball(Vector3.Zero, new Vector3(radius, radius, Vector3.Distance(root, tip) * 0.56f), 2);
        body.On(bone, color).Add(ball, Matrix4x4.CreateFromQuaternion(Angles.Look(tip - root)) * Matrix4x4.CreateTranslation((root + tip) / 2f));
    }
}
