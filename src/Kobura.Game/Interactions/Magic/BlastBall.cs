using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Building;
using Kobura.Game.Things;

namespace Kobura.Game.Interactions;

/// <summary>The ball of a <see cref="BlastWave"/>, one metre from its middle to its skin.</summary>
public static class BlastBall
{
    public const string Name = "Power Magic/BLAST_WAVE";

    private static readonly Prop Ball = new(static m =>
    {
        m.Paint(Palette.Sky, Finish.Glow).Ball(Vector3.Zero, 0.96f, 4);
        for (int i = 0; i < 12; i++)
        {
            float y = 1f - ((i + 0.5f) / 6f);
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float wide = MathF.Sqrt(1f - (y * y));
            m.Paint(i % 3 == 0 ? Palette.Rose : Palette.White, Finish.Glow).Ball(new Vector3(cos * wide, y, sin * wide) * 0.86f, 0.2f, 2);
        }
    });

    [Template(Name)]
    public static void Build(SceneObject it)
    {
        Ball.Build(it);
        new Spray(Palette.Sky, Palette.Rose.WithAlpha(0f)) { Rate = 60f, Speed = 1.5f, Angle = 180f, Lift = 0f, Life = 0.7f, Size = 0.3f, Sign = Signs.Star }.Build(it.AddChild("Sparks"));
        it.Add<SphereCollider>(static c => (c.Radius, c.BlocksWay) = (1f, false));
        it.Add<RigidBody>();
        it.Add<BlastWave>();
    }
}
