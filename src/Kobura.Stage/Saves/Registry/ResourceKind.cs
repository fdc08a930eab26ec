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

    /// <summary>A page or dialog. Code opens it by its type; the name shows an example.</summary>
    Screen,
}
