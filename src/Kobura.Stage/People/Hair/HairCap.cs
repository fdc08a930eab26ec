/*
 * Builds the smooth hair mesh around the head from a HairStyle's measures. The constructor lofts
 * Form from the crown down to height 0.480 and, when the ears are covered, a second loft for the
 * hair behind them. AddTo adds that back hair first, then lays a grid over Form, whose columns end
 * where Hairline says and turn inwards at the edge. AlongAt turns a height into a place along a
 * loft, which both lofts' users need.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>The smooth hair on the skull, under the locks.</summary>
internal sealed class HairCap
{
    private const float TempleDropMetres = 0.075f;

    private const float LowestBackHairHeightMetres = 0.985f;
    private const float NeckHairHeightWithoutLocksMetres = 1.12f;

    private readonly float _brow;
    private readonly float _ears;
    private readonly float _nape;
    private readonly Loft? _backHair;

    public HairCap(HairStyle style)
    {
        (_brow, _ears, _nape) = (style["brow", 1.315f], style["ears", 1.12f], style["nape", 1.07f]);
        float full = style["full", 0f];
        float flare = style["flare", 0f];
        float side = style["side", 0f];
        float high = style["high", 0f] + full;
        float tight = style["tight", 0f];
        Ring R(float height, float width, float front, float back, float square = 2f) =>
            new(new Vector3(0f, height, 0f), width + (full * 0.8f) + side, front + (full * 0.5f), back + full, square);

        // Degrees count up from the widest level at 0 to the crown at 90, where the centre has
        // moved back by 18 mm.
        Ring Dome(float degrees)
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180f);
            return R(1.245f + ((0.202f + high) * sin), 0.192f * cos, 0.178f * cos, 0.194f * cos) with
            {
                Center = new Vector3(0f, 1.245f + ((0.202f + high) * sin), -0.018f * sin * sin * sin),
            };
        }

        // The top ring gets zero radii by hand, because R adds full and side even where the cosine
        // is zero: a full of 0.02 would leave a half width of 16 mm.
        Form = new Loft(
            new Ring(Dome(90f).Center, 0f, 0f, 0f), Dome(81f), Dome(70f), Dome(58f), Dome(45f), Dome(31f), Dome(15f),
            R(1.235f, 0.1925f, 0.178f, 0.194f), R(1.185f, 0.1945f - (tight * 0.3f), 0.178f, 0.194f - (tight * 0.3f)),
            R(1.110f, 0.190f + (flare * 0.4f) - (tight * 0.9f), 0.172f, 0.182f + (flare * 0.4f) - (tight * 0.9f)),
            R(1.040f, 0.172f + flare - (tight * 1.6f), 0.152f - tight, 0.162f + flare - (tight * 2f)),
            R(0.965f, 0.152f + (flare * 1.2f), 0.128f, 0.148f + (flare * 1.2f), 2.3f), R(0.880f, 0.140f + flare, 0.122f, 0.142f + flare, 2.7f),
            R(0.700f, 0.136f + flare, 0.122f, 0.142f + flare, 2.7f), R(0.480f, 0.128f + flare, 0.120f, 0.140f + flare, 2.5f));
        // This reads _ears and Form, so both must be set before it.
        _backHair = ShowsEars ? null : MakeBackHair(Form, NeckHairHeight(style));
    }

    public Loft Form { get; }

    private bool ShowsEars => _ears > 1.19f;

    public static float AlongAt(Loft form, float height)
    {
        // Halves the range 14 times, to about 0.00006. It relies on height falling as along grows;
        // a height outside the loft ends near 0 or 1.
        var (from, to) = (0f, 1f);
        for (int i = 0; i < 14; i++)
        {
            float middle = (from + to) / 2f;
            (from, to) = form.At(0.25f, middle).Y > height ? (middle, to) : (from, middle);
        }

        return (from + to) / 2f;
    }

    public void AddTo(Surface hair, Detail detail)
    {
        // Taken before the back hair goes in, so that the loop touches only its corners and not
        // earlier ones.
        int inner = hair.Positions.Count;
        _backHair?.AddTo(hair, detail.Sides(12), 1, static (_, _) => new Vector2(0.5f, 0.5f), HairPainter.Tone(0.92f, 0f).WithAlpha(0.4f));
        // With normals that point down, the underside would look black.
        for (int i = inner; i < hair.Normals.Count; i++)
        {
            hair.Normals[i] = Vector3.Normalize(hair.Normals[i] + new Vector3(0f, 0.6f, 0f));
        }

        float[] columns = Columns(detail);
        int rows = detail.Level switch { 0 => 12, 1 => 7, _ => 4 };
        float dome = AlongAt(Form, 1.28f);
        int first = hair.Positions.Count;
        foreach (float around in columns)
        {
            float place = MathF.Abs((around * 2f) - 1f);
            float low = Hairline(place);
            float end = AlongAt(Form, low);
            for (int row = 0; row <= rows; row++)
            {
                // Most rows lie on the round crown, because locks hide the cap further down.
                float t = MathF.Min(1f, row / (rows - 1f));
                // With 12 rows, rows 0 to 8 share the crown and the others go on from height 1.28
                // to the hairline.
                float along = end <= dome ? end * t : t < 0.8f ? dome * t / 0.8f : dome + ((end - dome) * (t - 0.8f) / 0.2f);
                var (p, _, n) = Form.Spot(around, along);
                // The last row repeats the place of the one before but lies 45 mm inwards, which
                // turns the edge under. Other rows sink at most 5 + 8 = 13 mm, low behind the
                // ears.
                float depth = row == rows ? 0.045f
                    : (0.005f * BodyBones.Ramp(1.41f, 1.30f, p.Y)) + (0.008f * BodyBones.Ramp(0.55f, 0.68f, place) * BodyBones.Ramp(1.26f, 1.14f, p.Y));
                hair.Corner(p - (n * depth), n, new Vector2(around * 5f, along), HairPainter.Tone(1f, 0f).WithAlpha(1f - (0.4f * BodyBones.Ramp(1.21f, 1.13f, p.Y))));
            }
        }

        for (int side = 0; side + 1 < columns.Length; side++)
        {
            for (int row = 0; row < rows; row++)
            {
                int a = first + (side * (rows + 1)) + row;
                hair.Face(a, a + rows + 1, a + rows + 2);
                hair.Face(a, a + rows + 2, a + 1);
            }
        }
    }

    /// <summary>
    /// Only unmirrored locks whose "to" is above 1.1 count; without a "to", the default of 0.64
    /// rules them out.
    /// </summary>
    private static float NeckHairHeight(HairStyle style) => style.Parts
        .Where(static p => p.Kind == "locks" && p["both", 0f] == 0f && p["to", 0.64f] > 1.1f).Select(static p => p["low", 1.2f]).DefaultIfEmpty(NeckHairHeightWithoutLocksMetres).Min();

    /// <summary>The hair behind the ears shows beside the cheeks, and hides the skin between the tips of locks.</summary>
    private static Loft MakeBackHair(Loft form, float tips)
    {
        // Tips at 1.12 give a low of 1.154. Tips below 0.905 count as long, and the loft then
        // stops at 0.985 however far the locks reach.
        bool isLong = tips < LowestBackHairHeightMetres - 0.08f;
        float low = isLong ? LowestBackHairHeightMetres : MathF.Max(LowestBackHairHeightMetres, tips) + 0.034f;
        Ring At(float height, float inside, float front = -0.030f)
        {
            float along = AlongAt(form, height);
            // The back radius counts from the shifted centre: a form reaching 0.194 back, a centre
            // at -0.030 and an inset of 0.014 give 0.150.
            return new(new Vector3(0f, height, front), form.At(0.25f, along).X - inside, -0.004f, MathF.Max(0f, -form.At(0f, along).Z + front - inside));
        }

        Ring[] end = isLong
            ? [At(1.09f, 0.013f), At(1.03f, 0.022f, -0.080f), At(low, 0.042f, -0.104f)]
            : [At((1.20f + low) / 2f, 0.014f), At(low + 0.045f, 0.020f), At(low + 0.018f, 0.040f), At(low, 0.075f), At(low - 0.006f, 0.130f)];
        return new Loft([At(1.28f, 0.05f), At(1.22f, 0.016f), .. end]);
    }

    private float[] Columns(Detail detail)
    {
        int sides = detail.Sides(28);
        // Extra columns follow the quick bends of the hairline around a visible ear, so 29 become
        // 41. They must be sorted, because AddTo joins neighbours.
        float[] aroundEars = detail.IsNear && ShowsEars ? [0.192f, 0.204f, 0.223f, 0.272f, 0.288f, 0.302f] : [];
        return [.. Enumerable.Range(0, sides + 1).Select(i => i / (float)sides).Concat(aroundEars).Concat(aroundEars.Select(static a => 1f - a)).Order()];
    }

    /// <summary>Height at which the hair ends, for a place from the brow (0) over the ears (0.5) to the nape (1).</summary>
    private float Hairline(float place) =>
        place < 0.34f ? _brow - (TempleDropMetres * BodyBones.Ramp(0.17f, 0.27f, place))
        : place < 0.5f ? _brow - TempleDropMetres + ((_ears - _brow + TempleDropMetres) * BodyBones.Ramp(0.34f, 0.48f, place)) - Sideburn(place)
        : _ears + ((_nape - _ears) * (ShowsEars ? BodyBones.Ramp(0.565f, 0.625f, place) : BodyBones.Ramp(0.48f, 0.62f, place)));

    /// <summary>
    /// The two ramps make this zero at 0.34 and from 0.47 on, so it adds no step there; in between
    /// it reaches 62 mm.
    /// </summary>
    private float Sideburn(float place) => ShowsEars ? 0.062f * BodyBones.Ramp(0.34f, 0.41f, place) * BodyBones.Ramp(0.47f, 0.42f, place) : 0f;
}
