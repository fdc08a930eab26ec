using Kobura.Game.Foundation;

namespace Kobura.Game.Player;

/// <summary>Lets an avatar be taller or smaller, step by step.</summary>
[PartOf(Home.Avatar)]
public sealed class Growing : AvatarPart
{
    private const float Step = 0.05f;
    private const float Smallest = 0.7f;
    private const float Largest = 1.3f;

    private float _size = 1f;

    [MenuAction("GROW", "V3", OutsideParties = true)]
    public void Shrink() => Grow(-Step, "You can't get any smaller", "Size 5% decreased");

    [MenuAction("GROW", "V4", OutsideParties = true)]
    public void Grow() => Grow(Step, "You can't grow any taller", "Size 5% increased");

    private void Grow(float by, string refusal, string done)
    {
        float size = Math.Clamp(_size + by, Smallest, Largest);
        if (MathF.Abs(size - _size) < Step / 2f)
        {
            Tell(refusal);
            return;
        }

        Transform.LocalScale *= size / _size;
        _size = size;
        Tell(done);
    }
}
