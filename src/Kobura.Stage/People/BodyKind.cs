namespace Kobura.Stage.People;

/// <summary>The three plain body shapes.</summary>
public enum BodyKind
{
    Girl,
    Boy,
    Teacher,
}
