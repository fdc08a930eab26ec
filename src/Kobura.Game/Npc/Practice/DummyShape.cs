/*
 * Dresses a bare skeleton as a cloth dummy by hanging one small prop on each of its main bones.
 * Sew makes a full set of pieces for one overall colour, with Side adding the arms and legs and
 * Face the head. The three sets are made once and shared, and Dress picks one by the dummy's
 * number.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Npc;

internal static class DummyShape
{
    /// <summary>
    /// Keep this above Overalls: static fields are initialised from top to bottom, and the pieces
    /// sewn for Overalls read this colour.
    /// </summary>
    private static readonly Color Canvas = Palette.Sand;

    public static void Dress(Skeleton bones, int number)
    {
        // Numbers wrap around the three sets, so number 4 gets set 1, the mustard one. The number
        // must not be negative, as the remainder would then be a negative index.
        foreach (var (bone, piece) in Overalls[number % Overalls.Length])
        {
            var cloth = bones.Object.AddChild("Cloth");
            // Without keepWorld the cloth takes over the pose of its bone, so the coordinates in
            // the pieces are measured from the joint and follow its movement.
            cloth.Transform.SetParent(bones[bone], keepWorld: false);
            piece.Build(cloth);
        }
    }

    private static readonly (string Bone, Prop Piece)[][] Overalls = [.. new[] { Palette.Teal, Palette.Mustard, Palette.Sky }.Select(Sew)];

    private static (string Bone, Prop Piece)[] Sew(Color overall) =>
    [
        ("Hips", new(m => m.Paint(overall).Ball(new(0f, 0.03f, 0f), new Vector3(0.135f, 0.12f, 0.105f), 3))),
        ("Spine2", new(m =>
        {
            m.Paint(overall).Ball(new(0f, -0.02f, 0f), new Vector3(0.13f, 0.2f, 0.1f), 3);
            m.Paint(Canvas).Rod(new(0f, 0.13f, 0f), new(0f, 0.24f, 0f), 0.045f, 12);

            m.Paint(Palette.White).Ball(new(0f, 0.03f, 0.093f), new Vector3(0.05f, 0.05f, 0.012f), 2);
            m.Paint(Palette.Leaf).Block(new(-0.03f, 0.021f, 0.1f), new(0.03f, 0.039f, 0.109f));
            m.Paint(Palette.Leaf).Block(new(-0.009f, 0f, 0.1f), new(0.009f, 0.06f, 0.109f));
        })),
        ("Head", new(Face)),
        .. Side("Right", 1f, overall),
        .. Side("Left", -1f, overall),
    ];

    private static void Face(Model m)
    {
        m.Paint(Canvas).Ball(new(0f, 0.15f, 0f), new Vector3(0.155f, 0.165f, 0.15f), 3);
        m.Paint(Palette.Wood).Disc(new(0f, 0.15f, 0f), Vector3.UnitX, 0.152f, 32);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var eye = new Vector3(side * 0.058f, 0.17f, 0.132f);
            m.Paint(Palette.Navy).Ball(eye, new Vector3(0.026f, 0.026f, 0.012f), 2);
            m.Paint(Palette.White).Ball(eye + new Vector3(0f, 0.008f, 0.011f), new Vector3(0.006f, 0.006f, 0.003f), 1);
            m.Paint(Palette.Rose).Ball(new(side * 0.09f, 0.115f, 0.112f), new Vector3(0.024f, 0.016f, 0.01f), 1);
        }

        for (int i = -2; i <= 2; i++)
        {
            // The squared term bends the row of beads into a smile: the middle one is at height
            // 0.088, the outer ones (i = -2 and 2) at 0.102 and 0.006 further back, along the
            // curve of the face.
            m.Paint(Palette.WoodDark).Ball(new(i * 0.016f, 0.088f + (i * i * 0.0035f), 0.138f - (i * i * 0.0015f)), new Vector3(0.0065f, 0.004f, 0.004f), 1);
        }
    }

    /// <summary>
    /// The arms run sideways from their joints, so mirror turns their x around for the left side.
    /// The legs run straight down and need no mirroring.
    /// </summary>
    private static (string Bone, Prop Piece)[] Side(string side, float mirror, Color overall) =>
    [
        (side + "Arm", new(m => Limb(m, overall, new(0.165f * mirror, 0f, 0f), 0.042f, 0.038f))),
        (side + "ForeArm", new(m =>
        {
            Limb(m, Canvas, new(0.15f * mirror, 0f, 0f), 0.036f, 0.032f);
            m.Paint(Canvas).Ball(new(0.18f * mirror, 0f, 0f), new Vector3(0.05f, 0.036f, 0.042f), 2);
        })),
        (side + "UpLeg", new(m => Limb(m, overall, new(0f, -0.24f, 0f), 0.06f, 0.052f))),
        (side + "Leg", new(m =>
        {
            Limb(m, overall, new(0f, -0.2f, 0f), 0.052f, 0.046f);
            m.Paint(Canvas).Ball(new(0f, -0.225f, 0.03f), new Vector3(0.05f, 0.045f, 0.08f), 2);
        })),
    ];

    private static void Limb(Model m, Color cloth, Vector3 end, float radius, float endRadius)
    {
        // A ball at both ends rounds the limb off, so no gap opens at the joint when the next bone
        // bends.
        m.Paint(cloth).Ball(Vector3.Zero, radius, 2);
        m.Paint(cloth).Rod(Vector3.Zero, end, radius, 14, endRadius);
        m.Paint(cloth).Ball(end, endRadius, 2);
    }
}
