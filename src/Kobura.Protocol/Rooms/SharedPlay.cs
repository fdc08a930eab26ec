namespace Kobura.Protocol.Rooms;

/// <summary>Names of the calls that keep all games in a room in the same state. Players also get them from those whom they have blocked.</summary>
public static class SharedPlay
{
    private static readonly HashSet<string> Deeds = ["have things", "start game", "play game", "end game", "show goods", "send students home"];

    public static bool Holds(string deed) => Deeds.Contains(deed);
}
