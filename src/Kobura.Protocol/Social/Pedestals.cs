namespace Kobura.Protocol.Social;

/// <summary>The pedestals for avatars, which all players in the room see. 0 is none.</summary>
public static class Pedestals
{
    public const int Count = 8;
}
