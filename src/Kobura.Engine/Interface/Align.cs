namespace Kobura.Engine;

public enum Align
{
    Start,
    Center,
    End,

    /// <summary>Fills the room, unless the widget has a size of its own.</summary>
    Stretch,
}
