/*
 * Models a round café table with two cups and two chairs that face each other across it.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class CafeTable
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/cafe-table")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        // Points are radius and height, from the foot up. The last radius of 0 closes the table
        // top.
        m.Paint(Palette.WoodLight).Lathe(
            Vector3.Zero, [new(0.2f, 0f), new(0.2f, 0.03f), new(0.035f, 0.06f), new(0.035f, 0.58f), new(0.42f, 0.58f), new(0.42f, 0.62f), new(0f, 0.62f)], 14);
        // The profile turns inwards from the rim at 0.08 to the middle at 0.07, which makes a
        // shallow hollow.
        m.Paint(Palette.White).Lathe(new Vector3(0.15f, 0.62f, 0.08f), [new(0.03f, 0f), new(0.05f, 0.08f), new(0f, 0.07f)], 8);
        m.Paint(Palette.Coral).Lathe(new Vector3(-0.14f, 0.62f, -0.1f), [new(0.03f, 0f), new(0.05f, 0.08f), new(0f, 0.07f)], 8);
        m.Put(Chair.Prop, new Vector3(0f, 0f, -0.62f));
        m.Put(Chair.Prop, new Vector3(0f, 0f, 0.62f), 180f);
        m.SolidPost(Vector3.Zero, 0.7f, 0.62f, 0.7f);
    }
}
