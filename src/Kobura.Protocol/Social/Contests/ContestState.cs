namespace Kobura.Protocol.Social;

public enum ContestState
{
    /// <summary>The contest begins when the open one ends.</summary>
    Upcoming,

    /// <summary>Players can hand in looks and vote.</summary>
    Open,

    /// <summary>The winner is known, and the looks can be copied.</summary>
    Finished,
}
