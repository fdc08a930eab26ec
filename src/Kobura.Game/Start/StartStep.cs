namespace Kobura.Game.Start;

/// <summary>What the other editions do one after the other before the start menu opens.</summary>
public enum StartStep
{
    Start,
    StandBy,
    Unreachable,
    SaveGame,
    Updates,
    Profile,
    Account,
    End,
    Welcome,
}
