/*
 * Turns the text table "prints" into pictures, where each block is a print and each line is read
 * as a Piece. OnCloth works the lines into a copy of an outfit's pieces and lets Dyer paint the
 * result. Paint draws them one after another on an empty picture of the size that a PaintedPart
 * gives. Both expect a known key and throw for others, so Has is there to ask first.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Texts;

namespace Kobura.Stage.People;

/// <summary>
/// Paintings that come with the game, by their catalogue keys. On clothes they change pieces of an outfit; for eyes and hair they are pictures.
/// </summary>
public static class Prints
{
    /// <summary>
    /// Read on first use and then shared by all callers, so the arrays mustn't be changed. Two
    /// blocks with the same name make ToDictionary throw.
    /// </summary>
    private static readonly Lazy<Dictionary<string, Piece[]>> All = new(static () =>
        TextTable.Read("prints").Blocks.ToDictionary(static b => b.Name, static b => b.Lines.Select(static l => new Piece(l.Text)).ToArray()));

    /// <summary>
    /// A line with this name adds no paint; it only carries the number for HairOpacityOf.
    /// </summary>
    private const string HairOpacityLine = "clear";

    public static bool Has(string key) => All.Value.ContainsKey(key);

    /// <summary>
    /// Gives 1 if the key is unknown, the print has no such line, or the line has no "part". With
    /// "clear part=0.4" it gives 0.4.
    /// </summary>
    public static float HairOpacityOf(string key) => All.Value.GetValueOrDefault(key)?.FirstOrDefault(static line => line.Name == HairOpacityLine)?.Number("part", 1f) ?? 1f;

    internal static Picture OnCloth(string key, Outfit outfit)
    {
        // A copy, because the outfit may be the one the wardrobe hands out to others.
        var pieces = outfit.Pieces.ToList();
        foreach (var line in All.Value[key])
        {
            // The last match is the outermost garment: blazer has top.shirt at 3 and top.jacket at
            // 5, so a "top" line changes the jacket. Searched anew for each line, as an insertion
            // moves the places behind it.
            int at = pieces.FindLastIndex(p => p.Name == (line.Name == "print" ? "top" : line.Name));
            if (line.Name == "print")
            {
                // Right after the garment, so that things worn over it, such as ties, cover the print.
                at = pieces.FindLastIndex(static p => p.Name is "top" or "print");
                // Counting earlier prints as well keeps several in their written order: on blazer
                // the first goes to 6 and the second to 7, both before the collar. Without a top,
                // at is -1 and the print goes to the front.
                pieces.Insert(at + 1, line);
            }
            else if (at >= 0)
            {
                // A line for something the outfit doesn't have is passed over, so one print can
                // serve outfits with different pieces.
                pieces[at] = new Piece(pieces[at], line);
            }
        }

        // The cut is taken from the outfit as it came in, so what the print changes in the pieces
        // has no influence on it.
        return Dyer.Paint(outfit with { Pieces = pieces }, new Cut(outfit));
    }

    /// <summary>
    /// For eyes and hair; later lines cover earlier ones.
    /// </summary>
    internal static Picture Paint(string key, PaintedPart part)
    {
        var picture = new Picture(part.Width, part.Height);

        // Sizes are in widths of the picture.
        float high = part.Height / (float)part.Width;
        // The left edge is x=0 and the right x=1, while y runs from high at the top down to 0. For
        // eyes of 120 x 160, high is 1.33.
        var canvas = new Canvas(picture, (0, 0, part.Width, part.Height), new Vector2(0f, high), new Vector2(1f, 0f));
        foreach (var line in All.Value[key])
        {
            Paint(canvas, line, high);
        }

        return picture;
    }

    private static void Paint(Canvas canvas, Piece line, float high)
    {
        switch (line.Name)
        {
            // Runs through the colors from "from" down to the bottom, with "from" a share of the
            // height counted from the top. It has to be below 1, because the rest of the height is
            // a divisor.
            case "fade":
                float from = line.Number("from", 0f);
                float soft = line.Number("soft", 0.12f);
                // Index of the last color, so 0 stands for a single color.
                int last = (int)line.Number("colors", 1f) - 1;
                // A distance far below zero everywhere counts the whole picture as inside; the
                // color function alone decides what shows.
                canvas.Fill(static _ => -1e6f, p =>
                {
                    // 0 at "from" and 1 at the bottom, negative above. With from=0.5, a point
                    // three quarters of the way down gives 0.5.
                    float down = ((1f - (p.Y / high)) - from) / (1f - from);
                    // Staying below 1 keeps the index of the second color valid: with 3 colors,
                    // place ends at 1.998, which mixes colors 1 and 2.
                    float place = Math.Clamp(down, 0f, 0.999f) * last;
                    var color = last == 0 ? line.Color() : Color.Lerp(line.Color((int)place), line.Color((int)place + 1), place % 1f);
                    // The soft edge is centred on "from": with soft=0.12 it is clear 0.06 of the
                    // height above and full 0.06 below. A fade from the very top skips this, or
                    // its first row would be half clear.
                    return color.WithAlpha(from == 0f ? 1f : Math.Clamp((down * (1f - from) / soft) + 0.5f, 0f, 1f));
                });
                break;
            // Has to be caught here, or the default case would look for a motif with this name.
            case HairOpacityLine:
                break;
            case "streaks":
                float count = line.Number("count", 2f);
                float wide = line.Number("wide", 0.2f);
                // Dividing by count turns the distance back into picture widths, after p.X was
                // multiplied by it; otherwise the edges would change with the number of streaks.
                canvas.Fill(p => (MathF.Abs(Dyer.Sawtooth(p.X * count)) - (wide / 2f)) / count, line.Color());
                break;
            case "rows":
                float step = line.Number("step", 0.2f);
                // As with the streaks, the distance is scaled back, here by multiplying with step.
                canvas.Fill(p => (MathF.Abs(Dyer.Sawtooth(p.Y / step)) - 0.25f) * step, line.Color());
                break;
            case "slit":
                canvas.Fill(Flat.Oval(new(0.5f, high * 0.5f), new(0.07f, high * 0.36f)), Color.Black);
                break;
            // Any other name is taken as a motif.
            default:
                float flat = line.Number("flat", 1f);
                var figure = Motifs.Named(line.Name, Vector2.Zero, line.Number("size", 0.3f));
                // "y" is counted downwards from the top: on hair, where high is 1.25, y=0.25 lands
                // at 0.94.
                var at = new Vector2(line.Number("x", 0.5f), high * (1f - line.Number("y", 0.5f)));
                // With flat=0.5 a point 0.1 above the middle is looked up at 0.2, so the figure
                // gets half as high. The factor shrinks the distances to match the squeezed
                // direction; for flat above 1 they stay as they are.
                canvas.Fill(p => figure(new Vector3(p.X - at.X, (p.Y - at.Y) / flat, 0f)) * MathF.Min(1f, flat), line.Color());
                break;
        }
    }
}
