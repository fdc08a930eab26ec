namespace Kobura.Engine;

/// <summary>Where a widget lies along one axis of the room it is given.</summary>
public enum Align
{
    Start,
    Center,
    End,

    /// <summary>Fills the room, unless the widget has a size of its own.</summary>
    Stretch,
}
