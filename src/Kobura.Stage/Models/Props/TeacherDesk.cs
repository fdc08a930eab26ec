/*
 * Draws a teacher's desk from boxes, with a small pile and a globe on it and one solid up to the
 * desk top.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class TeacherDesk
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/teacher-desk")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Post(Palette.Wood, 0f, 0f, 0f, 1.3f, 0.68f, 0.5f, 0.02f);
        m.Post(Palette.WoodLight, 0f, 0.68f, 0f, 1.44f, 0.05f, 0.62f, 0.015f);
        // Each box of the pile starts where the one below ends, at 0.73, 0.78 and 0.82, so a new
        // height must be carried on upwards.
        m.Post(Palette.Red, -0.45f, 0.73f, 0f, 0.3f, 0.05f, 0.22f);
        m.Post(Palette.Teal, -0.43f, 0.78f, 0.01f, 0.28f, 0.04f, 0.2f);
        m.Post(Palette.Mustard, -0.46f, 0.82f, 0f, 0.26f, 0.04f, 0.19f);
        ClassThings.Globe(m, new Vector3(0.45f, 0.73f, 0f));
        m.SolidPost(Vector3.Zero, 1.44f, 0.73f, 0.62f);
    }
}
