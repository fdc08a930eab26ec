/*
 * Fills lines with marks and notes where each line could end. Set sends every shown character
 * through PutCharacter, which records the possible breaks, and then through Put, which ends the
 * line if the mark doesn't fit. End moves the finished marks from the waiting line to the caller's
 * lists and starts the next line with the rest. Once the permitted lines are there, End only drops
 * marks and sees to the ellipsis. State stays in the setter after Set, so each text needs a new
 * one.
 */
using System.Numerics;
using System.Text;

namespace Kobura.Engine;

/// <summary>
/// Breaks text into lines: at spaces, between ideographs, and inside a word only if the word is wider than a line. In a
/// language without spaces, lines preferably end with a sentence or a phrase, unless that leaves a line half empty.
/// </summary>
internal sealed class TextSetter(Fonts fonts, float width, int mostLines, TextSetter.Ending ending = TextSetter.Ending.Anywhere)
{
    /// <summary>
    /// The order matters, because Put compares these values: a stricter ending also allows the
    /// looser ones as a fallback.
    /// </summary>
    public enum Ending
    {
        Anywhere,
        Word,
        Phrase,
        Sentence,
    }

    /// <summary>
    /// Phrase and sentence ends between characters count only from this share of the width on. In a
    /// line of 200 that is from 110.
    /// </summary>
    private const float LeastFilledLineShare = 0.55f;
    private const string NotAtLineStart = "ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶー・ゝゞヽヾ々";
    /// <summary>
    /// A line can break in front of these but not after them.
    /// </summary>
    private const string OpeningMarks = "「『（〔【“«";
    private const string SentenceMarks = "、。！？…";
    private const string ClosingMarks = "」』）〕】";

    /// <summary>
    /// These are hiragana but begin a word, so what follows them starts no new phrase: "お茶" stays
    /// together where possible.
    /// </summary>
    private const string PolitePrefixes = "おご";

    private readonly List<TextLayout.Mark> _line = [];

    // Where the present line can end, as a number of marks; -1 for nowhere.
    private int _breakAt = -1;
    /// <summary>
    /// These three hold the latest break that is also the end of a word, a phrase or a sentence.
    /// </summary>
    private int _wordAt = -1;
    private int _phraseAt = -1;
    private int _sentenceAt = -1;
    /// <summary>
    /// Zero before the first character, which Is takes for no character.
    /// </summary>
    private int _lastCharacter;
    private float _x;
    /// <summary>
    /// True once the last permitted line is written. Any further call of End means that the text is
    /// cut.
    /// </summary>
    private bool _isFull;

    public bool IsCut { get; private set; }

    public bool SplitsPhrases { get; private set; }

    public bool SplitsWords { get; private set; }

    public bool PassesSentenceEnds { get; private set; }

    /// <summary>
    /// Indexes count UTF-16 units over all pieces together, and characters that aren't shown count
    /// too, so that a mark's index still fits the text.
    /// </summary>
    public void Set(IReadOnlyList<RichText.Piece> pieces, List<TextLayout.Mark> marks, List<TextLayout.Line> lines)
    {
        int index = 0;
        TextStyle style = default;
        foreach (var piece in pieces)
        {
            style = piece.Style;
            if (piece.Icon is not null)
            {
                Put(new TextLayout.Mark(default, default, style.Size * 1.2f, style, index, piece.Icon), marks, lines);
                index += piece.Text.Length;
                continue;
            }

            foreach (var rune in piece.Text.EnumerateRunes())
            {
                if (rune.Value == '\n')
                {
                    End(_line.Count, index, style, marks, lines);
                }
                else if (rune.Value is not ('\r' or 0x200B) && !Fonts.IsVariationSelector(rune.Value))
                {
                    PutCharacter(rune, style, index, marks, lines);
                }

                index += rune.Utf16SequenceLength;
            }
        }

        // Writes the last line even if it is empty, so an empty text has one line too.
        End(_line.Count, index, style, marks, lines);
    }

    private static bool IsHiragana(int character) => character is >= 0x3041 and <= 0x309F;

