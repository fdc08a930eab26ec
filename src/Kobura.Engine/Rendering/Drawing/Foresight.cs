/*
 * Draws tiny sample triangles that stand for the materials of a scene, so that their shader
 * programs exist before the real things appear. Begin decides how much time each pass may take,
 * Add collects one sample for each kind of material, Compile hands the samples to the painters,
 * and End takes the time away again. Begin has to come before Compile, which does nothing without
 * time. The samples stay in the list and serve later scenes too.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>Compiles shader programs during loading, because each takes longer than a frame.</summary>
internal sealed class Foresight(World world, DeviceStore store, SurfacePainter painter, SkyPainter sky)
{
    private const double CompileSecondsPerLoadingPass = 0.015;

    private readonly Graphics _graphics = world.Get<Graphics>();
    private readonly List<DrawItem> _things = [];
    private readonly HashSet<(SurfaceTraits, SurfaceKind, bool)> _kinds = [];
    private readonly Dictionary<SurfaceKind, Texture> _textures = [];
    private readonly Mesh _rigidTriangle = Triangle(isSkinned: false), _skinnedTriangle = Triangle(isSkinned: true);
    private readonly Skeleton _skeleton = new();
    private readonly Atmosphere _day = new(), _night = new() { Night = 1f };
    private double _compileSecondsPerPass;
    /// <summary>
    /// Whether Compile was called since Begin, even if it had no time to compile.
    /// </summary>
    private bool _isDrawn;
    private bool _hasDrawnBefore;
    private bool _hasPortableThings;

    public void Begin(bool isKept)
    {
        _isDrawn = false;
        bool isArrival = _graphics.IsUnwatched && _hasDrawnBefore;
        // A kept picture gets no time, an arrival gets as much as it needs, and ordinary loading
        // gets a small portion per pass.
        _compileSecondsPerPass = isKept ? 0d : isArrival ? double.PositiveInfinity : world.IsLoading ? CompileSecondsPerLoadingPass : 0d;
        if (_compileSecondsPerPass > 0d && !_hasPortableThings)
        {
            _hasPortableThings = true;
            AddPortableThings();
        }

        if (isArrival)
        {
            foreach (var renderer in world.ActiveScene.Objects.SelectMany(static o => o.Components).OfType<MeshRenderer>())
            {
                renderer.Materials.ForEach(m => Add(m, renderer is SkinnedMeshRenderer));
            }
        }
    }

    public void Compile(SurfaceTraits pass, bool clear)
    {
        _isDrawn = true;
        if (_compileSecondsPerPass == 0d)
        {
            return;
        }

        // An empty scissor area keeps the samples out of the picture, although they are really
        // drawn.
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(0, 0, 0, 0);
        painter.Precompile(CollectionsMarshal.AsSpan(_things), pass, clear, _compileSecondsPerPass, _graphics.ExpectsPhotographs);
        if (clear && double.IsPositiveInfinity(_compileSecondsPerPass))
        {
            // People directly in front of the viewer may fade at any time.
            painter.PrecompileFaded([.. _things
                .Where(static t => t is { Skeleton: not null, Distance: 0f, Material.Transparent: false })
                .Select(static t => t with { Opacity = 0.5f })]);
        }

        if (pass == SurfaceTraits.Hull)
        {
            sky.Draw(default, _day, 0f);
            sky.Draw(default, _night, 0f);
        }

        Rlgl.DisableScissorTest();
    }

    public void End()
    {
        _compileSecondsPerPass = 0d;
        // Without a call of Compile, IsUnwatched stays set, so the next Begin can still treat the
        // scene as an arrival.
        if (_isDrawn)
        {
            (_hasDrawnBefore, _graphics.IsUnwatched) = (true, false);
        }
    }

    /// <summary>
    /// Two materials count as the same if their traits, their kind and the presence of an outline
    /// agree. Only the first of them leaves a sample.
    /// </summary>
    public void Add(Material material, bool isSkinned)
    {
        var kind = SurfaceKind.Of(material, 0);
        var thing = new DrawItem { Material = material, Skeleton = isSkinned ? _skeleton : null };
        if ((material.Shading == Shading.Hair && material.Texture is null) || !_kinds.Add((SurfacePainter.TraitsOf(thing, 0), kind, material.Outline > 0f)))
        {
            return;
        }

        thing.Piece = store.Of(isSkinned ? _skinnedTriangle : _rigidTriangle).Whole[0];
        // The copy lets the sample take a tiny texture while the caller's material keeps its own.
        thing.Material = material.Copy();
        thing.Material.Texture = material.Texture is null ? null : TinyTexture(kind);
        _things.Add(thing);
        if (isSkinned)
        {
            // The first sample has distance 0. This one lies just beyond the limit for rough
            // skinning, so both ways of skinning are covered.
            _things.Add(thing with { Distance = SurfacePainter.RoughSkinningMetres + 1f });
        }

        if (material is { FromAbove: true, Shading: Shading.Toon, Wetness: 0f })
        {
            var wet = material.Copy();
            wet.Wetness = 1f;
            // This call goes no deeper, because the copy has a wetness of 1 and fails the
            // condition above.
            Add(wet, isSkinned);
        }
    }

    /// <summary>
    /// Twelve bone entries are four for each of the three corners.
    /// </summary>
    private static Mesh Triangle(bool isSkinned) => new([Vector3.Zero, Vector3.UnitX, Vector3.UnitY], [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ], [0, 2, 1], "foreseen")
    {
        TexCoords = new Vector2[3],
        BoneIndices = isSkinned ? new byte[12] : null,
        BoneWeights = isSkinned ? new float[12] : null,
    };

    /// <summary>Adds the materials of things that people may bring into a scene later.</summary>
    private void AddPortableThings()
    {
        foreach (bool isSkinned in (ReadOnlySpan<bool>)[false, true])
        {
            Add(new Material("plain"), isSkinned);
            Add(new Material("shining") { Gloss = 0.5f }, isSkinned);
        }

        Add(new Material("clear") { Transparent = true }, isSkinned: false);
        Add(new Material("glass") { Transparent = true, Gloss = 0.5f }, isSkinned: false);
        Add(new Material("glowing") { Shading = Shading.Unlit }, isSkinned: false);
        Add(new Material("airy") { Shading = Shading.Film, Transparent = true }, isSkinned: false);
        Add(new Material("wet") { Shading = Shading.Water }, isSkinned: false);
        Add(new Material("text") { Shading = Shading.Unlit, Transparent = true, Texture = TinyTexture(default) }, isSkinned: false);
    }

    /// <summary>A texture that needs the same shader program as all others of its kind.</summary>
    private Texture TinyTexture(SurfaceKind kind)
    {
        // Samples of the same kind share one texture. An even width with an odd height, for
        // example, gives 4 x 3 pixels.
        if (!_textures.TryGetValue(kind, out var texture))
        {
            _textures[kind] = texture = new Texture(kind.IsDot ? new Picture(1, 1) : new Picture(kind.IsEvenWide ? 4 : 3, kind.IsEvenHigh ? 4 : 3), "foreseen")
            {
                Repeats = kind.Repeats, Pixelated = kind.IsPixelated,
            };
        }

        return texture;
    }
}
