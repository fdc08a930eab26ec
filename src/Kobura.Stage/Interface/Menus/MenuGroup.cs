namespace Kobura.Stage.Interface;

/// <summary>Headings of the entries behind "More", in their order.</summary>
public enum MenuGroup
{
    You,
    Made,
    Others,
    Prizes,
    Game,
}
