using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

public sealed class WornPiece : Component
{
    private const float TinyMetres = 0.16f, SmallMetres = 0.32f;

    private const float OutlineReachSizes = 14f;

    private const float ShadowReachSizes = 20f;

    private const float SmallProminence = 0.6f;

    // High, because people would seem to change clothes if their boots or belts vanished at a distance.
    private const float ClothingProminence = 4f;

    private const float HipsToRaisedHandMetres = 1f;

    // For the first simpler mesh. With fewer triangles, rings break and thin cloth cuts through itself.
    private const int FewestTriangles = 150;

    // Smaller pieces may be glasses. With too few triangles, they would cover the eyes.
    private const float FacePieceMetres = 0.3f;

    // The least number of triangles is divided among the materials, but by 3 at most. With fewer triangles, a material could vanish.
    private const int MostSharingMaterials = 3;

    // Share of the triangles, and metres by which a mesh lies further off the clothes.
    private static readonly (float Share, float By)[] LooseLevels = [(0.2f, 0.007f), (0.1f, 0.011f), (0.05f, 0.015f)];

    private readonly List<MeshRenderer> _renderers = [];
    private string _outfit = "";

    // Keeps the shared meshes alive for other wearers.
    private Mesh[] _meshes = [];

    private Skeleton? _bones;
    private Arrival? _arrival;

    /// <summary>Null lets the piece bend with the whole body.</summary>
    public string? Bone { get; init; }

    public Vector3 Pivot { get; init; }

    public float BackDepthMetres { get; init; }

    public bool CoversCrown { get; init; }

    internal float MetresAboveHeadBone => Bone == "Head" && _meshes.Length > 0 ? Pivot.Y + _meshes[0].Bounds.Max.Y : 0f;

    public bool HidesLegs { get; init; }

    /// <summary>Whether the model is the right half of a pair, such as wings.</summary>
    public bool IsPair { get; init; }

    /// <summary>The material of the dyed part, which is the first part of the mesh.</summary>
    public Material Material { get; init; } = new("worn");

    /// <summary>One material for each part of the mesh; empty for the usual pair of a dyed and a painted part.</summary>
    internal IReadOnlyList<Material> Materials { get; init; } = [];

    /// <summary>Makes the mesh on a worker, once for all wearers.</summary>
    public Func<Mesh> Model { get; init; } = null!;

    /// <summary>Share of the triangles, and their least number, for each coarser mesh from near to far. A share of 1 uses the fine mesh again.</summary>
    internal IReadOnlyList<(float Share, int Fewest)> CoarserLevels { get; init; } = [(1f, 0), (0.25f, FewestTriangles), (0.06f, 90), (0.02f, 40), (0.01f, 20)];

    /// <summary><see cref="CoarserLevels"/> for a piece of many parts, which would fall apart with too few triangles.</summary>
    /// <param name="size">Metres.</param>
    internal static IReadOnlyList<(float Share, int Fewest)> ManyPartLevels(float size, int materials)
    {
        int sharing = Math.Clamp(materials, 1, MostSharingMaterials);
        ReadOnlySpan<int> fewest = size < FacePieceMetres ? [400, 180, 130, 50, 14] : [320, 130, 50, 28, 12];
        return [(0.3f, fewest[0] / sharing), (0.08f, fewest[1] / sharing), (0.015f, fewest[2] / sharing), (0.007f, fewest[3] / sharing), (0.004f, fewest[4] / sharing)];
    }

    /// <summary>Size of the largest of many small things that are one mesh; 0 for a single thing.</summary>
    internal float LargestPartMetres { get; init; }

    /// <summary>Makes meshes that fit an outfit, from fine to coarse. Replaces <see cref="Model"/> for what lies close on clothes.</summary>
    internal Func<Cut, Mesh[]>? Sewn { get; init; }

    public void Dye(Color color) => (Material.Tint, Material.OutlineColor) = (color with { A = Material.Tint.A }, PersonMaterials.LineColor(color));

    internal void Follow(Skeleton bones)
    {
        _bones = bones;
        Transform.SetParent(Bone is null ? bones.Transform : bones[Bone], keepWorld: false);
        Transform.LocalPosition = Pivot;
        foreach (var skinned in _renderers.OfType<SkinnedMeshRenderer>())
        {
            skinned.Skeleton = bones;
        }
    }

    internal void Fit(string outfit)
    {
        if (Sewn is not null && _outfit != outfit)
        {
            (_outfit, Enabled, _arrival) = (outfit, true, null);
            TryShow();
        }
    }

