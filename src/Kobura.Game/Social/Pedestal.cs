/*
 * Puts a round pedestal under an avatar while it stands still on the ground. Show replaces the
 * current pedestal by the one with the given number, and OnFrame hides or shows it by the avatar's
 * speed. The models come from All, which has one Prop for each colour pair and is shared by the
 * avatars.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Social;

[PartOf(Home.Avatar)]
public sealed class Pedestal : AvatarPart
{
    private const float MostStandingMetresPerSecond = 0.15f;

    /// <summary>
    /// Pedestal numbers start at 1, so number 1 is the first pair. Keep at least Pedestals.Count
    /// pairs, as Show checks numbers against that count.
    /// </summary>
    private static readonly (Color Rim, Color Top)[] Colors =
    [
        (Palette.Coral, Palette.Cream), (Palette.Teal, Palette.Cream), (Palette.Mustard, Palette.Cream), (Palette.Navy, Palette.Lamp),
        (Palette.Red, Palette.Mustard), (Palette.Metal, Palette.Coral), (Palette.Rose, Palette.Cream), (Palette.GrassDeep, Palette.Cream),
    ];

    private static readonly Prop[] All = [.. Colors.Select(static c => new Prop(m => Draw(m, c.Rim, c.Top)))];

    private SceneObject? _stage;
    private Vector3 _lastPosition;

    /// <param name="number">0 for none.</param>
    public void Show(int number)
    {
        _stage?.Destroy();
        _stage = null;
        if (number is > 0 and <= Pedestals.Count)
        {
            _stage = World.Create("Pedestal");
            All[number - 1].Build(_stage);
            _stage.Transform.SetParent(Transform, keepWorld: false);
        }
    }

    internal static Color ColorOf(int number) => Colors[number - 1].Rim;

    protected override void OnFrame(float seconds)
    {
        var at = Transform.Position;
        // A frame of zero length would divide by zero below.
        if (_stage is not null && seconds > 0f)
        {
            // The limit is a speed, not a distance: in a frame of 0.02 s the avatar may move just
            // under 3 mm.
            _stage.ActiveSelf = Vector3.Distance(at, _lastPosition) / seconds < MostStandingMetresPerSecond && Body.m_IsGrounded;
        }

        // Kept up even without a pedestal, so that a new one is judged by the last frame's
        // movement.
        _lastPosition = at;
    }

    private static void Draw(Model m, Color rim, Color top)
    {
        const float Radius = 0.42f;
        const int Lights = 10;
        m.Rod(rim, Vector3.Zero, new Vector3(0f, 0.035f, 0f), Radius, 28);
        // Ends 7 mm above the rim, so the two upper faces don't coincide.
        m.Rod(top, new Vector3(0f, 0.01f, 0f), new Vector3(0f, 0.042f, 0f), Radius * 0.82f, 28);
        for (int i = 0; i < Lights; i++)
        {
            // Ten lights stand 36 degrees apart, at 0.91 of the radius: on the ring left free
            // outside the top's 0.82.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Lights);
            m.Paint(Palette.Lamp, Finish.Glow).Post(new Vector3(sin * Radius * 0.91f, 0.035f, cos * Radius * 0.91f), 0.035f, 0.02f, 0.035f);
        }
    }
}
