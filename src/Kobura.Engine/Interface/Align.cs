namespace Kobura.Engine;

/// <summary>Position of a widget along one axis of its room.</summary>
public enum Align
{
    Start,
    Center,
    End,

    /// <summary>Fills the room, unless the widget has a size of its own.</summary>
    Stretch,
}
