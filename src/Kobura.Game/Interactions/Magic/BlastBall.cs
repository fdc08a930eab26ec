using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Interactions;

/// <summary>The model of a <see cref="BlastWave"/>, with a radius of one metre.</summary>
public static class BlastBall
{
    public const string Name = "Power Magic/BLAST_WAVE";

    private static readonly Prop Ball = new(static m =>
    {
        m.Paint(Palette.White, Finish.Glow).Ball(Vector3.Zero, 0.5f, 3);
        m.Paint(Palette.Sky.WithAlpha(0.45f), Finish.Glass).Ball(Vector3.Zero, 0.96f, 4);
        for (int ribbon = 0; ribbon < 3; ribbon++)
        {
            const int Parts = 34;
            for (int i = 0; i < Parts; i++)
            {
                m.Paint(ribbon == 0 ? Palette.Rose : ribbon == 1 ? Palette.Sky : Palette.White, Finish.Glow).Rod(On(i), On(i + 1), 0.045f, 6);
            }

            Vector3 On(int i)
            {
                float up = MathF.PI * (0.08f + (0.84f * i / Parts));
                var (sin, cos) = MathF.SinCos((i * 0.26f) + (ribbon * MathF.Tau / 3f));
                return new Vector3(MathF.Sin(up) * cos, MathF.Cos(up), MathF.Sin(up) * sin) * 0.95f;
            }
        }
    });

    [Template(Name)]
    public static void Build(SceneObject it)
    {
        Ball.Build(it);
        new Spray(Palette.White, Palette.Sky.WithAlpha(0f))
        {
            Glows = true, PerSecond = 60f, Speed = 1.5f, SpreadDegrees = 180f, Lift = 0f, LifeSeconds = 0.7f, Size = 0.3f, Sign = Signs.Star,
        }
            .Build(it.AddChild("Sparks"));
        it.Add<SphereCollider>(static c => (c.Radius, c.BlocksPaths) = (1f, false));
        it.Add<RigidBody>();
        it.Add<BlastWave>();
    }
}
