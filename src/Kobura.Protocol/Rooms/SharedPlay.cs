namespace Kobura.Protocol.Rooms;

/// <summary>Deeds that change the game for everybody in a room. They also reach players who have blocked the sender.</summary>
public static class SharedPlay
{
    private static readonly HashSet<string> Deeds = ["have things", "start game", "play game", "end game", "show goods", "send students home"];

    public static bool Includes(string deed) => Deeds.Contains(deed);
}
