namespace Kobura.Engine;

/// <param name="Thick">Whether the glyph must be thickened to match bold ones.</param>
public readonly record struct GlyphKey(FontFile Face, int Glyph, bool Thick)
{
    public float Advance => Face.Advance(Glyph);

    public float KerningAfter(GlyphKey left) => left.Face == Face ? Face.Kerning(left.Glyph, Glyph) : 0f;
}
