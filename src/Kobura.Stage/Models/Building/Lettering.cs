using System.Collections.Concurrent;
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Painted words for signs and papers, in the font of the game's screens.</summary>
public static class Lettering
{
    private const float CapitalHeightShare = 0.7f;

    /// <summary>Largest distance from the exact outline, in parts of the font size.</summary>
    private const float SignTolerance = 0.012f;
    private const float PaperTolerance = 0.003f;

    /// <summary>Outlines can jump at a corner, so they are measured this far above or below it, in parts of the font size.</summary>
    private const float CornerOffset = 0.00002f;

    /// <summary>Characters such as 園 have finer strokes.</summary>
    private const float IdeographToleranceFactor = 0.4f;
    private const int FirstIdeograph = 0x4E00;

    private static readonly Fonts Faces = new();
    private static readonly ConcurrentDictionary<(GlyphKey Glyph, float Tolerance), Piece[]> Letters = [];

    /// <summary>Writes a line that faces forward (Z) and runs towards -X. A long translation is shrunk to the width of the English text.</summary>
    /// <param name="height">Height of the capitals in metres.</param>
    public static void Write(Model m, string text, Vector3 middle, float height, Color color, Finish finish = Finish.Airy)
    {
        string said = TranslationManager.SignText(text);
        height *= MathF.Min(1f, Width(text, height) / Width(said, height));
        float size = height / CapitalHeightShare;
        var draft = m.Paint(color, finish);
        var pen = middle + new Vector3(Width(said, height) / 2f, -height / 2f, 0f);
        foreach (var rune in said.EnumerateRunes())
        {
            var glyph = Faces.Find(rune.Value, bold: true);
            Draw(draft, glyph, SignTolerance * (rune.Value < FirstIdeograph ? 1f : IdeographToleranceFactor), pen, size, 0f);
            pen.X -= glyph.Advance * size;
        }
    }

    /// <summary>Writes a line for papers that players read close up. It isn't translated.</summary>
    /// <param name="hand">Null for printed letters.</param>
    public static void WriteOnPaper(Model m, string said, Vector3 middle, float height, Color color, Handwriting? hand)
    {
        float size = height * (hand?.SizeFactor ?? 1f) / CapitalHeightShare;
        float wide = hand?.WidthFactor ?? 1f, space = hand?.GapShare ?? 0f;
        var draft = m.Paint(color, Finish.Airy);
        var glyphs = Glyphs(said, hand).ToArray();
        float length = Length(glyphs, hand) * size;
        var pen = middle + new Vector3(length / 2f, -size * CapitalHeightShare / 2f, 0f);
        for (int i = 0; i < glyphs.Length; i++)
        {
            var (rune, glyph) = glyphs[i];
            float gone = (middle.X + (length / 2f) - pen.X) / length;
            float up = hand is null ? 0f : (hand.UnevennessShare * MathF.Sin((i * 1.7f) + rune) * size) + (hand.RiseShare * (gone - 0.5f) * length);
            Draw(draft, glyph, PaperTolerance * (rune < FirstIdeograph ? 1f : IdeographToleranceFactor), pen + (Vector3.UnitY * up), size, hand?.Lean ?? 0f, wide);
            pen.X -= ((glyph.Advance * wide) + space) * size;
        }
    }

    public static float WidthOnPaper(string said, float height, Handwriting? hand) => Length(Glyphs(said, hand), hand) * height * (hand?.SizeFactor ?? 1f) / CapitalHeightShare;

    private static IEnumerable<(int Rune, GlyphKey Glyph)> Glyphs(string said, Handwriting? hand) =>
        (hand?.ApplyCase(said) ?? said).EnumerateRunes().Select(r => (r.Value, Faces.Find(r.Value, bold: hand?.HasFeltPen != false)));

    private static float Length(IEnumerable<(int Rune, GlyphKey Glyph)> glyphs, Handwriting? hand) =>
        glyphs.Sum(g => (g.Glyph.Advance * (hand?.WidthFactor ?? 1f)) + (hand?.GapShare ?? 0f));

