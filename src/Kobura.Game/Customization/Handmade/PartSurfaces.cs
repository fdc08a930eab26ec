/*
 * Gives a part's model its colours and patterns, for the whole part or for single surfaces. Read
 * collects the meshes and their surfaces once. Show splits the meshes when a numbered coat first
 * needs it and then works out a coat for each piece; the split is kept for later calls. Coats are
 * applied to the renderers at once, or put into JoinedCoats if the part is to be joined.
 */
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Stage.Models;

namespace Kobura.Game.Customization.Handmade;

/// <summary>A surface is an area that originally has one colour. Surfaces are numbered from 1; 0 stands for the whole part.</summary>
public sealed class PartSurfaces : Component
{
    public const int MostNumberedSurfaces = 5;

    /// <summary>
    /// Null until Read has run. SplitSurfaces replaces the list by one with a piece for each
    /// surface.
    /// </summary>
    private List<Piece>? _pieces;
    /// <summary>
    /// Ordered by mesh. A surface's number is its index here plus 1, so the numbers run on from one
    /// mesh to the next.
    /// </summary>
    private List<(Piece Of, MeshSurface Surface)> _surfaces = [];
    private bool _isSplit;

    /// <summary>A colour and a pattern; null for the original ones.</summary>
    public readonly record struct Coat(Color? Color, Pattern? Pattern);

    internal Dictionary<MeshRenderer, Coat> JoinedCoats { get; } = [];

    public IReadOnlyList<Color> Colors
    {
        get
        {
            Read();
            return [.. _surfaces.Take(MostNumberedSurfaces).Select(static s => s.Surface.Color)];
        }
    }

    /// <param name="isJoined">Whether the part becomes a piece of one mesh, which is dyed on a worker thread.</param>
    public void Show(Coat whole, IReadOnlyDictionary<int, Coat> own, bool isMirrored, bool isJoined = false)
    {
        Read();
        // A coat for a number that the part doesn't have causes no split.
        if (!_isSplit && own.Keys.Any(number => number <= _surfaces.Count))
        {
            SplitSurfaces();
        }

        // If any piece has the painted finish, only such pieces take the coat of the whole part.
        // Otherwise all pieces whose material takes colour do.
        bool hasPainted = _pieces!.Exists(static p => p.Material == Finish.Painted.Material());
        foreach (var piece in _pieces)
        {
            var coat = hasPainted ? piece.Material == Finish.Painted.Material() ? whole : default : Dye.TakesColor(piece.Material) ? whole : default;
            // Surfaces differ in lightness. Shading the common colour by it keeps them
            // distinguishable under one dye.
            coat = coat with { Color = coat.Color?.Shade(piece.Light) };
            if (own.TryGetValue(piece.Number, out var mine))
            {
                // Colour and pattern fall back separately, so a surface with only its own colour
                // still gets the pattern of the whole. Its own colour isn't shaded.
                coat = new Coat(mine.Color ?? coat.Color, mine.Pattern ?? coat.Pattern);
            }

            if (isJoined)
            {
                (piece.Renderer.Mesh, piece.Renderer.Material, JoinedCoats[piece.Renderer]) = (piece.Mesh, Dye.Find(piece.Material, coat.Pattern, ThingLook.Usual), coat);
            }
            else
            {
                Dye.Apply(piece.Renderer, piece.Mesh, piece.Material, coat.Color, coat.Pattern, isMirrored);
            }
        }
    }

    private void Read()
    {
        if (_pieces is null)
        {
            _pieces = [.. Object.AllBelow<MeshRenderer>().Where(static r => r.Mesh is { Colors: not null, IsSkinned: false })
                .Select(static r => new Piece(r, r.Mesh!, r.Material, 0, 1f))];
            _surfaces = [.. _pieces.Where(static p => Dye.TakesColor(p.Material)).SelectMany(static p => MeshSurface.In(p.Mesh).Select(s => (p, s)))];
        }
    }

    private void SplitSurfaces()
    {
        _isSplit = true;
        // Pieces without any surface are carried over unchanged, or they would no longer get a
        // coat.
        var pieces = _pieces!.Where(p => !_surfaces.Exists(s => s.Of == p)).ToList();
        for (int i = 0; i < _surfaces.Count; i++)
        {
            var (whole, surface) = _surfaces[i];
            // Surfaces of one mesh are neighbours in the list, so a look at the previous one is
            // enough. With two surfaces in mesh A and one in B, numbers 1 and 3 reuse the existing
            // renderers and only 2 gets a new object.
            bool isFirst = i == 0 || _surfaces[i - 1].Of != whole;
            var renderer = isFirst ? whole.Renderer : Object.World.Create("surface", whole.Renderer.Transform).Add<MeshRenderer>();
            renderer.CastsShadow = whole.Renderer.CastsShadow;
            // From the sixth surface on the number is 0, so these follow the coat of the whole
            // part.
            pieces.Add(new Piece(renderer, surface.Mesh, whole.Material, i < MostNumberedSurfaces ? i + 1 : 0, surface.Light));
        }

        _pieces = pieces;
    }

    /// <summary>
    /// Mesh and Material are those from before dyeing, so each Show starts from them and not from
    /// its last result.
    /// </summary>
    private sealed record Piece(MeshRenderer Renderer, Mesh Mesh, Material Material, int Number, float Light);
}
