/*
 * Draws the hanging part of a swing and adds Swaying, which turns the whole object; with the
 * origin at the beam, the board moves along an arc beneath it.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>The origin is at the beam, where the board's chains hang.</summary>
public static class SwingBoard
{
    public const string Template = "props/swing-board";

    /// <summary>
    /// Draw gives heights from the ground and lowers them by this, so an object placed this high
    /// has its board at 0.38.
    /// </summary>
    public const float BeamHeight = 2.5f;

    private static readonly Prop Prop = new(Draw);

    [Template(Template)]
    public static void Build(SceneObject it)
    {
        Prop.Build(it);
        it.Add<Swaying>();
    }

    private static void Draw(Model m)
    {
        m.Post(Palette.Mustard, 0f, 0.38f - BeamHeight, 0f, 0.5f, 0.04f, 0.2f, 0.01f);
        for (int side = -1; side <= 1; side += 2)
        {
            m.Rod(Palette.Metal, new Vector3(side * 0.22f, 0.4f - BeamHeight, 0f), new Vector3(side * 0.22f, 0f, 0f), 0.016f, 4);
        }

        // The hands' 0.22 matches the chains' distance from the middle.
        m.Seat(new Vector3(0f, 0.43f - BeamHeight, 0f), hands: new SeatHands(HandWork.HoldRopes, new(0.22f, 0.4f, 0f)));
    }
}
