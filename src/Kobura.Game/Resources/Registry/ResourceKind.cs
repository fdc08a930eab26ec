namespace Kobura.Game.Resources.Registry;

/// <summary>What lies behind a key of the registry.</summary>
public enum ResourceKind
{
    Template,
    Texture,
    Material,
    Sound,

    /// <summary>A file that comes with the game, by its path below "content".</summary>
    Text,

    /// <summary>Something to read or to answer, opened with the interface.</summary>
    Screen,
}
