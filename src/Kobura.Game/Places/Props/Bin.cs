/*
 * Draws a bin and makes it usable through a TrashCan component. Build does both, while BuildSpot
 * adds only the component, for a bin already drawn into a room's model.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Stage.Models;

namespace Kobura.Game.Places;

public static class Bin
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/bin")]
    public static void Build(SceneObject it)
    {
        Prop.Build(it);
        it.Add<TrashCan>();
    }

    /// <summary>Lets people use a bin that is drawn as a part of its room.</summary>
    [Template("props/bin-spot")]
    public static void BuildSpot(SceneObject it) => it.Add<TrashCan>();

    private static void Draw(Model m)
    {
        // The outline goes up the outside, over the rim and down the inside to a floor at 0.3,
        // which leaves the bin open at the top.
        m.Paint(Palette.Teal).Lathe(Vector3.Zero, [new(0.2f, 0f), new(0.24f, 0.6f), new(0.26f, 0.6f), new(0.26f, 0.66f), new(0.2f, 0.66f), new(0.18f, 0.3f), new(0f, 0.3f)], 12);
        m.SolidPost(Vector3.Zero, 0.48f, 0.66f, 0.48f);
    }
}
