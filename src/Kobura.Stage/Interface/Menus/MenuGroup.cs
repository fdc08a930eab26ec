namespace Kobura.Stage.Interface;

/// <summary>Under which heading a door stands behind "More"; they follow each other in this order.</summary>
public enum MenuGroup
{
    You,
    Made,
    Others,
    Prizes,
    Game,
}
