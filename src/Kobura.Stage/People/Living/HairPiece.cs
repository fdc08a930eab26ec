using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>A hair style, to hang under the bone of a head. It can be coloured at once, but shows only when it is made.</summary>
public sealed class HairPiece : Component
{
    // How far a backpack or the like lies below the place where long hair begins to swing.
    private const float BackThingDropMetres = 0.18f;

    private readonly List<(Transform Upper, Transform Lower)> _backStrands = [];
    private SkinnedMeshRenderer? _renderer;
    private HairModel? _model;

    /// <summary>A key of <see cref="HairStyles"/>; set it before the piece wakes.</summary>
    public string Style { get; set; } = Look.DefaultHair;

    public Material Material { get; set; } = PersonMaterials.Hair(new Look());

    /// <summary>How far a backpack or the like stands out from the back. Long hair hangs over it.</summary>
    public float BackGapMetres
    {
        get;
        set
        {
            field = value;
            HangOver();
        }
    }

    protected override void OnWake()
    {
        _renderer = Object.Add<SkinnedMeshRenderer>(r => r.Material = Material);
        TryShow();
    }

    protected override void OnFrame(float seconds) => TryShow();

    private void TryShow()
    {
        var workshop = World.Get<PeopleWorkshop>();
        var (model, light) = (workshop.Hair(Style), workshop.HairLight);
        if (_model is not null || !model.IsCompletedSuccessfully || !light.IsCompletedSuccessfully)
        {
            return;
        }

        Material.Texture ??= light.Result;
        _model = model.Result;
        _renderer!.Skeleton = AddBones(_model);
        _renderer.CoarserMeshes = _model.Meshes[1..];
        _renderer.Mesh = _model.Meshes[0];
        FinePeople.Apply(_renderer);
        Enabled = false;
    }

    private Skeleton AddBones(HairModel model)
    {
        var skeleton = Object.Add<Skeleton>();
        var root = skeleton.AddBone("Hair", null, Vector3.Zero, Quaternion.Identity, Matrix4x4.Identity);
        for (int i = 0; i < model.Chains.Count; i++)
        {
            var (upper, lower) = model.Chains[i];
            var first = skeleton.AddBone($"HairUpper{i}", root, upper, Quaternion.Identity, Matrix4x4.CreateTranslation(upper));
            var second = skeleton.AddBone($"HairLower{i}", first, lower - upper, Quaternion.Identity, Matrix4x4.CreateTranslation(lower));
            if (upper.Z < -0.05f && MathF.Abs(upper.X) < 0.12f)
            {
                _backStrands.Add((first, second));
            }

            Object.Add<SpringBone>(s =>
            {
                s.Root = first;
                HairSwing.Apply(s);
            });
        }

        HangOver();
        return skeleton;
    }

    private void HangOver()
    {
        foreach (var (upper, lower) in _backStrands)
        {
            upper.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Atan(BackGapMetres / BackThingDropMetres));
            lower.LocalRotation = Quaternion.Inverse(upper.LocalRotation);
        }
    }
}
