namespace Kobura.Protocol.Rooms;

/// <summary>A kind of thing that the players of a room build together, with the rules that the server keeps.</summary>
/// <param name="Most">Entries of one document.</param>
/// <param name="EntryBytes">Bytes of one entry's value.</param>
/// <param name="IsOwned">An entry belongs to who made it, and only they and who rules in the room change it. Otherwise anybody takes any away, and of two who put something in one place the first has it.</param>
public sealed record DocumentKind(string Name, int Most, int EntryBytes, bool IsOwned)
{
    public static readonly DocumentKind Cubes = new("cubes", 24_000, 1, IsOwned: false), Things = new("things", 600, 160, IsOwned: true);

    public static DocumentKind? Find(string? name) => name == Cubes.Name ? Cubes : name == Things.Name ? Things : null;
}
