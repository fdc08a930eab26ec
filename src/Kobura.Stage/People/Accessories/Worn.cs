/*
 * Keeps the pieces a person wears, keyed by place, and answers questions about them as a group.
 * Follow compares a new look with the last one and changes only what differs; PutOn and TakeOff
 * change single places. Each piece is tied to the skeleton, fitted to the outfit, and then fetches
 * its own meshes. After each such change the Person, if there is one, fits its accessories again.
 */
using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Stage.People;

/// <summary>All that a person wears over hair and clothes, one piece in each named place.</summary>
public sealed class Worn : Component
{
    private readonly Dictionary<string, WornPiece> _pieces = [];
    /// <summary>
    /// Only what the last look brought. Pieces from the public PutOn are not listed, so Follow
    /// doesn't take them off merely for being absent from a look.
    /// </summary>
    private IReadOnlyList<WornThing> _ofLook = [];
    private string _outfit = "";

    /// <summary>
    /// DefaultIfEmpty gives 0 for a person who wears nothing, where Max alone would throw.
    /// </summary>
    internal float BackDepthMetres => _pieces.Values.Select(static p => p.BackDepthMetres).DefaultIfEmpty().Max();

    internal float MetresAboveHeadBone => _pieces.Values.Select(static p => p.MetresAboveHeadBone).DefaultIfEmpty().Max();

    /// <summary>
    /// A piece disables itself once its meshes are shown, so disabled means finished. Wearing
    /// nothing counts as ready.
    /// </summary>
    internal bool IsReady => _pieces.Values.All(static p => !p.Enabled);

    internal bool HidesLegs => _pieces.Values.Any(static p => p.HidesLegs);

    internal bool CoversCrown => _pieces.Values.Any(static p => p.CoversCrown);

    public WornPiece? this[string place] => _pieces.GetValueOrDefault(place);

    /// <param name="color">Null for the piece's own colours.</param>
    public WornPiece? PutOn(string place, string piece, Color? color = null) => PutOn(place, World.Spawn("accessories/" + piece), color);

    private WornPiece? PutOn(string place, SceneObject thing, Color? color)
    {
        Remove(place);
        if (thing.Get<WornPiece>() is { } worn)
        {
            // Before Fit, which may show the piece at once and needs the bones to preload its
            // meshes.
            worn.Follow(Object.Get<Skeleton>()!);
            worn.Fit(_outfit);
            _pieces[place] = worn;
            if (color is { } dye)
            {
                worn.Dye(dye);
            }
        }

        Object.Get<Person>()?.FitAccessories();
        return this[place];
    }

    public void TakeOff(string place)
    {
        Remove(place);
        Object.Get<Person>()?.FitAccessories();
    }

    internal void Follow(Look look)
    {
        var things = look.Accessories;
        // Old things go first: a recoloured thing is a different record in the same place, and
        // removing it later would take off its successor.
        foreach (var old in _ofLook.Except(things))
        {
            TakeOff(old.Place);
        }

        foreach (var thing in things.Except(_ofLook))
        {
            var it = thing.Set.Length > 0 ? TrimmingSet.Make(World, thing.Set) : World.Spawn("accessories/" + thing.Piece);
            if (PutOn(thing.Place, it, thing.Color) is { } piece && thing.Picture.Length > 0 && ClanFlags.Read(thing.Picture) is { } picture)
            {
                (piece.Material.Texture, piece.Material.Tint) = (picture, Color.White);
            }
        }

        (_ofLook, _outfit) = (things, look.Outfit);
        // Also reaches pieces that the look didn't change. Fit returns at once if the outfit is
        // the same or the piece isn't sewn.
        foreach (var piece in _pieces.Values)
        {
            piece.Fit(_outfit);
        }
    }

    internal void Show()
    {
        foreach (var piece in _pieces.Values)
        {
            piece.TryShow();
        }
    }

    private void Remove(string place)
    {
        if (_pieces.Remove(place, out var old))
        {
            old.Object.Destroy();
        }
    }
}
