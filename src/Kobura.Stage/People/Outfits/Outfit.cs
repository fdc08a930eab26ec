namespace Kobura.Stage.People;

/// <summary>The recipe of something to wear from neck to toe.</summary>
internal sealed record Outfit(string Key, BodyKind Kind, IReadOnlyList<Piece> Pieces)
{
    public Piece? Find(string name) => Pieces.FirstOrDefault(p => p.Name == name);

    public IEnumerable<Piece> All(string name) => Pieces.Where(p => p.Name == name);
}
