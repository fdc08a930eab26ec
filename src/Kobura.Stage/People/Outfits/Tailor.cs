using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed partial class Tailor
{
    private readonly Outfit _outfit;
    private readonly Cut _cut;
    private readonly Detail _detail;
    private readonly Surface _cloth = new();
    private readonly Drape _body;

    private Tailor(Outfit outfit, Cut cut, Detail detail)
    {
        (_outfit, _cut, _detail) = (outfit, cut, detail);
        _body = cut.Body;
    }

    public static Surface Sew(Outfit outfit, Cut cut, Detail detail)
    {
        var tailor = new Tailor(outfit, cut, detail);
        tailor.SewBody();
        tailor.SewExtras();
        return tailor._cloth;
    }

    private void SewBody()
    {
        Add(_cut.Trunk, ClothArea.Trunk, 24, 1, BodyBones.Trunk, TrunkLight);
        StraightenNormals(0);
        AddMirrored(_cut.Sleeve, ClothArea.Sleeve, 12, 1, BodyBones.Arm, p => _cut.IsInSleeve(p) ? 0.2f : 1f);
        int legs = _cloth.Positions.Count;
        AddMirrored(_cut.Leg, ClothArea.Leg, 12, 1, BodyBones.Leg, p => _cut.Skirt is null && _cut.TopHem > 0.5f ? HipLight(p) : 0.4f + (0.6f * BodyBones.Ramp(LowestHem, LowestHem - 0.13f, p.Y)));
        if (_cut.Skirt is not null)
        {
            SlimBelowSkirt(legs);
        }

        if (_cut.TopHem > 0.5f)
        {
            JoinHipNormals();
        }

        AddMirrored(_cut.Shoe, ClothArea.Shoe, 12, 1, BodyBones.Leg, static p => p.Y < 0.001f ? 0.3f : 1f);
        if (_cut.Skirt is { } skirt)
        {
            int sides = _cut.Pleats > 0 && _detail.IsNear ? _cut.Pleats * 2 : _detail.Sides(28);
            int first = _cloth.Positions.Count;
            Add(skirt, ClothArea.Skirt, sides, 1, BodyBones.Trunk, SkirtLight, exact: true);
            StraightenNormals(first);
        }
    }

    /// <summary>Lights hanging cloth like a plain column, so that the edge of its shade is one line from shoulder to hem.</summary>
    private void StraightenNormals(int first)
    {
        for (int i = first; i < _cloth.Normals.Count; i++)
        {
            var p = _cloth.Positions[i];
            if (!_cut.IsUnderside(p))
            {
                _cloth.Normals[i] = Vector3.Normalize(Vector3.Lerp(ColumnNormal(p), _cloth.Normals[i], BodyBones.Ramp(0.86f, 0.95f, p.Y)));
            }
        }
    }

    /// <summary>
    /// Normal of an upright column as wide as the body. Points near the column's axis belong to its lower end, so their normals point down.
    /// </summary>
    private static Vector3 ColumnNormal(Vector3 p) => Vector3.Normalize(new Vector3(p.X / 1.9f, -0.004f, p.Z));

    /// <summary>Lights hips and upper legs as one column. Otherwise their shades would end at different places.</summary>
    private void JoinHipNormals()
    {
        for (int i = 0; i < _cloth.Normals.Count; i++)
        {
            var p = _cloth.Positions[i];
            if (p.Y < _cut.TopHem - 0.004f && MathF.Abs(p.X) < 0.15f)
            {
                _cloth.Normals[i] = Vector3.Normalize(Vector3.Lerp(_cloth.Normals[i], ColumnNormal(p), BodyBones.Ramp(0.445f, 0.485f, p.Y)));
            }
        }
    }

    /// <summary>Makes legs slim where a skirt covers them, so that they stay inside when the wearer sits, crawls or bows.</summary>
    private void SlimBelowSkirt(int first)
    {
        // Part of their width that the legs lose, and metres from the middle of the body to the middle of a leg.
        const float Slim = 0.9f, Middle = 0.062f;
        for (int i = first; i < _cloth.Positions.Count; i++)
        {
            var p = _cloth.Positions[i];
            float slim = 1f - (Slim * BodyBones.Ramp(_cut.SkirtHem + 0.01f, _cut.SkirtHem + 0.09f, p.Y));
            float middle = MathF.CopySign(Middle, p.X);
            _cloth.Positions[i] = new Vector3(middle + ((p.X - middle) * slim), p.Y, p.Z * slim);
        }
    }

    private float LowestHem => MathF.Min(_cut.SkirtHem, _cut.TopHem);

    private float TrunkLight(Vector3 p)
    {
        if (p.Y > _cut.TopHem - 0.001f && !_cut.IsUnderside(p))
        {
            return 0.6f + (0.4f * BodyBones.Ramp(0.985f, 0.95f, p.Y));
        }

        return _cut.TopHem > 0.5f ? HipLight(p) : 0.45f;
    }

    private float HipLight(Vector3 p) => 0.6f + (0.4f * BodyBones.Ramp(_cut.TopHem, _cut.TopHem - 0.06f, p.Y));

    private float SkirtLight(Vector3 p) =>
        _cut.IsUnderside(p) ? 0.8f : 0.5f + (0.5f * BodyBones.Ramp(_cut.TopHem + 0.01f, _cut.TopHem - 0.06f, p.Y));

    private void AddMirrored(Loft loft, ClothArea area, int sides, int steps, Func<Vector3, BoneShare> bones, Func<Vector3, float> light)
    {
        int first = _cloth.Positions.Count;
        var right = loft.AddTo(new Surface(), _detail.Sides(sides), _detail.Steps(steps), area.Coord, Color.White);
        _cloth.Add(right);
        _cloth.Add(right, Matrix4x4.CreateScale(-1f, 1f, 1f));
        _cloth.Bind(bones);
        Shade(_cloth, first, light);
    }

    private void Add(Loft loft, ClothArea area, int sides, int steps, Func<Vector3, BoneShare> bones, Func<Vector3, float> light, bool exact = false)
    {
        int first = _cloth.Positions.Count;
        loft.AddTo(_cloth, exact ? sides : _detail.Sides(sides), _detail.Steps(steps), area.Coord, Color.White);
        _cloth.Bind(bones);
        Shade(_cloth, first, light);
    }

    private static void Shade(Surface surface, int first, Func<Vector3, float> light)
    {
        for (int i = first; i < surface.Positions.Count; i++)
        {
            surface.Colors[i] = surface.Colors[i].WithAlpha(light(surface.Positions[i]));
        }
    }
}
