namespace Kobura.Engine;

/// <summary>A short count or word on a coloured pill.</summary>
public class Badge : Label
{
    public Badge()
    {
    }

    public Badge(string text)
        : base(text, Roles.Badge) => TextAlign = Align.Center;

    protected override string DefaultRole => Roles.Badge;
}
