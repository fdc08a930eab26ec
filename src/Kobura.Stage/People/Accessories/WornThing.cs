using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Stage.People;

/// <param name="Piece">Such as "backpack", for the template "accessories/backpack".</param>
/// <param name="Color">Null for the piece's own colours.</param>
public sealed record WornThing(string Piece, Color? Color = null)
{
    /// <summary>A place holds one thing at a time.</summary>
    public string Place { get; init; } = Piece;

    /// <summary>Names and colours of many small pieces that are one mesh, as <see cref="TrimmingSet"/> writes them; empty for a single thing.</summary>
    public string Set { get; init; } = "";

    /// <summary>File name of a picture on the thing, for <see cref="ClanFlags.Read"/>; empty for none.</summary>
    public string Picture { get; init; } = "";
}
