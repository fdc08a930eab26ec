namespace Kobura.Protocol.Social;

public enum ContestState
{
    /// <summary>The contest begins when the open one ends.</summary>
    Upcoming,

    /// <summary>Players can hand in looks and vote.</summary>
    Open,

    /// <summary>The contest has a winner, and players can copy its looks.</summary>
    Finished,
}
