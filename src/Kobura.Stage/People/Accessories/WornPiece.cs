using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>
/// Something that people wear over hair and clothes. Its template "accessories/NAME" adds this and says where it belongs
/// and how it is modelled; <see cref="Worn"/> puts it on somebody.
/// </summary>
public sealed class WornPiece : Component
{
    // Metres below which a piece has no outline, and below which it has no shadow.
    private const float Small = 0.16f, Shadowless = 0.32f;

    // Distance up to which the outline shows, in lengths of the piece.
    private const float OutlineReach = 14f;

    // Distance up to which the shadow shows, in lengths of the piece.
    private const float ShadowReach = 20f;

    // Prominence of small pieces that bend with the body; 1 is the usual value. A room of players may have hundreds of such pieces.
    private const float Slight = 0.6f;

    // Prominence of socks, boots and belts: without them their wearer would seem to change clothes.
    private const float Covering = 4f;

    // Metres from the hips to a hand that is stretched up.
    private const float ArmsLength = 1f;

    // Least number of triangles in the first simpler mesh. With fewer, rings break and thin cloth cuts through itself.
    private const int Fewest = 150;

    // Size in metres below which a piece may be worn on the face. Glasses with too few triangles would cover the eyes.
    private const float OnFaces = 0.3f;

    // The least number of triangles is divided by the number of materials, but by no more than this. Otherwise some materials would get no triangles.
    private const int MostSharing = 3;

    // Simpler meshes of what lies close on clothes: their share of the triangles, and the metres by which they stand off further.
    private static readonly (float Share, float By)[] Loose = [(0.2f, 0.007f), (0.1f, 0.011f), (0.05f, 0.015f)];

    private readonly List<MeshRenderer> _shown = [];
    private string _outfit = "";

    // Keeps the shared meshes alive for other wearers.
    private Mesh[] _made = [];

    private Skeleton? _bones;
    private Arrival? _arrival;

    /// <summary>The bone that carries the piece. Without a bone the piece bends with the whole body.</summary>
    public string? Bone { get; init; }

    /// <summary>Where the piece hangs on the bone: the middle around which it swings.</summary>
    public Vector3 At { get; init; }

    /// <summary>Metres that the piece stands off the back, so that long hair hangs over it.</summary>
    public float Behind { get; init; }

    /// <summary>Whether the piece covers the crown, so that hair lies flat below it.</summary>
    public bool CoversCrown { get; init; }

    /// <summary>Metres from the head's bone up to the top of the piece; 0 if that bone doesn't carry it, or if it isn't made yet.</summary>
    internal float OverHead => Bone == "Head" && _made.Length > 0 ? At.Y + _made[0].Bounds.Max.Y : 0f;

    /// <summary>Whether both legs are inside the piece, as in a mermaid's tail.</summary>
    public bool HidesLegs { get; init; }

    /// <summary>Whether the model is the right half of a pair, as of wings. Each half then has an object of its own.</summary>
    public bool IsPair { get; init; }

    /// <summary>The material of the dyed part, which is the first part of the mesh.</summary>
    public Material Material { get; init; } = new("worn");

    /// <summary>One material for each part of the mesh; empty for the usual pair of a dyed and a painted part.</summary>
    internal IReadOnlyList<Material> Materials { get; init; } = [];

    /// <summary>Makes the mesh on a worker, once for all wearers.</summary>
    public Func<Mesh> Model { get; init; } = null!;

    /// <summary>
    /// Share of the triangles, and their least number, for each mesh from near to far. The whole mesh serves for two distances: a hat is small,
    /// but in a talk it is near.
    /// </summary>
    internal IReadOnlyList<(float Share, int Fewest)> Simpler { get; init; } = [(1f, 0), (0.25f, Fewest), (0.06f, 90), (0.02f, 40), (0.01f, 20)];

    /// <summary><see cref="Simpler"/> for a piece of many parts. It has far more triangles, and with too few of them it would fall apart.</summary>
    /// <param name="size">Size of the piece in metres.</param>
    /// <param name="materials">Number of materials, which share the triangles.</param>
    internal static IReadOnlyList<(float Share, int Fewest)> SlowlySimpler(float size, int materials)
    {
        int sharing = Math.Clamp(materials, 1, MostSharing);
        ReadOnlySpan<int> fewest = size < OnFaces ? [400, 180, 130, 50, 14] : [320, 130, 50, 28, 12];
        return [(0.3f, fewest[0] / sharing), (0.08f, fewest[1] / sharing), (0.015f, fewest[2] / sharing), (0.007f, fewest[3] / sharing), (0.004f, fewest[4] / sharing)];
    }

