namespace Kobura.Protocol.Rooms;

/// <summary>Deeds that change the play for everybody in a room. Players get them even from those whom they have blocked.</summary>
public static class SharedPlay
{
    private static readonly HashSet<string> Deeds = ["have things", "start game", "play game", "end game", "show goods", "send students home"];

    public static bool Includes(string deed) => Deeds.Contains(deed);
}
