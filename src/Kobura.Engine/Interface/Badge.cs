/*
 * A label whose least width covers its content as measured with practically unlimited room, plus
 * the inset.
 */
using System.Numerics;

namespace Kobura.Engine;

public class Badge : Label
{
    public Badge()
    {
    }

    public Badge(string text)
        : base(text, Roles.Badge) => TextAlign = Align.Center;

    protected internal override float LeastWidth => MathF.Max(base.LeastWidth, MeasureContent(new Vector2(float.MaxValue)).X + Inset.Sum.X);

    protected override string DefaultRole => Roles.Badge;
}
