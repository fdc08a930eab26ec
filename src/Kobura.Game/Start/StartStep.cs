namespace Kobura.Game.Start;

/// <summary>The steps before the start menu opens. Only editions with a footer menu show them.</summary>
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
