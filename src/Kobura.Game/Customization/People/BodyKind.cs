namespace Kobura.Game.Customization.People;

/// <summary>The three plain body shapes.</summary>
public enum BodyKind
{
    Girl,
    Boy,
    Teacher,
}
