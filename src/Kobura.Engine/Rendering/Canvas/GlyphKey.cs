namespace Kobura.Engine;

/// <summary>One glyph of one face; <paramref name="Thick"/> if it must be thickened to pass for a bold one.</summary>
public readonly record struct GlyphKey(FontFile Face, int Glyph, bool Thick)
{
    public float Advance => Face.Advance(Glyph);

    public float KerningAfter(GlyphKey left) => left.Face == Face ? Face.Kerning(left.Glyph, Glyph) : 0f;
}
