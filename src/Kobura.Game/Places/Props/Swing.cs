using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Building;

namespace Kobura.Game.Places.Props;

/// <summary>Two swings in a wooden frame.</summary>
public static class Swing
{
    // Seen from the side there is room between the legs for who sits there.
    private const float Top = 2.5f, Foot = 1.2f;

    public static readonly Prop Prop = new(Draw);

    [Template("props/swing")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        for (int side = -1; side <= 1; side += 2)
        {
            var top = new Vector3(side * 1.5f, Top, 0f);
            m.Rod(Palette.Coral, top, new Vector3(side * 1.6f, 0f, Foot), 0.05f);
            m.Rod(Palette.Coral, top, new Vector3(side * 1.6f, 0f, -Foot), 0.05f);
            float x = side * 0.7f;
            m.Post(Palette.Mustard, x, 0.38f, 0f, 0.5f, 0.04f, 0.2f, 0.01f);
            m.Rod(Palette.Metal, new Vector3(x - 0.22f, 0.4f, 0f), new Vector3(x - 0.22f, Top, 0f), 0.012f, 4);
            m.Rod(Palette.Metal, new Vector3(x + 0.22f, 0.4f, 0f), new Vector3(x + 0.22f, Top, 0f), 0.012f, 4);
            m.Seat(new Vector3(x, 0.43f, 0f), hands: new SeatHands(HandWork.Hold, new(0.22f, 0.4f, 0f)));

            // The legs stop who walks, but a higher one would stand like a wall between who swings and the view.
            m.Solids.Add(new Solid(new Vector3(side * 1.58f, 0.4f, 0f), new Vector3(0.15f, 0.8f, Foot * 2f), Quaternion.Identity));
        }

        m.Rod(Palette.Coral, new Vector3(-1.55f, Top, 0f), new Vector3(1.55f, Top, 0f), 0.06f, 8);
    }
}
