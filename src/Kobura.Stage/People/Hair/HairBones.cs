using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>
/// The bones inside a hair style. One stays with the head. Each tail, braid and curl has two more that swing, and so has long hair at the back.
/// </summary>
internal sealed class HairBones
{
    private const float LongHairTipHeightMetres = 0.95f;

    private readonly List<(Vector3 Upper, Vector3 Lower)> _chains = [];
    private readonly bool _hasLongBack;
    private readonly Dictionary<(HairPart Part, bool Mirrored), int> _numbers = [];

    public HairBones(HairStyle style)
    {
        float low = style.Parts.Where(static p => p.Kind == "locks").Select(static p => p["low", 1.2f]).DefaultIfEmpty(1.2f).Min();
        _hasLongBack = low < LongHairTipHeightMetres;
        if (_hasLongBack)
        {
            _chains.Add((new(0f, 1.08f, -0.09f), new(0f, (1.08f + low) / 2f, -0.12f)));
        }

        foreach (var part in style.Parts.Where(static p => p.Kind is "tail" or "braid" or "curl"))
        {
            var (root, away) = HairParts.Root(part);
            var middle = root + (away with { Y = 0f } * 0.04f) - (Vector3.UnitY * HairParts.Length(part) * 0.45f);
            _numbers[(part, false)] = Add(root, middle);
            if (part["both", 0f] > 0f)
            {
                _numbers[(part, true)] = Add(root with { X = -root.X }, middle with { X = -middle.X });
            }
        }

        int Add(Vector3 upper, Vector3 lower)
        {
            _chains.Add((upper, lower));
            return (_chains.Count * 2) - 1;
        }
    }

    /// <summary>Where the swinging bones are, in the space of the body. In the mesh they count from 1, because bone 0 stays with the head.</summary>
    public IReadOnlyList<(Vector3 Upper, Vector3 Lower)> Chains => _chains;

    public Func<Vector3, BoneShare> Of(HairPart part, bool mirrored)
    {
        if (!_numbers.TryGetValue((part, mirrored), out int number))
        {
            return part.Kind == "locks" && _hasLongBack ? LongBack : static _ => BoneShare.Of(0);
        }

        float middle = _chains[(number - 1) / 2].Lower.Y;
        return p => Hanging(number, 1f, BodyBones.Ramp(middle + 0.05f, middle - 0.05f, p.Y));
    }

    private BoneShare LongBack(Vector3 p) =>
        Hanging(1, BodyBones.Ramp(1.10f, 0.98f, p.Y), BodyBones.Ramp(_chains[0].Lower.Y + 0.08f, _chains[0].Lower.Y - 0.08f, p.Y));

    private static BoneShare Hanging(int number, float swings, float lower) =>
        BoneShare.Lerp(BoneShare.Of(0), BoneShare.Between(number, number + 1, lower), swings);
}
