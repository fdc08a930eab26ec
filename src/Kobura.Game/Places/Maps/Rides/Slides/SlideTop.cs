using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Places.Maps;

/// <summary>The top of a slide, with a swimming ring. A player who steps into the ring slides down.</summary>
public sealed class SlideTop : Component
{
    private const float ReachMetres = 0.75f, ReachHeightMetres = 1f;

    private bool _wasNear;

    internal Chute Chute { get; private set; } = null!;

    internal static void AddTo(SceneObject place, Chute chute)
    {
        place.World.Spawn(SwimRing.Name, chute.Top + new Vector3(0f, 0.05f, 0f), parent: place.Transform);
        place.Add<SlideTop>(s => s.Chute = chute);
    }

    /// <summary>Position, rotation and direction of a rider, by the metres from the top and the radians up the right side.</summary>
    public (Vector3 At, Quaternion Turn, Vector3 Way) Rider(float far, float angle)
    {
        var (lowest, way) = Chute.At(far);
        var (at, out_) = Chute.SkinPoint(lowest, way, angle);

        return (Transform.Point(at - (out_ * 0.13f)), Transform.Rotation * Angles.Look(way, -out_), Vector3.Transform(way, Transform.Rotation));
    }

    protected override void OnFrame(float seconds)
    {
        if (Avatar.Own(World) is not { } own)
        {
            return;
        }

        // A player who gets off at the top still stands in the ring, and must not slide again at once.
        var gap = own.Transform.Position - Transform.Point(Chute.Top);
        bool isNear = (gap with { Y = 0f }).Length() < ReachMetres && MathF.Abs(gap.Y) < ReachHeightMetres;
        if (isNear && !_wasNear)
        {
            own.Object.Get<Sliding>()?.Begin(this);
        }

        _wasNear = isNear;
    }
}
