using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

public sealed record CubeFace(Color Color, Pattern? Pattern)
{
    // All patterns of cubes share one picture, so that a land needs few meshes. Its first field is white, for plain colours.
    private const int FieldsPerSide = 4, FieldPixels = 128;

    // Neighbouring fields mix at their rims when the picture is drawn small, so the rims aren't used.
    private const float RimShare = 0.03f;

    private static readonly Lazy<(Material Material, List<Pattern> Patterns)> Shared = new(static () =>
    {
        List<Pattern> patterns = [.. CubeKind.All.SelectMany(static k => new[] { k.Top, k.Side, k.Front }).Select(static f => f?.Pattern).OfType<Pattern>().Distinct()];
        var picture = new Picture(FieldsPerSide * FieldPixels, FieldsPerSide * FieldPixels);
        Array.Fill(picture.Pixels, (byte)255);
        for (int i = 0; i < patterns.Count; i++)
        {
            var tile = patterns[i].Texture.Picture!.Half();
            var (left, top) = ((i + 1) % FieldsPerSide * FieldPixels, (i + 1) / FieldsPerSide * FieldPixels);
            for (int k = 0; k < FieldPixels * FieldPixels; k++)
            {
                picture[left + (k % FieldPixels), top + (k / FieldPixels)] = tile[k % FieldPixels, k / FieldPixels];
            }
        }

        return (new Material("cubes") { Texture = new Texture(picture, "cubes") }, patterns);
    });

    public static Material Material => Shared.Value.Material;

    /// <param name="at">Place on the face, from (0, 0) to (1, 1).</param>
    public Vector2 TexCoordOf(Vector2 at)
    {
        int field = Pattern is null ? 0 : Shared.Value.Patterns.IndexOf(Pattern) + 1;
        at = new Vector2(RimShare) + (at * (1f - (2f * RimShare)));
        return (new Vector2(field % FieldsPerSide, field / FieldsPerSide) + at) / FieldsPerSide;
    }
}