    private static bool IsKatakana(int character) => character is >= 0x30A0 and <= 0x30FF;

    /// <summary>
    /// The range is checked before the cast, since a character above 0xFFFF would lose its upper
    /// bits and could match a wrong one.
    /// </summary>
    private static bool Is(string any, int character) => character is > 0 and <= char.MaxValue && any.Contains((char)character);

    /// <summary>
    /// Kana, ideographs and opening marks allow a break in front of them, and Latin letters or
    /// digits do so after hiragana or a sentence mark. So "はA" can break, but "字A" can't. Spaces
    /// are handled in PutCharacter.
    /// </summary>
    private static bool BreaksBetween(int last, int next) =>
        (next is >= 0x3040 and <= 0x30FF or >= 0x3400 and <= 0x9FFF || Is(OpeningMarks, next)
            || ((IsHiragana(last) || Is(SentenceMarks, last)) && next < 128 && char.IsAsciiLetterOrDigit((char)next)))
        && !Is(NotAtLineStart, next) && !Is(OpeningMarks, last);

    /// <summary>A sentence can go on after a quotation.</summary>
    private static bool IsSentenceEnd(int last, int next) => Is(SentenceMarks, last) || (Is(ClosingMarks, last) && !IsHiragana(next));

    /// <summary>Grammatical endings are in hiragana, so another script after them begins a new phrase.</summary>
    private static bool IsPhraseEnd(int last, int next) => IsSentenceEnd(last, next) || (IsHiragana(last) && !IsHiragana(next) && !Is(PolitePrefixes, last));

    /// <summary>A word keeps its ending in hiragana, and doesn't mix ideographs and katakana.</summary>
    private static bool IsWordEnd(int last, int next) =>
        IsPhraseEnd(last, next) || (!IsHiragana(next) && !IsHiragana(last) && last >= 0x3040 && IsKatakana(last) != IsKatakana(next));

    private void PutCharacter(Rune rune, TextStyle style, int index, List<TextLayout.Mark> marks, List<TextLayout.Line> lines)
    {
        // Noted before the character is put, so that the line can end right here if this very
        // character doesn't fit.
        if (BreaksBetween(_lastCharacter, rune.Value))
        {
            _breakAt = _line.Count;
            _wordAt = IsWordEnd(_lastCharacter, rune.Value) ? _breakAt : _wordAt;
            if (_x >= width * LeastFilledLineShare)
            {
                _phraseAt = IsPhraseEnd(_lastCharacter, rune.Value) ? _breakAt : _phraseAt;
                _sentenceAt = IsSentenceEnd(_lastCharacter, rune.Value) ? _breakAt : _sentenceAt;
            }
        }

        _lastCharacter = rune.Value;

        var glyph = fonts.Find(rune.Value, style.Bold);
        // An icon has no glyph to kern with, and neither has the start of a line.
        float kerning = _line.Count > 0 && _line[^1].Icon is null ? glyph.KerningAfter(_line[^1].Glyph) * style.Size : 0f;
        _x += kerning;
        Put(new TextLayout.Mark(glyph, default, glyph.Advance * style.Size, style, index), marks, lines);
        if (rune.Value == ' ')
        {
            // A break after a space counts however full the line is. The space itself stays in the
            // old line.
            _breakAt = _wordAt = _phraseAt = _line.Count;
        }
    }

