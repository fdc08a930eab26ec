namespace Kobura.Stage.Saves;

public enum ResourceKind
{
    Template,
    Texture,
    Material,
    Sound,

    /// <summary>A text that comes with the game, by its path below "content" without the ending.</summary>
    Text,

    Movement,

    Screen,
}
