namespace Kobura.Game.Start;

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
