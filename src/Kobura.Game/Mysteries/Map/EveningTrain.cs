/*
 * Builds a train of two cars and drives it off while a story camera looks at its stop. OnStart
 * remembers the stop; OnFrame then derives the position from the seconds the stop has been in
 * view, so nothing adds up from frame to frame. When the shot ends, the train is back at its stop.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Mysteries;

/// <summary>The train at thirteen past six. It waits at its platform until the story's camera shows it, and leaves a moment later.</summary>
public sealed class EveningTrain : Component
{
    private const float WaitSeconds = 1.8f;

    private const float MetresPerSecondSquared = 0.7f;

    private const float ViewMetres = 20f;

    private const float TravelMetres = 46f;

    private static readonly Prop Cars = new(static m =>
    {
        // The cars are centred 4.1 m either side of the middle and 7.9 m long, which leaves a gap
        // of 0.3 m for the dark piece below.
        for (int car = -1; car <= 1; car += 2)
        {
            float x = car * 4.1f;
            m.Post(Palette.Cream, x, 0.7f, 0f, 7.9f, 2.5f, 2.3f, 0.14f).Post(Palette.Coral, x, 0.72f, 0f, 7.94f, 0.9f, 2.34f, 0.1f)
                .Post(Palette.MetalDark, x, 0.4f, 0f, 7.2f, 0.34f, 1.9f, 0.03f).Post(Palette.Metal, x, 3.16f, 0f, 7.4f, 0.16f, 1.9f, 0.06f);
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                for (int i = 0; i < 5; i++)
                {
                    m.Post(Palette.Mustard.Shade(1.15f), x - 2.8f + (i * 1.4f), 1.85f, side * 1.155f, 0.95f, 0.85f, 0.03f, 0.01f);
                }

                foreach (float wheel in (ReadOnlySpan<float>)[-2.8f, -1.9f, 1.9f, 2.8f])
                {
                    m.Rod(Palette.MetalDark, new Vector3(x + wheel, 0.4f, side * 0.66f), new Vector3(x + wheel, 0.4f, side * 0.78f), 0.36f, 20);
                }
            }
        }

        m.Post(Palette.MetalDark, 0f, 0.9f, 0f, 0.5f, 2f, 1.4f);
        foreach (float end in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Post(Palette.Sky, end * 8.06f, 1.8f, 0f, 0.03f, 0.95f, 1.7f, 0.01f);
            foreach (float side in (ReadOnlySpan<float>)[-0.7f, 0.7f])
            {
                // White lights in front and red behind: the train leaves towards positive x.
                m.Paint(end > 0f ? Palette.White : Palette.Red, Finish.Glow).Ball(new Vector3(end * 8.07f, 1.25f, side), 0.12f, 2);
            }
        }
    });

    private Vector3 _stop;
    private float _seenSeconds;

    protected override void OnWake() => Cars.Build(Object);

    protected override void OnStart() => _stop = Transform.Position;

    protected override void OnFrame(float seconds)
    {
        // Measured to the stop, not to the moving train, so driving off doesn't end the view. 0.7
        // allows about 45 degrees off the camera's axis.
        bool isSeen = World.First<StoryShot>() is { } shot && Vector3.Distance(shot.Transform.Position, _stop) < ViewMetres
            && Vector3.Dot(shot.Transform.Forward, Vector3.Normalize(_stop - shot.Transform.Position)) > 0.7f;
        if (!isSeen && _seenSeconds == 0f)
        {
            return;
        }

        // Zero seconds still pass through the line below once, which puts the train back.
        _seenSeconds = isSeen ? _seenSeconds + seconds : 0f;
        float rides = MathF.Max(0f, _seenSeconds - WaitSeconds);
        // After 3.8 s in view it has ridden 2 s and covered 1.4 m.
        Transform.Position = _stop + (Transform.Right * MathF.Min(TravelMetres, MetresPerSecondSquared * rides * rides / 2f));
    }
}
