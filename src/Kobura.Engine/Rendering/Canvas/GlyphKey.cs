namespace Kobura.Engine;

/// <summary>One glyph of one font; <paramref name="Thick"/> if it must be thickened to match bold ones.</summary>
public readonly record struct GlyphKey(FontFile Face, int Glyph, bool Thick)
{
    public float Advance => Face.Advance(Glyph);

    public float KerningAfter(GlyphKey left) => left.Face == Face ? Face.Kerning(left.Glyph, Glyph) : 0f;
}