    private static void Draw(Shapes.Draft draft, GlyphKey glyph, float tolerance, Vector3 pen, float size, float lean, float wide = 1f)
    {
        foreach (var piece in Letters.GetOrAdd((glyph, tolerance), static key => Cut(key.Glyph, key.Tolerance)))
        {
            draft.Quad(At(piece.LowLeft, piece.Low), At(piece.LowRight, piece.Low), At(piece.HighRight, piece.High), At(piece.HighLeft, piece.High));
        }

        int At(float x, float y) => draft.Corner(pen + (new Vector3((-x * wide) - (y * lean), y, 0f) * size), Vector3.UnitZ);
    }

    public static float Width(string text, float height) =>
        text.EnumerateRunes().Sum(static r => Faces.Find(r.Value, bold: true).Advance) * height / CapitalHeightShare;

    /// <summary>Cuts a letter into horizontal strips with straight sides, each as high as its outline allows.</summary>
    private static Piece[] Cut(GlyphKey glyph, float tolerance)
    {
        var edges = glyph.Face.OutlineOf(glyph.Glyph).Pieces.Select(static p => (From: p.From * new Vector2(1f, -1f), To: p.To * new Vector2(1f, -1f))).ToArray();
        float[] levels = [.. edges.Select(static e => e.From.Y).Distinct().Order()];
        var pieces = new List<Piece>();
        for (int low = 0, high; low < levels.Length - 1; low = high)
        {
            high = low + 1;

            // Such a low strip can be neither measured nor seen.
            if (levels[high] - levels[low] < 4f * CornerOffset)
            {
                continue;
            }

            while (high + 1 < levels.Length && IsStraight(edges, levels[low..(high + 2)], tolerance))
            {
                high++;
            }

            var (below, above) = (Crossings(edges, levels[low] + CornerOffset), Crossings(edges, levels[high] - CornerOffset));
            for (int k = 0; k + 1 < Math.Min(below.Length, above.Length); k += 2)
            {
                var piece = new Piece(levels[low], levels[high], below[k], below[k + 1], above[k], above[k + 1]);
                int last = pieces.FindIndex(p => p.GoesOnIn(piece));
                if (last >= 0)
                {
                    pieces[last] = pieces[last] with { High = piece.High, HighLeft = piece.HighLeft, HighRight = piece.HighRight };
                }
                else
                {
                    pieces.Add(piece);
                }
            }
        }

        float more = glyph.Thick ? Fonts.ThickeningShare / 2f : 0f;
        return [.. pieces.Select(p => new Piece(p.Low - more, p.High + more, p.LowLeft - more, p.LowRight + more, p.HighLeft - more, p.HighRight + more))];
    }

    private static bool IsStraight((Vector2 From, Vector2 To)[] edges, float[] levels, float tolerance)
    {
        var (low, high) = (levels[0] + CornerOffset, levels[^1] - CornerOffset);
        var (below, above) = (Crossings(edges, low), Crossings(edges, high));
        return below.Length == above.Length && levels[1..^1].SelectMany(static y => new[] { y - CornerOffset, y + CornerOffset }).All(y =>
        {
            float[] here = Crossings(edges, y);
            return here.Length == below.Length
                && !here.Where((x, i) => MathF.Abs(x - float.Lerp(below[i], above[i], (y - low) / (high - low))) > tolerance).Any();
        });
    }

    private static float[] Crossings((Vector2 From, Vector2 To)[] edges, float y) =>
        [.. edges.Where(e => e.From.Y > y != e.To.Y > y).Select(e => e.From.X + ((e.To.X - e.From.X) * (y - e.From.Y) / (e.To.Y - e.From.Y))).Order()];

    /// <summary>A part of a letter between two heights, in parts of the font size.</summary>
    private readonly record struct Piece(float Low, float High, float LowLeft, float LowRight, float HighLeft, float HighRight)
    {
        public bool GoesOnIn(Piece next)
        {
            // Largest sideways shift of a side that still counts as straight, in parts of the font size.
            const float Straight = 0.006f;
            return High == next.Low && MathF.Abs(HighLeft - LowLeft) < Straight && MathF.Abs(HighRight - LowRight) < Straight
                && MathF.Abs(next.HighLeft - LowLeft) < Straight && MathF.Abs(next.HighRight - LowRight) < Straight;
        }
    }
}
