using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Stage.Models;

namespace Kobura.Game.Customization.Handmade;

/// <summary>
/// Colours what shows of a part: the whole at once, or each of its surfaces by itself. A surface is all that has one colour as the part
/// was made. The first one has number 1; 0 stands for the whole.
/// </summary>
public sealed class PartSurfaces : Component
{
    /// <summary>Surfaces with a number. More to choose from would only confuse; the others go with the whole.</summary>
    public const int Most = 5;

    private List<Piece>? _pieces;
    private List<(Piece Of, MeshSurface Surface)> _surfaces = [];
    private bool _isSplit;

    /// <summary>A colour and a pattern, null for what was there.</summary>
    public readonly record struct Coat(Color? Color, Pattern? Pattern);

    /// <summary>What each renderer lacks that was shown to be joined.</summary>
    internal Dictionary<MeshRenderer, Coat> Missing { get; } = [];

    /// <summary>The colours by which players know the surfaces.</summary>
    public IReadOnlyList<Color> Colors
    {
        get
        {
            Read();
            return [.. _surfaces.Take(Most).Select(static s => s.Surface.Color)];
        }
    }

    /// <param name="whole">What all surfaces have that have no coat of their own.</param>
    /// <param name="own">The coats of single surfaces by their numbers; none has number 0.</param>
    /// <param name="isMirrored">Whether its object has a negative size.</param>
    /// <param name="isJoined">
    /// It becomes a piece of one mesh, which is dyed on a worker thread. A hundred parts of different colours would freeze the game.
    /// </param>
    public void Show(Coat whole, IReadOnlyDictionary<int, Coat> own, bool isMirrored, bool isJoined = false)
    {
        Read();
        if (!_isSplit && own.Keys.Any(number => number <= _surfaces.Count))
        {
            Split();
        }

        bool hasPainted = _pieces!.Exists(static p => p.Material == Finish.Painted.Material());
        foreach (var piece in _pieces)
        {
            var coat = hasPainted ? piece.Material == Finish.Painted.Material() ? whole : default : Dye.TakesColor(piece.Material) ? whole : default;
            coat = coat with { Color = coat.Color?.Shade(piece.Light) };
            if (own.TryGetValue(piece.Number, out var mine))
            {
                coat = new Coat(mine.Color ?? coat.Color, mine.Pattern ?? coat.Pattern);
            }

            if (isJoined)
            {
                (piece.Renderer.Mesh, piece.Renderer.Material, Missing[piece.Renderer]) = (piece.Mesh, Dye.Find(piece.Material, coat.Pattern, ThingLook.Usual), coat);
            }
            else
            {
                Dye.Lay(piece.Renderer, piece.Mesh, piece.Material, coat.Color, coat.Pattern, isMirrored);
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

    /// <summary>From now on each surface is drawn by itself.</summary>
    private void Split()
    {
        _isSplit = true;
        var pieces = _pieces!.Where(p => !_surfaces.Exists(s => s.Of == p)).ToList();
        for (int i = 0; i < _surfaces.Count; i++)
        {
            var (whole, surface) = _surfaces[i];
            bool isFirst = i == 0 || _surfaces[i - 1].Of != whole;
            var renderer = isFirst ? whole.Renderer : Object.World.Create("surface", whole.Renderer.Transform).Add<MeshRenderer>();
            renderer.CastsShadow = whole.Renderer.CastsShadow;
            pieces.Add(new Piece(renderer, surface.Mesh, whole.Material, i < Most ? i + 1 : 0, surface.Light));
        }

        _pieces = pieces;
    }

    private sealed record Piece(MeshRenderer Renderer, Mesh Mesh, Material Material, int Number, float Light);
}