    private void Put(TextLayout.Mark mark, List<TextLayout.Mark> marks, List<TextLayout.Line> lines)
    {
        // An icon has only a default glyph key, so the icon is tested first.
        bool space = mark.Icon is null && mark.Glyph.Glyph == mark.Glyph.Face.Glyph(' ');
        // A space may hang over the end, as it isn't seen there. A mark wider than the whole line
        // is put into an empty one anyway, because End needs at least one mark here.
        if (_x + mark.Advance > width + 0.01f && _line.Count > 0 && !space)
        {
            // The last line is cut anyway, so it shows as much text as fits.
            bool isLast = lines.Count == mostLines - 1;
            int at = ending == Ending.Sentence && _sentenceAt > 0 ? _sentenceAt
                : ending >= Ending.Phrase && _phraseAt > 0 ? _phraseAt
                : ending >= Ending.Word && _wordAt > 0 ? _wordAt
                : _breakAt;
            // Below zero there is no break at all, which means that a word is wider than the line
            // and has to be divided.
            bool partsPhrase = !isLast && (at < 0 || (at != _phraseAt && at != _sentenceAt));
            SplitsPhrases |= partsPhrase;
            SplitsWords |= partsPhrase && (at < 0 || at != _wordAt);
            PassesSentenceEnds |= !isLast && _sentenceAt > 0 && at != _sentenceAt;
            int count = at > 0 && !isLast ? at : _line.Count;
            // The last place is the index of the last character itself, so the caret behind it
            // belongs to the next line.
            End(count, _line[count - 1].Index, mark.Style, marks, lines);
        }

        _line.Add(mark with { At = new Vector2(_x, 0f) });
        _x += mark.Advance;
    }

    /// <summary>Ends the line after <paramref name="count"/> marks; the rest begins the next line.</summary>
    private void End(int count, int last, TextStyle style, List<TextLayout.Mark> marks, List<TextLayout.Line> lines)
    {
        if (!_isFull)
        {
            // The largest size in the line sets its height and base line, so small letters stand
            // on the same base line as large ones. An empty line takes the size of the style
            // given.
            float size = style.Size;
            float right = 0f;
            for (int i = 0; i < count; i++)
            {
                size = i == 0 ? _line[i].Style.Size : MathF.Max(size, _line[i].Style.Size);
                bool space = _line[i].Icon is null && _line[i].Glyph.Glyph == _line[i].Glyph.Face.Glyph(' ');
                // Spaces at the end don't count for the width: advances of 10, 10 and a space of 5
                // give 20.
                right = space ? right : _line[i].At.X + _line[i].Advance;
            }

            float top = lines.Count == 0 ? 0f : lines[^1].Top + lines[^1].Height;
            int start = marks.Count;
            float baseLine = top + (fonts.BaseLine * size);
            for (int i = 0; i < count; i++)
            {
                marks.Add(_line[i] with { At = new Vector2(_line[i].At.X, baseLine) });
            }

            lines.Add(new TextLayout.Line(start, marks.Count, top, fonts.LineHeight * size, right, last));
            _isFull = lines.Count >= mostLines;
        }
        else
        {
            IsCut = true;
            // Has to run before the marks are removed below, because it adds no dots when nothing
            // is waiting.
            AddEllipsis(marks, lines);
        }

        _line.RemoveRange(0, count);
        _x = 0f;
        // These places count from the start of the old line, so they mean nothing in the new one.
        _breakAt = _wordAt = _phraseAt = _sentenceAt = -1;
        for (int i = 0; i < _line.Count; i++)
        {
            _line[i] = _line[i] with { At = new Vector2(_x, 0f) };
            _x += _line[i].Advance;
        }
    }

    /// <summary>
    /// May be called again for each further line that is dropped, so it stops if the dots are
    /// already there.
    /// </summary>
    private void AddEllipsis(List<TextLayout.Mark> marks, List<TextLayout.Line> lines)
    {
        var line = lines[^1];
        if (line.End == line.Start || _line.Count == 0 || marks[^1].Glyph == fonts.Find('…', marks[^1].Style.Bold))
        {
            return;
        }

        var style = marks[^1].Style;
        var dots = fonts.Find('…', style.Bold);
        float advance = dots.Advance * style.Size;
        // Makes room but leaves at least one mark. With a width of 100, ten marks of 10 and dots
        // of 8, one mark goes and the line ends at 98.
        while (marks.Count > line.Start + 1 && marks[^1].At.X + marks[^1].Advance + advance > width)
        {
            marks.RemoveAt(marks.Count - 1);
        }

        float x = marks[^1].At.X + marks[^1].Advance;
        marks.Add(new TextLayout.Mark(dots, marks[^1].At with { X = x }, advance, style, marks[^1].Index));
        // The range has to follow the marks that were removed and added.
        lines[^1] = line with { End = marks.Count, Width = MathF.Min(width, x + advance) };
    }
}
