using System.Numerics;

namespace Kobura.Stage.People;

/// <summary>A damped spring that pulls back to zero. It is solved exactly, so that the swing never grows in long frames.</summary>
/// <param name="Damping">Must be less than twice the square root of the pull.</param>
internal readonly record struct Spring(float Pull, float Damping)
{
    public void Swing(ref float at, ref float speed, float seconds)
    {
        var (here, there) = (new Vector2(at), new Vector2(speed));
        Swing(ref here, ref there, seconds);
        (at, speed) = (here.X, there.X);
    }

    public void Swing(ref Vector2 at, ref Vector2 speed, float seconds)
    {
        float fading = Damping / 2f;
        float rate = MathF.Sqrt(Pull - (fading * fading));
        var (sin, cos) = MathF.SinCos(rate * seconds);
        sin /= rate;
        float left = MathF.Exp(-fading * seconds);
        var was = at;
        at = ((at * (cos + (fading * sin))) + (speed * sin)) * left;
        speed = ((speed * (cos - (fading * sin))) - (was * Pull * sin)) * left;
    }
}
