/*
 * Adds wings, capes and flags for the back of a person to the catalogue. AddTo registers each name
 * with a drawing function that closes over its size, number or hem. Wings and flags are worn on
 * the bone Spine3, while capes are sewn, which means they take their measures from the body and
 * bind to the trunk. Wing recipes draw a single wing on the side of positive x, starting from
 * WingRoot, and are registered as a pair. Negative z is behind the person throughout.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class BackThings
{
    private static readonly Vector3 WingRoot = new(0f, 0.865f, -0.085f);

    [CatalogueFamily("accessories-back")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (var (name, size) in new[] { ("micro", 0.35f), ("small", 0.60f), ("medium", 0.85f), ("large", 1.15f) })
        {
            Wing("wing-angel-" + name, m => Feathers(m, size));
            Wing("wing-demon-" + name, m => Bat(m, size));
        }

        Wing("wing-angel-clear", static m => Feathers(m, 0.85f), clear: true);
        Wing("wing-demon-clear", static m => Bat(m, 0.85f), clear: true);
        for (int i = 1; i <= 10; i++)
        {
            // The copy is needed because a for loop has one variable for all its rounds. A
            // function that runs after the loop would otherwise see 11 for each fairy wing.
            int number = i;
            Wing($"wing-fairy-{i}", m => Fairy(m, number), clear: i % 2 == 0);
        }

        catalogue.AddSewn("cape", static (m, cut) => Cape(m, cut, 0.40f, collar: true), behind: 0.045f);
        catalogue.AddSewn("cape-plain", static (m, cut) => Cape(m, cut, 0.40f, collar: false), behind: 0.045f);
        catalogue.AddSewn("cape-short", static (m, cut) => Cape(m, cut, 0.70f, collar: true), behind: 0.045f);
        foreach (var (name, size) in new[] { ("member", 0.75f), ("deputy", 0.9f), ("admiral", 1.05f), ("president", 1.2f) })
        {
            catalogue.AddWorn("flag-" + name, "Spine3", m => Flag(m, size), at: new(-0.05f, 0.80f, -0.12f), behind: 0.045f, more: static it => it.Add<BagSway>());
        }

        // All wings go through here, so they share root, bone and beat. A clear wing uses the same
        // shape and only changes its material, which needs the WornPiece to be on the object
        // already.
        void Wing(string name, Action<Craft> half, bool clear = false) => catalogue.AddWorn(name, "Spine3", half, at: WingRoot, behind: 0.030f, pair: true, more: it =>
        {
            it.Add<WingBeat>();
            if (clear)
            {
                var material = it.Get<WornPiece>()!.Material;
                (material.Transparent, material.Tint, material.TwoSided) = (true, Color.White.WithAlpha(0.62f), true);
            }
        });
    }

    /// <summary>
    /// Only the offset from the root grows with size. The last 0.022 does not, so even the smallest
    /// wing starts beside the spine: 0.10 outwards at size 0.35 gives x = 0.035 + 0.022 = 0.057.
    /// </summary>
    private static Vector3 WingPoint(float out_, float up, float back, float size) => WingRoot + (new Vector3(out_, up, -back) * size) + new Vector3(0.022f, 0f, 0f);

    private static void Feathers(Craft m, float size)
    {
        var away = Vector3.Normalize(new Vector3(-0.35f, 0.1f, -1f));

        // The rows hold 8, 7 and 6 feathers, and their lengths are 1, 0.73 and 0.46 of the full
        // one. Each row lies a little further back and higher than the last, so the short feathers
        // cover the roots of the long ones.
        for (int row = 0; row < 3; row++)
        {
            int count = 8 - row;
            m.Dye(1f - ((2 - row) * 0.055f));
            for (int i = 0; i < count; i++)
            {
                // Here t runs from 0 at the body to 1 at the wing tip. Feathers point almost
                // straight down at 0 and mostly outwards at 1, and the longest is near t = 0.64.
                float t = i / (count - 1f);
                float reach = 0.10f + (t * 0.34f);
                var root = WingPoint(reach * 0.86f, 0.10f + (0.17f * MathF.Sin(t * 2.2f)) - (row * -0.012f), 0.050f + (t * 0.075f) + (row * 0.007f), size);
                float length = (0.145f + (0.165f * MathF.Sin((t * 1.9f) + 0.35f))) * (1f - (row * 0.27f));
                var way = Vector3.Normalize(new Vector3(0.10f + (t * 0.78f), -1f + (t * 0.74f), -0.10f));
                m.Leaf(
                    away, (root, 0.016f * size, 0.007f * size), (root + (way * length * 0.55f * size), 0.030f * size, 0.007f * size),
                    (root + (way * length * size), 0.008f * size, 0.003f * size));
            }
        }

        // This arm runs along the upper edge, over the roots of the feathers. The final radius of
        // 0 closes its end.
        m.Dye().Limb(
            away, (WingPoint(0f, 0.02f, 0f, size), 0.016f * size), (WingPoint(0.095f, 0.130f, 0.050f, size), 0.026f * size),
            (WingPoint(0.240f, 0.270f, 0.095f, size), 0.024f * size), (WingPoint(0.385f, 0.245f, 0.130f, size), 0.013f * size), (WingPoint(0.405f, 0.232f, 0.133f, size), 0f));
    }

    private static void Bat(Craft m, float size)
    {
        Vector3[] tips = [WingPoint(0.10f, -0.150f, 0.045f, size), WingPoint(0.235f, -0.160f, 0.085f, size), WingPoint(0.375f, -0.050f, 0.120f, size), WingPoint(0.470f, 0.120f, 0.140f, size)];
        var (root, elbow) = (WingPoint(0f, 0f, 0f, size), WingPoint(0.215f, 0.270f, 0.075f, size));
        var away = Vector3.Normalize(new Vector3(-0.3f, 0f, -1f));
        m.Dye(0.78f);
        for (int i = 1; i < tips.Length; i++)
        {
            var (a, b) = (tips[i - 1], tips[i]);

            m.Sheet(8, 6, (u, v) =>
            {
                var end = Vector3.Lerp(b, a, u);
                // At u = 0 and u = 1 the sine is zero, so neighbouring panels meet at the same
                // tip. Halfway between, the edge is drawn 26 percent towards the elbow, which
                // gives the hollow curve of a bat's wing.
                end = Vector3.Lerp(end, elbow, 0.26f * MathF.Sin(u * MathF.PI));
                return Vector3.Lerp(elbow, end, v) + new Vector3(0f, 0f, -0.012f * size * MathF.Sin(u * MathF.PI) * v);
            }, 0.003f);
        }

        // The last panel closes the space between the elbow, the first tip and the body. Its lower
        // edge stops 55 percent of the way from that tip to the root.
        m.Sheet(6, 6, (u, v) => Vector3.Lerp(Vector3.Lerp(elbow, root, u), Vector3.Lerp(tips[0], Vector3.Lerp(tips[0], root, 0.55f), u), v), 0.003f);
        m.Dye().Limb(
            away, (root, 0.015f * size), (WingPoint(0.100f, 0.150f, 0.035f, size), 0.017f * size),
            (elbow, 0.016f * size), (elbow + (new Vector3(0.012f, 0.050f, 0f) * size), 0.002f * size));
        // The fingers run along the borders of the panels and cover their seams.
        foreach (var tip in tips)
        {
            m.Limb(away, (elbow, 0.013f * size), (((elbow + tip) / 2f) + (new Vector3(0.012f, 0.014f, -0.008f) * size), 0.009f * size), (tip, 0.003f * size));
        }
    }

    private static void Fairy(Craft m, int number)
    {
        // The remainder spreads the looks: 37 and 53 share no factor with 10, so numbers 1 to 10
        // each get a different value. Number 1 gives 0.4 + 7 * 0.07 = 0.89 here and 0.55 + 3 *
        // 0.05 = 0.70 for the lower lobe.
        float pointed = 0.4f + (number * 37 % 10 * 0.07f);
        float lower = 0.55f + (number * 53 % 10 * 0.05f);
        string[] marks = ["#FFFDF7", "#FFE9A8", "#F9C3CC", "#9AD3E8", "#D9C7F2"];
        var away = Vector3.Normalize(new Vector3(-0.22f, 0f, -1f));
        Lobe(new Vector3(0.72f, 0.72f, -0.20f), 0.44f, 0.105f, 0f);
        // The lower lobe lies 0.004 further back, which keeps it apart from the upper one and also
        // selects the darker dye in Lobe.
        Lobe(new Vector3(0.82f, -0.48f, -0.16f), 0.42f * lower, 0.085f, 0.004f);

        void Lobe(Vector3 way, float length, float wide, float back)
        {
            way = Vector3.Normalize(way);
            var root = WingRoot + new Vector3(0.016f, 0.01f, -back);
            m.Dye(back > 0f ? 0.9f : 1f).Leaf(
                away, (root, 0.010f, 0.003f), (root + (way * length * 0.40f), wide * 0.82f, 0.006f), (root + (way * length * 0.74f), wide, 0.006f),
                (root + (way * length), wide * (1f - pointed) * 0.9f, 0.003f), (root + (way * length * 1.06f), 0.004f, 0.002f));
            var across = Vector3.Normalize(Vector3.Cross(way, away));
            m.Paint(marks[number % marks.Length]);
            for (int i = -1; i <= 1; i++)
            {
                // The middle spot is at 0.86 of the length and the outer two at 0.78, so the row
                // bends along the rounded end.
                var spot = root + (way * length * (0.86f - (MathF.Abs(i) * 0.08f))) + (across * (i * wide * 0.52f));
                m.Ball(spot, new Vector3(0.013f + (number % 3 * 0.003f), 0.013f + (number % 3 * 0.003f), 0.008f));
            }

            m.Cord(0.0028f, false, root, root + (way * length * 0.35f) - (away * 0.001f), root + (way * length * 0.70f));
        }
    }

    private static void Cape(Craft m, Cut cut, float hem, bool collar)
    {
        // Across the cloth, u goes from one edge to the other with 0.5 in the middle of the back,
        // and v goes from neck to hem. The hem is a height, so 0.70 makes a shorter cape than
        // 0.40.
        m.Dye().Sheet(20, 16, (u, v) =>
        {
            // The half angle falls from 1.72 to 1.20 radians at v = 0.42. Above a quarter turn,
            // 1.57, the cloth reaches round over the shoulders, and below it opens at the sides.
            float wide = 1.72f - (0.52f * MathF.Min(1f, v * 2.4f));
            float turn = (u - 0.5f) * 2f * wide;
            float y = 0.975f + ((hem - 0.975f) * v);
            var body = cut.BodyHalfSize(MathF.Min(y, 0.955f));
            float shoulders = BodyBones.Ramp(0.99f, 0.88f, y);
            float side = (body.X * (0.62f + (0.40f * shoulders))) + 0.020f + (0.075f * v);
            float back = MathF.Max(body.Y, 0.085f * shoulders) + 0.022f + (0.075f * v);
            // The factor v keeps the neck smooth and lets the folds grow towards the hem.
            float fold = 0.008f * v * MathF.Cos(turn * 7f);
            var (sin, cos) = MathF.SinCos(turn);
            return new Vector3(-sin * (side + fold), y - (0.020f * MathF.Abs(sin) * (1f - v)), -cos * (back + fold));
        }, 0.006f);
        if (collar)
        {
            m.Dye(0.88f).Hoop(new(0f, 0.972f, 0f), Vector3.UnitY, 0.066f, 0.013f);
            m.Paint("#F2C14E").Ball(new(0f, 0.966f, 0.078f), new Vector3(0.013f, 0.013f, 0.009f));
        }

        // Points are looked up nearer to the middle, 0.2 as 0.12, so the wide cloth follows the
        // trunk as if it lay closer to the spine.
        m.Bind(static p => BodyBones.Trunk(p with { X = p.X * 0.6f }));
    }

    private static void Flag(Craft m, float size)
    {
        var foot = new Vector3(-0.05f, 0.62f, -0.13f);
        // The pole grows less than the cloth: sizes 0.75 and 1.2 scale it by 1.025 and 1.16.
        var top = foot + (new Vector3(-0.16f, 0.98f, -0.10f) * (0.80f + (size * 0.30f)));
        m.Paint("#8A5A3C").Cord(0.0085f, false, foot, top);
        m.Paint("#F2C14E").Ball(top, 0.017f);

        var (low, high) = (foot + new Vector3(0.002f, -0.015f, 0.018f), Vector3.Lerp(foot, top, 0.17f) + new Vector3(0f, 0f, 0.022f));
        m.Paint("#B0764A").Limb(Vector3.UnitZ, (low, 0.018f, 0.030f), (Vector3.Lerp(low, high, 0.5f), 0.024f, 0.036f), (high, 0.025f, 0.038f));
        m.Dye().Sheet(14, 8, (u, v) =>
        {
            // The cloth hangs from 3 percent below the top of the pole and covers 27 percent of it
            // times size. The wave is multiplied by u, so this edge stays on the pole.
            var on = Vector3.Lerp(top, foot, 0.03f + (v * 0.27f * size));
            return on + new Vector3(-0.36f * size * u, -0.02f * u, -0.030f * MathF.Sin(u * 7f) * u);
        }, 0.004f);
    }
}
