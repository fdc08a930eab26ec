/*
 * Draws a swing frame from a beam, two pairs of legs and two swing boards. The legs and boards are
 * nested templates hung at SwingBoard.BeamHeight, so they and the beam move together when that
 * height changes. The legs also get a SwingLegs component.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places;

public static class Swing
{
    private const string LegsTemplate = "props/swing-legs";

    private const float FootDistance = 1.2f;

    public static readonly Prop Prop = new(Draw);

    /// <summary>
    /// The origin is at the top of the legs, so the rods run down to the ground from the beam.
    /// </summary>
    private static readonly Prop Legs = new(static m =>
    {
        foreach (float foot in (ReadOnlySpan<float>)[-FootDistance, FootDistance])
        {
            m.Rod(Palette.Coral, Vector3.Zero, new Vector3(0.1f, -SwingBoard.BeamHeight, foot), 0.05f);
        }
    });

    [Template("props/swing")]
    public static void Build(SceneObject it) => Prop.Build(it);

    [Template(LegsTemplate)]
    public static void BuildLegs(SceneObject it)
    {
        Legs.Build(it);
        it.Add<SwingLegs>();
    }

    private static void Draw(Model m)
    {
        for (int side = -1; side <= 1; side += 2)
        {
            // The legs lean 0.1 m towards positive X, so the left pair is turned by 180 degrees to
            // lean outwards too. The feet end up at 1.6 m on both sides.
            m.Thing(LegsTemplate, new Vector3(side * 1.5f, SwingBoard.BeamHeight, 0f), side > 0 ? 0f : 180f);
            m.Thing(SwingBoard.Template, new Vector3(side * 0.7f, SwingBoard.BeamHeight, 0f));

            // A higher solid would block the camera.
            m.Solids.Add(new Solid(new Vector3(side * 1.58f, 0.4f, 0f), new Vector3(0.15f, 0.8f, FootDistance * 2f), Quaternion.Identity));
        }

        m.Rod(Palette.Coral, new Vector3(-1.55f, SwingBoard.BeamHeight, 0f), new Vector3(1.55f, SwingBoard.BeamHeight, 0f), 0.06f, 8);
    }
}
