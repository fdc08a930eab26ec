namespace Kobura.Protocol.Social;

/// <summary>What players can stand on, so that everybody in the room sees it. 0 is nothing.</summary>
public static class Pedestals
{
    public const int Count = 8;
}
