namespace Kobura.Protocol.Social;

/// <summary>The pedestals under avatars have numbers from 1.</summary>
public static class Pedestals
{
    public const int Count = 8;
}