    /// <summary>Metres of the largest of many small things that are one mesh; 0 for a single thing.</summary>
    internal float Largest { get; init; }

    /// <summary>Makes meshes that fit an outfit, from fine to coarse, in place of <see cref="Model"/>: for what lies close on cloth.</summary>
    internal Func<Cut, Mesh[]>? Sewn { get; init; }

    public void Dye(Color color) => (Material.Tint, Material.OutlineColor) = (color with { A = Material.Tint.A }, PersonMaterials.Line(color));

    /// <summary>Hangs the piece on a person's bones.</summary>
    internal void Follow(Skeleton bones)
    {
        _bones = bones;
        Transform.SetParent(Bone is null ? bones.Transform : bones[Bone], keepWorld: false);
        Transform.LocalPosition = At;
        foreach (var skinned in _shown.OfType<SkinnedMeshRenderer>())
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
        // The painted part keeps its colour when the dyed part changes.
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
            var renderer = Bone is null ? it.Add<SkinnedMeshRenderer>(static r => r.Reach = ArmsLength) : it.Add<MeshRenderer>();
            renderer.Materials = Materials.Count > 0 ? [.. Materials] : [Material, painted];
            renderer.Materials.ForEach(static m => m.StaysWhole = true);
            _shown.Add(renderer);
        }
    }

    protected override void OnFrame(float seconds) => TryShow();

    internal void TryShow()
    {
        if (Sewn is not null && Wardrobe.Shared.Find(_outfit) is null)
        {
            return;
        }

        // Copied here: the workshop may need them after this piece is gone.
        string kind = Object.Template ?? Object.Name;
        var (model, simpler, sewn, outfit, isPair) = (Model, Simpler, Sewn, _outfit, IsPair);
        bool hurries = _bones?.Object.Get<Person>() is { IsAwaited: true };
        var work = sewn is null
            ? World.Get<PeopleWorkshop>().Meshes(kind, () => isPair ? WithCoarser(simpler, model(), Mirrored(model())) : WithCoarser(simpler, model()), hurries)
            : World.Get<PeopleWorkshop>().Meshes($"{kind} {outfit}", () => sewn(new Cut(Wardrobe.Shared.Find(outfit)!)), hurries);
        if (work is { IsCompletedSuccessfully: true, Result: var made } && HasArrived(made))
        {
            _made = made;
            for (int i = 0; i < _shown.Count; i++)
            {
                _shown[i].Mesh = _made[i];
                _shown[i].Coarser = [.. _made.Skip(i + _shown.Count).Where((_, n) => n % _shown.Count == 0)];
                float whole = _made[i].Bounds.Size.Length();
                float size = Largest > 0f ? Largest : whole;
                // Pieces close on clothes need no shadow: the wearer's shadow falls in the same place.
                (_shown[i].CastsShadow, _shown[i].ShadowReach) = (size >= Shadowless && Sewn is null, size * ShadowReach);
                if (_shown[i] is SkinnedMeshRenderer skinned)
                {
                    skinned.Prominence = (Sewn is not null && size >= Small ? Covering : size < Shadowless ? Slight : 1f) * size / whole;
                }

                _shown[i].Materials.ForEach(m => (m.Outline, m.OutlineReach) = (size < Small ? 0f : m.Outline, size * OutlineReach));
            }

            Enabled = false;
        }
    }

    private bool HasArrived(Mesh[] made)
    {
        var graphics = World.Get<Graphics>();
        if (_bones is null || World.Get<PeopleWorkshop>().IsFinishing || (_arrival is null && made.All(graphics.Has)))
        {
            return true;
        }

        _arrival ??= graphics.Bring([.. made.Select((m, i) => (m, (IReadOnlyList<Material>)_shown[i % _shown.Count].Materials))], _bones);
        return _arrival.IsReady;
    }

    /// <summary>The fine meshes, followed by ever simpler copies.</summary>
    private static Mesh[] WithCoarser(IReadOnlyList<(float Share, int Fewest)> simpler, params Mesh[] fine) =>
        [.. fine, .. simpler.SelectMany(s => s.Share < 1f ? fine.Select(m => EdgeCollapse.Thin(m, s.Share, joinsSeams: true, s.Fewest)) : fine)];

    /// <summary>
    /// The meshes for a piece close on clothes. Simpler surfaces cut corners, so the simpler meshes lie a little looser. Close up the fine mesh
    /// stays, because the gap would show there.
    /// </summary>
    internal static Mesh[] WithLooser(Mesh fine) => [fine, fine, fine, .. Loose.Select(l => Loosened(EdgeCollapse.Thin(fine, l.Share, joinsSeams: true), l.By))];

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
