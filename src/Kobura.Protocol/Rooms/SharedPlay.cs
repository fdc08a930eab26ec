namespace Kobura.Protocol.Rooms;

/// <summary>
/// Names of calls that keep all games in a room in the same state: taken things, party games, goods, and students who were sent home.
/// </summary>
public static class SharedPlay
{
    private static readonly HashSet<string> Deeds = ["have things", "start game", "play game", "end game", "show goods", "send students home"];

    public static bool Holds(string deed) => Deeds.Contains(deed);
}
