/*
 * Turns an outfit's numbers into lofts and answers questions about their size. The constructor
 * builds all the lofts, in an order that matters: the top's hem is needed for the trunk and the
 * skirt, and the skirt's own hem for the skirt. The other methods measure these lofts or test a
 * place against sizes kept from them. The meshed body, trunk and both sleeves in one, is made on
 * first use.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>
/// The outer shape of an outfit as lofts for trunk, right sleeve, right leg, right shoe and skirt. The trunk is closed below the hips, and skirts are
/// closed underneath, so that only cloth is visible from any direction.
/// </summary>
internal sealed partial class Cut
{
    public const float LegX = 0.064f;

    private static readonly Vector3 RestingArm = Vector3.Normalize(new Vector3(0.225f, -0.974f, 0f));

    private readonly Vector2 _hemSize;
    private readonly Vector2 _sleeveSize;
    private readonly float _sleeveMouth;
    private Drape? _body;

    public Cut(Outfit outfit)
    {
        var tops = outfit.All("top").ToArray();
        // The last top sets the hem, so the outfit needs at least one. For loose, flare, arm and
        // sleeve, the largest value among the tops counts.
        TopHem = tops[^1].Number("hem", 0.6f);
        float loose = tops.Select(static t => t.Number("loose", 0f)).DefaultIfEmpty(0f).Max();
        float flare = tops.Select(static t => t.Number("flare", 0f)).DefaultIfEmpty(0f).Max();
        float broad = outfit.Kind == BodyKind.Girl ? 0f : 0.005f;
        Trunk = MakeTrunk(TopHem, loose, flare, broad, outfit.Find("skirt") is not null);
        _hemSize = HalfSizeAt(Trunk, TopHem);
        SleeveLength = tops.Select(static t => t.Number("arm", 0.30f)).DefaultIfEmpty(0.3f).Max();
        float wide = tops.Select(static t => t.Number("sleeve", 0f)).DefaultIfEmpty(0f).Max();
        Sleeve = MakeSleeve(wide, loose, SleeveLength);
        // A little less than the cuff's radius of 0.0325 + wide + loose * 0.45, so that the cloth
        // of the cuff itself stays outside.
        _sleeveMouth = 0.0308f + (wide * 0.85f) + (loose * 0.45f);
        _sleeveSize = new Vector2(0.036f, 0.042f) + new Vector2(loose * 0.45f);
        var legs = outfit.Find("legs");
        Leg = MakeLeg(legs?.Number("loose", 0f) ?? 0f, legs?.Number("bell", 0f) ?? 0f);
        Shoe = MakeShoe(outfit.Find("shoes")?.Number("high", 0f) ?? 0f);
        // A bow without a height counts as 1 and so is never a chest bow; the first one in front
        // and below 0.88 wins.
        ChestBowHeight = outfit.All("bow").Where(static b => !b.Has("behind")).Select(static b => b.Number("at", 1f)).FirstOrDefault(static at => at < 0.88f);
        if (outfit.Find("skirt") is { } skirt)
        {
            SkirtHem = skirt.Number("hem", 0.295f);
            Pleats = (int)skirt.Number("pleats", 0f);
            Skirt = MakeSkirt(SkirtHem, skirt.Number("flare", 1f), skirt.Number("waist", 0.672f), Pleats, TopHem);
            _hemSize = HalfSizeAt(Skirt, SkirtHem);
        }
    }

    public Loft Trunk { get; }

    public Drape Body => _body ??= MakeBody();

    public float TopHem { get; }

    public Loft Sleeve { get; }

    public float SleeveLength { get; }

    public Loft Leg { get; }

    public Loft Shoe { get; }

    public Loft? Skirt { get; }

    public float SkirtHem { get; } = 1f;

    /// <summary>0 for none.</summary>
    public float ChestBowHeight { get; }

    public int Pleats { get; }

    public (int X, int Y, int Width, int Height) VisiblePixels(ClothArea area)
    {
        // Areas are records, so they are compared by value. Areas other than trunk and skirt get
        // no loft: the loop below then ends at once, since a comparison with null is false, and
        // the whole area counts as visible.
        var (loft, hem) = area == ClothArea.Trunk ? (Trunk, TopHem) : area == ClothArea.Skirt && Skirt is { } skirt ? (skirt, SkirtHem) : (null, 0f);
        float along = 0f;
        while (along < 1f && loft?.At(0.5f, along).Y > hem + 0.001f)
        {
            along += 0.005f;
        }

        return (area.X, area.Y, area.Width, loft is null ? area.Height : (int)(area.Coord(0f, along).Y * ClothArea.TextureHeight) - area.Y);
    }

    public bool IsUnderside(Vector3 p)
    {
        float hem = Skirt is null ? TopHem : SkirtHem;
        var q = new Vector2(p.X, p.Z) / _hemSize;
        // The ellipse is shrunk to 89% of the hem's half size, which leaves out the cloth near the
        // edge.
        return hem < 0.5f && p.Y < hem + 0.012f && q.LengthSquared() < 0.8f;
    }

    /// <summary>About how many metres a place lies outside the sleeve of an arm that hangs at rest.</summary>
    public float OffSleeve(Vector3 p)
    {
        var arm = (p with { X = MathF.Abs(p.X) }) - BodyBones.Shoulder;
        float down = Math.Clamp(Vector3.Dot(arm, RestingArm), 0f, 0.055f);
        var off = arm - (RestingArm * down);
        float across = new Vector2(off.X, off.Y).Length() / _sleeveSize.X;
        float along = off.Z / _sleeveSize.Y;
        // Zero on the sleeve's ellipse and negative inside. With no looseness, a place 0.072 m
        // across gives (2 - 1) * 0.036 = 0.036 m.
        return (MathF.Sqrt((across * across) + (along * along)) - 1f) * _sleeveSize.X;
    }

    public bool IsInSleeve(Vector3 p)
    {
        var arm = (p with { X = MathF.Abs(p.X) }) - BodyBones.Shoulder;
        float down = Vector3.Dot(arm, BodyBones.RightArmDirection);
        // The 2.4 cm reach just behind the two rings that close the sleeve, 2.0 and 2.2 cm inside
        // the cuff. Places past the cuff count too, without a limit.
        return down > SleeveLength - 0.024f && (arm - (BodyBones.RightArmDirection * down)).Length() < _sleeveMouth;
    }

    /// <summary>
    /// The leg's loft is centred on LegX, while HalfSizeAt measures from the middle of the body.
    /// </summary>
    public Vector2 LegHalfSize(float height) => HalfSizeAt(Leg, height) - new Vector2(LegX, 0f);

    /// <param name="down">Metres from the shoulder.</param>
    public float SleeveHalfWidth(float down)
    {
        float most = 0f;
        for (float along = 0.05f; along < 1f; along += 0.02f)
        {
            var spot = Sleeve.At(0.5f, along) - BodyBones.Shoulder;
            // Samples within 1.6 cm of the wanted place count, and the widest wins; the result is
            // 0 if none is that near.
            most = MathF.Abs(Vector3.Dot(spot, BodyBones.RightArmDirection) - down) < 0.016f ? MathF.Max(most, spot.Z) : most;
        }

        return most;
    }

    public Vector2 BodyHalfSize(float height)
    {
        // Below the hem, the hem's own size counts, not that of the trunk which goes on under it.
        var size = HalfSizeAt(Trunk, MathF.Max(height, TopHem));
        return Skirt is not null && height < 0.66f ? Vector2.Max(size, HalfSizeAt(Skirt, MathF.Max(height, SkirtHem))) : size;
    }

    private Drape MakeBody()
    {
        var body = Trunk.AddTo(new Surface(), 40, 4, ClothArea.Trunk.Coord, Color.White);
        var sleeve = Sleeve.AddTo(new Surface(), 20, 2, ClothArea.Sleeve.Coord, Color.White);
        body.Add(sleeve);
        body.Add(sleeve, Matrix4x4.CreateScale(-1f, 1f, 1f));
        return new Drape(body);
    }

    private static Vector2 HalfSizeAt(Loft loft, float height)
    {
        float along = 0f;
        // Lofts start at the top, so the first spot at this height is on the outside, before the
        // rings turn back up inside. Each step is 0.5% of the length.
        while (along < 1f && loft.At(0.25f, along).Y > height + 0.001f)
        {
            along += 0.005f;
        }

        return new Vector2(loft.At(0.25f, along).X, loft.At(0.5f, along).Z);
    }
}
