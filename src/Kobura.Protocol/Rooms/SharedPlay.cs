namespace Kobura.Protocol.Rooms;

/// <summary>Deeds that every game in a room has to know, or the games would no longer agree: things taken, party games, goods, students sent home.</summary>
public static class SharedPlay
{
    private static readonly HashSet<string> Deeds = ["have things", "start game", "play game", "end game", "show goods", "send students home"];

    public static bool Holds(string deed) => Deeds.Contains(deed);
}