    protected override void OnWake()
    {
        var painted = Material.Copy();
        painted.Tint = Color.White;
        if (IsPair)
        {
            Show(Object.AddChild("Right"));
            Show(Object.AddChild("Left"));
        }
        else
        {
            Show(Object);
        }

        TryShow();

        void Show(SceneObject it)
        {
            var renderer = Bone is null ? it.Add<SkinnedMeshRenderer>(static r => r.ReachMetres = HipsToRaisedHandMetres) : it.Add<MeshRenderer>();
            renderer.Materials = Materials.Count > 0 ? [.. Materials] : [Material, painted];
            renderer.Materials.ForEach(static m => m.StaysWhole = true);
            _renderers.Add(renderer);
        }
    }

    protected override void OnFrame(float seconds) => TryShow();

    internal void TryShow()
    {
        if (Sewn is not null && Wardrobe.Shared.Find(_outfit) is null)
        {
            return;
        }

        // Copies, because the workshop may still use them after this piece is gone.
        string kind = Object.Template ?? Object.Name;
        var (model, simpler, sewn, outfit, isPair) = (Model, CoarserLevels, Sewn, _outfit, IsPair);
        bool hurries = _bones?.Object.Get<Person>() is { IsAwaited: true };
        var work = sewn is null
            ? World.Get<PeopleWorkshop>().Meshes(kind, () => isPair ? WithCoarser(simpler, model(), Mirrored(model())) : WithCoarser(simpler, model()), hurries)
            : World.Get<PeopleWorkshop>().Meshes($"{kind} {outfit}", () => sewn(new Cut(Wardrobe.Shared.Find(outfit)!)), hurries);
        if (work is { IsCompletedSuccessfully: true, Result: var made } && HasArrived(made))
        {
            _meshes = made;
            for (int i = 0; i < _renderers.Count; i++)
            {
                _renderers[i].Mesh = _meshes[i];
                _renderers[i].CoarserMeshes = [.. _meshes.Skip(i + _renderers.Count).Where((_, n) => n % _renderers.Count == 0)];
                float whole = _meshes[i].Bounds.Size.Length();
                float size = LargestPartMetres > 0f ? LargestPartMetres : whole;
                // Pieces close on clothes need no shadow: the wearer's shadow falls in the same place.
                (_renderers[i].CastsShadow, _renderers[i].ShadowReach) = (size >= SmallMetres && Sewn is null, size * ShadowReachSizes);
                if (_renderers[i] is SkinnedMeshRenderer skinned)
                {
                    skinned.Prominence = (Sewn is not null && size >= TinyMetres ? ClothingProminence : size < SmallMetres ? SmallProminence : 1f) * size / whole;
                }

                _renderers[i].Materials.ForEach(m => (m.Outline, m.OutlineReachMetres) = (size < TinyMetres ? 0f : m.Outline, size * OutlineReachSizes));
            }

            Enabled = false;
        }
    }

    private bool HasArrived(Mesh[] made)
    {
        var graphics = World.Get<Graphics>();
        if (_bones is null || World.Get<PeopleWorkshop>().IsFinishing || (_arrival is null && made.All(graphics.IsLoaded)))
        {
            return true;
        }

        _arrival ??= graphics.Preload([.. made.Select((m, i) => (m, (IReadOnlyList<Material>)_renderers[i % _renderers.Count].Materials))], _bones);
        return _arrival.IsReady;
    }

    private static Mesh[] WithCoarser(IReadOnlyList<(float Share, int Fewest)> simpler, params Mesh[] fine) =>
        [.. fine, .. simpler.SelectMany(s => s.Share < 1f ? fine.Select(m => EdgeCollapse.Thin(m, s.Share, joinsSeams: true, s.Fewest)) : fine)];

    /// <summary>
    /// Coarse meshes would cut through the clothes, so they lie a little further off. Near viewers would see that gap, so they get the fine mesh.
    /// </summary>
    internal static Mesh[] WithLooser(Mesh fine) => [fine, fine, fine, .. LooseLevels.Select(l => Loosened(EdgeCollapse.Thin(fine, l.Share, joinsSeams: true), l.By))];

    private static Mesh Loosened(Mesh mesh, float by)
    {
        for (int i = 0; i < mesh.Positions.Length; i++)
        {
            mesh.Positions[i] += mesh.Normals[i] * by;
        }

        mesh.Changed();
        return mesh;
    }

    private static Mesh Mirrored(Mesh half)
    {
        var mirror = new Vector3(-1f, 1f, 1f);
        int[] indices = [.. half.Indices];
        for (int i = 0; i < indices.Length; i += 3)
        {
            (indices[i], indices[i + 1]) = (indices[i + 1], indices[i]);
        }

        return new Mesh([.. half.Positions.Select(p => p * mirror)], [.. half.Normals.Select(n => n * mirror)], indices, half.Name)
        {
            TexCoords = half.TexCoords,
            Colors = half.Colors,
            Parts = half.Parts,
        };
    }
}
