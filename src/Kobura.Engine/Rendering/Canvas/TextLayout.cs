/*
 * Sets pieces of text into lines and answers questions about places in them. Create lets a
 * TextSetter fill the lists of marks and lines, perhaps several times with different rules for
 * line ends, and keeps one result. Then it measures the text and aligns the lines, in this order,
 * because the alignment needs the size. Each Line holds a range of indexes into the marks, with
 * End just after the last one. Caret and IndexAt use these ranges to get from a character to a
 * position and back.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>A text set in lines: where each glyph stands, from the top left of the text.</summary>
public sealed class TextLayout
{
    private readonly List<Mark> _marks = [];
    private readonly List<Line> _lines = [];
    /// <summary>
    /// Taken over from the setter, so that Create can tell whether another try is worthwhile.
    /// </summary>
    private bool _splitsWords, _passesSentenceEnds;

    private TextLayout()
    {
    }

    /// <param name="At">Position on the base line.</param>
    /// <param name="Index">Index of the character in the text.</param>
    public readonly record struct Mark(GlyphKey Glyph, Vector2 At, float Advance, TextStyle Style, int Index, string? Icon = null);

    /// <param name="Last">Last place of the caret in this line, as an index of a character in the text.</param>
    public readonly record struct Line(int Start, int End, float Top, float Height, float Width, int Last);

    public IReadOnlyList<Mark> Marks => _marks;

    public IReadOnlyList<Line> Lines => _lines;

    public Vector2 Size { get; private set; }

    public bool IsCut { get; private set; }

    public bool SplitsPhrases { get; private set; }

    public static TextLayout Create(
        Fonts fonts, IReadOnlyList<RichText.Piece> pieces, float width, int mostLines = int.MaxValue, Align align = Align.Start)
    {
        // With endings anywhere, Set gives no null, even if the text is cut. This first try also
        // shows how many lines the text needs.
        var layout = Set(fonts, pieces, width, mostLines, TextSetter.Ending.Anywhere)!;
        if (layout.SplitsPhrases || layout._passesSentenceEnds)
        {
            int lines = layout.Lines.Count;
            // Nicer endings may not cost a line: if the first try took 3 lines, each of these has
            // to fit into 3 as well. The strictest rule comes first, and the first try remains if
            // all of them fail.
            layout = Set(fonts, pieces, width, lines, TextSetter.Ending.Sentence) ?? Set(fonts, pieces, width, lines, TextSetter.Ending.Phrase)
                ?? Set(fonts, pieces, width, lines, TextSetter.Ending.Word) ?? layout;

            // An additional line is better than a divided word.
            layout = layout._splitsWords && lines < mostLines ? Set(fonts, pieces, width, lines + 1, TextSetter.Ending.Phrase) ?? layout : layout;
        }

        float widest = 0f;
        foreach (var line in layout._lines)
        {
            widest = MathF.Max(widest, line.Width);
        }

        layout.Size = new Vector2(widest, layout._lines.Count == 0 ? 0f : layout._lines[^1].Top + layout._lines[^1].Height);
        layout.AlignLines(align, float.IsFinite(width) ? width : widest);
        return layout;
    }

    /// <summary>Null if the text doesn't fit into so many lines with these endings.</summary>
    private static TextLayout? Set(Fonts fonts, IReadOnlyList<RichText.Piece> pieces, float width, int mostLines, TextSetter.Ending ending)
    {
        var layout = new TextLayout();
        var setter = new TextSetter(fonts, width, Math.Max(1, mostLines), ending);
        // The setter's flags are complete only after this call, so they are read below it.
        setter.Set(pieces, layout._marks, layout._lines);
        (layout.SplitsPhrases, layout.IsCut) = (setter.SplitsPhrases, setter.IsCut);
        (layout._splitsWords, layout._passesSentenceEnds) = (setter.SplitsWords, setter.PassesSentenceEnds);
        return ending != TextSetter.Ending.Anywhere && setter.IsCut ? null : layout;
    }

    /// <summary>
    /// Gives the top of the caret and the height of its line. In "ab\ncd" the first line has 2 as
    /// its last place, so index 2 stands behind the b and index 3 in front of the c.
    /// </summary>
    public (Vector2 At, float Height) Caret(int index)
    {
        var line = _lines.Find(l => index <= l.Last);
        for (int i = line.Start; i < line.End; i++)
        {
            if (_marks[i].Index >= index)
            {
                return (new Vector2(_marks[i].At.X, line.Top), line.Height);
            }
        }

        float x = line.End > line.Start ? _marks[line.End - 1].At.X + _marks[line.End - 1].Advance : 0f;
        return (new Vector2(x, line.Top), line.Height);
    }

    /// <summary>
    /// The left half of a glyph gives its own index, the right half that of the next mark. A point
    /// above the text counts for the first line, one below it for the last.
    /// </summary>
    public int IndexAt(Vector2 at)
    {
        int found = _lines.FindIndex(l => at.Y < l.Top + l.Height);
        var line = _lines[found < 0 ? ^1 : found];
        for (int i = line.Start; i < line.End; i++)
        {
            if (at.X < _marks[i].At.X + (_marks[i].Advance / 2f))
            {
                return _marks[i].Index;
            }
        }

        return line.Last;
    }

    /// <summary>
    /// Needs Size to hold the widest line already. If a line begins with an alignment of its own,
    /// the size grows to the full width, so that there is room to align in.
    /// </summary>
    private void AlignLines(Align usual, float width)
    {
        bool asks = _lines.Exists(l => l.End > l.Start && _marks[l.Start].Style.Align is not null);
        Size = asks ? Size with { X = width } : Size;
        foreach (var line in _lines)
        {
            var align = line.End > line.Start ? _marks[line.Start].Style.Align ?? usual : usual;
            // With a size of 200, a centered line of 120 moves by 40. At the start nothing is
            // free, and the loop below doesn't run.
            float free = (Size.X - line.Width) * (align == Align.Center ? 0.5f : align == Align.End ? 1f : 0f);
            for (int i = line.Start; i < line.End && free > 0f; i++)
            {
                _marks[i] = _marks[i] with { At = _marks[i].At with { X = _marks[i].At.X + free } };
            }
        }
    }
}
