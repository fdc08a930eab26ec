namespace Kobura.Game.Start;

/// <summary>The steps before the start menu opens, in the other editions.</summary>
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
